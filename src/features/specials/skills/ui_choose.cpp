/*
 * Windows and a sign for skills that help a single dish. UIChoose lists the dishes, reports the
 * chosen one through its callback and then opens UIApply, which shows the effect and counts down.
 * UIChoosed draws the running skills on the main screen, and a tap on one opens UIApply again. A
 * skill can end while a window is open, so the windows check their reference to it before use.
 */
#include "features/specials/skills/ui_choose.h"

#include <cmath>

#include "app/screens/main_game_scene.h"
#include "art/figures.h"
#include "core/math_extension.h"
#include "core/specials.h"
#include "features/specials/skills/skills.h"
#include "platform/resource_manager.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "save/purse/currency_utils.h"

namespace {
using namespace SpecialStaff;

std::string DishName(int dish) {
    return Terms::Translate("Dish/" + std::string(EnumName(static_cast<DishType>(dish))));
}
// Hush makes levels cheaper, and a dish at its best has none left.
bool NeedsNothing(int special, int dish) {
    return special == Hush && Registry::Machines.Get(dish)->IsMaxLevel();
}
// What a price that is divided by so much loses, in percent: players read 20 % off, not 1.25 times less.
float Discount(const DishSkill& skill) {
    // A factor of 2 gives 50, a factor of 1 gives 0.
    return 100 - 100 / skill.Factor();
}
}  // namespace

// --- A dish.

void UIChooseItem::Set(const DishChoice& choice) {
    // Has to be set first, as ShowValue looks up the station by it.
    dish = choice.Dish;
    imgIcon->Set("Upgrade", EnumName(static_cast<DishType>(dish)));
    ShowValue(choice.Special);
    objSelect->SetActive(choice.Chosen);
}

// What the skill is about, as it is now.
void UIChooseItem::ShowValue(int special) {
    Machines& station = *Registry::Machines.Get(dish);
    // Brought up to date before anything is read, so the row shows the numbers of this moment.
    station.Data.UpdatePrice();
    const bool max = NeedsNothing(special, dish);
    // Either the price or the text is seen, never both. Gullet shows what the dish brings, Hush
    // what its next level costs; a dish at its best under Hush says Max, Emberly shows the cooking
    // time, and for others the text stays empty.
    const bool priced = special == Gullet || (special == Hush && !max);
    currency->SetActive(priced);
    txtValue->SetActive(!priced);
    currency->Set(Utils::SetCurrency());
    currency->Set(special == Gullet ? station.Data.Dish.GetPrice() : station.Data.GetUpgrade());
    txtValue->Set(max                  ? Terms::Translate("Max")
                  : special == Emberly ? Format("⏱️ {0:0.#}s", {station.Data.GetCookingTime()})
                                       : "");
}

void UIChooseItem::OnClick() {
    // The same row is used in UIApply, where no UIChoose is above it and a tap does nothing.
    if (auto* view = Above<UIChoose>()) view->Choose(dish);
}

// --- Choosing.

void UIChoose::Show() {
    if (!Asked.Skill) return;  // the skill has ended while another window was open
    chosen = -1;
    UIView::Show();
}

void UIChoose::Fill() {
    if (!Asked.Skill) return;
    const int special = Asked.Skill->Id();
    const std::string number = std::to_string(special);
    txtTitle->SetTerm("Skill_Special/" + number);
    txtDesc->Set(Terms::Translate("Choose/" + number, {Asked.Skill->Factor(), Discount(*Asked.Skill)}));
    std::vector<DishChoice> dishes;
    for (int dish : PositionManager::S()->Dish()) dishes.push_back({dish, special, dish == chosen});
    items->Set(std::move(dishes));
    // Grey is only a look: the button can still be tapped, and Start answers with a toast.
    btnStart->SetPaint(chosen == -1 ? Theme::Grey : Theme::Green);
}

void UIChoose::Choose(int dish) {
    // A refused dish leaves the earlier choice as it was.
    if (Asked.Skill && NeedsNothing(Asked.Skill->Id(), dish)) return Toast("Maximum upgrade");
    chosen = dish;
    Fill();
}

void UIChoose::Start() {
    if (chosen == -1) return Toast("You need to choose a dish!");
    // Emptied before Hide, because OnHide calls it and would report that nothing was chosen.
    Asked.Nothing = {};
    Hide();
    // Has to come before UIApply, which fills in nothing while the skill's dish is -1.
    Asked.Chosen(chosen);
    MainGameScene::S()->Show<UIApply>({Asked.Skill});
}

