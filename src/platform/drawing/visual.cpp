/*
 * Turns the object tree into one flat order of groups, draws it, and searches it for what a touch
 * hits. InOrder is the base of both: DrawScene walks its groups from first to last, Touched from
 * last to first, so what is drawn on top is also reached first. Groups of the world go through the
 * camera's shift and zoom, those of screens don't. A touch runs from Press through Move to
 * Release; what it holds between these calls stands in held.
 */
#include "platform/drawing/visual.h"

#include <span>

#include "platform/drawing/image_cache.h"
#include "platform/drawing/world_picture.h"
#include "platform/screen/placing.h"
#include "platform/screen/theme.h"
#include "platform/world/clips.h"
#include "platform/world/scenes.h"
#include "platform/world/time.h"

Vec2 Camera::Position;
float Camera::HalfHeight = 9.6f;

// ToWorld undoes this, so the two must change together. Position lands in the middle of the
// canvas, at {540, 960}; with a HalfHeight of 4.8 the zoom is 2 and everything stands twice as far
// from there.
Vec2 Camera::ToCanvas(Vec2 world) {
    return CanvasSize / 2 + (world - Position) * UnitPixels * Zoom();
}
Vec2 Camera::ToWorld(Vec2 canvas) {
    return Position + (canvas - CanvasSize / 2) / UnitPixels / Zoom();
}
bool Camera::Sees(Vec2 world) {
    return Rect{0, 0, CanvasSize.x, CanvasSize.y}.Contains(ToCanvas(world));
}
void Camera::Reset() {
    Position = {};
    HalfHeight = 9.6f;
}

namespace {
std::vector<Lift*> lifts;
}

Lift::Lift(Object* object, int order) : object(object) {
    // Such a lift never gets into the list, so its destructor leaves at once.
    if (!object) return;
    // An object without an order is remembered as such, and doesn't come back with order 0.
    before = object->Order;
    object->Order = order;
    lifts.push_back(this);
}
// Lifts of one object may end in any order: a later one then puts it back.
Lift::~Lift() {
    auto own = std::find(lifts.begin(), lifts.end(), this);
    if (own == lifts.end()) return;
    auto later = std::find_if(lifts.erase(own), lifts.end(),
                              [&](Lift* lift) { return lift->object.Get() == object.Get(); });
    // Example: an object of order 1 is lifted to 5, then to 9. If the first lift ends first, the
    // second gets 1 in place of 5 and the object stays at 9; when the second ends, it goes back to
    // 1.
    if (later != lifts.end())
        (*later)->before = before;
    else if (object)
        object->Order = before;
}

