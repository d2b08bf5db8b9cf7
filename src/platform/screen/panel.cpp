/*
 * Builds a panel out of its declared members, its operations and its layout file, then arranges
 * and paints it. Build makes the members, binds the operations and applies the file in that order,
 * since later steps look for what earlier ones made. Rearrange passes a change up to the outermost
 * panel, which marks itself as changed and arranges once for many changes. Resize picks the look
 * and the state, places the elements and stores both; Draw and DrawOver paint from these stored
 * values, so a new state shows after the next arrangement.
 */
#include "platform/screen/panel.h"

#include <cxxabi.h>

#include <algorithm>

#include "platform/log.h"
#include "platform/resource_manager.h"
#include "platform/screen/arrange.h"
#include "platform/screen/layout.h"
#include "platform/screen/names.h"

namespace {
std::string ShortName(const std::type_info& type) {
    const std::string full = Log::NameOf(type);
    // Without a colon find_last_of gives npos, and npos + 1 is 0, so the whole name stays.
    return full.substr(full.find_last_of(':') + 1);
}

// The layout of the type, else of the one it derives from.
const Layout* LayoutOf(const std::type_info* type) {
    // __si_class_type_info stands for a class with a single public, non-virtual base; at a class
    // with several bases the search ends without a layout.
    const Layout* found = nullptr;
    while (type && !found) {
        found = ResourceManager::LoadView(ShortName(*type));
        const auto* derived = dynamic_cast<const abi::__si_class_type_info*>(type);
        type = derived ? derived->__base_type : nullptr;
    }
    return found;
}

// A group, or a mark: it takes no room itself, but says by its name what the cell is like while it is shown.
class Group : public Widget {
    ::Sort Sort() const override { return ::Sort::Mark; }
    bool Empty() const override { return true; }
    void Draw(Painter&) override {}
};

template <class T>
Widget* New(::Object* host, void*) {
    return host->Add<T>();
}

const Layout& NoLayout() {
    // One shared empty layout, so that file can be read without a check once a panel is built.
    static const Layout none;
    return none;
}

// Lines of a layout file that speak of the panel itself, not of an element.
bool OfPanel(std::string_view name) {
    constexpr std::string_view own =
        " window wall title rows close beside dim as at box turn hidden width height margin ";
    return own.find(" " + std::string(name) + " ") != own.npos;
}
}  // namespace

void Panel::Creating() {
    Build();
    if (tap) TakeTouches();
}

void Panel::Build() {
    if (built) return;
    // Set before the work: Adopt builds a nested panel early, and its own Creating then finds
    // nothing left to build.
    built = true;
    if (Host().Parent()) In = Host().Parent()->GetAbove<Panel>();
    // A template of its own name goes before that of its type.
    const Layout* found = ResourceManager::LoadView(Name());
    if (!found) found = LayoutOf(&typeid(*this));
    file = found ? found : &NoLayout();

    ::Object& ground = Ground();
    for (const Declared& item : declared)
        if (item.Make) Adopt(*::Object::New(item.Name, &ground, false), item.Make, item.Member);
    // The declared members exist by now, so an operation can find its button or switch among them.
    for (const Declared& item : declared)
        if (item.Operation) BindOperation(item);
    AddFromFile();
    // Cleared only after AddFromFile, where Rebind still looks operations up in it.
    declared = {};
    Apply(*file);
    Prepare();
    for (Widget* element : Elements()) element->SetActive(!element->Hidden);
    Rearrange();
}

Widget& Panel::Adopt(::Object& host, Make make, void* member) {
    Widget* widget = make(&host, member);
    // A member declared as an Object makes no widget; a Group then stands for it, so that it is
    // found among the elements.
    if (!widget) widget = host.Add<Group>();
    widget->In = this;
    elements.push_back(widget);
    if (auto* panel = dynamic_cast<Panel*>(widget)) panel->Build();
    return *widget;
}

