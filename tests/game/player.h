/*
 * Plays the game through Driver and Touch, one decision at a time. Act() picks a single step by
 * priority: a restaurant change, the merge board, the tutorial's hand, open windows, things to
 * collect, the renovation, and last a purchase through BuyCheapest(). ActUntil() repeats it until
 * a condition holds or the time is up, while Mind(), LookThrough() and Waits are for tests to call
 * beside it. The helpers keep no state between calls except holds, so each step is decided from
 * the scene and the saved records as they are then.
 */
#pragma once
// Somebody who plays by touching the screen: does what the hand points at, and otherwise buys the cheapest
// thing that is affordable.
#include "app/boot/ui_loading.h"
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "core/tutorials.h"
#include "game/fixture.h"
#include "platform/screen/scroll.h"
#include "platform/world/time.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/floor/places.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/chef.h"
#include "restaurant/people/waiter.h"
#include "restaurant/stations/machines.h"
#include "restaurant/stations/tip.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/staff/humans_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

// The using-declaration matters: the static Open(button) further down would otherwise hide the
// Open overloads inherited from GameTest.
class PlayerTest : public GameTest {
  protected:
    using GameTest::Open;
    // Whatever opened by itself is taken, else closed.
    static bool Answer() {
        // False means that nothing was open, and Act() may go on to other things. The other paths
        // let some time pass and return true, so the caller's turn is over.
        auto* scene = MainGameScene::S();
        if (!scene || scene->Open().empty()) return false;
        if (scene->IsShow<UILoading>()) {  // on the way to the next restaurant
            Driver::Pass(0.5, Frame);
            return true;
        }
        // The last window in the list is the one dealt with. Its address is kept to tell later
        // whether it is still on top.
        UIView& view = *scene->Open().back();
        if (view.Host().Name == "UISlotMachine") {  // no gambler: one pull, once it has stopped
            Driver::Pass(6, Frame);
            Touch::Back();
            return true;
        }
        // Takes the first button that neither closes, nor shows an ad, nor costs money, and stops
        // there, because that touch may already change the window.
        for (Button* button : view.Host().AllBelow<Button>(false))
            if (button->Interactable() && button->Rank() != ButtonRank::Close &&
                button->Rank() != ButtonRank::Ad && !button->Says().starts_with("$") &&
                button->Says() != "Beside" &&  // its middle lies below the window
                !button->Host().Name.starts_with("btnInfo")) {
                Touch(button->Host());
                Driver::Pass(0.5, Frame);
                break;
            }
        if (view.Host().Name == "UICardFlip")  // nobody leaves it without a card
            Touch(Driver::Find("UICardFlip/items"));
        // The touch may have closed the window or opened another above it. Going back regardless
        // would hit the wrong one, or with nothing open bring up the question whether to leave.
        if (auto& open = scene->Open(); !open.empty() && open.back() == &view) Touch::Back();
        Driver::Pass(0.2, Frame);
        return true;
    }

    // Presses for as long as holds says. The place is worked out again for the release, so it
    // follows a button that moved meanwhile.
    static void Hold(const Object& button) {
        Touch::Press(CanvasPlace(button));
        Driver::Pass(holds, Frame);
        Touch::Release(CanvasPlace(button));
        Driver::Pass(0.3);
    }