namespace {
// Leads from the pixels around an object to those of the canvas.
Placing OnCanvas(const Object& object) {
    Placing placing = Placing::InAll(object);
    if (OnScreen(object)) return placing;
    // In the world a placing counts from the world's origin, so the origin's place on the canvas
    // and the zoom still have to be applied.
    return Placing{Camera::ToCanvas({}), {Camera::Zoom(), 0}, {0, Camera::Zoom()}} * placing;
}

// What is drawn and touched as one, at one place of the common order.
struct Group {
    const Object* Top;
    int Order;
    enum class Kind { Base, World, Screen } How;  // in this order
    float Height;                                 // on the canvas; of the world's groups alone
};

bool StartsGroup(const Object& object) {
    // Having an order is what counts: 0 starts a group too.
    return object.Order || IsScreen(object);
}

// onScreen is handed down, so a group nested in a screen sorts as one of the screen's. Where it is
// false, the object can only have started a group by its order, which is why that can be read
// unchecked.
void Collect(const Object& object, bool onScreen, std::vector<Group>& groups) {
    if (!object.ActiveInScene()) return;
    onScreen = onScreen || IsScreen(object);
    if (StartsGroup(object)) {
        if (onScreen)
            groups.push_back({&object, object.Order.value_or(0), Group::Kind::Screen, 0});
        else
            groups.push_back({&object, *object.Order, Group::Kind::World, OnCanvas(object).At.y});
    }
    for (const Object* child : object.Children()) Collect(*child, onScreen, groups);
}

std::vector<Group> InOrder() {
    std::vector<Group> groups;
    for (const Object* root : Scenes::Roots())
        if (!StartsGroup(*root)) groups.push_back({root, 0, Group::Kind::Base, 0});
    for (const Object* root : Scenes::Roots()) Collect(*root, false, groups);
    // Equal ones must stay in the order of the tree, hence the stable sort. Of two world groups
    // with one order, that at height 900 comes before that at 1000: the one further down the
    // canvas covers the other. An order below 0 goes even below the base.
    std::stable_sort(groups.begin(), groups.end(), [](const Group& a, const Group& b) {
        return std::tie(a.Order, a.How, a.Height) < std::tie(b.Order, b.How, b.Height);
    });
    return groups;
}

// The objects from the screen, or from the top of the world, down to this one.
std::vector<const Object*> WayTo(const Object& object) {
    std::vector<const Object*> way;
    for (const Object* at = &object; at; at = at->Parent()) {
        way.insert(way.begin(), at);
        if (IsScreen(*at)) break;
    }
    return way;
}

void DrawParts(Painter& painter, const Object& object, bool withGroups);

// Goes down the way and draws its last object. Those before it lend their place, alpha, pose and
// clipping, but not their own visuals. One alpha of 0 on the way hides everything after it.
void Draw(Painter& painter, std::span<const Object* const> way, bool withGroups) {
    const Object& object = *way.front();
    if (object.Alpha <= 0) return;
    Painter::Scope scope(painter, Placing::Of(object).At, object.Scale, object.Turn, object.Alpha);
    std::optional<Painter::Scope> pose;
    if (const auto* clip = object.Get<ClipPlayer>(); clip && clip->Enabled())
        pose.emplace(painter, clip->Pose().Offset, clip->Pose().Scale, clip->Pose().Turn, clip->Pose().Alpha);
    if (way.size() == 1) return DrawParts(painter, object, withGroups);
    std::optional<Painter::Window> window;
    if (object.Clips) window.emplace(painter, Rect::Around({}, object.Size));
    Draw(painter, way.subspan(1), withGroups);
}

// The window closes before DrawOver, so clipping cuts the children but not what the object itself
// draws over them.
void DrawParts(Painter& painter, const Object& object, bool withGroups) {
    auto each = [&](auto draw) {
        for (auto& component : object.Components())
            if (auto* visual = dynamic_cast<Visual*>(component.get()); visual && visual->Enabled())
                Log::Guard(typeid(*visual), [&] { draw(*visual); });
    };
    each([&](Visual& visual) { visual.Draw(painter); });
    {
        std::optional<Painter::Window> window;
        if (object.Clips) window.emplace(painter, Rect::Around({}, object.Size));
        // ActiveSelf is asked, since DrawTree also shows windows that are switched off as a whole.
        // Without withGroups, children that start a group are left to their own entry in InOrder,
        // or they would be drawn twice.
        for (const Object* child : object.Children())
            if (child->ActiveSelf() && (withGroups || !StartsGroup(*child)) && ImageCache::Get().Complete())
                Draw(painter, std::span(&child, 1), withGroups);
    }
    each([&](Visual& visual) { visual.DrawOver(painter); });
}

void DrawGroup(Painter& painter, const Object& top, bool withGroups) {
    auto way = WayTo(top);
    // A way from a screen is in pixels of the canvas already; one from the world needs the camera
    // first.
    if (IsScreen(*way.front())) return Draw(painter, way, withGroups);
    Painter::Scope scope(painter, Camera::ToCanvas({}));
    Painter::Zoom zoom(painter, Camera::Zoom());
    Draw(painter, way, withGroups);
}

std::vector<const Veil*> veils;
size_t changes = 0;  // how often one came or went: what lies below is drawn anew at once

// How many groups lie below the uppermost veil.
size_t CountVeiled(const std::vector<Group>& groups) {
    // With veils in groups 3 and 5 of 7 this gives 5: groups 0 to 4 lie below, 5 and 6 don't.
    // Searching from count + 1 lets the uppermost win, in whatever order the veils came.
    size_t count = 0;
    for (const Veil* veil : veils) {
        const Object* top = &veil->Host();
        while (top->Parent() && !StartsGroup(*top)) top = top->Parent();
        for (size_t i = count + 1; i < groups.size(); i++)
            if (groups[i].Top == top) count = i;
    }
    return count;
}
}  // namespace

