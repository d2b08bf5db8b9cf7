#pragma once
// The game of somebody who knows it all, has every special, and runs a house in which nothing is left to buy.
#include "game/fixture.h"
#include "restaurant/world.h"
#include "save/map_save.h"
#include "save/staff/special_save.h"

class FullHouse : public GameTest {
  protected:
    static void Enter(MapPlace map) {
        Engine::Reset();
        Store::Close();
        Store::Open("");
        DatasaveManager::Init();
        KnowAllLessons();
        LiveIn(map.Zone, map.Level);
        for (auto& [id, card] : Records().Special->Dictionary) card.SetLevel(0);
        Records().Special->Save();
        Open();
        BuyAllUpgrades();
        FinishStations();
        OpenBoxes();
        Driver::Pass(20, 0.05);
    }
};
