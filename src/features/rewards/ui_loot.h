#pragma once
// The reward popup: one request at a time, in the order in which they came. What a request brings is the
// player's from the moment it is made; see app/screens/loot_popup.h.
#include <deque>

#include "app/blocks/ui_item.h"
#include "app/screens/loot_popup.h"
#include "app/screens/ui_view.h"
#include "core/game_event.h"

inline GameEvent<LootType> evtLootReward;  // something of this kind was given

class UILootItem : public UIItem {
  public:
    void onUpdateItem(int index) override;
};

class UILoot : public UIView, public LootPopup {
  public:
    SHOWS(List<UILootItem>, listItems)
    TAPS(Collect)
    Request<UILoot> Asked;

    void Show() override { Add(Asked, false); }
    void Hide() override;
    void ShowWithVfxAfterClose(UILootData request) override { Add(request, true); }
    void Loot(const LootData& reward, const std::string& location, const std::string& locationId,
              LootOptions options) override;
    void Loot(const std::vector<LootData>& rewards, const std::string& location,
              const std::string& locationId, LootOptions options) override;
    void Reward(const std::vector<LootData>& rewards, const std::string& location,
                const std::string& locationId, LootOptions options) override;
    bool Keeps(const LootData& reward) const override;

    const std::vector<LootData>& Rewards() const { return queue.front().Rewards; }  // on display

  private:
    struct Request {
        std::vector<LootData> Rewards;
        Callback<> HideCallback;
        bool IsShowVfx, IsShowVfxAfterClose;
    };
    void Add(const UILootData& request, bool vfxAfterClose);
    void Display();
    void Give(const LootData& reward, const std::string& location, const std::string& locationId,
              LootOptions options);
    void ShowChest();
    void ShowEquipment();
    static void Remember(const std::vector<LootData>& rewards, const std::string& location,
                         const std::string& locationId);
    void Fly(const LootData& reward, Object* from);

    bool skip = false;          // the cards still to be shown can be skipped
    std::deque<Request> queue;  // the first one is on display
};

// The reward popup, and chests that wait. Once, when the program starts.
void OfferRewards();
