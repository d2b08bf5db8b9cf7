/*
 * Runs the board where plants turn water into pieces, finished merges send essence to the bottles,
 * and the pot trades one essence of each flavour for a random dish. UISpawnDishCreative builds the
 * widgets, and they call back into it when touched; the amounts live in the save and are read
 * afresh for each drawing or check. Water has a saved deadline: OnStartGame grants what came due,
 * then Tick hands out single drops while the tank has room. OnCreate registers the lesson steps
 * before OnStartGame starts the lessons.
 */
#include "features/board/ui_spawn_dish_creative.h"

#include <cmath>

#include "app/boot/main_game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/board.h"
#include "app/services/analytics/analytics.h"
#include "app/services/audio_manager.h"
#include "art/pen.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "features/board/recipe_book.h"
#include "features/board/ui_loot_potion.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "platform/resource_manager.h"
#include "platform/world/tween.h"
#include "save/creative_save.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "tables/config.h"
#include "tables/database_manager.h"

namespace {
constexpr Vec2 Pot{886, 262};
constexpr int Flavours = EnumCount<DishCreativeType>;

CreativeSave& Saved() {
    return DataManager::Save->Creative;
}
double Water() {
    return DataManager::Save->User.Currency[CurrencyType::Water];
}
bool Full() {
    return Water() >= Config().MaxCurrencyWater;
}
bool Learnt() {
    return Tutorials::S().IsComplete(Lesson::MergeDishes);
}
float Place(DishCreativeType flavour) {
    return static_cast<float>(static_cast<int>(flavour));
}
// Canvas coordinates, counted from the top left corner: the flavour with value 2 has its bottle at
// x = 96 + 126 * 2 = 348. The widgets, the flying potions and the tubes of the kitchen take their
// places from here, so they stay in line.
Vec2 BottleOf(DishCreativeType flavour) {
    return {96 + 126 * Place(flavour), 281};
}
Vec2 PlantOf(DishCreativeType flavour) {
    return {112 + 214 * Place(flavour), 1760};
}
std::string NameOf(DishCreativeType flavour) {
    return Terms::Translate("Name_Creative/" + std::string(EnumName(flavour)));
}
double Essences(DishCreativeType flavour) {
    return Saved().Currency[flavour];
}

class BackButton : public Button {
  public:
    void Draw(Painter& painter) override {
        painter.Fill({0, 4}, Theme::SmallShadow(Shape::Ellipse({92, 92}, Theme::Line)));
        painter.Fill({}, Shape::Ellipse({92, 92}, Theme::Panel).WithBorder(Theme::Border, Theme::Line));
        Theme::DrawMark(painter, Theme::Mark::Left, {}, 44, Theme::Ink);
    }
};

// Makes an object under the parent and adds a widget to it. The centre comes in canvas coordinates
// and is stored relative to the middle: on a canvas of 1080 by 1920, {540, 1500} becomes {0, 540}.
// Place and size are set before the widget is constructed.
template <class W, class... Args>
W* Put(Object* parent, const std::string& name, Vec2 at, Vec2 size, Args&&... args) {
    Object* object = Object::New(name, parent);
    object->Place = at - CanvasSize / 2;
    object->Size = size;
    return object->Add<W>(std::forward<Args>(args)...);
}
}  // namespace

// --- A plant.

void UISpawnDishItem::OnClick() {
    shaken = Time::Real();
    board.ShowInfoCreative(Flavour, UIInfoCreative::Thing::Tree);
    // Until the merge lesson is complete the water check is passed over, and a tap goes on to
    // Spawn even with an empty tank.
    if (Water() < 1 && Learnt()) return Toast("You don't have enough water");
    board.Tray->Spawn(Flavour, PlantOf(Flavour) - Vec2{0, 100});
}

std::string UISpawnDishItem::Says() const {
    return NameOf(Flavour);
}

