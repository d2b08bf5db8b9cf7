/*
 * Runs the shop's window and the buttons and badges that lead to it. A button passes a page, often
 * the one FirstPage picks, and OnShow hands it to SetStatus, which selects the tab and starts Snap
 * to scroll there. Fill decides which sections are active and makes one tab for each, so a tab's
 * number is an index into Sections(). The list and the tabs move each other; snapping and
 * following keep one from answering the other.
 */
#include "features/shop/ui_shop.h"

#include <algorithm>

#include "app/blocks/wooden_chest.h"
#include "app/screens/main_game_scene.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/shop/shop_save.h"
#include "tables/datalive_manager.h"

// --- The window.

std::vector<ShopSection*> UIShop::All() const {
    // This order is also the order of the tabs, since Fill and Sections both start from it.
    return {packages, resources, gems, season, chests, piggy, boosts, premium};
}

std::vector<ShopSection*> UIShop::Sections() const {
    std::vector<ShopSection*> sections = All();
    std::erase_if(sections, [](const ShopSection* section) { return !section->Host().ActiveSelf(); });
    return sections;
}

void UIShop::Init() {
    tabs->OnSelect = {this, &UIShop::OnTab};
    sc->OnScroll = {this, &UIShop::OnScroll};
    // Snap locks the scrolling during these two lessons; their completion unlocks it again.
    for (int lesson : {Lesson::Shop, Lesson::Recruit})
        Tutorials::S().RegisterComplete(lesson, Callback<>(this, [this] { sc->SetScrolling(true); }));
    evtBuyPackageSuccess.AddListener({this, &UIShop::OnBuyPackage});
    LookAgain({EventID::PurchaseRewardSuccess, EventID::NextDay}, {this, &UIShop::Refresh});
}

void UIShop::OnShow() {
    PostEvent<EventID::HideLeanUI>();
    SetStatus(Asked.Page);
}

void UIShop::Fill() {
    // Everything is switched off first, so a section that has nothing to offer any more does not
    // stay from the last time.
    for (ShopSection* section : All()) section->SetActive(false);
    std::vector<Words> names;
    for (ShopSection* section : All()) {
        if (!section->Offers()) continue;
        section->SetActive(true);
        section->heading->Icon = section->Icon();
        section->heading->SetActive(!section->heading->Icon.empty());
        section->heading->SetTerm(section->Title());
        section->Fill();
        names.push_back(Words::Term(section->Title()));
    }
    tabs->SetItems(std::move(names));
}

void UIShop::OnBuyPackage(PackageType type) {
    if (Tutorials::S().Current() != 0) return;  // a lesson needs the shop
    if (type == PackageType::X2Profit || type == PackageType::RemoveAllAds) Hide();  // changes much besides
}

// A purchase may bring keys and boosts, a new day other offers.
void UIShop::Refresh() {
    // Only the contents are filled again. Which sections are active stays as Fill left it, because
    // the tabs are not rebuilt here and their numbers must still fit.
    for (ShopSection* section : All())
        if (section->Host().ActiveSelf()) section->Fill();
}

float UIShop::TopOf(const ScrollView& view, const ShopSection& section) {
    // Places are measured between middles, offsets from the top of the content. In a content 3000
    // long, a section 600 high at -1200 gives -1200 + (3000 - 600) / 2 = 0, the very top.
    return section.Host().Place.y + (view.Length() - section.Host().Size.y) / 2;
}

int UIShop::Seen() const {
    const std::vector<ShopSection*> sections = Sections();
    // At the end of the list the last section counts as seen, even if it is too short for its top
    // to reach the line used below.
    if (sc->Position() <= 0) return static_cast<int>(sections.size()) - 1;
    // The section in sight is the last one that begins above a line one third down the view. With
    // tops at 0, 600 and 1400, an offset of 400 and a height of 900, the line is at 700: the first
    // top below it has index 2, so the answer is 1.
    const float middle = sc->Offset() + sc->Host().Size.y / 3;
    const auto below = std::ranges::find_if(
        sections, [&](const ShopSection* section) { return TopOf(*sc, *section) > middle; });
    return std::max(static_cast<int>(below - sections.begin()) - 1, 0);
}

// Scrolled by hand: the tabs follow.
void UIShop::OnScroll() {
    // Movement caused by Snap is not the player's and must not change the tab.
    if (snapping.Alive()) return;
    following = true;
    tabs->Select(Seen());
    following = false;
}

void UIShop::OnTab(int tab) {
    // The selection came from OnScroll; snapping now would pull the list away from the player's
    // finger.
    if (following) return;
    snapping.Kill();
    snapping = Routines::StartFor(this, Snap(Sections()[static_cast<size_t>(tab)]->Status), Segment::Real);
}

void UIShop::SetStatus(ShopStatus status) {
    const std::vector<ShopSection*> sections = Sections();
    const auto found = std::ranges::find(sections, status, &ShopSection::Status);
    if (found != sections.end()) tabs->Select(static_cast<int>(found - sections.begin()));
    // Selecting the tab may already have started a Snap through OnTab. It is replaced, so that one
    // routine runs, also when the section is not on offer and no tab was selected.
    snapping.Kill();
    snapping = Routines::StartFor(this, Snap(status), Segment::Real);
}

