/*
 * Presents one special with speeds, profit and a list of stars, and offers what the request in
 * Asked allows: sending an owned special to work, inviting a helper free or for an ad, or just
 * looking. Fill sets the texts, stat lines, star lines and buttons from the tables and the save;
 * OnShow scrolls the list and may start a lesson. The stat lines add the gains of the reached
 * stars to the base values of the table row. Both ways of inviting meet in InviteSuccess, which
 * takes the callback out of the request and runs it once.
 */
#include "features/specials/collection/ui_introduce_special.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/tutorials.h"
#include "features/specials/collection/ui_collection_special.h"
#include "platform/resource_manager.h"
#include "save/datasave_manager.h"
#include "save/staff/helper_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"

namespace {
// The stars reached, one after the other.
template <class Visit>
void ForEachStar(int id, int milestone, int star, Visit visit) {
    const SpecialTable& table = DataManager::Base->Special;
    const SpecialEntity& row = *table.Dictionary.Find(id);
    // A tier below the milestone counts with as many stars as GetStarTier gives for it, the last
    // one with `star`. With milestone 1 and star 2, the visit gets the stars of tier 0 first, then
    // stars 1 and 2 of tier 1.
    for (int tier = 0; tier <= milestone; tier++) {
        int reached = tier < milestone ? table.GetStarTier(id, tier) : star;
        for (int one = 1; one <= reached; one++)
            visit(row.Tier[static_cast<size_t>(table.GetIndexTier(id, one, tier))].Skill);
    }
}
}  // namespace

void UIStatSpecial::Set(int id, int milestone, int star) {
    const SpecialEntity& row = *DataManager::Base->Special.Dictionary.Find(id);
    float move = row.MoveSpeed, work = row.CookingSpeed, profit = row.Profit;
    ForEachStar(id, milestone, star, [&](const SkillData& gain) {
        // MoveWorkSpeed matches here and in the next line, so one such gain raises both speeds.
        if (gain.Skill == Skill::MoveSpeed || gain.Skill == Skill::MoveWorkSpeed) move += gain.Value;
        if (gain.Skill == Skill::WorkSpeed || gain.Skill == Skill::MoveWorkSpeed) work += gain.Value;
        if (gain.Skill == Skill::FoodProfit) profit += gain.Value;
    });
    // How much faster than anybody else.
    const auto more = [](float speed) { return std::max(speed - 1, 0.f); };
    // Speeds are factors around 1, so 1 is taken off: 1.25 becomes 0.25 and reads "+25%". A speed
    // below 1 shows as 0. Profit is a part of 1 already and goes in as it is.
    Rows::Set({{StatNormalType::Move, more(move)},
               {StatNormalType::Working, more(work)},
               {StatNormalType::Profit, profit}});
}

void UIStat::Set(const StatLine& line) {
    // The name of the enum value picks both the sprite and the term, so renaming a StatNormalType
    // needs the same change in those keys.
    std::string type(EnumName(line.Type));
    imgIcon->Set("ItemInfor", type);
    txtTitle->SetTerm("Stat_Special/" + type);
    txtValue->Set(Format("+{0:0.##}%", {line.Value * 100}));
}

// --- A star.

std::string StarLine::Says() const {
    // Row is the position in the Tier list, while the term key is built from the Index stored in
    // that row; the two must not be mixed up.
    const StarTierEntity& row =
        DataManager::Base->Special.Dictionary.Find(Special)->Tier[static_cast<size_t>(Row)];
    return Terms::Translate("Desc_TitleStar/" + std::to_string(Special) + "_" + std::to_string(row.Index),
                            {Format("{0:0.##}", {row.Active ? row.Skill.Value * 100 : row.Skill.Value})});
}

void UIStarInfoSkill::Draw(Painter& painter) {
    const int index =
        DataManager::Base->Special.Dictionary.Find(line.Special)->Tier[static_cast<size_t>(line.Row)].Index;
    Vec2 size = Host().Size;
    painter.Fill({}, Shape::Box(size, Theme::CellRadius, line.Lit ? Theme::Chosen.Top : Theme::Inset,
                                line.Lit ? Theme::Chosen.Bottom : Theme::Inset));
    // The tens of Index choose the picture: a lit star with Index 12 takes picture 2, and an unlit
    // one takes picture 0.
    ResourceManager::LoadSprite("StarSpecial", std::to_string(line.Lit ? index / 10 + 1 : 0))
        ->Draw(painter, {-size.x / 2 + 56, 0}, 58);
    Theme::WriteFitted(painter, Says(), {-size.x / 2 + 104, 0},
                       {.Size = 36, .Ink = line.Lit ? Theme::Ink : Theme::SoftInk, .Across = Align::Left},
                       size.x - 140);
}