void Veil::Draw(Painter& painter) {
    painter.Fill({}, Shape::Box(CanvasSize, 0, Theme::Ink.Faded(Strength)));
}
void Veil::OnEnable() {
    veils.push_back(this);
    changes++;
}
void Veil::OnDisable() {
    std::erase(veils, this);
    changes++;
}

bool DrawScene(Painter& painter, double patience) {
    auto groups = InOrder();
    ImageCache& images = ImageCache::Get();
    images.SetPatience(patience);
    auto draw = [&](size_t from, size_t to) {
        for (size_t i = from; i < to && images.Complete(); i++) DrawGroup(painter, *groups[i].Top, false);
    };
    // While a new window still lacks images, nobody would see what is drawn.
    static size_t shown = 0;
    // When Waited is true, shown is not updated, so a change is still noticed by a later call.
    if (images.Waited() || std::exchange(shown, changes) != changes) {
        Painter::Rehearsal rehearsal(painter);
        // Covers the veiled groups too: if an image is still missing, the call ends before the
        // cached picture is touched.
        draw(0, groups.size());
        if (!images.Complete()) return false;
        images.SetPatience(1e9);  // what has come up since is little
    }
    size_t veiled = CountVeiled(groups);
    if (veiled > 0) {
        // At 12.34 s and 3 changes this is 123 + 3 * 2^20 = 3145851, and one more at 12.4 s. The
        // shift keeps the two counts apart for 2^20 tenths of a second, about 29 hours.
        size_t version = static_cast<size_t>(Time::Real() * 10) + (changes << 20);
        painter.Cached("veiled", static_cast<int>(version), {0, 0, CanvasSize.x, CanvasSize.y},
                       [&] { draw(0, veiled); });
    }
    draw(veiled, groups.size());
    return images.Complete();
}

void DrawTree(Painter& painter, const Object& object) {
    // Nested groups are drawn where they stand in the tree, as no sorted list brings them here.
    DrawGroup(painter, object, true);
}

void DrawWorld(Painter& painter) {
    for (const Group& group : InOrder())
        if (group.How != Group::Kind::Screen) DrawGroup(painter, *group.Top, false);
}

Vec2 CanvasPlace(const Object& object) {
    return OnCanvas(object).At;
}

Rect CanvasArea(const Object& object) {
    if (!object.ActiveInScene()) return {};
    auto placing = OnCanvas(object);
    // Only the lengths of the axes count, not the turn: 200 x 100 at scale 1.5 gives 300 x 150,
    // turned or not.
    Rect area = Rect::Around(placing.At, object.Size * Vec2{placing.Across.Length(), placing.Down.Length()});
    if (!object.Clips)
        for (const Object* child : object.Children()) area = area.With(CanvasArea(*child));
    return area;
}

bool Touchable::Contains(Vec2 at) const {
    return Rect::Around({}, Host().Size).Contains(at);
}