void Panel::BindOperation(const Declared& operation) {
    auto words = WordsOf(operation.Name);
    Callback<> run(this, operation.Operation);
    // A name made up of kind words alone, such as onClick, means a tap on the panel as a whole.
    if (words.empty()) {
        tap = run;
        return;
    }
    for (Widget* element : Elements())
        if (auto* field = dynamic_cast<Switch*>(element); field && WordsOf(field->Name()) == words) {
            field->OnChange = {this, operation.Operation};
            return;
        }
    // The button of the same name, else the only one whose name it ends with.
    std::vector<Button*> ending;
    Button* button = nullptr;
    for (Widget* element : Elements()) {
        auto* candidate = dynamic_cast<Button*>(element);
        // A button that already runs something is passed over, so of two operations that suit it
        // the one declared first gets it.
        if (!candidate || candidate->OnTap) continue;
        auto named = WordsOf(candidate->Name());
        if (named == words) button = candidate;
        if (!named.empty() && named.size() < words.size() &&
            std::equal(named.rbegin(), named.rend(), words.rbegin()))
            ending.push_back(candidate);
    }
    // onClickClaimAd gives claim and ad, which ends like btnAd with its ad. With two such buttons
    // the choice is open, and a new one is made.
    if (!button && ending.size() == 1) button = ending[0];
    if (!button) {
        Widget& made = Adopt(*::Object::New(operation.Name, &Ground(), false), &New<Button>);
        button = static_cast<Button*>(&made);
    }
    button->OnTap = run;
    button->Host().Tag = operation.Name;
    *operation.Tapped = button;
}

// The layout file gives an operation to another button. One that was made for nothing else goes.
void Panel::Rebind(std::string_view operation, Widget& element) {
    auto bound = std::ranges::find_if(
        declared, [&](const Declared& item) { return item.Operation && item.Name == operation; });
    auto* to = dynamic_cast<Button*>(&element);
    // Tapped is empty when the operation went to a switch or to the whole panel, so these can't be
    // moved and end in the log.
    Button* from = bound == declared.end() ? nullptr : bound->Tapped->Get();
    if (!to || !from) {
        Log::Error("Layout " + file->Name + ": " + element.Name() + " can't be bound to " +
                   std::string(operation));
        return;
    }
    if (to == from) return;
    to->OnTap = from->OnTap;
    to->Host().Tag = operation;
    *bound->Tapped = to;
    // BindOperation names a button that it makes after the operation, and by that name it is known
    // here.
    if (from->Name() == operation) from->Host().Destroy();
}

void Panel::AddFromFile() {
    for (const Layout& line : file->Items) {
        if (OfPanel(line.Name)) continue;
        Widget* element = Element(line.Name);
        if (!element) {
            // What isn't there yet is made by the start of its name; without one of these three it
            // becomes a Text.
            Make make = line.Name.starts_with("obj")   ? &New<Group>
                        : line.Name.starts_with("img") ? &New<Image>
                        : line.Name.starts_with("btn") ? &New<Button>
                                                       : &New<Text>;
            element = &Adopt(*::Object::New(line.Name, &Ground(), false), make);
        }
        element->Apply(line);
        if (const Layout* operation = line.Find("tap")) Rebind(operation->Value, *element);
        // Names are looked up at this moment: an undeclared element has to stand earlier in the
        // file than the line that holds it, else it is passed over.
        if (const Layout* held = line.Find("holds"))
            for (const Layout& name : held->Items)
                if (Widget* inside = Element(name.Value)) inside->Host().SetParent(&element->Host());
    }
    // Named rows come in their order, the others where they were declared, after them.
    if (const Layout* rows = file->Find("rows")) {
        std::vector<Widget*> ordered;
        int row = 0;
        for (const Layout& line : rows->Items) {
            row++;
            std::vector<Layout> names = line.Items.empty() ? std::vector{line} : line.Items;
            for (const Layout& name : names)
                if (Widget* element = Element(name.Value)) {
                    // With rows of title and [btnNo, btnYes], both buttons get 2, and the title,
                    // alone in its row, gets 0.
                    element->Beside = names.size() > 1 ? row : 0;
                    ordered.push_back(element);
                } else {
                    Log::Error("Layout " + file->Name + ": there is no " + name.Value);
                }
        }
        for (Widget* element : Elements())
            if (std::ranges::find(ordered, element) == ordered.end()) ordered.push_back(element);
        elements.assign(ordered.begin(), ordered.end());
    }
}

