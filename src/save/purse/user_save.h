#pragma once
// The player's purse and account. Whoever earns or spends says where: `location` and `locationId` reach the
// analytics unchanged. What changes a balance does not save, unless it says so.
#include "core/rewards.h"
#include "save/base_data_save.h"

struct EarnResourceEvent {
    ::CurrencyType CurrencyType;
    double Value;
    std::string Location, LocationId;
};
struct SpendResourceEvent {
    ::CurrencyType CurrencyType;
    double Value;
    std::string Location, LocationId;
};
struct EarnSpecialResourceEvent {
    int Id;  // of the special staff
    int Value;
    std::string Location, LocationId;
};

// How the player stands in the universe of a slot.
struct RankDataSave {
    int Rank = -1;         // 0: the first
    double Complete = -1;  // the score there
    double Milestone = 0;

    void SetRank(int value);  // -1: the last
    void SetComplete(double value);
    void SetMilestone(double value);
    void ResetUniverse() { *this = {-1, 0, 0}; }  // another journey begins
};
MEMBERS(RankDataSave, Rank, Complete, Milestone)

class UserSave : public BaseDataSave {
  public:
    ::Dictionary<CurrencyType, double> Currency;  // -1: what a map starts with is still to be given
    ::Dictionary<KeyType, double> Keys;
    ::Dictionary<GameModeUniverse, RankDataSave> Ranks;
    std::string uId;  // from the game's server
    std::string devicedId;
    std::string googleId, appleId, facebookId;
    std::string name = "You";
    std::string avatar;
    int CloudVersion = 0;  // of the copy posted or restored last
    int CloudPost = 0;
    std::vector<int> Point, Point2;  // bought in the point shops of the two event slots
    std::string TimeStartDelete;     // when the player asked to delete the account; empty: never
    // Where the player was, from before the map had a record of its own.
    int Zone = 0, Level = 0, OldZone = 0, OldLevel = -1;
    bool FirtsMap = false;

    void Fix() override;
    void Clear() override;
    // A restaurant opens: gives what a map starts with, `capital` times. Saves.
    void Init(float capital);

    std::string ShownName() const;  // "You", in the language of the game, for who never signed in
    double Balance(CurrencyType type) const;
    // Amounts below 1000 are set and spent in whole numbers, rounded up.
    void SetCurrency(CurrencyType type, double value);
    void SetCurrency(const CurrencyData& currency) { SetCurrency(currency.Type, currency.Value); }
    void AddCurrency(CurrencyType type, double value, const std::string& location,
                     const std::string& locationId);
    // Never below 0.
    void SubtractCurrency(CurrencyType type, double value, const std::string& location,
                          const std::string& locationId);
    // The same without telling analytics.
    void IncreaseCurrency(CurrencyType type, double value);
    static double MostOf(CurrencyType type);  // a piggy bank gets full
    void IncreaseCurrency(const CurrencyData& currency) { IncreaseCurrency(currency.Type, currency.Value); }
    void DecreaseCurrency(CurrencyType type, double value);

    void IncreaseKey(KeyType type, double value);
    void IncreaseKey(const KeyData& key) { IncreaseKey(key.Type, key.Value); }
    void DecreaseKey(KeyType type, double value);
    void DecreaseKey(const KeyData& key) { DecreaseKey(key.Type, key.Value); }

    // What is bought in the point shop of an event.
    std::vector<int>& PointRewards(::Point type);
    void RewardPoint(int index, ::Point type) { PointRewards(type).push_back(index); }

    // --- Events begin anew.
    void ClearPoint(bool special);
    void ClearLotto() { Currency[CurrencyType::Ticket] = 0; }
    void ClearEaster() { Currency[CurrencyType::Shovel_Easter] = -1; }
    void ClearHelloSummer() { Currency[CurrencyType::Shovel_HelloSummer] = -1; }

    // --- The player moves on. These save.
    void NextMap();
    void ClearUniverse();
    void ClearUniverseSpecial();
    void NextUniverse();
    void SetRank(int value, GameModeUniverse slot);
    void ResetRank(GameModeUniverse slot);

    // --- The account.
    bool Logged() const { return !googleId.empty() || !appleId.empty() || !facebookId.empty(); }
    int CloudVersionCode() const { return CloudVersion + 1; }  // of the next copy, once the server has it
    void StartDelete();                                        // the player asks to delete it; saves
    bool IsStartGameNormal() const { return TimeStartDelete.empty(); }
    bool IsDeleteAccountDone() const;  // more than a minute after the player asked for it

  private:
    void Reset(std::initializer_list<CurrencyType> pending, std::initializer_list<CurrencyType> none);
};
MEMBERS(UserSave, Currency, Keys, Ranks, uId, devicedId, googleId, appleId, facebookId, name, avatar,
        CloudVersion, CloudPost, Point, Point2, TimeStartDelete, Zone, Level, OldZone, OldLevel, FirtsMap,
        key)
