/*
 * Sends a walking television through the restaurant and pays diamonds for a watched ad.
 * UITiviReward::Send keeps looping: it waits, asks Comes, and adds a TiviWatchAd on a new layer.
 * MoveIn builds the figure and starts its walk. The end of the walk and the reward of the ad both
 * lead to MoveOut, where the tivi reference tells whether it has left already.
 */
#include "features/shop/television.h"

#include <cmath>

#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "art/layers.h"
#include "art/pen.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/drawing/particles.h"
#include "platform/screen/theme.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "restaurant/floor/tap.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "tables/config.h"

namespace {
class TiviVisual : public Visual {
  public:
    void Draw(Painter& painter) override {
        const float step = std::sin(static_cast<float>(Time::Now()) * 11);
        Painter::Scope small(painter, {0, -std::abs(step) * 8}, {0.4f, 0.4f}, step * 3);
        Pen pen(painter);
        for (const float side : {-1.f, 1.f}) {
            // The legs take turns because lift is cut off at zero. With step at 1 the right foot
            // is at 114 and lifted by 44, while the left one is at -114 and stays down; at -1 it
            // is the other way round.
            const float foot = side * 80 + side * step * 34, lift = std::max(side * step, 0.f) * 44;
            pen.Line(side * 76, 150, foot, 252 - lift, 30, Theme::Ink);
            pen.Box(foot - 34, 236 - lift, 78, 38, Theme::Red.Bottom, 19);
        }
        DrawTelevisionSet(painter, false);
        pen.Box(-110, 96, 220, 100, Theme::Cream.Top, 50);
        painter.Write("+" + MathExtension::Show(Config().TiviDiamondValue) + " 💎", {0, 146}, {.Size = 64});
    }
};
}  // namespace

bool UITiviReward::Comes() {
    const MapSave& map = DataManager::Save->Map;
    // Either value is enough: x is the lowest zone, y the lowest level. The shop lesson must be
    // over in both cases.
    const Vec2 from = Config().TiviMapShow;
    return (static_cast<float>(map.Zone) >= from.x || static_cast<float>(map.Level) >= from.y) &&
           Tutorials::S().IsComplete(Lesson::Shop);
}

// A television comes in from the street and walks between the tables: away from the buttons at both sides,
// and from the stations, where a tap would start an ad.
std::vector<Vec2> UITiviReward::GetWayPoints() {
    return {{700, 640}, {250, 500}, {-220, 330}, {-230, 130},
            {230, 130}, {230, 330}, {-250, 500}, {-700, 640}};
}

Routine UITiviReward::Send() {
    while (true) {
        const float pause = DataManager::Save->General.Reward ? Config().TiviTimeCoolDownShowNoAds
                                                              : Config().TiviTimeCoolDownShow;
        // The walking time is added to the pause, so the pause proper begins after the last
        // television has finished its way. Comes is asked only after the wait; a refusal costs a
        // whole further round.
        co_yield Seconds(pause + Config().TiviTimeExist);
        if (Comes())
            MainGameScene::S()
                ->NewLayer("television", Layer::Around - 1)
                ->Add<TiviWatchAd>()
                ->MoveIn(GetWayPoints());
    }
}

void DrawTelevisionSet(Painter& painter, bool asleep) {
    Pen pen(painter);
    pen.Line(-40, -140, -96, -206, 10, Theme::Ink);
    pen.Line(40, -140, 96, -206, 10, Theme::Ink);
    pen.Box(-200, -138, 400, 300, Color::Hex(0x7F4526), 56);
    pen.Box(-200, -142, 400, 290, {Color::Hex(0xC97F48), Color::Hex(0xA8602F)}, 56);
    pen.Box(-168, -112, 336, 230, {Color::Hex(0x3C5C9A), Color::Hex(0x22376B)}, 44);
    for (const float eye : {-70.f, 70.f}) {
        if (!asleep) {
            pen.Oval(eye, -26, 52, 64, Theme::White);
            pen.Disc(eye + 5, -20, 15, Theme::Ink);
        }
        // Five short lines make a closed eye. Their ends run from 20 degrees at i = 0 to 160
        // degrees at i + 1 = 5, which is an arc that hangs below its middle.
        for (float i = 0; i < 5 && asleep; i++) {
            auto lid = [&](float at) {
                const float turn = (20 + at * 28) * Pi / 180;
                return Vec2{eye + std::cos(turn) * 30, -16 + std::sin(turn) * 22};
            };
            pen.Line(lid(i).x, lid(i).y, lid(i + 1).x, lid(i + 1).y, 10, Theme::White);
        }
    }
    pen.Oval(0, 50, 34, 26, Color::Hex(0xFF8EA0));
    for (const float cheek : {-116.f, 116.f}) pen.Disc(cheek, 40, 20, Color::Hex(0xFF8EA0, 0.5f));
}

void TiviWatchAd::MoveIn(std::vector<Vec2> way) {
    tivi = ::Object::New("tivi", &Host());
    tivi->Size = {190, 230};
    // The way needs at least one point, and its first is read here, before the list is moved into
    // the tween.
    tivi->Place = way.front();
    tivi->Add<TiviVisual>();
    Tap::On(*tivi, {this, &TiviWatchAd::OnClick});
    Tweens::Path(tivi, std::move(way), Config().TiviTimeExist).OnComplete({this, &TiviWatchAd::MoveOut});
}

// The television may have run away by the time the ad is over: the diamonds are paid all the same.
void TiviWatchAd::OnClick() {
    AdsManager::S().ShowRewardedAd(
        {&DataManager::Save->User,
         [self = Ref<TiviWatchAd>(this)] {
             // The reward is paid before the television is looked at, and captures nothing of it
             // but a Ref, which may be empty by now.
             Loot::Fly(Loot::Give({CurrencyData{CurrencyType::Diamond, Config().TiviDiamondValue}},
                                  "TiviWatchAd", "Ads"));
             if (self) self->MoveOut();
         }},
        "R_TiviWatchAd");
}

void TiviWatchAd::MoveOut() {
    // Whichever comes second, the end of the walk or the end of the ad, finds the reference empty
    // and stops here.
    if (!tivi) return;
    ParticleRule rule = ParticleRule::Sparkles();
    ::Object* sparkles = ::Object::New("sparkles", &Host());
    // The place has to be copied before the television is destroyed. The sparkles are an object of
    // their own, so they outlast it, fade for 0.8 seconds and then destroy themselves.
    sparkles->Place = tivi->Place;
    sparkles->Add<Particles>(rule);
    tivi->Destroy();
    Tweens::Fade(sparkles, 0, 0.8f).RealTime().OnComplete({&Host(), &::Object::Destroy});
}
