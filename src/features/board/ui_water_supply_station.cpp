/*
 * Sells a batch of water for an ad or for diamonds, and lists the stages of one flavour. Ads are
 * held back by a saved time: Ready compares it with the present, and Rewards moves it on when an
 * ad has been paid out. Both ways of paying end in AddWater for the amount and Taken for closing
 * the window and the flight of the water.
 */
#include "features/board/ui_water_supply_station.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "features/board/jelly.h"
#include "platform/devices/store.h"
#include "platform/resource_manager.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "tables/config.h"

namespace {
CurrencyData Batch() {
    return {CurrencyType::Water, static_cast<double>(Config().AddValueWater)};
}
bool Ready() {
    return DataManager::Save->Creative.LastOpenTime <= DateTimeStatic::UtcNow();
}
}  // namespace

// --- Water.

void UIWaterSupplyStation::Init() {
    btnAsk->Condition = Ready;
    btnAsk->SellForAd("R_WaterSupplyStation", {this, &UIWaterSupplyStation::Rewards});
    btnTake->Sell(
        {.Price = CurrencyData{CurrencyType::Diamond, static_cast<double>(Config().BuyCurrencyWater)},
         .Location = "BuyWater",
         .LocationId = "BuyWater"},
        {this, &UIWaterSupplyStation::Taken}, [this] { AddWater(); });
}

void UIWaterSupplyStation::Fill() {
    imgIcon->Set("Currency", "Water");
    valueWater->Set(Format("X{0}", {Config().AddValueWater}));
    // With an ad ready the countdown gets an empty time instead of a moment already past. Fill is
    // also its callback, so that the button can be brought up to date afterwards.
    txtTime->Run(Ready() ? DateTime{} : DataManager::Save->Creative.LastOpenTime,
                 {this, &UIWaterSupplyStation::Fill});
    btnAsk->UpdateUI();
}

void UIWaterSupplyStation::Ask() {
    Ready() ? btnAsk->Pay() : Toast("Not Ready");
}

void UIWaterSupplyStation::AddWater() {
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(Batch().Type, Batch().Value, "BuyWater", "Ads");
    user.Save();
}

void UIWaterSupplyStation::Rewards() {
    {
        // The water and the time of the next ad share one batch. The inner block closes it before
        // Taken hides the window.
        Store::Batch both;
        AddWater();
        DataManager::Save->Creative.SetLastOpenTime(Config().TimeResetAds);
    }
    Taken();
}

void UIWaterSupplyStation::Taken() {
    Hide();
    MainGameScene::S()->Fix->Fly(Batch());
}

// --- The levels of a flavour.

void UIRoad::Fill() {
    txtTitle->SetTerm("Name_Creative/" + std::string(EnumName(Asked.Flavour)));
    std::vector<RoadStep> steps;
    for (int level = 0; level < 6; level++) steps.push_back({Asked.Flavour, level});
    list->Set(std::move(steps));
}

void UIItemRoad::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    const Paint& paint = FlavourPaint(step.Flavour);
    painter.Fill({}, Theme::SmallShadow(Shape::Box(size - Vec2{8, 8}, Theme::CellRadius, Theme::Panel)
                                            .WithBorder(Theme::Border, paint.Top)));
    // Levels 0 to 4 are pieces; the sixth step, level 5, has no jelly and shows the potion
    // instead.
    if (step.Level < 5)
        DrawJelly(painter, step.Flavour, step.Level, {.Face = JellyPose::Mood::Happy});
    else
        ResourceManager::LoadSprite("Potion", step.Flavour)->Draw(painter, {}, 130);
    // Keeps the number 34 from the left and top edges whatever the size: a cell of 300 by 230 puts
    // it at {-116, -81}.
    const Vec2 number{34 - size.x / 2, 34 - size.y / 2};
    painter.Fill(number, Shape::Ellipse({46, 46}, paint.Bottom));
    painter.Write(Says(), number, Theme::OnPaint(paint, 30));
}