    // The cheapest of all that is for sale; once nothing is left, the next restaurant, which Act() opens.
    struct Offer {
        double Price;
        // Empty when nothing is for sale. Price is then what the renovation costs, so Buy has to
        // be tested before it is called.
        std::function<void()> Buy;
    };
    // Only compares prices and touches nothing. The way to buy is kept as a function, which
    // BuyCheapest() runs if the purse allows it.
    static Offer Cheapest() {
        Offer cheapest{std::numeric_limits<double>::infinity(), {}};
        // Equal prices replace the earlier offer, so the last one wins: with a station at 50 and
        // an upgrade at 50 the upgrade is bought, as upgrades are offered after the stations.
        auto offer = [&](double price, std::function<void()> how) {
            if (price <= cheapest.Price) cheapest = {price, std::move(how)};
        };
        for (Machines* station : Registry::Machines.Values()) {
            // A station makes at most one offer: to be unlocked, or else, if it is open and below
            // its highest level, to be raised.
            if (station->EnableOpen())
                offer(station->Data.Entity->Unlock, [station] {
                    Touch(station->UnlockButton());
                    if (Driver::Sees("UIUnlock/btnUnlock")) Touch(Driver::Find("UIUnlock/btnUnlock"));
                });
            else if (station->Save()->IsOpen && !station->IsMaxLevel())
                offer(station->Data.GetUpgrade(), [station] {
                    Touch(station->UpgradeButton());
                    if (Driver::Sees("UIUpgrade/btnUpgrade")) Hold(Driver::Find("UIUpgrade/btnUpgrade"));
                });
        }
        auto& upgrades = DataManager::Base->ZoneB.Level().Upgrade;
        // Upgrades count only while btnUpgrades can be seen, since the purchase starts with that
        // button.
        for (size_t i = 0; i < upgrades.size(); i++)
            if (!Records().Upgrade->Bought[i] && Driver::Sees("btnUpgrades"))
                offer(upgrades[i].Price, [] {
                    Touch(Driver::Find("btnUpgrades"));
                    Driver::Pass(0.2, Frame);
                    if (Driver::Sees("listUpgrades"))
                        Touch(Driver::Find("listUpgrades").GetBelow<Button>()->Host());
                });
        // Gives Waits::Look() a price to measure against even when there is nothing left to buy.
        if (!cheapest.Buy) cheapest.Price = DataManager::Base->ZoneB.Level().Renovate;
        return cheapest;
    }
    static void BuyCheapest() {
        const Offer cheapest = Cheapest();
        if (!cheapest.Buy || cheapest.Price > Purse()) return;
        // Buying can leave windows behind. The loop below goes back at most nine times, as a
        // window may refuse to close, and stops once the tutorial's hand shows, which is for Act()
        // to follow.
        cheapest.Buy();
        // What opened by itself meanwhile may have to be answered first.
        for (int i = 0; i < 9 && !Driver::Sees("UITutorial/hand") && MainGameScene::S() &&
                        !MainGameScene::S()->Open().empty();
             i++)
            Touch::Back();
    }

    // On the merge board the player learns to merge, makes a dish, and goes back to work.
    static void Merge() {
        std::vector<Object*> pieces;
        for (Object* child : Driver::Find("tray").Children())
            if (child->Name == "piece") pieces.push_back(child);
        // The lesson's text tells a drag from a tap. The drag goes from the first piece to the
        // last, so there must be pieces on the tray: front() and back() need a vector that isn't
        // empty.
        if (Driver::Sees("UITutorial/hand") && Driver::Read("UITutorial").find("Drag") != std::string::npos) {
            const Vec2 from = CanvasPlace(*pieces.front()), to = CanvasPlace(*pieces.back());
            Touch::Press(from);
            // Time passes between press, move and release, so the game sees a drag and not three
            // events at once.
            Driver::Pass(0.1);
            Touch::Move(to);
            Driver::Pass(0.1);
            Touch::Release(to);
        } else if (Driver::Sees("UITutorial/hand")) {
            Touch(Driver::Find("UITutorial/hand"));
        } else if (!Answer() && Tutorials::S().IsComplete(Lesson::CreateDish)) {
            // Answer() in the condition has already dealt with an open window if there was one. So
            // the board is left in a turn that found nothing open, and not before the dish lesson
            // is complete.
            Touch(Driver::Find("btnBack"));
        }
        Driver::Pass(0.5, Frame);
    }