// Scrolls to a section, once the whole window is laid out.
Routine UIShop::Snap(ShopStatus status) {
    co_yield NextFrame();
    Arrange();
    for (ShopSection* section : Sections())
        if (section->Status == status) sc->SetOffset(TopOf(*sc, *section));
    const int lesson = Tutorials::S().Current();
    if (lesson != Lesson::Recruit && lesson != Lesson::Shop) co_return;
    // The list is held still so that the free button stays under the hand. Init's callbacks
    // release it.
    sc->SetScrolling(false);
    Button& free = lesson == Lesson::Shop ? *boosts->btnFree : *season->btnFree;
    Tutorials::S().UI().ShowHand({.Parent = &free.Host(), .Lift = {content->Child("window")}});
}

void UIShop::OnHide() {
    Tutorials::S().Mark(Lesson::LeaveShop);
    Tutorials::S().Init(Lesson::UseRecruit);
}

// --- The ways in.

namespace {
bool HasKey(KeyType type) {
    // A key type without an entry counts as none.
    const double* count = DataManager::Save->User.Keys.Find(type);
    return count && *count > 0;
}
// A chest can be opened with a key, or for free as long as that is news to the player.
bool ChestWaits() {
    const DatasaveManager& records = *DataManager::Save;
    return HasKey(KeyType::Wooden) || HasKey(KeyType::Silver) || HasKey(KeyType::Golden) ||
           (Tutorials::S().IsComplete(Lesson::Chest) && WoodenChest::Now() == WoodenChest::Way::Free &&
            records.Chest.NotiChest <= DataManager::Live->GameConfig.TimesOpenChest);
}
bool StarWaits() {
    return HasKey(KeyType::Season) && Tutorials::S().IsComplete(Lesson::Recruit);
}
bool CheckNoti() {
    return !UniverseSlot::IsAway() && (StarWaits() || ChestWaits());
}
// The section in which something waits for the player; else the top.
ShopStatus FirstPage() {
    // A journey comes before all else, even a lesson. A lesson comes next, because its page must
    // hold the button that Snap points the hand at.
    if (UniverseSlot::IsAway()) return ShopStatus::Resource;
    const int lesson = Tutorials::S().Current();
    if (lesson == Lesson::Shop) return ShopStatus::Boost;
    if (lesson == Lesson::Recruit) return ShopStatus::RecruitmentSeason;
    if (UIPremiumExclusive::IsLeft()) return ShopStatus::PremiumExclusive;
    if (StarWaits()) return ShopStatus::RecruitmentSeason;
    if (ChestWaits()) return ShopStatus::Chest;
    return ShopStatus::Package;
}
}  // namespace

UIButtonShop::UIButtonShop()
    : UIButton(
          {.Icon = "🛒",
           .Label = "Shop",
           .Side = HudSide::Below,
           .Rank = 2,
           .Paint = Theme::Cream,
           .Lesson = Lesson::Shop,
           .Hands = {Lesson::Shop, Lesson::Recruit},
           .Says = "Something in the shop is free for you!",
           .Teach = [] { return MainGameScene::S()->Open().empty() && Registry::Machines.CheckTutShop(); },
           .Keeps = {CurrencyType::BoosterX2, CurrencyType::BoosterX5, CurrencyType::JackPot,
                     CurrencyType::Water},
           .Open = [] { MainGameScene::S()->Show<UIShop>({FirstPage()}); }}) {}

// Chests become free while the shop is open.
void UIButtonShop::Look() {
    UIButton::Look();
    // The badge for keys listens for changed keys and the start of a game. A chest that becomes
    // free with time is neither, so the badges are checked here too.
    for (UINoti* badge : Host().AllBelow<UINoti>()) badge->Light();
}

UINotiShop::UINotiShop() : UINoti(&CheckNoti, {EventID::ChangeKey, EventID::StartGameSuccess}) {}
UINotiShopEventUniverse::UINotiShopEventUniverse()
    : UINoti(
          [] {
              // The opposite of the condition in CheckNoti, so the two badges do not light for the
              // same state.
              return UniverseSlot::IsAway() &&
                     DataManager::Save->Shop.LastOpenTime <= DateTimeStatic::UtcNow();
          },
          {EventID::StartGameSuccess}) {}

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
                        // FollowSeason runs before LastSeasonTime is read, so the time left is
                        // reckoned from the state it leaves behind.
                        DataManager::Save->Chest.FollowSeason();
                        return DataManager::Save->Chest.LastSeasonTime - DateTimeStatic::UtcNow();
                    },
                .Open = [] { MainGameScene::S()->Show<UIShop>({ShopStatus::RecruitmentSeason}); }}) {}

void UIButtonRecruitmentSeason::Look() {
    UIButton::Look();
    // An id of -1 means there is no season; the icon then stays as it was.
    if (const int id = DataManager::Save->Chest.GetSeason().Id; id != -1)
        SetIcon("IconSpecial", std::to_string(id));
}