void UISpawnDishItem::Draw(Painter& painter) {
    Pen pen(painter);
    const Paint& paint = FlavourPaint(Flavour);
    const auto age = static_cast<float>(Time::Real() - shaken);
    // The swing dies out within half a second: its reach is 8 at the tap, 4 after 0.25 s and 0 at
    // 0.5 s, so it ends without a jerk. shaken starts at -10, which keeps an untouched plant
    // still.
    const float sway = age < 0.5f ? 8 * std::sin(age * 25) * (1 - 2 * age) : 0;
    pen.Box(-78, 92, 156, 22, Theme::Ink.Faded(0.25f), 11);
    {
        // Together the two scopes turn the tree about the point {0, -30} and not about the middle
        // of the widget, so the crown swings while the foot stays in the pot.
        Painter::Scope tree(painter, {0, -30}, {1, 1}, sway);
        Painter::Scope back(painter, {0, 30});
        ResourceManager::LoadSprite("TreeCreative", Flavour)->Draw(painter, {0, -96}, 172);
        const Sprite* fruit =
            ResourceManager::LoadSprite("DishCreative", std::string(EnumName(Flavour)) + "_0");
        for (Vec2 at : {Vec2{-34, -130}, {30, -142}, {6, -92}}) fruit->Draw(painter, at, 46);
    }
    // Drawn after the swaying scope, so that the pot stands still and covers the foot of the tree.
    // The lip is 132 high and the front 121, which leaves an edge of 11 below.
    pen.Box(-84, -36, 168, 132, paint.Lip, 34);
    pen.Box(-84, -36, 168, 121, {paint.Top, paint.Bottom}, 34);
    pen.Box(-92, -44, 184, 38, paint.Lip, 17);
    pen.Box(-92, -47, 184, 34, {paint.Top, paint.Bottom}, 17);
    Theme::WriteFitted(painter, NameOf(Flavour), {0, 20}, Theme::OnPaint(paint, 42, 5), 156);
    pen.Disc(-18, 62, 19, Theme::White.Faded(0.75f));  // so that the drop stands out from the blue pot
    ResourceManager::LoadSprite("Currency", "Water")->Draw(painter, {-18, 62}, 32);
    painter.Write("1", {16, 62}, Theme::OnPaint(paint, 34));
}

// --- A bottle.

void UIPotion::Tapped(Vec2) {
    board.ShowInfoCreative(Flavour, UIInfoCreative::Thing::Potion);
}

std::string UIPotion::Says() const {
    return MathExtension::Show(Essences(Flavour));
}

void UIPotion::Draw(Painter& painter) {
    Pen pen(painter);
    const Paint& paint = FlavourPaint(Flavour);
    constexpr Color glass = Color::Hex(0xEAF7F4);
    // The same threshold as in CheckCreative, so a bottle looks filled exactly when it can give
    // its share to a dish.
    const bool some = Essences(Flavour) >= 1;
    pen.Box(-17, -75, 34, 40, glass, 8);
    pen.Box(-20, -81, 40, 16, Color::Hex(0xB8703F), 7);
    painter.Fill({0, 0}, Theme::SmallShadow(Shape::Box({98, 98}, 40, Theme::White)));
    if (some) {
        pen.Box(-43, -43, 86, 86, {paint.Top, paint.Bottom}, 36);
        pen.Box(-43, -43, 86, 22, glass, 11);
        pen.Oval(0, -23, 78, 15, paint.Top);
    } else {
        pen.Box(-43, -43, 86, 86, glass, 36);
        pen.Box(-43, 20, 86, 23, paint.Top.Faded(0.7f), 11);
    }
    {
        Painter::Scope shine(painter, {-24, 3}, {1, 1}, 8);
        pen.Oval(0, 0, 12, 34, Theme::White.Faded(0.6f));
    }
    painter.Write(Says(), {4, 19}, Theme::OnPaint(paint, 46, 5));
}

// --- The pot.

void UICreativePot::Tapped(Vec2) {
    board.Creative();
}

