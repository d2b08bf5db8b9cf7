#pragma once
// Whether the store holds what the player has: whatever is not there is gone after the next start. The
// game's fixture checks it after each tap and each test, so nobody has to look for a forgotten Save().
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <string>

#include "core/date_time.h"
#include "core/json.h"
#include "core/record.h"
#include "core/save_service.h"
#include "platform/devices/store.h"
#include "platform/drawing/visual.h"
#include "save/base_data_save.h"
#include "save/datasave_manager.h"

class StoredProgress : public Owner {
  public:
    // Only later changes count: what a start fills in by itself, the next one fills in again.
    void Begin() {
        Store::Set(Mark, ++round);
        begun = Held();
        Callback<Vec2> touch(this, &StoredProgress::OnTouch);
        std::erase(Touch::OnBegin(), touch);
        Touch::OnBegin().push_back(touch);
    }
    void Expect() const { Compare(begun); }

  private:
    using Texts = std::map<std::string, std::string>;

    static Texts Held() {
        Texts held;
        for (const auto& record : DataManager::Save->All())
            held[record->key] = DatasaveManager::GetFileRawData(*record);
        return held;
    }
    void OnTouch(Vec2) { Routines::StartFor(this, AfterTap(Held()), Segment::Real); }
    // What a tap has changed is stored within its frame; a test changes records only after that.
    Routine AfterTap(Texts before) {
        co_yield EndOfFrame();
        Compare(before);
    }
    void Compare(const Texts& from) const {
        if (Store::GetInt(Mark, -1) != round) return;  // the test has opened another store
        for (const auto& record : DataManager::Save->All()) {
            const std::string held = DatasaveManager::GetFileRawData(*record), &before = from.at(record->key);
            if (held == before) continue;
            record->Flush();
            const Members had = Read(before), stored = Read(TextOf(record->key));
            for (const auto& [member, says] : Read(held))
                if (says != Of(had, member) && says != Of(stored, member) &&
                    !ComesByItself(record->key, member))
                    ADD_FAILURE() << "The record " << record->key << " holds another " << member
                                  << " than the store: somebody forgot to save it, perhaps this test itself."
                                  << "\n  held:   " << says << "\n  stored: " << Of(stored, member);
        }
    }

    using Members = std::map<std::string, std::string>;

    // These are stored with the record's next change, or made anew at each start.
    static bool ComesByItself(const std::string& record, const std::string& member) {
        static const std::set<std::string> all{
            "General.Countperiod",  // seconds of play, for analytics as the next four
            "General.appearVip",
            "General.popupVip",
            "General.rewardVip",
            "General.rewardVipUniverse",
            "UserAnalytic.OnlineTime",
            "Map.Guests",
            "Map.FirtsMap",
            "Tutorial.CurTut",
            "Tutorial.CurStep",
            "Upgrade.First",
            "UpgradeUniverse.First",
            "UpgradeUniverseSpecial.First",
            "LeaderBoardNormal.OldAllCurrency",  // income of the last second
            "LeaderBoardSpecial.OldAllCurrency",
        };
        return all.contains(record + "." + member);
    }

    static std::string TextOf(const std::string& record) {
        const SimpleEncoder encoder(Store::GetText("SavePassword"));
        return encoder.Decode(Store::GetText(Store::GetText("SavePath") + "/Save/" + record)).value_or("");
    }
    static Members Read(const std::string& text) {
        Members members;
        const auto json = Json::Parse(text);
        if (const auto* all = json ? json->As<JsonValue::Object>() : nullptr)
            for (const auto& [name, value] : *all) members[name] = Says(value);
        return members;
    }
    static std::string Of(const Members& members, const std::string& name) {
        const auto found = members.find(name);
        return found == members.end() ? "" : found->second;
    }
    // Empty for whatever means nothing: zeros, moments that are over, things that nobody owns.
    static std::string Says(const JsonValue& value) {
        if (const auto number = value.Number()) return *number == 0 ? "" : Json::NumberText(*number);
        if (const auto* yes = value.As<bool>()) return *yes ? "yes" : "";
        if (const auto* text = value.As<std::string>()) {
            const std::string now = records::DateText(DateTimeStatic::UtcNow());
            const bool isMoment = text->size() >= 27 && (*text)[4] == '-' && (*text)[10] == 'T';
            return isMoment && *text <= now ? "" : *text;
        }
        std::string all;
        const auto add = [&](const std::string& name, const JsonValue& part) {
            if (const std::string says = Says(part); !says.empty()) all += " " + name + ": " + says;
        };
        if (const auto* list = value.As<JsonValue::List>())
            for (size_t i = 0; i < list->size(); i++) add(std::to_string(i), (*list)[i]);
        if (const auto* object = value.As<JsonValue::Object>()) {
            const JsonValue *level = value.Find("Level"), *entry = value.Find("Value");
            if (level && level->Number() == -1) return "";
            if (entry && value.Find("Key") && Says(*entry).empty()) return "";
            for (const auto& [name, part] : *object)
                if (name != "Rank") add(name, part);  // follows from the scores
        }
        return all.empty() ? "" : "{" + all + " }";
    }

    static constexpr const char* Mark = "TestBegun";
    static inline int round = 0;
    Texts begun;
};
