/*
 * Gathers the buttons that features offer, builds them with the main screen and lays them out anew
 * in each frame. Offers must be made before the constructor runs, since it declares what is in the
 * list at that time. OnCreate sorts the buttons by rank and gives each the parent that decides
 * when windows hide it. OnFrame first lets the buttons decide whether they show, then LineUp
 * slides them to their places, so a change is laid out in the same frame.
 */
#include "app/hud/ui_main_game.h"

#include <algorithm>
#include <array>
#include <deque>

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "platform/screen/layout.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"

namespace {
struct Offered {
    std::string Name;
    Panel::Make Make;
    // Handed to Make as its second argument; for a button without a class it is the stored
    // HudButton.
    void* Member;
};
std::vector<Offered>& Offers() {
    // Made at the first call, so offers may come from static initialisers of other files in
    // whatever order these run.
    static std::vector<Offered> offers;
    return offers;
}
}  // namespace

void UIMainGame::Offer(const std::string& name, Make make, void* member) {
    Offers().push_back({name, make, member});
}
void UIMainGame::Offer(const std::string& name, HudButton line) {
    // A deque, because its elements keep their addresses as it grows, and the offer stores a plain
    // pointer to one. It is static, so the line is still there when the screen is built again.
    static std::deque<HudButton> lines;
    Offer(
        name,
        [](::Object* host, void* line) -> Widget* {
            return host->Add<UIButton>(*static_cast<HudButton*>(line));
        },
        &lines.emplace_back(std::move(line)));
}

UIMainGame::UIMainGame() {
    running = this;
    for (const auto& [name, make, member] : Offers()) Declare(name.c_str(), member, make);
}

void UIMainGame::OnCreate() {
    for (Widget* element : Elements()) {
        auto* button = dynamic_cast<UIButton*>(element);
        if (!button) continue;
        buttons.push_back(button);
        const HudSide side = button->Line().Side;
        // MakeRoom switches the sides and the bar, but not the purse, which is why corner buttons
        // stay while a window is open.
        button->Host().SetParent(side == HudSide::Corner  ? &MainGameScene::S()->Fix->Host()
                                 : side == HudSide::Below ? objBelow
                                                          : objSides);
    }
    std::ranges::stable_sort(buttons, {}, [](const auto& button) { return button->Line().Rank; });
    // Each lies over the next one, which would hide what stands below it.
    for (const Ref<UIButton>& button : buttons)
        if (button->Host().Parent() == objSides) button->Host().SetFirst();
    content->SetActive(true);
    MainGameScene::S()->OnOpen.push_back({this, &UIMainGame::MakeRoom});
}

UIButton* UIMainGame::KeeperOf(CurrencyType type) const {
    // Asks for ActiveInScene, so a button hidden along with its column receives nothing.
    for (const Ref<UIButton>& button : buttons)
        if (std::ranges::count(button->Line().Keeps, type) && button->Host().ActiveInScene()) return button;
    return nullptr;
}

Object* UIMainGame::GetPosIconPackage(PackageType type) const {
    // ActiveSelf is enough here: a button whose column is hidden by a window is still found.
    for (const Ref<UIButton>& button : buttons)
        if (button->ActiveSelf() && button->Line().Sells && button->Line().Sells(type)) return &button->Pos();
    return nullptr;
}

bool UIMainGame::Calls() const {
    return std::ranges::any_of(buttons, [](const Ref<UIButton>& button) {
        return button->ActiveSelf() && button->Line().Part && button->Line().Part() > 0;
    });
}

void UIMainGame::ShowTrainIconFx(const std::string& icon, const Object& place) {
    Object* sky = MainGameScene::S()->NewLayer("train", Layer::Flying);
    Object* flying = Object::New("icon", sky);
    flying->Size = {240, 240};
    flying->Add<Image>()->Apply({.Name = {}, .Value = icon, .Items = {}});
    Tweens::Scale(flying, {0.4f, 0.4f}, 0.9f).Delay(0.3f).RealTime();
    // The target is read once, at the start. The flight ends after 1.2 s and takes the layer with
    // it, icon included.
    Tweens::Move(flying, CanvasPlace(place) - CanvasSize / 2, 0.9f)
        .Ease(Ease::InBack)
        .Delay(0.3f)
        .RealTime()
        .OnComplete({sky, &Object::Destroy});
}

void UIMainGame::MakeRoom() {
    bool free = true, below = true;
    // One window is enough to hide the sides; the bar stays as long as each open window leaves
    // room for it. With none open, both show.
    for (const Ref<UIView>& view : MainGameScene::S()->Open()) {
        free = false;
        below &= view->LeavesRoom;
    }
    objSides->SetActive(free);
    objBelow->SetActive(below);
}

void UIMainGame::OnFrame() {
    const bool all = Time::Real() - looked >= 1;
    if (all) looked = Time::Real();
    // Due comes first because it also clears the mark. Behind all it would be skipped in the full
    // round, and the button would look again in the next frame.
    for (const Ref<UIButton>& button : buttons)
        if (button->Due() || all) button->Look();
    LineUp();
}