namespace {
constexpr float DragStart = 24;  // a finger is never quite still

// Refs, since a touched object may die while the finger is down.
struct Held {
    Ref<Touchable> Target;
    Ref<Touchable> Dragged;  // takes over when it becomes a drag
    Vec2 Start;
    bool Dragging = false;
} held;
Vec2 where;
Callback<> back;
std::vector<Callback<Vec2>> begun;

struct Tapped {
    Ref<Touchable> Target;
    Vec2 At;
    // Below 0 there is no tap to compare with.
    double When = -1;
} tapped;  // last, on a screen

// The second tap of a double one was meant for what the first one has closed or covered, not for what lies
// there now.
bool IsSecondTap(Vec2 at, const Touchable* touched) {
    constexpr double patience = 0.3;
    // After a tap at 10.0 s, a press at 10.2 s and 10 pixels away is dropped if it meets something
    // else. On the same target it goes through, so quick taps on one button all count. A target
    // that has died reads as null and so differs from what is touched now.
    return tapped.When >= 0 && Time::Real() - tapped.When < patience &&
           (at - tapped.At).Length() < DragStart && tapped.Target.Get() != touched;
}

// Everything below a place, the uppermost first.
void CollectTouched(const Object& object, Vec2 at, std::vector<Touchable*>& found) {
    // The place is converted level by level. Children come before their parent's own components,
    // and later ones before earlier ones, against the order of drawing.
    Vec2 own = Placing::Of(object).Back(at);
    if (!object.Clips || Rect::Around({}, object.Size).Contains(own))
        for (size_t i = object.Children().size(); i-- > 0;)
            if (const Object& child = *object.Children()[i]; child.ActiveSelf() && !StartsGroup(child))
                CollectTouched(child, own, found);
    for (size_t i = object.Components().size(); i-- > 0;)
        if (auto* touchable = dynamic_cast<Touchable*>(object.Components()[i].get());
            touchable && touchable->Working() && touchable->Contains(own))
            found.push_back(touchable);
}

std::vector<Touchable*> Touched(Vec2 canvas) {
    std::vector<Touchable*> found;
    auto groups = InOrder();
    for (size_t i = groups.size(); i-- > 0;) {
        auto way = WayTo(*groups[i].Top);
        Vec2 at = canvas;
        if (!IsScreen(*way.front())) at = (canvas - Camera::ToCanvas({})) / Camera::Zoom();
        // CollectTouched converts the place for the top itself. Those above it matter for their
        // placing and clipping: a touch outside one that clips misses the whole group.
        way.pop_back();
        bool seen = true;
        for (const Object* above : way) {
            at = Placing::Of(*above).Back(at);
            if (above->Clips && !Rect::Around({}, above->Size).Contains(at)) seen = false;
        }
        if (seen) CollectTouched(*groups[i].Top, at, found);
    }
    return found;
}

// A lesson or a window has come under the finger since it went down.
bool IsCovered(const Touchable& pressed, Vec2 canvas) {
    const std::vector<Touchable*> now = Touched(canvas);
    return !now.empty() && now.front() != &pressed && OnScreen(now.front()->Host());
}

// Between two objects of the world no kinship is needed. Once a screen is involved, the taker must
// be the pressed one itself or lie around it.
bool TakesDragFrom(const Touchable& touchable, const Touchable& from) {
    if (touchable.PassesDrag()) return false;
    if (!OnScreen(from.Host()) && !OnScreen(touchable.Host())) return true;
    for (const Object* at = &from.Host(); at; at = at->Parent())
        if (at == &touchable.Host()) return true;
    return false;
}

template <class Do>
void Reach(const Ref<Touchable>& target, Do act) {
    Touchable* touchable = target;
    if (!touchable) return;
    // Press, Move and Release set where before they come here. The place is worked out anew each
    // time, as the object may have moved.
    Vec2 at = OnCanvas(touchable->Host()).Back(where);
    Log::Guard(typeid(*touchable), [&] { act(*touchable, at); });
}
}  // namespace

