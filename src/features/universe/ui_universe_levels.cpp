/*
 * Leads the player through the levels of a journey: a welcome on arrival, a window that explains
 * the rewards, one for renovating, and a village with a house for each level of the winter world.
 * Renovating takes two steps, first the prize of this level and then the move to the next, and
 * OnClaimLeaderBoard switches the buttons between them. The village compares the level reached
 * with the one it stored last time, and a single clock then drives the opening of a newly reached
 * house. Some windows read the current journey, others the slot named by their request's Special
 * flag.
 */
#include "features/universe/ui_universe_levels.h"

#include "app/boot/main_game_manager.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/services/analytics/analytics.h"
#include "art/pen.h"
#include "art/trimmings.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "features/universe/journey.h"
#include "features/universe/ui_event_universe.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/renovation.h"
#include "restaurant/scenery/house.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_save.h"
#include "save/purse/currency_utils.h"
#include "tables/database_manager.h"
#include "tables/player_view.h"

namespace {
const UniverseSave& Place() {
    return *DataManager::Save->Universe;
}
std::string WorldName() {
    return std::string(EnumName(Player().CurrentUniverse().Universe));
}
}  // namespace

void UIWelcomeUniverse::Show() {
    // Follows the request's flag, while WorldName and Place read the current journey.
    UniverseSave& place = UniverseSlot::Of(Asked.Special).Progress;
    // Marked and saved before the window appears, so the welcome counts as given however the
    // player leaves it.
    place.Wellcome();
    place.Save();
    if (!Asked.Special)
        Analytics::Log(FirebaseTracking::map_universe{WorldName(), std::to_string(place.Level)});
    UIView::Show();
}
void UIWelcomeUniverse::Fill() {
    // The inner key joins world and level, such as Moon_2. It is translated first and then put
    // into the greeting.
    txtTitle->Set(
        Terms::Translate("Welcome to", {Terms::Translate(Format("{0}_{1}", {WorldName(), Place().Level}))}));
    picture->Set({Place().Zone, Place().Level});
    txtHint->SetTerm("Your own restaurant is waiting at home. Build one here, too!");
}
void UIWelcomeUniverse::Go() {
    Hide();
}

void UIInfoRewardUniverse::Fill() {
    const std::string world(EnumName(Asked.World));
    txtTitle->SetTerm(world);
    // The whole sentence including the world is one term, so each world needs its own entry in the
    // translations.
    txtDesc->SetTerm("Build a shop on the " + world);
    txtHint->SetTerm(
        "All that you earn there fills the milestones. When the event ends, or you renovate, you get "
        "every gift you have reached and the prize for your place.");
}

void UIRenovateUniverse::Init() {
    // A claimed prize changes the buttons alone, so it calls just that part.
    LookAgain({evtClaimLeaderBoard}, {this, &UIRenovateUniverse::OnClaimLeaderBoard});
    LookAgain({EventID::ChangeCurrency});
}
void UIRenovateUniverse::OnShow() {
    PostEvent<EventID::HideLeanUI>();
}

// The name of this level, and a picture of the next one.
void UIRenovateUniverse::ShowGroupLevel() {
    const UniverseSave& place = Place();
    const LevelEntity* next = DataManager::Base->ZoneB.FindLevel(place.Zone, place.Level + 1);
    txtTitle->Set(RestaurantName(place.Zone, place.Level));
    // The last level has no next one; its preview is left untouched.
    if (!next) return;
    foodAfter->Set({place.Zone, place.Level + 1});
    afterName->Set(Terms::Translate("Next: {0}", {RestaurantName(place.Zone, place.Level + 1)}));
    dishs->Set(*next);
}

void UIRenovateUniverse::Fill() {
    ShowGroupLevel();
    progress->Set(Renovation::Progress());
    // The cast cuts off the fraction, so 0.999 reads 99 % and 100 appears only when the work is
    // complete.
    progress->SetText(Format("{0} %", {static_cast<int>(Renovation::Progress() * 100)}));
    OnClaimLeaderBoard();
    btnFactory->SetActive(UniverseSlot::Played().Theme() == Universe::Noel_New);
}

// First the prize of this level, then the way to the next one.
void UIRenovateUniverse::OnClaimLeaderBoard() {
    // Whether the prize is claimed decides which of the two buttons shows; whether the level is
    // ready merely changes the look of the first. Unready, it is grey and names the cost of
    // renovating; ready, it is green and says "Claim" without a price.
    const bool ready = Renovation::CheckRenovate(), claimed = Place().ClaimedLeaderboard();
    btnClaim->SetActive(!claimed);
    btnClaim->SetPaint(ready ? Theme::Green : Theme::Grey);
    btnClaim->SetLabel(ready ? Words::Term("Claim") : Words());
    btnClaim->SetPrice("Currency", Utils::GetCurrency(UniverseSlot::Played().Coin),
                       ready ? "" : MathExtension::Show(DataManager::Base->ZoneB.Level().Renovate));
    btnNextLevel->SetActive(claimed);
}