    static void Act() {
        if (!MainGameScene::S()) return Driver::Pass(0.5, Frame);  // on the way to the next restaurant
        // Comes before the test for the hand, because Merge() follows the hand itself and knows
        // when it asks for a drag.
        if (Driver::Sees("spawnSour") && !MainGameScene::S()->IsShow<UILoading>()) return Merge();
        // Comes before Answer(), which could close the very window that the hand points into.
        if (Driver::Sees("UITutorial/hand")) return Touch(Driver::Find("UITutorial/hand"));
        if (Answer()) return;
        // What glows or lies about invites a touch.
        if (auto* box = Scenes::Find<GiftBox>()) return Touch(box->Host());
        if (Driver::Sees("taskMain") && Driver::Read("taskMain").find("Claim") != std::string::npos)
            return Touch(Driver::Find("taskMain"));
        if (Driver::Sees("btnMap") && CanRenovate()) return Touch(Driver::Find("btnMap"));
        BuyCheapest();
        Driver::Pass(1, Frame);
    }
    // Clicks the tips directly instead of touching them, so it doesn't matter what lies in front
    // of them.
    static void TakeTips() {
        for (Object* root : Scenes::Roots())
            for (TipPrb* tip : root->AllBelow<TipPrb>(false)) tip->Click();
    }
    // What there is to do besides buying.
    static void Mind() {
        // With a window open the touches below would land on the window instead of the restaurant.
        if (!MainGameScene::S() || !MainGameScene::S()->Open().empty()) return;
        TakeTips();
        for (Worker* worker : Registry::Workers.Values()) worker->Skill.Active();
        Pair(Registry::Chefs);
        Pair(Registry::Waiters);
        if (Records().Human->HasRoom() && Driver::Sees("buy/btnBuy")) Touch(Driver::Find("buy/btnBuy"));
    }
    // Two of the same level, below the one that the open stations let anybody reach.
    template <class T>
    static void Pair(const T& staff) {
        // Follows the stations in the table's order up to the first closed one and keeps the Merge
        // value of the last open one. If the open ones have 2 and 3, the limit is 3 and workers of
        // level 3 are left alone. With the first station closed it stays 0 and nobody is paired.
        int limit = 0;
        for (const auto& [id, station] : DataManager::Base->ZoneB.Level().Machine) {
            if (!Records().Machine->Get(id).IsOpen) break;
            limit = station.Merge;
        }
        // Remembers the first worker met on each level. With levels 1, 2, 1 the third worker finds
        // the first one and is the target of the drag.
        std::map<int, Worker*> known;
        for (Worker* other : staff.Values()) {
            if (other->Save->Helper || other->Save->Level >= limit) continue;
            const auto [one, isNew] = known.try_emplace(other->Save->Level, other);
            if (isNew) continue;
            const Vec2 chest{0, 0.9f};
            Touch::Press(Camera::ToCanvas(one->second->Host().Position() + chest));
            Touch::Move(Camera::ToCanvas(other->Host().Position() + chest));
            // One step between move and release lets the game notice whom the worker is held over.
            // The return after it limits a call to one pair.
            Engine::Step();
            return Touch::Release(Camera::ToCanvas(other->Host().Position() + chest));
        }
    }
    static bool ActUntil(const std::function<bool()>& happened, double minutes) {
        // The condition is tested before each action and once more after the time is up, so what
        // the last Act() brought about still counts.
        for (double end = Time::Real() + minutes * 60; Time::Real() < end; Act())
            if (happened()) return true;
        return happened();
    }