void UICreativePot::Draw(Painter& painter) {
    Pen pen(painter);
    const bool ready = UISpawnDishCreative::CheckCreative();
    const Paint& paint = ready ? Theme::Orange : Theme::Grey;
    const auto now = static_cast<float>(Time::Real());
    if (ready) pen.Glow(0, 10, 240, Color::Hex(0xFFE27A), 0.7f + 0.2f * std::sin(now * 3));
    for (float side : {-128.f, 88.f}) pen.Box(side, -16, 40, 40, paint.Lip, 16);
    pen.Box(-104, -46, 208, 134, paint.Lip, 50);
    pen.Box(-104, -46, 208, 124, {paint.Top, paint.Bottom}, 50);
    pen.Box(-114, -54, 228, 34, paint.Lip, 17);
    pen.Oval(0, -42, 196, 26, ready ? Color::Hex(0xFFF0A8) : Theme::Inset);
    for (int i = 0; ready && i < 6; i++) {  // the soup bubbles
        // A bubble climbs for about 1.4 s (1 / 0.7) and starts over; the step of 0.37 keeps the
        // six out of time with each other. As rise goes from 0 to 1, the bubble climbs 60, shrinks
        // to half its size and fades out.
        const float rise = std::fmod(now * 0.7f + static_cast<float>(i) * 0.37f, 1.f);
        const float x = -80 + static_cast<float>((i * 53) % 160), size = (8 + static_cast<float>(i % 3) * 4);
        pen.Disc(x, -44 - 60 * rise, size * (1 - rise / 2),
                 FlavourPaint(static_cast<DishCreativeType>(i % Flavours)).Top.Faded(1 - rise));
    }
    Theme::WriteFitted(painter, Says(), {0, 22}, Theme::OnPaint(paint, 54, 5), 190);
}

// --- What was touched last.

void UIInfoCreative::OnCreate() {
    // The parent here is the panel, so CanvasSize / 2 cancels what Put takes off, and the button
    // lands at {406, 1} from the panel's middle.
    levels = Put<Button>(&Host(), "btnLevels", CanvasSize / 2 + Vec2{406, 1}, {180, 78});
    levels->SetLabel(Words::Term("Levels"));
    levels->OnTap = {this, &UIInfoCreative::ShowRoad};
    Host().SetActive(false);
}

void UIInfoCreative::Show(DishCreativeType newFlavour, Thing newThing, int newLevel) {
    flavour = newFlavour;
    thing = newThing;
    level = newLevel;
    until = Time::Real() + 10;
    Host().SetActive(true);
}

void UIInfoCreative::OnFrame() {
    if (Time::Real() >= until) Host().SetActive(false);
}

void UIInfoCreative::ShowRoad() {
    MainGameScene::S()->Show<UIRoad>({flavour});
}

std::string UIInfoCreative::Name() const {
    // Indexed by the value of Thing, so the order must stay that of the enum.
    constexpr const char* kinds[]{"_Fruit", "_Tree", "_Potion"};
    const std::string term =
        "Name_Creative/" + std::string(EnumName(flavour)) + kinds[static_cast<size_t>(thing)];
    // Levels count from 0 in the data and from 1 in the name: level 0 is shown as 1. Desc keeps
    // the raw number in its key, so the same piece looks up "_0" there.
    return thing == Thing::Fruit ? Terms::Translate(term, {level + 1}) : Terms::Translate(term);
}
std::string UIInfoCreative::Desc() const {
    const std::string key = thing == Thing::Fruit  ? "_" + std::to_string(level)
                            : thing == Thing::Tree ? "_Tree"
                                                   : "_Potion";
    return Terms::Translate("Desc_Creative/" + std::string(EnumName(flavour)) + key);
}
std::string UIInfoCreative::Says() const {
    return Name();
}

void UIInfoCreative::Draw(Painter& painter) {
    const Vec2 size = Host().Size;
    const Paint& paint = FlavourPaint(flavour);
    painter.Fill(
        {}, Theme::MediumShadow(Shape::Box(size, 36, Theme::Panel).WithBorder(Theme::Border, Theme::Line)));
    const Vec2 disc{68 - size.x / 2, 0};
    painter.Fill(disc, Shape::Ellipse({84, 84}, paint.Top));
    const std::string name(EnumName(flavour));
    if (thing == Thing::Fruit) {
        Painter::Scope place(painter, disc + Vec2{0, 8}, {0.62f, 0.62f});
        DrawJelly(painter, flavour, level, {.Face = JellyPose::Mood::Happy, .InHand = true});
    } else {
        ResourceManager::LoadSprite(thing == Thing::Tree ? "TreeCreative" : "Potion", name)
            ->Draw(painter, disc, 66);
    }
    // On the panel 1032 wide that OnCreate makes, the text begins at 126 - 516 = -390 and has 682
    // of room, so it ends at 292. The levels button begins at 406 - 90 = 316; a change to either
    // must keep them apart.
    const float left = 126 - size.x / 2, room = size.x - 350;
    Theme::WriteFitted(painter, Name(), {left, -18}, {.Size = 42, .Ink = paint.Lip, .Across = Align::Left},
                       room);
    Theme::WriteFitted(painter, Desc(), {left, 26},
                       {.Size = 34, .Ink = Theme::SoftInk, .Across = Align::Left}, room, 24);
}

