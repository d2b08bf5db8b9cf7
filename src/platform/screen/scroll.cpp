/*
 * Scrolls content up and down, shows lists through cells and turns pages sideways. ScrollView
 * holds an offset between 0 and the hidden length, and dragging, gliding and tweens all change it
 * through SetOffset, which calls Moved. ListView overrides Moved to give its cells new rows: a
 * long list has fewer cells than rows, and row r sits in slot r % held. Its Wanted measures
 * columns, cells and length, which Resize and AreaOf then use. Carousel keeps its own pages and
 * moves their parent by whole widths.
 */
#include "platform/screen/scroll.h"

#include <algorithm>

#include "platform/screen/arrange.h"
#include "platform/screen/layout.h"
#include "platform/world/time.h"

namespace {
constexpr int KeptCells = 24;  // lists up to this length keep all their cells
constexpr float InsetEdge = 24, RowGap = 12, TileWidth = 261;
}  // namespace

// ScrollView

Object* ScrollView::Content() const {
    if (!content) content = Object::New("content", &Host());
    return content;
}

// 1 is the top and 0 the bottom: of 1000 pixels in a frame of 400, offset 150 gives 1 - 150 / 600
// = 0.75. What fits entirely is at 1.
float ScrollView::Position() const {
    float hidden = length - Host().Size.y;
    return hidden > 0 ? 1 - offset / hidden : 1;
}

void ScrollView::SetPosition(float position) {
    SetOffset((1 - position) * (length - Host().Size.y));
}

Tween ScrollView::ScrollTo(float position, float seconds) {
    // Stops the glide and any older tween, which would pull against the new one. It has to come
    // first, as Kill would end the new one as well.
    Halt();
    return Tweens::Value(this, Position(), position, seconds, {this, &ScrollView::SetPosition});
}

void ScrollView::SetOffset(float pixels) {
    float before = offset;
    offset = std::clamp(pixels, 0.f, std::max(length - Host().Size.y, 0.f));
    // Called even when the offset stays the same, since the length may have changed.
    Moved();
    if (offset != before) OnScroll();
}

void ScrollView::SetLength(float pixels) {
    length = pixels;
    Content()->Size = {Host().Size.x, length};
    Host().Clips = !AllFit();
    // Brings the offset back into range when the content has become shorter.
    SetOffset(offset);
}

// Places count from middle to middle. With length 1000, frame 400 and offset 0 the content sits at
// 300, so its top at 300 - 500 = -200 meets the top of the frame.
void ScrollView::Moved() {
    // What is shorter than the frame stands at its top.
    Content()->Place = {0, (length - Host().Size.y) / 2 - offset};
}

void ScrollView::Resize(Vec2 size) {
    Widget::Resize(size);
    SetLength(length);
}

void ScrollView::Touched(bool down) {
    held = down;
    if (down) Halt();
}

void ScrollView::Halt() {
    velocity = dragged = 0;
    Tweens::Kill(this);
}

void ScrollView::Dragged(Vec2 by) {
    if (!scrolling) return;
    dragged -= by.y;
    SetOffset(offset - by.y);
}

void ScrollView::OnFrame() {
    float seconds = Time::RealDelta();
    if (seconds <= 0) return;
    if (held) {
        // Blends the speed of this frame with the earlier ones. A finger that rests lets it fall
        // to 0.4 of itself each frame, so letting go afterwards hardly glides.
        velocity = velocity * 0.4f + dragged / seconds * 0.6f;
        dragged = 0;
    } else if (std::abs(velocity) > 20) {
        SetOffset(offset + velocity * seconds);
        // The power makes the slowing independent of the frame rate: 6% of the speed is left after
        // a second, about 24% after half of one.
        velocity *= std::pow(0.06f, seconds);
    }
}

// ListView

void ListView::SetCount(int newCount) {
    if ((count > 0) != (newCount > 0) || count != newCount) Changed();
    count = std::max(newCount, 0);
    for (Panel* cell : cells) cell->Host().SetActive(false);
    // A long list begins with 12 cells or those it already uses; Resize asks for more once the
    // height of a cell is known.
    Hold(count <= KeptCells ? count : std::max(held, 12));
    // One whose size the layout gives is not arranged by anybody else.
    if (Own && Host().Size.x > 0) {
        const Vec2 size = Host().Size;
        // Wanted has to come before Resize, which places the cells by what it measured.
        Wanted(size.x);
        Resize(size);
    }
}

