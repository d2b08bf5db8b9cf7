/*
 * Shows the dish cards: the book with all of them, one dish in detail, and the reveal of a dish
 * just received. What the player owns comes from the save and what a dish is worth from the
 * tables, joined by the dish's id. Opening the book clears the general mark for news, while each
 * card keeps a mark of its own until it is tapped. The reveal shows either the profit of a new
 * dish or the diamonds for a repeated one, and on closing asks Loot for the next.
 */
#include "features/board/recipe_book.h"

#include <algorithm>
#include <cmath>

#include "app/blocks/burst.h"
#include "app/blocks/figure.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

namespace {
CollectionDishSave& Book() {
    return DataManager::Save->CollectionDish;
}
const DishEntity& RowOf(int id) {
    // The row is dereferenced unchecked, so the id must exist in the dish table.
    return *DataManager::Base->Dish.Dictionary.Find(id);
}
std::string ProfitOf(int id) {
    // Profit is a fraction: 0.05 becomes "+ 5%".
    return Format("+ {0:0.##}%", {RowOf(id).Profit * 100}) + " " + Terms::Translate("Stat_Title/FoodProfit");
}
}  // namespace

// --- A card.

void UICardDish::Set(const int& newId) {
    id = newId;
    // Level -1 stands for a dish that is not owned.
    look = CardLook::OfDish(id, Book().Dish[id].Level == -1);
}

void UICardDish::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    look.Draw(painter, size - Vec2{8, 8});
    const DishsSave& card = Book().Dish[id];
    // The badge shows while New is false, so the flag reads the other way round from its name.
    if (card.Level != -1 && !card.New) Theme::DrawBadge(painter, {size.x / 2 - 16, 16 - size.y / 2}, "!");
}

void UICardDish::OnClick() {
    if (Book().Dish[id].Level != -1) Book().OldDish(id);
    MainGameScene::S()->Show<UIInforDish>({id});
}

// --- The book.

void UICollectionDish::OnShow() {
    items->SetOffset(0);
}

void UICollectionDish::Fill() {
    const auto& rows = DataManager::Base->Dish.Dictionary;
    std::vector<int> order = rows.Keys();
    // First the dishes that are owned, then the rarest, then those that are new.
    auto rank = [&](int id) {
        const DishsSave& card = Book().Dish[id];
        // Tuples compare from left to right and the sort is descending: an owned common dish
        // precedes a rarer one that is missing. Equal ranks keep the table's order.
        return std::tuple(card.Level != -1, rows.Find(id)->Rarity, !card.New);
    };
    std::ranges::stable_sort(order, [&](int a, int b) { return rank(a) > rank(b); });
    const auto owned = std::ranges::count_if(order, [](int id) { return Book().Dish[id].Level != -1; });
    // The book's profit is a factor, rounded here to a tenth of a percent: 1.2346 gives 234.6,
    // then 235, then 23.5 %.
    statProfit->Set(Format("+ {0:0.##}%", {std::nearbyint((Book().Profit() - 1) * 1000) / 10}) + " " +
                    Terms::Translate("Stat_Title/FoodProfit"));
    txtCards->Set(Format("{0} {1}/{2}", {Terms::Translate("Cards found"), owned, order.size()}));
    // Moved away last, since the line above still needs its size.
    items->Set(std::move(order));
}

// --- One dish.

void UIInforDish::Fill() {
    txtTitle->SetTerm("Dish/" + std::string(EnumName(static_cast<DishType>(Asked.Id))));
    imgDish->Set(CardLook::OfDish(Asked.Id));
    ShowRarity(*rarityTxt, RowOf(Asked.Id).Rarity);
    destTxt->SetTerm("Desc_Dish/" + std::to_string(Asked.Id));
    valueProfitTxt->Set(ProfitOf(Asked.Id));
}

// --- What is new.

void UIOpenDish::OnShow() {
    appeared.Now();
    AudioManager::Play("OpenDish");
    Tweens::Scale(&imgDish->Host(), {1, 1}, 0.4f).From(Vec2{0.2f, 0.2f}).Ease(Ease::OutBack).RealTime();
    Burst(imgDish->Host());
}

void UIOpenDish::Fill() {
    txtTitle->SetTerm("Dish/" + std::string(EnumName(static_cast<DishType>(Asked.Id))));
    imgDish->Set(CardLook::OfDish(Asked.Id));
    ShowRarity(*txtRarity, RowOf(Asked.Id).Rarity);
    txtDesc->SetTerm("Desc_Dish/" + std::to_string(Asked.Id));
    txtValueProfit->Set(ProfitOf(Asked.Id));
    txtValueProfit->SetActive(Asked.New);
    txtDiamond->Set(Format("+{0} 💎", {RowOf(Asked.Id).Diamond}));
    txtDiamond->SetActive(!Asked.New);
}

void UIOpenDish::Continue() {
    // A tap right after the reveal is ignored, so that hurried tapping does not skip the dish.
    if (!appeared.Just()) Hide();
}

void UIOpenDish::OnHide() {
    // Only a repeated dish sends diamonds flying, matching what Fill showed.
    if (!Asked.New)
        MainGameScene::S()->Fix->Fly({CurrencyType::Diamond, static_cast<double>(RowOf(Asked.Id).Diamond)});
    Loot::ShowNextDish();
}

// --- The button.

void UIButtonCollectionDish::OnCreate() {
    OnTap = {this, [] { OpenRecipeBook(); }};
}

void OpenRecipeBook() {
    // Saves only if the mark was set, so opening the book again writes nothing.
    if (std::exchange(Book().NewDish, false)) Book().Save();
    MainGameScene::S()->Show<UICollectionDish>();
}

void UIButtonCollectionDish::Draw(Painter& painter) {
    // Swings 8 degrees to either side, about every 0.7 seconds, while there is news.
    const float shake = Book().NewDish ? 8 * std::sin(static_cast<float>(Time::Real()) * 9) : 0;
    painter.Fill({0, 4}, Theme::SmallShadow(Shape::Ellipse({92, 92}, Theme::Line)));
    painter.Fill({}, Shape::Ellipse({92, 92}, Theme::Panel).WithBorder(Theme::Border, Theme::Line));
    {
        Painter::Scope tilted(painter, {}, {1, 1}, shake);
        painter.Glyph("📖", {}, 62);
    }
    if (Book().NewDish) Theme::DrawBadge(painter, {34, -34}, "!");
}
