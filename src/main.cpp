#include <cstring>
#include <fstream>
#include <iostream>

#include "app/boot/program.h"
#include "hud/ui_button.h"
#include "platform/display.h"
#include "platform/driver.h"
#include "platform/engine.h"
#include "platform/vendors.h"
#include "restaurant/progression/progression.h"
#include "restaurant/scene/zone_scene.h"
#include "rewards/ui_loot.h"
#include "services/local_ads.h"
#include "tutorial/tutorial_manager.h"

// zestoria [--script FILE]: plays the lines of a file by itself, as fast as it can, then closes.
int main(int count, char** arguments) try {
    const char* script = count == 3 && std::strcmp(arguments[1], "--script") == 0 ? arguments[2] : nullptr;
    Display::Open("Zestoria");
    struct Running {
        ~Running() { Program::Stop(); }
    } running;  // also when it ends with an error
    Program::LoadContent();
    Vendors::Get().Ads = std::make_shared<LocalAds>();
    ZoneScene::OfferTemplates();
    OfferProgression();
    OfferHud();
    UILoot::Offer();
    Program::Start(&ZoneScene::Find);
    TutorialManager::S();  // before anybody registers a lesson
    if (script) {
        std::ifstream lines(script);
        if (!lines) throw std::runtime_error(std::string("The script ") + script + " can't be read.");
        Driver::Follow(lines, std::cout);
        Engine::Close();
    }
    Engine::Run();
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