// --- The window.

void UIIntroduceSpecial::Init() {
    btnInviteAd->SellForAd("R_InviteHelper", {this, &UIIntroduceSpecial::InviteSuccess});
}

void UIIntroduceSpecial::OnShow() {
    const auto& [id, milestone, star, invite, name, showOnly] = Asked;
    Arrange();
    // The next star is the one that interests the player.
    dsc->ScrollToItem(std::max(DataManager::Base->Special.GetIndexTier(id, star + 1, milestone) - 1, 0));
    auto& lessons = Tutorials::S();
    if (invite)
        lessons.Check(Lesson::UseHelper, 3, Callback<>(this, [this] {
                          Tutorials::S().UI().ShowHand(
                              {.Parent = &btnInvite->Host(), .Lift = {content->Child("window")}});
                      }));
    else if (!showOnly)
        lessons.Check(
            Lesson::UseRecruit, 3, Callback<>(this, [this] {
                Tutorials::S().UI().ShowHand({.Parent = &btnUse->Host(), .Lift = {content->Child("window")}});
            }));
}

void UIIntroduceSpecial::Fill() {
    const auto& [id, milestone, star, invite, name, showOnly] = Asked;
    const std::string number = std::to_string(id);
    const SpecialEntity& row = *DataManager::Base->Special.Dictionary.Find(id);
    const SpecialSave& cards = *DataManager::Save->Special;
    txtName->Set(name.empty() ? NameOfSpecial(id) : name);
    card->SpawnSkin(id);
    card->SetStar(star, milestone, !invite && !showOnly);
    ShowRarity(*txtRarity, row.Rarity);
    txtNameSkill->Set(NameOfSkill(id));
    txtDesc->SetTerm("Desc_Special/" + number);
    uiStats->Set(id, milestone, star);
    std::vector<StarLine> stars;
    for (int i = 0; i < static_cast<int>(row.Tier.size()); i++) {
        const int index = row.Tier[static_cast<size_t>(i)].Index, tier = index / 10;
        // Index counts from 0 within a tier, with the tier in its tens. With milestone 1 and star
        // 2 the limit is 12: 10 and 11 are lit, 12 is not, and whatever lies below 10 is lit by
        // its lower tier.
        stars.push_back({id, i, tier < milestone || (tier == milestone && index < star + milestone * 10)});
    }
    dsc->Set(std::move(stars));

    // The entry is read without a check, so the save must have one even for a special not owned;
    // Level -1 marks that case.
    const HumanSave& mine = *cards.Dictionary.Find(id);
    const bool works = cards.Works(id);
    const bool own = !invite && !showOnly && mine.Level != -1;
    btnUse->SetActive(own && !works);
    btnUsed->SetActive(own && works);
    const HelperSave& helper = DataManager::Save->Helper;
    // Until this time has passed, neither invite button shows. After it, Free decides between the
    // free button and the ad, so the two never show together.
    const bool free = helper.LastTimeExistSpecial <= DateTimeStatic::UtcNow();
    btnInvite->SetActive(invite && free && helper.Free > 0);
    btnInviteAd->SetActive(invite && free && helper.Free <= 0);
}

void UIIntroduceSpecial::Use() {
    const int id = Asked.Id;
    Tutorials::S().Next(Lesson::UseRecruit, {3});
    // This window closes before Equip, because the collection may still have to ask the player
    // whose place to take.
    Hide();
    if (auto* collection = MainGameScene::S()->View<UICollectionSpecial>()) collection->Equip(id);
}

void UIIntroduceSpecial::Used() {
    Toast("Used");
}

void UIIntroduceSpecial::Invite() {
    // The ad button skips this call and goes straight to InviteSuccess.
    DataManager::Save->Helper.OpenFree();
    InviteSuccess();
}

// The callback stores who was invited.
void UIIntroduceSpecial::InviteSuccess() {
    // Emptying the request makes a second call end at the next line, so one request cannot invite
    // twice. The local copy is what runs after the window has been hidden.
    Callback<> invite = std::exchange(Asked.Invite, {});
    if (!invite) return;
    Hide();
    invite();
    Tutorials::S().Next(Lesson::UseHelper, {3});
}
