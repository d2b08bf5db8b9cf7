/*
 * Shows the daily gifts of the lotto event, one row for each day in the table, and hands out the
 * one that is due. Rows and window read the same save record, so a claim changes that record first
 * and refills the window afterwards. The save and the rows count days from 0 but the table from 1,
 * hence the + 1 at each lookup.
 */
#include "features/events/lotto/ui_daily.h"

#include "app/blocks/ui_item.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "core/observer.h"
#include "core/positions.h"
#include "features/events/lotto/lotto.h"
#include "features/events/ui_event_pack.h"
#include "save/datasave_manager.h"
#include "save/events/daily_save.h"
#include "save/events/remote_config_save.h"
#include "tables/database_manager.h"

namespace {
DailySave& Saved() {
    return DataManager::Save->DailyLotto;
}
const auto& Days() {
    return DataManager::Base->DailyLotto.Dictionary;
}
}  // namespace

// --- A day.

const std::vector<LootData>& UIDailyItem::Gifts() const {
    // The result of Find is used unchecked, so the table must hold the keys from 1 to Count()
    // without a gap.
    return Days().Find(day + 1)->Rewards;
}

std::string UIDailyItem::Says() const {
    return Terms::Translate("Day") + " " + std::to_string(day + 1);
}

void UIDailyItem::OnClick() {
    ShowInfoEntityReward(Gifts().front());
}

void UIDailyItem::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    // With Day at 3, row 3 is lit while Rewarded is false; once it is true, row 2 is lit, and that
    // row is done as well.
    const bool done = day < Saved().Day, now = day == Saved().Day - Saved().Rewarded;  // also once taken
    painter.Fill({0, 6}, Shape::Box(size, 32, now ? Theme::Chosen.Lip : Theme::Cream.Lip));
    painter.Fill({}, now ? Shape::Box(size, 32, Theme::Chosen.Top, Theme::Chosen.Bottom)
                         : Shape::Box(size, 32, done ? Theme::Inset : Theme::White));
    painter.Write(Says(), {0, -size.y / 2 + 34}, {.Size = 34, .Ink = now ? Theme::Ink : Theme::SoftInk});
    const std::vector<LootData>& gifts = Gifts();
    const float room = size.x / static_cast<float>(gifts.size());
    for (size_t i = 0; i < gifts.size(); i++) {
        // Middles of equal columns, measured from the centre of the row: two gifts on a width of
        // 600 stand at -150 and 150.
        const float x = (static_cast<float>(i) + 0.5f) * room - size.x / 2;
        Painter::Scope place(painter, {x, 8}, {1, 1}, 0, done ? 0.4f : 1);
        DrawReward(painter, gifts[i], {}, std::min(room - 16, 104.f));
        painter.Write(AmountOf(gifts[i]), {0, 76}, {.Size = 38});
    }
    if (done) Theme::DrawDone(painter, {0, 8}, 68);
}

// --- The window.

void UIDaily::Init() {
    LookAgain({EventID::NextDay});
}

void UIDaily::Fill() {
    closing.Set(*this, DataManager::Save->RemoteConfig.LastEventTime(EventType::Lotto));
    const bool more = Days().Has(Saved().Day + 1);
    txtTitle->SetTerm(more ? "A gift a day" : "All gifts are yours!");
    txtTime->RunDay(more && Saved().Rewarded);
    // It stays active while grey, so that a tap too early reaches the toast in TakeSuccess.
    btnClaim->SetActive(more);
    btnClaim->SetPaint(Lotto::DailyWaits() ? Theme::Green : Theme::Grey);
    group->Set(Positions(Days().Count()));
}

void UIDaily::TakeSuccess() {
    if (!Lotto::DailyWaits()) return Toast("Log in again tomorrow to get your reward");
    // Kept before Close, whose callback changes the record.
    const int day = Saved().Day;
    const Deal gift{.Rewards = Days().Find(day + 1)->Rewards,
                    .Location = "DailyReward",
                    .LocationId = std::to_string(day)};
    const auto given = gift.Close([] { Saved().Recive(); });
    Fill();
    evtClaimEvent.Raise();
    MainGameScene::S()->Show<UILoot>({Loot::Bought(*given)});
}