void UIRenovateUniverse::ClampUniverse() {
    // An unready level is not refused silently: the tap leads the player on towards what is
    // lacking.
    if (!Renovation::CheckRenovate()) return Renovation::LeadOn(*this);
    MainGameScene::S()->Show<UIEventUniverse>({{UniverseSlot::Played().Special()}, JourneyState::NextLevel});
}

void UIRenovateUniverse::NextLevel() {
    // Runs in rounds. If leaving yields gifts, they are shown first and that window calls this
    // method again; once Leave has nothing more to give, the level changes.
    if (const std::vector<LootData> won = Loot::Bought(Journey::Leave(UniverseSlot::Played())); !won.empty())
        return void(MainGameScene::S()->Show<UILoot>({won, {this, &UIRenovateUniverse::NextLevel}}));
    // The window stays open if the change of level does not go through.
    if (MainGameManager::S()->NextLevelUniverse()) Hide();
}

void UIRenovateUniverse::ShowFactory() {
    MainGameScene::S()->Show<UISantaFactory>({UniverseSlot::Played().Special()});
}

void UIFactoryItem::Set(const int& newLevel) {
    level = newLevel;
    const auto& view = *Above<UISantaFactory>();
    // Compares with the level reached: at 3, house 2 is done, house 3 can be entered and house 4
    // is locked.
    const int reached = UniverseSlot::Of(view.Asked.Special).Progress.Level;
    SetLocalize();
    infoText->SetActive(level > reached);
    descText->SetActive(level <= reached);
    btnEnter->SetActive(level == reached);
    SetState(level > reached ? CellState::Locked : level < reached ? CellState::Done : CellState::Current);
}

void UIFactoryItem::SetLocalize() {
    factoryNameText->SetTerm(Format("SantaFactory_{0}_Title", {level}));
    infoText->SetTerm(Format("SantaFactory_{0}_Popup1_Desc", {level}));
    descText->Set(Terms::Translate(Format("SantaFactory_{0}_Popup2_Title", {level})) + ": " +
                  Terms::Translate(Format("SantaFactory_{0}_Popup2_Desc", {level})));
}

void UIFactoryItem::Draw(Painter& painter) {
    if (Unarranged()) Arrange();
    const Vec2 size = Host().Size;
    const bool locked = State() == CellState::Locked;
    // Moves the origin from the middle of the cell to its top left corner.
    Painter::Scope corner(painter, size / -2);
    Pen pen(painter);
    constexpr float top = 28;  // the snow lies above it
    const Vec2 middle{size.x / 2, (size.y + top) / 2};
    const Gradient paper = locked ? Gradient{Color::Hex(0xEEF5FC), Color::Hex(0xD5E4F3)}
                                  : Gradient{Theme::White, Color::Hex(0xFFF3E2)};
    painter.Fill(middle, Theme::MediumShadow(Shape::Box({size.x, size.y - top}, 36,
                                                        locked ? Color::Hex(0x9FB8D4) : Theme::Red.Lip)));
    pen.Box(0, top, size.x, size.y - top - 10, paper, 36);
    {
        const Rect print{18, top + 18, size.x - 36, 400};
        Painter::Window window(painter, print);
        const float scale = print.w / CanvasSize.x;
        const MapPlace map{ZoneOfWorld(Universe::Noel_New), level};
        Painter::Scope place(painter, {print.x, print.y - (House(map).Plan.Awning - 230) * scale},
                             {scale, scale});
        Photo::Draw(painter, map);
    }
    const auto& view = *Above<UISantaFactory>();
    // The chain of lights fills from 0.3 to 0.9, and the lock starts to fall at 0.9, just as the
    // last bulb is lit.
    const float lights = view.Opened(level, 0.3f, 0.6f);
    // A locked house stays at 0 and an old one is at 1, which skips the lock altogether.
    if (const float opened = locked ? 0 : view.Opened(level, 0.9f, 0.5f); opened < 1)
        DrawLocked(painter, opened);
    // The fixed seed gives the same snow in each frame; a changing one would make it flicker.
    Seeded chance(7);
    for (float x = 30; x < size.x - 26; x += 34) {
        const float flake = 17 + chance() * 11;
        pen.Disc(x, top + 2, flake, Color::Hex(0xD5E6F5));
        pen.Disc(x, top - 3, flake, Theme::White);
    }
    if (getIndex() > 0) {  // a chain of lights from house to house
        // The window widens with the lights, so the bulbs appear from left to right.
        Painter::Window lit(painter, {0, -40, size.x * lights, 120});
        DrawBulbs(pen, 0, size.x, 6, 10, 15);
    }
    if (State() == CellState::Done) Theme::DrawDone(painter, {size.x - 160, top + 530}, 96);
}

