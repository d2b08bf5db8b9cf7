#include "features/shop/ui_shop.h"

#include <algorithm>

#include "app/screens/main_game_scene.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "save/chests_save.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

// --- The window.

std::vector<ShopSection*> UIShop::Sections() const {
    return {packages.Get(), gems.Get(), season.Get(), chests.Get(), boosts.Get(), premium.Get()};
}

void UIShop::Init() {
    tabs->OnSelect = {this, &UIShop::OnTab};
    for (int lesson : {Lesson::Shop, Lesson::Recruit})
        Tutorials::S().RegisterComplete(lesson, Callback<>(this, [this] { sc->SetScrolling(true); }));
}

void UIShop::Show() {
    UIView::Show();
    PostEvent<EventID::HideLeanUI>();
    SetStatus(Asked.Page);
}

void UIShop::Fill() {
    std::vector<Words> names;
    for (ShopSection* section : Sections()) {
        section->SetActive(section->Offers());
        if (!section->Offers()) continue;
        section->Fill();
        names.push_back(Words::Term(section->Title()));
    }
    tabs->SetItems(std::move(names));
}

void UIShop::OnTab(int tab) {
    for (ShopSection* section : Sections())
        if (section->Offers() && tab-- == 0) {
            snapping.Kill();
            snapping = Routines::StartFor(this, Snap(section->Status), Segment::Real);
        }
}

void UIShop::SetStatus(ShopStatus status) {
    int tab = 0;
    for (ShopSection* section : Sections()) {
        if (!section->Offers()) continue;
        if (section->Status == status) tabs->Select(tab);
        tab++;
    }
    snapping.Kill();
    snapping = Routines::StartFor(this, Snap(status), Segment::Real);
}

// Once all of it stands.
Routine UIShop::Snap(ShopStatus status) {
    co_yield NextFrame();
    Arrange();
    for (ShopSection* section : Sections()) {
        if (section->Status != status || !section->Offers()) continue;
        const ::Object& host = section->Host();
        sc->SetOffset(host.Place.y + (sc->Length() - host.Size.y) / 2);
    }
    const int lesson = Tutorials::S().Current();
    if (lesson != Lesson::Recruit && lesson != Lesson::Shop) co_return;
    sc->SetScrolling(false);
    Button& free = lesson == Lesson::Shop ? *boosts->btnFree : *season->btnFree;
    Tutorials::S().UI().ShowHand({.Parent = &free.Host(), .Lift = {content->Child("window")}});
}

void UIShop::Hide() {
    if (!IsShow()) return;
    UIView::Hide();
    Tutorials::S().Mark(Lesson::LeaveShop);
    Tutorials::S().Init(Lesson::UseRecruit);
}

// --- The ways in.

namespace {
ShopStatus FirstPage() {
    const int lesson = Tutorials::S().Current();
    const double* season = DataManager::Save->User.Keys.Find(KeyType::Season);
    if (lesson == Lesson::Shop) return ShopStatus::Boost;
    return lesson == Lesson::Recruit || (season && *season > 0) ? ShopStatus::RecruitmentSeason
                                                                : ShopStatus::Chest;
}
}  // namespace

UIButtonShop::UIButtonShop()
    : UIButton({.Icon = "🛒",
                .Label = "Shop",
                .Side = HudSide::Below,
                .Rank = 2,
                .Paint = Theme::Cream,
                .Lesson = Lesson::Shop,
                .Hands = {Lesson::Shop, Lesson::Recruit},
                .Says = "Something in the shop is free for you!",
                .Open = [] { MainGameScene::S()->Show<UIShop>({FirstPage()}); }}) {}

UINotiShop::UINotiShop()
    : UINoti(
          [] {
              const auto& keys = DataManager::Save->User.Keys;
              return std::ranges::any_of(
                  std::initializer_list<KeyType>{KeyType::Silver, KeyType::Golden, KeyType::Season},
                  [&](KeyType type) {
                      const double* count = keys.Find(type);
                      return count && *count > 0;
                  });
          },
          {EventID::ChangeKey, EventID::StartGameSuccess}) {}

UIButtonRecruitmentSeason::UIButtonRecruitmentSeason()
    : UIButton({.Icon = "IconSpecial/2",
                .Side = HudSide::Right,
                .Rank = 4,
                .Paint = Theme::Yellow,
                .Modes = {GameMode::Normal},
                .Lesson = Lesson::Recruit,
                .Condition = [] { return DataManager::Save->Chest.GetSeason().Id != -1; },
                .Left =
                    [] {
                        ChestsSave& chests = DataManager::Save->Chest;
                        chests.InitSeasonTime();
                        if (chests.LastSeasonTime <= DateTimeStatic::UtcNow()) chests.NextSeasonTime();
                        return chests.LastSeasonTime - DateTimeStatic::UtcNow();
                    },
                .Open = [] { MainGameScene::S()->Show<UIShop>({ShopStatus::RecruitmentSeason}); }}) {}

void UIButtonRecruitmentSeason::Look() {
    UIButton::Look();
    if (const int id = DataManager::Save->Chest.GetSeason().Id; id != -1)
        SetIcon("IconSpecial", std::to_string(id));
}