// Not a mere query: hidden buttons lose their place here, so they appear at once when they return
// instead of sliding in from the old one.
std::vector<UIButton*> UIMainGame::Shown(HudSide side) const {
    std::vector<UIButton*> shown;
    for (const Ref<UIButton>& button : buttons)
        if (button->Line().Side != side || button->Line().Part)
            continue;
        else if (button->ActiveSelf())
            shown.push_back(button);
        else
            button->Leave();
    return shown;
}

namespace {
// How far things slide in this frame.
float Part() {
    // About a sixth of the remaining way at 60 frames a second. The limit of 1 keeps a frame
    // longer than 0.1 s from overshooting.
    return std::min(1.f, 10 * static_cast<float>(Time::RealDelta()));
}

// Four have room. More of them are smaller, so that the column ends above the tables.
void FillColumn(const std::vector<UIButton*>& shown, float x) {
    constexpr float top = 164, column = 596;
    float needed = 0;
    for (UIButton* button : shown) needed += button->Room();
    // Four buttons of 149 fill the 596 exactly. Five need 745 and shrink to 0.8, which is 119.2
    // each. The inner max avoids a division by 0 for an empty column.
    const float size = std::min(column / std::max(needed, 1.f), 1.f);
    float y = top;
    for (UIButton* button : shown) {
        button->Slide({x, y + UIButton::Head * size}, Part(), size);
        y += button->Room() * size;
    }
}
}  // namespace

// Those who call for a moment have places of their own beside the tasks, and nobody moves for them. More than
// six at a time share the last one.
void UIMainGame::PlaceCallers() {
    // High enough for the raised button of the bar, and neighbours at two heights: their labels are wide.
    constexpr std::array<Vec2, 6> home{
        {{860, 1624}, {718, 1586}, {996, 1484}, {854, 1446}, {712, 1408}, {570, 1446}}};
    // Only at home a task lies beside them.
    constexpr std::array<Vec2, 6> journey{
        {{860, 1624}, {718, 1586}, {576, 1624}, {434, 1586}, {292, 1624}, {150, 1586}}};
    const auto& places = DataManager::Save->Mode == GameMode::Normal ? home : journey;
    const auto taken = [this](Vec2 place) {
        return std::ranges::any_of(buttons, [&](const Ref<UIButton>& button) {
            return button->Line().Part && button->Stands() && button->At == place;
        });
    };
    // A caller keeps its place until it hides, which frees it for the next. The search stops
    // before the last place and returns that one if the others are taken, so the result can always
    // be read.
    for (const Ref<UIButton>& button : buttons)
        if (!button->Line().Part)
            continue;
        else if (!button->ActiveSelf())
            button->Leave();
        else if (!button->Stands())
            button->Slide(*std::find_if_not(places.begin(), places.end() - 1, taken), 1);
}

void UIMainGame::LineUp() {
    PlaceCallers();
    std::vector<UIButton*> left = Shown(HudSide::Left), right = Shown(HudSide::Right);
    // The last ones of a full column find room in the other.
    constexpr size_t full = 4;
    // Moves the last button over while a column has more than four and at least two more than the
    // other: 6 and 1 become 4 and 3, 9 and 3 become 6 and 6.
    for (auto [from, to] : {std::pair{&left, &right}, {&right, &left}})
        for (; from->size() > std::max(full, to->size() + 1); from->pop_back()) to->push_back(from->back());
    FillColumn(left, 70);
    FillColumn(right, 1010);

    float x = 1011;
    for (UIButton* button : Shown(HudSide::Corner)) {
        button->Slide({x, 66}, Part());
        x -= 108;
    }
    constexpr float step = 216;
    const std::vector<UIButton*> below = Shown(HudSide::Below);
    const float wide = static_cast<float>(below.size()) * step;
    // Centres the row on 540: three buttons stand at 324, 540 and 756.
    x = 540 - (wide - step) / 2;
    for (UIButton* button : below) {
        // The one in the middle rises above the bar.
        button->Slide({x, 1920 - button->Host().Size.y / 2}, Part());
        x += step;
    }
    const float wanted = below.empty() ? 0 : wide + 60;
    // Three buttons want 708. A bar without width takes it at once; later changes slide.
    bar->Width += (wanted - bar->Width) * (bar->Width > 0 ? Part() : 1);
}

void NavigationBar::Draw(Painter& painter) {
    // A bar that slides towards 0 only comes close to it, so the last remainder is not drawn.
    if (Width < 1) return;
    constexpr float below = 60;  // its lower corners lie outside
    Vec2 size{std::min(Width, Host().Size.x + 100), Host().Size.y + below};
    Shape ground = Shape::Box(size, 48, Theme::Panel).WithBorder(6, Theme::Line);
    // Moved down by half of what was added to the height, so the upper edge stays in place.
    painter.Fill({0, below / 2}, Theme::MediumShadow(ground));
}
