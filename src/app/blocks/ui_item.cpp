/*
 * Turns a reward of any kind into a picture, a name, an amount and an information window. Each
 * kind has a small struct with Icon and ShowUIInfor; AnyItem joins them into one overload set, and
 * std::visit picks the match for what the LootData holds. The free functions build on IconOf and
 * NumberOf, and UIItem is the cell that shows the result and passes its tap on to
 * ShowInfoEntityReward.
 */
#include "app/blocks/ui_item.h"

#include <cmath>

#include "app/blocks/card_view.h"
#include "app/blocks/figure.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/board.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/specials.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "save/purse/currency_utils.h"

namespace {
// Each kind of reward knows its picture, and the window that tells more of it.
struct UIItemChest {
    static RewardIcon Icon(const ChestData& chest) { return {"Chest", std::string(EnumName(chest.Type))}; }
    static void ShowUIInfor(const ChestData& chest) { MainGameScene::S()->Show<UIInforChest>({chest.Type}); }
};
void ShowGift(const LootData& reward) {
    MainGameScene::S()->Show<UIGiftInfomation>({reward});
}
struct UIItemKey {
    static RewardIcon Icon(const KeyData& key) { return {"ChestKey", std::string(EnumName(key.Type))}; }
    static void ShowUIInfor(const KeyData& key) { ShowGift(key); }
};
struct UIItemCurrency {
    static RewardIcon Icon(const CurrencyData& currency) {
        // No universe is given, so the picture follows the current mode and its events.
        return {"Currency", Utils::GetCurrency(currency.Type)};
    }
    static void ShowUIInfor(const CurrencyData& currency) { ShowGift(currency); }
};
struct UIItemPotion {
    static RewardIcon Icon(const PotionData& essence) {
        return {"Potion", std::string(EnumName(essence.Type))};
    }
    static void ShowUIInfor(const PotionData& essence) { ShowGift(essence); }
};

// A card names its thing, or any of a rarity.
template <class Kind, LootType type>
struct UIItemCard {
    // Kind is the derived struct itself, which supplies IconOf and ShowCard for a known id. An Id
    // of -1 stands for any card of the rarity, so the picture comes from the "Random" atlas of the
    // type, under the rarity's name.
    static RewardIcon Icon(const CardData<type>& card) {
        if (card.Id != -1) return Kind::IconOf(card.Id);
        return {"Random" + std::string(EnumName(type)), std::string(EnumName(card.Rarity))};
    }
    static void ShowUIInfor(const CardData<type>& card) {
        card.Id != -1 ? Kind::ShowCard(card.Id) : ShowGift(card);
    }
};
struct UIItemSpecial : UIItemCard<UIItemSpecial, LootType::Special> {
    static RewardIcon IconOf(int id) { return {Utils::OfMode("Special"), std::to_string(id)}; }
    static void ShowCard(int id) {
        MainGameScene::S()->Show<UIIntroduceSpecial>({.Id = id, .ShowOnly = true});
    }
};
struct UIItemEquipment : UIItemCard<UIItemEquipment, LootType::Equipment> {
    static RewardIcon IconOf(int id) { return {Utils::OfMode("Equipment"), std::to_string(id)}; }
    static void ShowCard(int id) { MainGameScene::S()->Show<UIInforEquipment>({.Id = id, .Preview = true}); }
};
struct UIItemDish : UIItemCard<UIItemDish, LootType::Dish> {
    // A dish's id is the number of its DishType, and the enum name is the name of the picture.
    static RewardIcon IconOf(int id) { return {"Upgrade", std::string(EnumName(static_cast<DishType>(id)))}; }
    static void ShowCard(int id) { MainGameScene::S()->Show<UIInforDish>({id}); }
};

// The using lines bring the overloads of all bases into one scope; without them a call would be
// ambiguous. A new kind of reward in LootData needs a struct in the list below, or the visits no
// longer compile.
template <class... Items>
struct AnyOf : Items... {
    using Items::Icon...;
    using Items::ShowUIInfor...;
};
using AnyItem =
    AnyOf<UIItemSpecial, UIItemEquipment, UIItemChest, UIItemKey, UIItemCurrency, UIItemDish, UIItemPotion>;

// Coins grow beyond all bounds; of all else the player wants to know the exact number.
std::string NumberOf(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    // Rounded up, so a fraction counts as a whole: 2.3 shows as 3.
    const double number = std::ceil(reward.GetValue());
    const bool exact =
        number >= 0 && number < 10000 && !(currency && Constant::CurrencyCoin.Has(currency->Type));
    // 9999 diamonds are written out, while 10000 go through Show. The bounds above also keep the
    // cast to int in range.
    return exact ? std::to_string(static_cast<int>(number)) : MathExtension::Show(number);
}

// Whether it is a card of one thing, not of any thing of a rarity.
bool IsCard(const LootData& reward) {
    return std::visit(
        [](const auto& thing) {
            // Decided at compile time for each kind, so kinds without an Id member compile and
            // count as no card.
            if constexpr (requires { thing.Id; })
                return thing.Id != -1;
            else
                return false;
        },
        reward.Data);
}
}  // namespace

