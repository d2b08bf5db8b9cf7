#pragma once
// What the shop sells for diamonds and keys.
#include "app/blocks/countdown.h"
#include "app/blocks/figure.h"
#include "app/blocks/price_button.h"
#include "core/enums.h"
#include "features/shop/boosts/boosts.h"
#include "features/shop/shop_section.h"
#include "platform/screen/widgets.h"
#include "tables/item_rows.h"

class ShopSave;

// The season chest, and the special it brings. The first one is free, in a lesson.
class UIRecruitmentSeason : public ShopSection {
  public:
    UIRecruitmentSeason() : ShopSection(ShopStatus::RecruitmentSeason) {}
    SHOWS(Text, txtName)
    SHOWS(SkinSkeleton, figure)
    SHOWS(UICountdown, txtTime)
    SHOWS(Text, txtDesc, txtDesc2)
    SHOWS(Button, btnFree)
    SHOWS(UIButtonKey, buttonKey)
    SHOWS(PriceButton, btnBuy)
    SHOWS(Button, btnInfor)
    TAPS(BuyFree, Infor)

    const char* Title() const override { return "Star of the week"; }
    bool Offers() const override;
    void Fill() override;

  private:
    static bool Teaching();
    void OpenSeason() { Open(ChestType::Season); }
};

// Coins and boosts, for diamonds or tokens. Some coins are free, in a lesson.
class UIBoosts : public ShopSection {
  public:
    UIBoosts() : ShopSection(ShopStatus::Boost) {}
    SHOWS(Button, btnFree)
    SHOWS(Rows<UIBoostItem>, items)
    TAPS(BuyFree)

    const char* Title() const override { return "Boosts"; }
    const char* Icon() const override { return "⚡"; }
    bool Offers() const override;
    void Fill() override;
};

class UIChestItem : public Cell<ChestType> {
  public:
    SHOWS(Text, txtName)
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtItem)
    TAPS(OnClick)  // what may be in it

    void Set(const ChestType& newType) override;

  protected:
    void Open();
    ChestType type = ChestType::Wooden;
};

// Free every few hours, in between for a key or an ad.
class UIChestAds : public UIChestItem {
  public:
    SHOWS(ProgressBar, fillChestWooden)  // its level
    SHOWS(UICountdown, txtTime)
    SHOWS(Button, btnFree)
    TAPS(Free)

    void Set(const ChestType& newType) override;

  private:
    void Look();
};

// For a key, else for diamonds.
class UIChestCurrency : public UIChestItem {
  public:
    SHOWS(UIButtonKey, buttonKey)
    SHOWS(PriceButton, btnBuy)

    void Set(const ChestType& newType) override;
};

class UIChestCurrencyGolden : public UIChestCurrency {
  public:
    SHOWS(Text, txtDesc)  // when there is a rare piece in it for sure

    void Set(const ChestType& newType) override;
};

class UIChests : public ShopSection {
  public:
    using Items = RowEach<UIChestItem, UIChestAds, UIChestCurrency, UIChestCurrencyGolden>;
    UIChests() : ShopSection(ShopStatus::Chest) {}
    SHOWS(Items, items)

    const char* Title() const override { return "Chests"; }
    const char* Icon() const override { return "🔑"; }
    bool Offers() const override;
    void Fill() override;
    using ShopSection::Open;
};

// In other worlds: tickets for the slot machine, and chests. Some tickets are free now and then.
class UIResourceItem : public Cell<ResourceEntity> {
  public:
    SHOWS(Image, imgIcon)
    SHOWS(Text, txtAmount)
    SHOWS(UICountdown, txtTime)
    SHOWS(PriceButton, btnAds, btnBuy)
    TAPS(OnClick)  // what it is good for
    TAPS(Free)

    void Set(const ResourceEntity& newRow) override;

  private:
    LootData Reward() const;
    void SetFree();
    void Watched();
    void Take(void (ShopSave::*use)());  // uses up the free one, or an ad
    void BuySuccess();
    ResourceEntity row;
};

class UIResource : public ShopSection {
  public:
    UIResource() : ShopSection(ShopStatus::Resource) {}
    SHOWS(Rows<UIResourceItem>, items)

    const char* Title() const override { return "Tickets"; }
    const char* Icon() const override { return "🎟️"; }
    bool Offers() const override;
    void Fill() override;
    using ShopSection::Open;
};