void UIWaterClock::Draw(Painter& painter) {
    painter.Fill({}, Shape::Box(Host().Size, 22, Theme::Ink));
    painter.Write(text, {}, {.Size = 32, .Ink = Theme::White});
}

// --- The screen.

void UISpawnDishCreative::OnCreate() {
    Host().Size = CanvasSize;
    Object* below = Object::New("below", &Host());
    for (auto flavour : EnumValues<DishCreativeType>()) {
        const std::string name(EnumName(flavour));
        Put<UIPotion>(below, "potion" + name, BottleOf(flavour), {116, 180}, *this, flavour);
        listSpawns.emplace_back(
            Put<UISpawnDishItem>(below, "spawn" + name, PlantOf(flavour), {196, 300}, *this, flavour));
    }
    objCreative = Put<UICreativePot>(below, "btnCreative", Pot, {260, 180}, *this);
    infoCreative = Put<UIInfoCreative>(below, "info", {540, 1500}, {1032, 108});
    timeTxt = Put<UIWaterClock>(below, "timeTxt", {153, 120}, {142, 44});
    Tray = Object::New("tray", &Host())->Add<DishCreativeManager>();

    Object* corner = Object::New("corner", &Host());
    auto* back = Put<BackButton>(corner, "btnBack", {1012, 66}, {92, 92});
    back->OnTap = {this, &UISpawnDishCreative::Back};
    Put<UIButtonCollectionDish>(corner, "btnCollectionDish", {896, 66}, {92, 92});

    evtSelectDish.AddListener({this, &UISpawnDishCreative::OnSelectDish});
    evtMergeDish.AddListener({this, &UISpawnDishCreative::OnSelectDish});
    evtMergeMax.AddListener({this, &UISpawnDishCreative::OnMergeMax});
    RegisterListener<EventID::StartGame>({this, &UISpawnDishCreative::OnStartGame});
    RegisterListener<EventID::ChangeCurrency>({this, &UISpawnDishCreative::OnChangeCurrency});
    auto& lessons = Tutorials::S();
    lessons.RegisterInit(Lesson::MergeDishes, {this, &UISpawnDishCreative::CheckTut});
    lessons.RegisterNext(Lesson::MergeDishes, 1, {this, &UISpawnDishCreative::CheckTutMerge});
    lessons.RegisterInit(Lesson::CreateDish, {this, &UISpawnDishCreative::CheckTutCreative});
}

void UISpawnDishCreative::EndMiniGameTracking() {
    // entered is set when the object is constructed, so this is the whole stay in milliseconds:
    // 12.5 s gives 12500. The 12 random bytes become 16 characters of Base64, without padding.
    Analytics::Log(FirebaseTracking::play_minigame_merge{static_cast<int>((Time::Real() - entered) * 1000),
                                                         Crypto::ToBase64(Crypto::Random(12))});
}

void UISpawnDishCreative::OnStartGame() {
    // The water of the time away comes first, since it may fill the tank; Clock then decides from
    // the result whether to go on counting. With a full tank the saved deadline is left as it is.
    if (!Full()) CheckTimeOutWater();
    Clock();
    Tutorials::S().Init(Lesson::MergeDishes);
    Tutorials::S().Init(Lesson::CreateDish);
}

void UISpawnDishCreative::ShowInfoCreative(DishCreativeType flavour, UIInfoCreative::Thing thing, int level) {
    if (Learnt()) infoCreative->Show(flavour, thing, level);
}
void UISpawnDishCreative::OnSelectDish(const DishBase& piece) {
    ShowInfoCreative(piece.Data.Type, UIInfoCreative::Thing::Fruit, piece.Level());
}

void UISpawnDishCreative::Back() {
    const MapSave& map = DataManager::Save->Map;
    MainGameManager::S()->Enter(GameMode::Normal, MonoScene::Restaurant(map.Zone, map.Level));
}

// --- Water. What came while the player was away is there at once; then one drop comes after the other.