RewardIcon IconOf(const LootData& reward) {
    return std::visit([](const auto& thing) { return AnyItem::Icon(thing); }, reward.Data);
}

const Sprite* SpriteOf(const LootData& reward) {
    const RewardIcon icon = IconOf(reward);
    return ResourceManager::LoadSprite(icon.Atlas, icon.Name);
}

void SetIcon(Image& image, const LootData& reward) {
    const RewardIcon icon = IconOf(reward);
    image.Set(icon.Atlas, icon.Name);
}

void DrawReward(Painter& painter, const LootData& reward, Vec2 at, float width) {
    SpriteOf(reward)->Draw(painter, at, width);
}

std::string TermOf(const LootData& reward) {
    // Coins have one text, whatever they are called in an event; its points have one for each event.
    const auto* currency = reward.As<CurrencyData>();
    const bool coins = currency && Constant::CurrencyCoin.Has(currency->Type);
    // Apart from coins, the key ends in the picture's name: a special with Id 7 gives "_7", one
    // without an Id the name of its rarity.
    return "Desc_GiftInformation/" + std::string(EnumName(reward.Type)) + "_" +
           (coins ? std::string(EnumName(currency->Type)) : IconOf(reward).Name);
}

std::string NameOf(const LootData& reward) {
    // A special that names its thing has a name of its own; all else, a special of any kind
    // included, goes through TermOf.
    const auto* card = reward.As<SpecialRwData>();
    return card && card->Id >= 0 ? NameOfSpecial(card->Id) : Terms::Translate(TermOf(reward));
}

std::string AmountOf(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    const bool tokens =
        currency && (currency->Type == CurrencyType::BoosterX2 || currency->Type == CurrencyType::BoosterX5 ||
                     currency->Type == CurrencyType::JackPot);
    // Tokens are currencies but are counted like things: three of them give "x3", three diamonds
    // "3".
    return (currency && !tokens ? "" : "x") + NumberOf(reward);
}

void UIItem::Set(const LootData& newReward) {
    reward = newReward;
    SetIcon(*imgIcon, reward);
    // Reads xAmount now, so a change of the flag shows only at the next Set.
    txtAmount->Set((xAmount ? "x" : "") + NumberOf(reward));
    // Worked out anew each time, so a cell that held a card and now holds coins loses its colour.
    // The pointer does not own the paint, which has to outlive it.
    rarity = IsCard(reward) && Granting::Knows(reward) ? &CardLook::Of(reward).Paint() : nullptr;
}

void UIItem::Draw(Painter& painter) {
    Cell::Draw(painter);
    const ::Object& icon = imgIcon->Host();
    // The icon's width serves for both axes, so the patch is round even if the icon is not square.
    if (rarity) painter.Fill(icon.Place, Shape::Ellipse({icon.Size.x, icon.Size.x}, rarity->Top));
}

void UIItem::SetAmountNoX() {
    // Lasts until the next Set, which writes the amount by xAmount again.
    txtAmount->Set(NumberOf(reward));
}

void UIItem::OnClick() {
    ShowInfoEntityReward(reward);
}

void ShowInfoEntityReward(const LootData& reward) {
    std::visit([](const auto& thing) { AnyItem::ShowUIInfor(thing); }, reward.Data);
}