    // The buttons with a badge.
    static std::vector<std::string> Calling() {
        // A button is named once, however many of its badges are lit.
        std::vector<std::string> names;
        for (const UIButton* button : UIMainGame::S()->Host().AllBelow<UIButton>(false)) {
            const auto badges = button->Host().AllBelow<UINoti>(true);
            if (std::ranges::any_of(badges, [](const UINoti* badge) { return badge->IsNoti; }))
                names.push_back(button->Host().Name);
        }
        return names;
    }
    // False means the button wasn't there and nothing was touched, so a test can try buttons that
    // appear later.
    static bool Open(const std::string& button) {
        if (!Driver::Sees(button)) return false;
        Touch(Driver::Find(button));
        Driver::Pass(0.5, Frame);
        return true;
    }
    // Not every window closes before it is answered.
    static void Leave() {
        for (int i = 0; i < 60 && (!MainGameScene::S() || !MainGameScene::S()->Open().empty()); i++) {
            // Rounds 4, 9, 14 and so on answer, 12 of the 60, and the others go back. A window
            // that ignores going back is thus still dealt with. A missing scene also keeps the
            // loop waiting.
            if (i % 5 == 4)
                Answer();
            else
                Touch::Back();
            Driver::Pass(0.3, Frame);
        }
    }
    // Touches whatever is there but the prices in money, here and there; then leaves.
    static void LookThrough() {
        // The number of rounds is a bound, as windows can keep opening others. If one is still
        // open afterwards, Leave() sees to it.
        for (int i = 0; i < 160; i++) {
            auto* scene = MainGameScene::S();
            if (!scene || scene->Open().empty()) return;
            if (Driver::Sees("UITutorial/hand")) {
                Hold(Driver::Find("UITutorial/hand"));
                continue;
            }
            if (Driver::Sees("UICheckout")) {
                Touch::Back();
                Driver::Pass(0.3, Frame);
                continue;
            }
            std::vector<Object*> things;
            // Touchable things without a Button are taken too. Buttons must be usable, must not
            // close the window and must not show a price in money.
            for (const Touchable* thing : scene->Open().back()->Host().AllBelow<Touchable>(false)) {
                const auto* button = thing->Host().Get<Button>();
                if (!button || (button->Interactable() && button->Rank() != ButtonRank::Close &&
                                !button->Says().starts_with("$")))
                    things.push_back(&thing->Host());
            }
            if (things.empty()) break;
            // A Ref and not a plain pointer, because time passes before the touch and the object
            // may be gone by then, which the test below finds out.
            const Ref<Object> thing =
                things[static_cast<size_t>(Random::Uniform() * static_cast<double>(things.size()))];
            // Scrolls the thing to the middle of the canvas. At y 900 on a canvas 1000 high the
            // offset grows by 400. The list itself is left out, as it can't be scrolled into its
            // own view.
            if (auto* list = thing->GetAbove<ScrollView>(); list && &list->Host() != thing)
                list->SetOffset(list->Offset() + CanvasPlace(*thing).y - CanvasSize.y / 2);
            Driver::Pass(0.1, Frame);
            if (!thing) continue;
            // Between -0.45 and 0.45 of the size, so the touch stays within the thing: at a width
            // of 200 it is at most 90 from the middle.
            const auto anywhere = [] { return static_cast<float>(Random::Uniform() - 0.5) * 0.9f; };
            Touch(CanvasPlace(*thing) + Vec2{thing->Size.x * anywhere(), thing->Size.y * anywhere()});
            Driver::Pass(0.3, Frame);
        }
        Leave();
    }

    // How long the player can pay for nothing, in seconds. Each visit begins anew.
    struct Waits {
        double Longest = 0, Since = Time::Real();
        // Has to be called often, as it only knows the moments it is called at. If the player
        // could pay at 10 s, couldn't at 24 s and can again at 25 s, Longest is 14.
        void Look() {
            if (Cheapest().Price <= Purse()) Since = Time::Real();
            Longest = std::max(Longest, Time::Real() - Since);
        }
    };

    // Compares with the same price that Cheapest() gives once nothing is for sale, so a wait
    // measured by Waits ends when this can become true.
    static bool CanRenovate() {
        return Registry::Machines.CheckAllLevelMax() && Records().Upgrade->First < 0 &&
               Purse() >= DataManager::Base->ZoneB.Level().Renovate;
    }
    // In the coin that is paid with here.
    static double Purse() { return Records().User.Balance(Utils::SetCurrency()); }

    // The step handed to Driver::Pass, so half a second is played as 15 frames.
    static constexpr double Frame = 1.0 / 30;
    // Not a constant, so a test can press longer. It is shared by the whole process and keeps its
    // value for the tests that follow.
    static inline double holds = 0.05;  // seconds, the button that raises a station
};