void UIFactoryItem::DrawLocked(Painter& painter, float opened) const {
    const float wide = Host().Size.x, veil = 0.66f * (1 - opened);
    Pen pen(painter);
    pen.Box(18, 46, wide - 36, 400, {Color::Hex(0xBFD6EE, veil), Color::Hex(0x7D9CC0, veil)}, 24);
    // The square makes the lock gather speed as it falls. Halfway, at 0.5, it has dropped 175 and
    // turned by 30, and the veil has faded from 0.66 to 0.33.
    Painter::Scope falls(painter, {wide / 2, 246 + 700 * opened * opened}, {1, 1}, 60 * opened);
    painter.Fill({},
                 Theme::MediumShadow(Shape::Ellipse({168, 168}, Theme::White)).WithBorder(6, Theme::White));
    pen.Glyph("🔒", 0, -2, 104);
}

void UIVillageSky::Draw(Painter& painter) {
    // The extra height hangs below the widget, because the corner is still taken from the host's
    // own size.
    const Vec2 size = Host().Size + Vec2{0, 36};  // down to the window's edge
    Painter::Scope corner(painter, Host().Size / -2);
    Pen pen(painter);
    pen.Box(0, 0, size.x, size.y, {Color::Hex(0x1D3F78), Color::Hex(0x9CC7EA)}, 48);
    for (const auto& [x, width] : {std::pair{60.f, 150.f}, {884.f, 170.f}, {160.f, 100.f}, {800.f, 110.f}})
        pen.Glyph("🎄", x, size.y - 110, width);
    pen.Box(0, size.y - 60, size.x, 60, Theme::White, 48);
    // The same numbers are drawn in each frame, so a flake keeps its column, speed and starting
    // height, and time alone moves it. Another draw inside the loop would shift the flakes that
    // follow.
    Seeded chance(11);
    const auto now = static_cast<float>(Time::Real());
    for (int i = 0; i < 70; i++) {
        const float x = 12 + chance() * (size.x - 24), speed = 20 + chance() * 30,
                    y = std::fmod(chance() * size.y + now * speed, size.y - 40) + 20;
        pen.Disc(x, y, 2 + chance() * 5, Theme::White.Faded(0.85f));
    }
}

void UIFactoryItem::OnEnterFactory() {
    // Read before the village closes, since the flag belongs to that window's request.
    const bool special = Above<UISantaFactory>()->Asked.Special;
    MainGameScene::S()->Hide<UISantaFactory>();
    MainGameScene::S()->Show<UIEventUniverse>({{special}});
}

float UISantaFactory::Opened(int level, float from, float length) const {
    // Houses other than the one being opened are at 1 from the start, so they show their final
    // state.
    return level == opens ? age.Part(from, length) : 1;
}

void UISantaFactory::Show() {
    const char* key = "VillageSeen";
    const int reached = UniverseSlot::Of(Asked.Special).Progress.Level;
    // With 2 stored and 3 reached, house 3 opens; at the next visit both are 3, and -1 matches no
    // house. The stored value must be read before the line below replaces it.
    opens = reached > Store::GetInt(key) ? reached : -1;
    // Stored even when it is lower than before, so the openings play again after the level has
    // dropped.
    Store::Set(key, reached);
    age.Begin();
    UIView::Show();
}
void UISantaFactory::Fill() {
    closing.Set(*this, UniverseSlot::Of(Asked.Special).Event.Ends());
    const auto* village = DataManager::Base->ZoneB.FindZone(ZoneOfWorld(Universe::Noel_New));
    factoryItems->Set(village ? village->Dictionary.Keys() : std::vector<int>{});
    // The height depends on the number of houses, so it is measured after they are set.
    const float high = factoryItems->Wanted(840).y;
    factoryItems->At = {480, 64 + high / 2};
    factoryItems->Resize({840, high});
    // Positions are middles: with houses 1000 high they span 64 to 1064, and the sky behind them
    // spans 8 to 1092.
    sky->At = {480, (high + 100) / 2};
    sky->Resize({944, high + 84});
    Rearrange();
}