void ListView::Hold(int cellCount) {
    // Cells are added but not removed; those beyond held are switched off below and wait for a
    // longer list.
    held = std::min(cellCount, count);
    while (static_cast<int>(cells.size()) < held)
        cells.push_back(NewCell(Object::New("cell" + std::to_string(cells.size()), Content())));
    Panel* above = Host().Parent() ? Host().Parent()->GetAbove<Panel>() : nullptr;
    const int first = std::min(FirstShown(), count - held);  // its last line may not be full
    for (int i = 0; i < static_cast<int>(cells.size()); i++) {
        Panel* cell = cells[static_cast<size_t>(i)];
        cell->Build();
        // A cell of a long list keeps its size whatever it shows.
        cell->In = count <= KeptCells ? above : nullptr;
        if (i >= held) cell->Host().SetActive(false);
    }
    for (int row = first; row < first + held; row++) {
        // Any run of held rows fills each slot once: with 12 cells and first 5, rows 5 to 11 take
        // their own slots and 12 to 16 take slots 0 to 4.
        Panel* cell = cells[static_cast<size_t>(row % held)];
        cell->Host().SetActive(true);
        cell->Bind(row);
    }
}

Panel* ListView::CellAt(int index) const {
    if (index < 0 || index >= count || held == 0) return nullptr;
    Panel* cell = cells[static_cast<size_t>(index % held)];
    // In a long list the slot may show another row by now, so callers get null for a row that has
    // no cell.
    return cell->getIndex() == index ? cell : nullptr;
}

int ListView::FirstShown() const {
    if (held >= count || cellSize.y <= 0) return 0;
    int row = static_cast<int>((Offset() - Edge()) / (cellSize.y + Gap()));
    // Gives the first row of a line. The upper limit is rounded up to a whole line: 50 rows, 24
    // cells and 4 columns give 28, not 26.
    return std::clamp(row * columns, 0, (count - held + columns - 1) / columns * columns);
}

float ListView::Edge() const {
    return tiles && !bare ? InsetEdge : 0;
}

float ListView::Gap() const {
    return tiles ? Theme::Gap : RowGap;
}

Rect ListView::AreaOf(int index) const {
    float width = Host().Size.x;
    if (!tiles && held == count) {
        // Rows of their own heights.
        float y = 0;
        for (int i = 0; i < index; i++) y += heights[static_cast<size_t>(i)] + Gap();
        return {0, y, width, heights[static_cast<size_t>(index)]};
    }
    // A last line that is not full is centred: with 5 rows in 3 columns it holds 2 cells, and used
    // covers just these.
    int row = index / columns, inRow = std::min(columns, count - row * columns);
    float used = static_cast<float>(inRow) * (cellSize.x + Gap()) - Gap();
    return {(width - used) / 2 + static_cast<float>(index % columns) * (cellSize.x + Gap()),
            Edge() + static_cast<float>(row) * (cellSize.y + Gap()), cellSize.x, cellSize.y};
}

Vec2 ListView::Wanted(float width) {
    if (count == 0) return {width, 0};
    std::vector<Panel*> shown = Cells();
    // A single column is as wide as the list.
    tiles = asked != 1 && std::ranges::all_of(shown, [](Panel* cell) {
                ::Sort sort = cell->Natural();
                return sort != ::Sort::Row && sort != ::Sort::Column;
            });
    for (Panel* cell : shown) cell->As = tiles ? ::Sort::Tile : ::Sort::Row;
    columns = !tiles ? 1 : asked > 0 ? asked : ColumnsFor(count);
    float inner = width - 2 * Edge();
    cellSize.x = (inner - static_cast<float>(columns - 1) * Gap()) / static_cast<float>(columns);
    if (tiles && !bare) cellSize.x = std::min(cellSize.x, TileWidth);
    cellSize.y = 0;
    heights.clear();
    for (Panel* cell : shown) {
        heights.push_back(cell->Wanted(cellSize.x).y);
        cellSize.y = std::max(cellSize.y, heights.back());
    }
    // Each line below adds a gap, one more than there are between lines. Three rows of 100 make
    // -12 + 3 * 112 = 324.
    float length = 2 * Edge() - Gap();
    if (!tiles && held == count)
        for (float height : heights) length += height + Gap();
    else
        length += std::ceil(static_cast<float>(count) / static_cast<float>(columns)) * (cellSize.y + Gap());
    wantedLength = length;
    return Own ? Host().Size : Vec2{width, std::max(length, Least)};
}

void ListView::Resize(Vec2 size) {
    Widget::Resize(size);
    if (count == 0) return;
    if (cellSize.y <= 0) Wanted(size.x);
    if (held < count) {
        // One row more than can be seen at once, above and below.
        int rows = static_cast<int>(size.y / (cellSize.y + Gap())) + 3;
        if (rows * columns > held) Hold(rows * columns);
    }
    for (int i = 0; i < held; i++) Put(i);
    SetLength(wantedLength);
}