Words Panel::TypeWords() const {
    std::string shown;
    for (const std::string& word : WordsOf(ShortName(typeid(*this))))
        shown += (shown.empty() ? "" : " ") + SpokenName(word);
    return Words::Name(shown);
}

std::vector<Widget*> Panel::Elements() const {
    // A new list without those that are gone by now, so a caller may add or destroy elements while
    // going over it.
    std::vector<Widget*> living;
    for (const Ref<Widget>& element : elements)
        if (element) living.push_back(element);
    return living;
}

Widget* Panel::Element(std::string_view name) const {
    for (Widget* element : Elements())
        if (element->Name() == name) return element;
    return nullptr;
}

void Panel::Bind(int newIndex) {
    index = newIndex;
    onUpdateItem(index);
}

void Panel::SetState(CellState newState) {
    // An unset state differs from every value, so even a first SetState(Normal) has an effect:
    // from then on it goes before what the marks say.
    if (state == newState) return;
    state = newState;
    Rearrange();
}

CellState Panel::State() const {
    if (state) return *state;
    for (Widget* element : Elements()) {
        if (!dynamic_cast<Group*>(element) || !element->Host().ActiveSelf()) continue;
        // The first shown mark with a known word decides, and within one name the order of these
        // tests: objVipSelect is Current, not Special.
        auto words = WordsOf(element->Name());
        if (HasWord(words, "tick done claimed received complete completed check")) return CellState::Done;
        if (HasWord(words, "lock locked")) return CellState::Locked;
        if (HasWord(words, "select selected current active choose chosen light today highlight mask best"))
            return CellState::Current;
        if (HasWord(words, "special vip")) return CellState::Special;
    }
    return CellState::Normal;
}

Sort Panel::Natural() const {
    auto as = EnumParse<::Sort>(file ? file->Text("as") : "");
    if (as) return *as;
    // What stands at places of its own has no common ground.
    bool placed = Own && !In;
    for (const Ref<Widget>& element : elements) placed |= element && element->Placed;
    return placed ? ::Sort::Column : SortOf(Visible());
}

std::vector<Widget*> Panel::Visible() const {
    std::vector<Widget*> visible;
    for (Widget* element : Elements()) {
        bool shown = !element->Placed && !element->Empty();
        // An element inside a switched-off one takes no room either. The walk stops below the
        // panel's own host, so a panel that is off itself can still be arranged.
        for (const ::Object* at = &element->Host(); shown && at && at != &Host(); at = at->Parent())
            shown = at->ActiveSelf();
        if (shown) visible.push_back(element);
    }
    return visible;
}

void Panel::Rearrange() {
    if (!built) return;
    if (In) {
        // The size of a nested panel bears on those around it, so the outermost one arranges;
        // while changed is set, further calls add nothing.
        In->Rearrange();
    } else if (!changed) {
        changed = true;
        Routines::StartFor(this, ArrangeLater(), Segment::Late);
    }
}

Routine Panel::ArrangeLater() {
    co_yield NextFrame();
    Arrange();
}

void Panel::Arrange() {
    // A cell keeps the size that its list gave it.
    bool sized = Own || (index >= 0 && Host().Size.x > 0);
    Resize(sized ? Host().Size : Wanted(CanvasSize.x));
    // Comes after Resize, so that a Rearrange caused by the resizing doesn't leave the panel
    // marked.
    changed = false;
}

namespace {
Arrangement Arranged(Sort sort, const std::vector<Widget*>& elements, Vec2 room) {
    switch (sort) {
        case Sort::Tile:
            return ArrangeTile(elements, room.x, room.y);
        case Sort::Row:
            return ArrangeRow(elements, room.x, room.y);
        case Sort::Line:
            return ArrangeLine(elements, room.x);
        case Sort::Pill:
            return ArrangePill(elements, room.x);
        default:
            return ArrangeColumn(elements, room.x);
    }
}
}  // namespace

Vec2 Panel::Wanted(float width) {
    if (Own) return Host().Size;
    // This only measures: nothing is put, and a height of 0 lets tiles and rows be as high as they
    // need.
    return Arranged(Sort(), Visible(), {width, 0}).Size;
}