void UISpawnDishCreative::CheckTimeOutWater() {
    // Say the period is 300 s. Then 700 s away gives floor(700 / 300) = 2 drops, or fewer if the
    // tank has less room, and a whole period begins after them. With 100 s away nothing comes, and
    // the wait is set to the remaining 200 s.
    const double period = Config().TimeAddWater, away = std::floor(Saved().TimeOut().TotalSeconds());
    const double room = Config().MaxCurrencyWater - std::floor(Water());
    const double come = std::min(std::floor(away / period), room);
    Store::Batch both;
    if (come > 0) {
        UserSave& user = DataManager::Save->User;
        user.AddCurrency(CurrencyType::Water, come, "BuyWater", "Offline");
        user.Save();
        MainGameScene::S()->Toast->ShowCurrency({CurrencyType::Water, come});
    }
    if (away > 0) Saved().SetLastTime(come > 0 ? period : period - std::fmod(away, period));
    Saved().Save();
}

// When water is taken out of a full tank the wait begins anew.
void UISpawnDishCreative::OnChangeCurrency(CurrencyType type) {
    if (type != CurrencyType::Water) return;
    // Clock keeps the ticker running only while there is room, so a ticker at rest means that the
    // tank was full until now. While it runs, a change of water must not restart the wait.
    if (!Full() && !tick.IsRuning()) {
        Saved().SetLastTime(Config().TimeAddWater);
        Saved().Save();
    }
    Clock();
}

void UISpawnDishCreative::Clock() {
    timeTxt->SetActive(!Full());
    if (Full())
        tick.RemoveTick();
    else if (!tick.IsRuning())
        tick.RegisterTick();
}

void UISpawnDishCreative::Tick() {
    const TimeSpan left = Saved().TimeAddWater - DateTimeStatic::UtcNow();
    timeTxt->Set(MathExtension::ShowTime(std::max(left, TimeSpan{})));
    if (left > TimeSpan{}) return;
    // The game may have stood still, minimised or asleep.
    if (Saved().TimeOut().TotalSeconds() >= Config().TimeAddWater) return CheckTimeOutWater();
    Store::Batch both;
    // The ticker is running at this point, so OnChangeCurrency leaves the wait alone; the next one
    // has to be set here.
    Saved().SetLastTime(Config().TimeAddWater);
    Saved().Save();
    MainGameScene::S()->Fix->Loot({CurrencyType::Water, 1}, "BuyWater", "Online", &timeTxt->Host());
}

// --- Essences.

bool UISpawnDishCreative::CheckCreative() {
    // One whole essence of every flavour is needed: 5 of one do not make up for 0 of another.
    for (auto flavour : EnumValues<DishCreativeType>())
        if (Essences(flavour) < 1) return false;
    return true;
}

void UISpawnDishCreative::OnMergeMax(DishCreativeType flavour, Vec2 from) {
    UILootPotion::Loot(flavour, from, BottleOf(flavour));
}

// The dish is given, and paid, before anything is seen of it.
void UISpawnDishCreative::Creative() {
    if (!CheckCreative()) return Toast("You don't have enough essence");
    const std::optional<int> dish = DataManager::Base->Dish.GetRandom();
    // Without a dish to give, nothing is spent. The two seconds match the 1.2 + 0.8 of
    // AnimCreative, so a second tap cannot brew during the first animation. brewing starts at -10
    // so that an early first tap gets through.
    if (!dish || Time::Real() - brewing < 2) return;
    brewing = Time::Real();
    bool isNew = false;
    {
        // Spending, gift and lesson step share one batch, and the animation starts only after it
        // has closed.
        Store::Batch all;
        for (auto flavour : EnumValues<DishCreativeType>()) Saved().DecreaseCurrency(flavour, 1);
        Saved().Save();
        isNew = Granting::Give({DishCrData{*dish, 1, {}}}, "CreativeDish", "Creative").front().New;
        Tutorials::S().Next(Lesson::CreateDish, {1});
    }
    Routines::StartFor(this, AnimCreative(*dish, isNew), Segment::Real);
}

Routine UISpawnDishCreative::AnimCreative(int dish, bool isNew) {
    for (auto flavour : EnumValues<DishCreativeType>())
        UILootPotion::Creative(flavour, BottleOf(flavour), Pot);
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    co_yield Seconds(1.2);
    Tweens::Shake(&objCreative->Host(), 0.8f, 8, 6).RealTime();
    co_yield Seconds(0.8);
    Tutorials::S().UI().ShowLock(LockType::None);
    MainGameScene::S()->Show<UIOpenDish>({dish, isNew});
}

