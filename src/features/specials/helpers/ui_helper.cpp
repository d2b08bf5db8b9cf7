/*
 * Shows who offers to help and carries the choice through to Helpers::Invite. A tapped row goes to
 * UIHelper::Introduce, which opens the details and waits for their answer. In both windows
 * Asked.Closed has two possible ends: an invitation passes it on, to be called once the helper has
 * gone, or the window hides without one and calls it at once.
 */
#include "features/specials/helpers/ui_helper.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "app/services/purchases/purchase_product_key.h"
#include "art/figures.h"
#include "core/constant.h"
#include "core/tutorials.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"

// --- One of the three who offer to help.

void UIItemHelper::Draw(Painter& painter) {
    const SpecialEntity& row = *DataManager::Base->Special.Dictionary.Find(data.Special);
    const Paint& paint = PaintOf(row.Rarity);
    const Vec2 size = Host().Size;
    // The origin is the middle of the row, so -left is its right edge. At a width of 900 the name
    // starts at -206 and may take 526, which ends it at 320, just short of the green disc that
    // begins at 338.
    const float left = -size.x / 2;
    Theme::FillRaised(painter, {}, size, Theme::CellRadius, paint);
    painter.Fill({0, -5}, Shape::Box(size - Vec2{16, 26}, Theme::CellRadius - 6, Theme::Panel));
    painter.Fill({left + 120, 4}, Shape::Ellipse({190, 190}, paint.Top.Faded(0.5f)));
    {
        Painter::Scope place(painter, {left + 116, 96});
        DrawPerson(painter, PersonLook::Of(data.Special));
    }
    const TextStyle name{.Size = 46, .Across = Align::Left},
        rarity{.Size = 32, .Ink = Constant::Rarity2Color2.Get(row.Rarity), .Across = Align::Left};
    Theme::WriteFitted(painter, Helpers::NameOf(data), {left + 244, -64}, name, size.x - 374);
    painter.Write(Terms::Translate(std::string(EnumName(row.Rarity))), {left + 244, -16}, rarity);
    DrawStars(painter, {left + 340, 30}, 40, data.Star, data.Minestone, 5);
    Utils::SkillIcon(data.Special)->Draw(painter, {left + 268, 80}, 44);
    Theme::WriteFitted(painter, Terms::Translate("Skill_Special/" + std::to_string(data.Special)),
                       {left + 302, 80}, {.Size = 32, .Ink = Theme::SoftInk, .Across = Align::Left},
                       size.x - 430);
    painter.Fill({-left - 70, 0}, Theme::SmallShadow(Shape::Ellipse({84, 84}, Theme::Green.Bottom)));
    Theme::DrawMark(painter, Theme::Mark::Right, {-left - 70, 0}, 40);
}

void UIItemHelper::OnClick() {
    Above<UIHelper>()->Introduce(data);
}

// --- The page.

void UIHelper::OnShow() {
    txtDesc->SetTerm("They help you for some minutes, with their skill.");
    // The candidates are drawn anew at each showing, so closing the page and coming back brings
    // other people.
    items->Set(Helpers::Candidates());
    Tutorials::S().Check(
        Lesson::UseHelper, 2, Callback<>(this, [this] {
            // The rows have only just been set, so they are laid out before the hand looks for the
            // first one. With no candidates there is no hand.
            Arrange();
            if (Panel* first = items->CellAt(0))
                Tutorials::S().UI().ShowHand({.Parent = &first->Host(), .Lift = {content->Child("window")}});
        }));
}

void UIHelper::Introduce(const HelperData& helper) {
    Tutorials::S().Next(Lesson::UseHelper, {2});
    // The answer comes later, so the callback keeps its own copy of the helper instead of the
    // reference into the row.
    MainGameScene::S()->Show<UIIntroduceSpecial>(
        {.Id = helper.Special,
         .MilestoneStar = helper.Minestone,
         .Star = helper.Star,
         .Invite = Callback<>(this, [this, helper] { Invite(helper); }),
         .Name = Helpers::NameOf(helper)});
}

void UIHelper::Invite(HelperData helper) {
    // Closed has to be taken out before Hide; otherwise OnHide would call it at once, as if nobody
    // had been chosen.
    Helpers::Invite(helper, std::exchange(Asked.Closed, {}));
    Hide();
}

void UIHelper::OnHide() {
    std::exchange(Asked.Closed, {})();
}

// --- The helper would like to stay.

void UIInfoHelper::Init() {
    btnAsk->SellForAd("R_ExtendInvitation", {this, &UIInfoHelper::Ask});
}

void UIInfoHelper::Fill() {
    txtName->Set(Helpers::NameOf(Asked.Helper));
    card->SpawnSkin(Asked.Helper.Special);
    card->SetStar(Asked.Helper.Star, Asked.Helper.Minestone, false);
    ShowRarity(*txtRarity, DataManager::Base->Special.Dictionary.Find(Asked.Helper.Special)->Rarity);
    txtNameSkill->Set(NameOfSkill(Asked.Helper.Special));
    txtDesc->SetTerm("Desc_Special/" + std::to_string(Asked.Helper.Special));
    uiStats->Set(Asked.Helper.Special, Asked.Helper.Minestone, Asked.Helper.Star);
    txtAsk->SetTerm("I like it here. May I stay a little longer?");
    // The offer to keep the helper for good appears only in the normal mode.
    ShowCharacterHelperButton->SetActive(DataManager::Save->Mode == GameMode::Normal);
    ShowCharacterHelperButton->SetBadge("-70%");  // of what its parts would cost
}

// For whoever wants to keep the helper for good.
void UIInfoHelper::ShowCharacterHelper() {
    MainGameScene::S()->Show<UICharacterHelper>(
        {StaffOffer{Asked.Helper.Special, IdOf(PurchaseProductKey::Character_helper)}});
}

void UIInfoHelper::Ask() {
    // The ad may end after the window has closed. OnHide has then already called Closed, and there
    // is no callback left to pass on.
    if (!IsShow()) return;
    Helpers::Invite(Asked.Helper, std::exchange(Asked.Closed, {}));
    Hide();
}

void UIInfoHelper::OnHide() {
    std::exchange(Asked.Closed, {})();
}
