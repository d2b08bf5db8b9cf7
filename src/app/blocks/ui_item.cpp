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
#include "save/currency_utils.h"

namespace {
RewardIcon Picture(const CurrencyData& currency) {
    return {"Currency", Utils::GetCurrency(currency.Type)};
}
RewardIcon Picture(const KeyData& key) {
    return {"ChestKey", std::string(EnumName(key.Type))};
}
RewardIcon Picture(const ChestData& chest) {
    return {"Chest", std::string(EnumName(chest.Type))};
}
RewardIcon Picture(const PotionData& essence) {
    return {"Potion", std::string(EnumName(essence.Type))};
}
// A card names its thing, or any of a rarity.
template <LootType kind>
RewardIcon Picture(const CardData<kind>& card) {
    std::string atlas(EnumName(kind));
    if (card.Id == -1) return {"Random" + atlas, std::string(EnumName(card.Rarity))};
    if (kind == LootType::Dish) return {"Upgrade", std::string(EnumName(static_cast<DishType>(card.Id)))};
    return {Utils::OfMode(atlas), std::to_string(card.Id)};
}

// Coins grow beyond all bounds; of all else he wants to know each one.
std::string NumberOf(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    const double number = std::ceil(reward.GetValue());
    const bool exact =
        number >= 0 && number < 10000 && !(currency && Constant::CurrencyCoin.Has(currency->Type));
    return exact ? std::to_string(static_cast<int>(number)) : MathExtension::Show(number);
}

// Of one thing, not of any of a rarity.
bool IsCard(const LootData& reward) {
    return std::visit(
        [](const auto& thing) {
            if constexpr (requires { thing.Id; })
                return thing.Id != -1;
            else
                return false;
        },
        reward.Data);
}
}  // namespace

RewardIcon IconOf(const LootData& reward) {
    return std::visit([](const auto& thing) { return Picture(thing); }, reward.Data);
}

void DrawReward(Painter& painter, const LootData& reward, Vec2 at, float width) {
    const RewardIcon icon = IconOf(reward);
    Sprites::Find(icon.Atlas, icon.Name)->Draw(painter, at, width);
}

std::string TermOf(const LootData& reward) {
    // Coins have one text, whatever they are called in an event; its points have one for each event.
    const auto* currency = reward.As<CurrencyData>();
    const bool coins = currency && Constant::CurrencyCoin.Has(currency->Type);
    return "Desc_GiftInformation/" + std::string(EnumName(reward.Type)) + "_" +
           (coins ? std::string(EnumName(currency->Type)) : IconOf(reward).Name);
}

std::string NameOf(const LootData& reward) {
    const auto* card = reward.As<SpecialRwData>();
    return card && card->Id >= 0 ? NameOfSpecial(card->Id) : Terms::Translate(TermOf(reward));
}

std::string AmountOf(const LootData& reward) {
    const auto* currency = reward.As<CurrencyData>();
    const bool tokens =
        currency && (currency->Type == CurrencyType::BoosterX2 || currency->Type == CurrencyType::BoosterX5 ||
                     currency->Type == CurrencyType::JackPot);
    return (currency && !tokens ? "" : "x") + NumberOf(reward);
}

void UIItem::Set(const LootData& newReward) {
    reward = newReward;
    const RewardIcon icon = IconOf(reward);
    imgIcon->Set(icon.Atlas, icon.Name);
    txtAmount->Set((xAmount ? "x" : "") + NumberOf(reward));
    rarity = IsCard(reward) && Granting::Knows(reward) ? &CardLook::Of(reward).Paint() : nullptr;
}

void UIItem::Draw(Painter& painter) {
    Cell::Draw(painter);
    const ::Object& icon = imgIcon->Host();
    if (rarity) painter.Fill(icon.Place, Shape::Ellipse({icon.Size.x, icon.Size.x}, rarity->Top));
}

void UIItem::SetAmountNoX() {
    txtAmount->Set(NumberOf(reward));
}

void UIItem::OnClick() {
    ShowInfoEntityReward(reward);
}

void ShowInfoEntityReward(const LootData& reward) {
    MainGameScene* scene = MainGameScene::S();
    const auto* piece = reward.As<EquipmentData>();
    const auto* staff = reward.As<SpecialRwData>();
    if (piece && piece->Id != -1) {
        scene->Show<UIInforEquipment>({.Id = piece->Id, .Preview = true});
    } else if (staff && staff->Id != -1) {
        scene->Show<UIIntroduceSpecial>({.Id = staff->Id, .ShowOnly = true});
    } else if (const auto* dish = reward.As<DishCrData>(); dish && dish->Id != -1) {
        scene->Show<UIInforDish>({dish->Id});
    } else if (reward.Type != LootType::Chest) {
        scene->Show<UIGiftInfomation>({reward});
    }
}