// --- Lessons.

void UISpawnDishCreative::CheckTutMerge() {
    // The lock goes up at once, and TeachPlant takes it off after its two seconds, just before the
    // hand appears. CheckTut starts the same routine with no wait and no lock of its own.
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    Routines::StartFor(this, TeachPlant(2), Segment::Real);
}

Routine UISpawnDishCreative::TeachPlant(float wait) {
    co_yield Seconds(wait);
    Tutorials::S().UI().ShowLock(LockType::None);
    Tutorials::S().UI().ShowHand({.Parent = &listSpawns.front()->Host()});
}

Routine UISpawnDishCreative::TeachPot() {
    co_yield Seconds(2);
    if (Tutorials::S().Current() != Lesson::CreateDish) co_return;  // the player found the pot without help
    MainGameScene::S()->HideView();
    // The hand is about to point at the pot, so the pot has to work. If even one flavour is short,
    // every flavour gets one: a bottle that holds 3 goes to 4, an empty one to 1.
    if (!CheckCreative()) {
        for (auto flavour : EnumValues<DishCreativeType>()) Saved().IncreaseCurrency(flavour, 1);
        Saved().Save();
    }
    Tutorials::S().UI().ShowHand({.Parent = &objCreative->Host()});
}

// --- The kitchen behind.

void UISpawnDishCreative::Draw(Painter& painter) {
    // Moves the origin from the middle of the canvas to its top left corner, so that the numbers
    // below are in the same coordinates as BottleOf and Pot.
    Painter::Scope corner(painter, CanvasSize / -2);
    // One bit for each flavour with at least one essence: values 0 and 2 give 1 + 4 = 5. The
    // number is the key of the cached picture, so the drawing inside may depend on filled alone; a
    // change in anything else would not bring a new picture.
    int filled = 0;
    for (auto flavour : EnumValues<DishCreativeType>())
        filled |= (Essences(flavour) >= 1) << static_cast<int>(flavour);
    painter.Cached("merge kitchen", filled, {0, 0, CanvasSize.x, CanvasSize.y}, [&] {
        Pen pen(painter);
        pen.Box(0, 0, 1080, 1920, {Color::Hex(0x86D0BE), Color::Hex(0x5FB5A2)});
        for (int row = 0; row < 34; row++)
            for (int i = 0; i < 13; i++)
                pen.Disc(static_cast<float>(i * 90 + (row % 2 ? 45 : 0)), 150 + static_cast<float>(row) * 52,
                         9, Theme::White.Faded(0.16f));
        pen.Box(0, 0, 1080, 124, {Color::Hex(0x3E8E7E), Color::Hex(0x4FA18F)});
        pen.Box(0, 118, 1080, 10, Color::Hex(0x2F7668));
        pen.Box(20, 336, 700, 18, Color::Hex(0x8A4B28), 9);
        pen.Box(20, 330, 700, 16, {Color::Hex(0xF2BE82), Color::Hex(0xD58A4C)}, 8);
        // Tubes from the bottles to the pot, full of what there is.
        for (auto flavour : EnumValues<DishCreativeType>()) {
            // The tubes are nested so that none crosses another: value 0 runs highest, at y = 160,
            // and ends farthest right, at x = 932; value 2 runs at 178 and ends at 884.
            const float i = Place(flavour), x = BottleOf(flavour).x, y = 160 + i * 9,
                        end = Pot.x + 46 - i * 24;
            // First the wide pale glass, then the narrow filling over it. The shift binds tighter
            // than the &, so the test picks out the flavour's own bit.
            for (auto [thick, color] :
                 {std::pair{13.f, Theme::White.Faded(0.4f)},
                  {7.f, filled & 1 << static_cast<int>(flavour) ? FlavourPaint(flavour).Bottom
                                                                : Theme::White.Faded(0.2f)}}) {
                pen.Line(x, 212, x, y, thick, color);
                pen.Line(x, y, end, y, thick, color);
                pen.Line(end, y, end, 226, thick, color);
            }
        }
        pen.Box(0, 1790, 1080, 130, {Color::Hex(0xD58A4C), Color::Hex(0xA35F31)});
        pen.Box(0, 1784, 1080, 14, Color::Hex(0xF2BE82));
    });
}