void Panel::Resize(Vec2 size) {
    Widget::Resize(size);
    auto visible = Visible();
    look = Sort();
    Arrangement arrangement = Arranged(look, visible, size);
    arrangement.Put();
    caption = arrangement.Caption;
    PutPlaced(size);
    CellState now = looksLike = State();
    bool faded = now == CellState::Done || now == CellState::Locked;
    for (Widget* element : visible) {
        auto* text = dynamic_cast<Text*>(element);
        if (text && now == CellState::Done) text->Style.Ink = Theme::SoftInk;
        // Here pale still tells of the arrangement before. From Locked to Normal the 0.35 goes
        // back to 1 once; a panel that was never faded leaves these values alone.
        if (!text && (faded || pale))
            element->Host().Alpha = !faded ? 1 : now == CellState::Done ? 0.5f : 0.35f;
    }
    pale = faded;
    if (caption && now == CellState::Current) caption->Style.Ink = Theme::White;
    if (caption && now == CellState::Special) caption->Style.Ink = Theme::Plum.Lip;
    // Comes last, so that the paint below decides the style of the texts, whatever the state has
    // set.
    if (Over)
        for (Widget* element : visible)
            if (auto* text = dynamic_cast<Text*>(element))
                text->Style = Theme::OnPaint(*Over, Theme::BodyText);
}

void Panel::PutPlaced(Vec2 size) {
    for (Widget* element : Elements())
        if (element->Placed) {
            if (!element->Own) element->Resize(element->Wanted(size.x));
            // At counts from the upper left corner, Place from the centre: in a panel of 960 by
            // 400, {480, 100} becomes {0, -100}.
            element->Host().Place = element->At - size / 2;
        }
}

void Panel::Draw(Painter& painter) {
    if (changed) Arrange();  // never seen before everything has its place
    Vec2 size = Host().Size;
    bool inCell = In && In->look != ::Sort::Column;
    switch (look) {
        case ::Sort::Pill:
        case ::Sort::Line:
            if (!inCell) painter.Fill({}, Shape::Box(size, size.y / 2, Theme::Inset));
            return;
        case ::Sort::Tile:
        case ::Sort::Row:
            break;
        default:
            return;
    }
    constexpr float radius = Theme::CellRadius;
    switch (looksLike) {
        case CellState::Normal:
        case CellState::Locked:
            painter.Fill({}, Shape::Box(size, radius, Theme::White).WithBorder(Theme::Border, Theme::Line));
            break;
        case CellState::Done:
            painter.Fill({}, Shape::Box(size, radius, Color::Hex(0xEFDDB8))
                                 .WithBorder(Theme::Border, Color::Hex(0xE2CB9D)));
            break;
        case CellState::Special:
            painter.Fill({}, Shape::Box(size, radius, Color::Hex(0xF3E9FF), Color::Hex(0xD9C4F7))
                                 .WithBorder(Theme::Border, Theme::Plum.Top));
            break;
        case CellState::Current: {
            // Not larger than the others: a list would cut its frame off.
            painter.Fill({}, Theme::SmallShadow(Shape::Box(size, radius, Theme::Orange.Bottom)));
            // 12 less in size and 6 less in radius leave an even frame of 6 all round.
            painter.Fill(
                {}, Shape::Box(size - Vec2{12, 12}, radius - 6, Theme::Chosen.Top, Theme::Chosen.Bottom));
            if (caption) {
                float width = Painter::Measure(caption->Get(), caption->Style).x + 36;
                painter.Fill(caption->Host().Place, Shape::Box({width, 42}, 21, Theme::Orange.Bottom));
            }
            break;
        }
    }
}

void Panel::DrawOver(Painter& painter) {
    if (look != ::Sort::Tile && look != ::Sort::Row) return;
    // In a tile of 300 by 200, corner is {138, -86}, close to the upper right, and inside is {118,
    // -66}.
    const Vec2 corner{Host().Size.x / 2 - 12, -Host().Size.y / 2 + 14}, inside = corner + Vec2{-20, 20};
    // A list that scrolls cuts off what reaches over its rows.
    if (looksLike == CellState::Done) Theme::DrawDone(painter, look == ::Sort::Row ? inside : corner, 50);
    if (looksLike == CellState::Locked) painter.Glyph("🔒", inside, 44);
}
