/*
 * Checks each second whether progress gets stored, and reports damage to the player. Watch makes
 * the copies, retries failed writes and warns; TellRecovery opens UIRecovery if there is a report,
 * and Contents puts the names of its records into words.
 */
#include "app/services/safekeeping.h"

#include <set>

#include "app/screens/main_game_scene.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"

namespace {
// What a record holds, in the player's words. Those of the universes hold the same as those of the normal
// game.
std::string Contents(const std::vector<std::string>& records) {
    // A set, so that records which share a term are named once, in sorted order.
    std::set<std::string> names;
    for (std::string record : records) {
        // "PurseUniverse" is looked up as "Record/Purse". The size check keeps a record called
        // just "Special" from losing its whole name.
        for (std::string_view variant : {"UniverseSpecial", "Universe", "Special"})
            if (record.size() > variant.size() && record.ends_with(variant))
                record.resize(record.size() - variant.size());
        std::string term = "Record/" + record;
        names.insert(Terms::Translate(Terms::Has(term) ? term : "Record/Other"));
    }
    std::string text;
    for (const std::string& name : names) text += (text.empty() ? "" : ", ") + name;
    return text;
}
}  // namespace

void Safekeeping::OnStart() {
    Routines::StartFor(this, Watch(), Segment::Real);
}

Routine Safekeeping::Watch() {
    constexpr int hour = 3600, again = 10;
    for (int second = 0, notice = 0;; second++) {
        // True at second 0 too, so a copy is made right at the start.
        if (second % hour == 0) DataManager::Save->MakeCopy();
        Store::Retry();
        // Asked after Retry, so a write that succeeds now brings no warning. If the last good
        // second was 5, the warning comes at 6 and, while the trouble lasts, again at 16.
        if (!Store::IsBehind()) {
            notice = second;
        } else if (second >= notice) {
            Toast("Progress not stored");
            notice = second + again;
        }
        co_yield Seconds(1);
    }
}

void Safekeeping::TellRecovery(MainGameScene& scene) {
    if (Recovery::Report report = Recovery::TakeReport(); !report.Empty()) scene.Show<UIRecovery>({report});
}

void UIRecovery::Fill() {
    auto tell = [](Text& text, const std::string& term, const std::vector<std::string>& records) {
        text.SetActive(!records.empty());
        text.Set(Terms::Translate(term, {Contents(records)}));
    };
    txtAll->SetActive(Asked.Report.All);
    tell(*txtRestored, "Recovery restored", Asked.Report.Restored);
    tell(*txtLost, "Recovery lost", Asked.Report.Lost);
}