void Touch::Press(Vec2 canvas) {
    // Ends a touch that is still held; with nothing held it reaches nobody.
    Release(canvas);
    where = canvas;
    // Listeners come before the search, so what they change in the scene counts for this touch.
    Tell(begun, canvas);
    auto touched = Touched(canvas);
    if (touched.empty() || IsSecondTap(canvas, touched.front())) return;
    // Must be set before OnPress: a target that is disabled in there is then found by Disabled and
    // gets its release.
    held = {touched.front(), nullptr, canvas};
    for (Touchable* touchable : touched) {
        if (OnScreen(touchable->Host()) && !OnScreen(touched.front()->Host())) break;  // it covers the floor
        if (!held.Dragged && TakesDragFrom(*touchable, *touched.front())) held.Dragged = touchable;
    }
    Reach(held.Target, [](Touchable& touchable, Vec2 at) { touchable.OnPress(at); });
}

void Touch::Move(Vec2 canvas) {
    Vec2 by = canvas - std::exchange(where, canvas);
    if (!held.Target) return;
    if (!held.Dragging) {
        by = canvas - held.Start;
        // From {500, 500}, a move to {500, 515} does nothing. At {500, 530} the drag starts, and
        // OnDrag gets the whole {0, 30}; a further move to {500, 536} brings {0, 6}.
        if (!held.Dragged || by.Length() < DragStart) return;
        held.Dragging = true;
        // The first target gets its release but no tap, and the new one is pressed before its
        // first OnDrag.
        if (held.Dragged.Get() != held.Target.Get()) {
            auto before = std::exchange(held.Target, held.Dragged);
            Reach(before, [](Touchable& touchable, Vec2 at) { touchable.OnRelease(at); });
            Reach(held.Target, [](Touchable& touchable, Vec2 at) { touchable.OnPress(at); });
        }
    }
    Reach(held.Target, [&](Touchable& touchable, Vec2) { touchable.OnDrag(by); });
}

void Touch::Release(Vec2 canvas) {
    where = canvas;
    // Emptied before anything is called, so a target that is disabled in its own OnRelease isn't
    // released twice.
    auto [target, dragged, start, dragging] = std::exchange(held, {});
    Reach(target, [](Touchable& touchable, Vec2 at) { touchable.OnRelease(at); });
    if (dragging) return;
    const bool still = (canvas - start).Length() < DragStart;
    // Looked up again, since OnRelease may have destroyed the target.
    Reach(target, [&](Touchable& touchable, Vec2 at) {
        // People walk on under the finger.
        const bool meant = touchable.Contains(at) || (still && !OnScreen(touchable.Host()));
        if (!touchable.Working() || !meant) return;
        if (touchable.Contains(at) && IsCovered(touchable, canvas)) return;
        const bool screen = OnScreen(touchable.Host());
        if (screen) tapped = {};  // it may pass the tap on to what lies below
        touchable.OnTap();
        // If OnTap passed the tap on and that was recorded already, the inner one stays.
        if (screen && tapped.When < 0) tapped = {target, canvas, Time::Real()};
    });
}

void Touchable::Disabled() {
    if (held.Target.Get() != this) return;
    // The whole hold goes: no tap follows, and the finger's further moves reach nothing until the
    // next press.
    auto target = std::exchange(held, {}).Target;
    Reach(target, [](Touchable& touchable, Vec2 at) { touchable.OnRelease(at); });
}

void Touch::Back() {
    back.Try();
}
void Touch::SetBack(Callback<> newBack) {
    back = std::move(newBack);
}
Vec2 Touch::Where() {
    return where;
}

std::vector<Callback<Vec2>>& Touch::OnBegin() {
    return begun;
}

Touchable* Touch::At(Vec2 canvas) {
    auto touched = Touched(canvas);
    return touched.empty() ? nullptr : touched.front();
}

void Touch::Reset() {
    // Dropped without an OnRelease; where keeps its last value.
    held = {};
    tapped = {};
    back = {};
    begun.clear();
}