void ListView::Put(int slot) {
    Panel* cell = cells[static_cast<size_t>(slot)];
    Rect area = AreaOf(cell->getIndex());
    cell->Resize(area.Size());
    // The area counts from the content's corner, Place from its middle, so half the content is
    // taken off.
    cell->Host().Place = area.Centre() - Vec2{Host().Size.x, wantedLength} / 2;
}

void ListView::Moved() {
    ScrollView::Moved();
    if (held >= count) return;
    int first = FirstShown();
    // From 28, 24 cells would run past the end of 50 rows, hence the limit. Scrolling by one row
    // in a single column binds one cell anew; the others keep theirs.
    for (int row = first; row < std::min(first + held, count); row++) {
        Panel* cell = cells[static_cast<size_t>(row % held)];
        if (cell->getIndex() == row) continue;
        cell->Bind(row);
        Put(row % held);
    }
}

void ListView::ScrollToItem(int index, bool centred, float seconds) {
    if (index < 0 || index >= count) return;
    // Only once its window is arranged, it knows where its rows are and how much of them can be seen.
    Panel* window = In;
    while (window && window->In) window = window->In;
    if (window && window->Unarranged()) window->Arrange();
    if (cellSize.y <= 0) return;
    Halt();
    Rect area = AreaOf(index);
    float to = centred ? area.Centre().y - Host().Size.y / 2 : area.y - Edge();
    if (seconds > 0)
        Tweens::Value(this, Offset(), to, seconds, {this, &ListView::SetOffset});
    else
        SetOffset(to);
}

void ListView::Apply(const Layout& layout) {
    Widget::Apply(layout);
    asked = static_cast<int>(layout.Number("columns", 0));
    bare = layout.Text("bare") == "yes";
}

void ListView::Draw(Painter& painter) {
    if (tiles && !bare && count > 0)
        painter.Fill({}, Shape::Box(Host().Size, Theme::InsetRadius, Theme::Inset));
}

// Carousel

Object* Carousel::Content() const {
    if (!content) content = Object::New("pages", &Host());
    return content;
}

void Carousel::Collect() {
    pages.clear();
    for (Object* page : Content()->Children())
        if (page->ActiveSelf()) pages.emplace_back(page);
    Changed();
    Resize(Host().Size);
    // When pages have gone, the last one left is selected.
    if (selected >= Count()) GoTo(std::max(Count() - 1, 0), 0);
}

void Carousel::GoTo(int index, float seconds) {
    index = std::clamp(index, 0, std::max(Count() - 1, 0));
    Tweens::Kill(Content());
    Vec2 place{-static_cast<float>(index) * Host().Size.x, 0};
    if (seconds > 0)
        Tweens::Move(Content(), place, seconds).Ease(Ease::OutQuad).RealTime();
    else
        Content()->Place = place;
    // The slide has started by now, so a page dragged too little returns to its place without
    // OnSelect.
    if (index == selected) return;
    selected = index;
    OnSelect(selected);
}

Vec2 Carousel::Wanted(float width) {
    if (Own) return Host().Size;
    float height = 0;
    for (Object* page : pages)
        if (Widget* widget = page->Get<Widget>()) height = std::max(height, widget->Wanted(width).y);
    return {width, height + (Count() > 1 ? Dots : 0)};
}

void Carousel::Resize(Vec2 size) {
    Widget::Resize(size);
    Host().Clips = true;
    Vec2 room{size.x, size.y - (Count() > 1 ? Dots : 0)};
    for (int i = 0; i < Count(); i++) {
        Object* page = pages[static_cast<size_t>(i)];
        page->Place = {static_cast<float>(i) * size.x, (room.y - size.y) / 2};
        if (Widget* widget = page->Get<Widget>()) widget->Resize(room);
    }
    // While a finger holds the pages, their place belongs to Dragged.
    if (!held) Content()->Place = {-static_cast<float>(selected) * size.x, 0};
}

// Swiping left leads to later pages. With a width of 1000, 50 pixels turn none, 80 turn one and
// 1200 turn two; the 0.01 keeps 1005 at one. GoTo stops at the ends.
void Carousel::Touched(bool down) {
    held = down;
    if (down) {
        swiped = 0;
        return Tweens::Kill(Content());
    }
    // A short swipe is enough to turn the page.
    int by =
        std::abs(swiped) < 60 ? 0 : static_cast<int>(std::ceil(std::abs(swiped) / Host().Size.x - 0.01f));
    GoTo(selected + (swiped < 0 ? by : -by));
}

void Carousel::Dragged(Vec2 by) {
    swiped += by.x;
    Content()->Place.x += by.x;
}

void Carousel::DrawOver(Painter& painter) {
    if (Count() > 1) Theme::DrawDots(painter, {0, Host().Size.y / 2 - 14}, Count(), selected);
}