void UIChoose::OnHide() {
    // Taken out before it is called, so hiding again cannot report a second time.
    std::exchange(Asked.Nothing, {})();
}

// --- What it does.

void UIApply::Fill() {
    DishSkill* skill = Asked.Skill;
    if (!skill || skill->Dish() == -1) return;
    const std::string number = std::to_string(skill->Id());
    txtTitle->SetTerm("Skill_Special/" + number);
    txtDesc->Set(Terms::Translate("Choose/" + number + "-Apply",
                                  {DishName(skill->Dish()), skill->Factor(), Discount(*skill)}));
    applyItem->Set({skill->Dish(), skill->Id()});
}

void UIApply::OnFrame() {
    if (!IsShow()) return;
    if (!Asked.Skill || Asked.Skill->Dish() == -1) return Hide();
    // Rounded up: 4.2 seconds left read as 5, and zero is not shown while time remains.
    txtTime->Set(MathExtension::ShowTime(TimeSpan::FromSeconds(std::ceil(Asked.Skill->Left()))));
}

void UIApply::OnHide() {
    if (Asked.Skill) Asked.Skill->ShowChat(true);
}

// --- On the main screen.

std::vector<DishSkill*> UIChoosed::Running() {
    // Gathered afresh at each call, and shared by Draw, Says and At, so that places on the sign
    // and skills match. The cast gives null for other skills, and a skill still waiting for its
    // choice has dish -1 and is left out.
    std::vector<DishSkill*> running;
    for (const auto& worker : Registry::Workers)
        if (auto* skill = dynamic_cast<DishSkill*>(worker.Value->Playable()); skill && skill->Dish() != -1)
            running.push_back(skill);
    return running;
}

void UIChoosed::Draw(Painter& painter) {
    // The origin is the middle of the sign, so the first dish starts at its left edge. Each takes
    // 104: a disc of 92 and a gap of 12.
    float x = 50 - Host().Size.x / 2;
    for (DishSkill* skill : Running()) {
        const Sprite* dish = ResourceManager::LoadSprite("Upgrade", static_cast<DishType>(skill->Dish()));
        painter.Fill({x, 4}, Theme::SmallShadow(Shape::Ellipse({92, 92}, Theme::Plum.Lip)));
        painter.Fill({x, 0}, Shape::Ellipse({92, 92}, Theme::Panel));
        // The ring shows the share of time left: 15 of 60 seconds draw a quarter.
        painter.Fill({x, 0}, Shape::Arc(92, 10, skill->Left() / skill->ExitTime(), Theme::Plum.Bottom));
        dish->Draw(painter, {x, 0}, 56);
        x += 104;
    }
}

std::string UIChoosed::Says() const {
    std::string dishes;
    for (DishSkill* skill : Running()) dishes += DishName(skill->Dish()) + " ";
    return dishes;
}

DishSkill* UIChoosed::At(Vec2 at) const {
    // Also keeps the sum below from being negative before it is cast to an unsigned index.
    if (!Rect::Around({}, Host().Size).Contains(at)) return nullptr;
    auto running = Running();
    // The 104 has to match the step in Draw. On a sign 520 wide, x = -100 is 160 from the left
    // edge and gives index 1, the second dish.
    auto index = static_cast<size_t>((at.x + Host().Size.x / 2) / 104);
    return index < running.size() ? running[index] : nullptr;
}

namespace {
// Only the dish itself can be touched: beside it, people and boxes behind the sign are.
class UIChoosedItem : public Touchable {
  public:
    explicit UIChoosedItem(const UIChoosed& chosen) : chosen(chosen) {}
    bool Contains(Vec2 at) const override { return chosen.At(at); }
    void OnPress(Vec2 at) override { pressed = at; }
    void OnTap() override {
        // A tap brings no place, so the one kept from the press is used. The skill is looked up
        // again, since it may have ended in between.
        if (DishSkill* skill = chosen.At(pressed)) MainGameScene::S()->Show<UIApply>({skill});
    }

  private:
    const UIChoosed& chosen;
    Vec2 pressed;
};
}  // namespace

void UIChoosed::Creating() {
    Host().Add<UIChoosedItem>(*this);
}
