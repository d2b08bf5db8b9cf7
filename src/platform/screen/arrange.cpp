/*
 * Works out where the widgets of a column, tile, row, line, pill or group of buttons stand. The
 * Arrange functions take elements and a width and return an Arrangement: areas measured from its
 * top left corner, and its size, which nested parts are added to by offset. Nothing is placed
 * until Arrangement::Put hands sizes and places to the widgets. Styles, button colours and some
 * image sizes, however, are already written to the widgets while arranging, because measuring
 * depends on them. ArrangeColumn is the widest path: it cuts its elements into blocks, lays each
 * out through Block or Abreast, and leaves the buttons to ArrangeButtons.
 */
#include "platform/screen/arrange.h"

#include <algorithm>

#include "platform/screen/names.h"

namespace {
constexpr float FullWidth = 864, AfterText = 20, RowGap = 12, PillHeight = 88;

// Keeps the order of the elements and also finds classes derived from T. The pointers are
// borrowed.
template <class T>
std::vector<T*> AllOf(const std::vector<Widget*>& elements) {
    std::vector<T*> found;
    for (Widget* element : elements)
        if (auto* match = dynamic_cast<T*>(element)) found.push_back(match);
    return found;
}

// Replaces the whole style, so outline and Medium fall back to their defaults; whoever wants
// Medium sets it afterwards. A text's OwnSize above 0 wins over the size asked for here.
void SetStyle(Text* text, float size, Color ink, Align across = Align::Centre, float width = 0) {
    text->Style = {
        .Size = text->OwnSize > 0 ? text->OwnSize : size, .Ink = ink, .Across = across, .Width = width};
}

// The name decides along with the sort, so renaming a pill or a text can move it onto a button or
// off it.
bool IsPrice(const Widget* element) {
    return (element->Sort() == Sort::Pill || element->Sort() == Sort::Text) &&
           HasWord(WordsOf(element->Name()), "price cost currency");
}

// In a cell the price stands on its button.
struct Pay {
    // The first button that is not an ad. With ads alone it stays null, and the price remains
    // among the ordinary elements.
    Button* By = nullptr;
    Widget* Price = nullptr;

    // Takes the price out of the elements.
    explicit Pay(std::vector<Widget*>& elements) {
        // Runs for every button before the early return below, so colours and Covered are set
        // afresh even where there is no price.
        for (Button* button : AllOf<Button>(elements)) {
            button->Suggested = button->Rank() == ButtonRank::Ad ? Theme::Blue : Theme::Green;
            button->Covered = false;
            if (!By && button->Rank() != ButtonRank::Ad) By = button;
        }
        // Only the first price moves to the button; a second one is laid out like any other
        // element.
        auto price = std::ranges::find_if(elements, IsPrice);
        if (!By || price == elements.end()) return;
        Price = *price;
        // Taken out so that the caller does not lay it out a second time; Put adds it back. The
        // callers hold their own copy of the list, so theirs is the only one that shrinks.
        elements.erase(price);
        By->Covered = true;
        Price->Host().SetLast();
        if (auto* text = dynamic_cast<Text*>(Price))
            text->Style = Theme::OnPaint(By->Suggested, Theme::BodyText);
        if (auto* panel = dynamic_cast<Panel*>(Price)) panel->Over = By->Suggested;
    }
    // Copies the area of the button, so it has to run after the last shift of the spots. Without a
    // price it does nothing.
    void Put(Arrangement& all) const {
        for (size_t i = 0; Price && i < all.Spots.size(); i++)
            if (all.Spots[i].Element == By) {
                Rect area = all.Spots[i].Area;
                area.h *= 0.91f;  // above the lip
                return all.Add(Price, area);
            }
    }
};

// A text over the full width; the first of a screen leads.
void StyleParagraph(Text* text, float width, bool first) {
    // Counts lines from the measured height, taking one as 1.25 times the text size: 100 high at
    // size 40 makes 2. It reads the style of the moment, so the style must be set before each
    // call.
    auto lines = [&] {
        return std::lround(Painter::Measure(text->Get(), text->Style).y / text->Style.Size / 1.25f);
    };
    if (first) {
        SetStyle(text, Theme::LeadText, Theme::Ink, Align::Centre, width);
        // A lead of one or two lines is done. A longer one falls through to the smaller body size
        // and is measured again there.
        if (lines() <= 2) return;
    }
    SetStyle(text, Theme::BodyText, Theme::Ink, Align::Centre, width);
    if (lines() > 3) {
        // More than three lines read as running text: aligned left and in the lighter weight.
        text->Style.Across = Align::Left;
        text->Style.Medium = true;
    } else if (lines() == 1 && !first) {
        text->Style.Ink = Theme::SoftInk;  // a heading of what follows
    }
}

// Centred rows that wrap; each element as large as it wants to be.
Arrangement Wrapped(const std::vector<Widget*>& elements, float width) {
    // Elements gather in `row` with their sizes only. Their positions are set by `end`, once the
    // width and the height of the row are known.
    Arrangement all{.Spots = {}, .Size = {width, 0}};
    std::vector<Spot> row;
    float used = 0, height = 0;
    auto end = [&] {
        if (row.empty()) return;
        // `used` holds the elements and the gaps between them, so half the rest centres the row.
        // The gap above is left out for the first row.
        float x = (width - used) / 2, y = all.Size.y + (all.Size.y > 0 ? Theme::Gap : 0);
        for (Spot& spot : row) {
            all.Add(spot.Element, {x, y + (height - spot.Area.h) / 2, spot.Area.w, spot.Area.h});
            x += spot.Area.w + Theme::Gap;
        }
        all.Size.y = y + height;
        row.clear();
        used = height = 0;
    };
    for (Widget* element : elements) {
        Vec2 size = element->Wanted(width);
        // An empty row is never ended here, so an element wider than the whole width still gets a
        // row of its own.
        if (!row.empty() && used + Theme::Gap + size.x > width) end();
        used += (row.empty() ? 0 : Theme::Gap) + size.x;
        height = std::max(height, size.y);
        row.push_back({element, {0, 0, size.x, size.y}});
    }
    // The last row has no successor that would end it.
    end();
    return all;
}

Arrangement Stacked(const std::vector<Widget*>& elements, float width, float gap) {
    Arrangement all{.Spots = {}, .Size = {width, 0}};
    for (Widget* element : elements) {
        Vec2 size = element->Wanted(width);
        // An element without height gets neither a spot nor a gap, so Put leaves it untouched.
        if (size.y <= 0) continue;
        if (all.Size.y > 0) all.Size.y += gap;
        all.Add(element, {(width - size.x) / 2, all.Size.y, size.x, size.y});
        all.Size.y += size.y;
    }
    return all;
}

// Side by side in equal widths, as a layout asked for.
Arrangement Abreast(const std::vector<Widget*>& elements, float width) {
    auto count = static_cast<float>(elements.size());
    // Three elements share the width less two gaps. ArrangeColumn passes at least one element, so
    // the count is not zero.
    float each = (width - Theme::Gap * (count - 1)) / count, x = 0;
    Arrangement all{.Spots = {}, .Size = {width, 0}};
    for (Widget* element : elements) {
        // Styled with the width of its share before it is measured, since the wrapping decides its
        // height.
        if (auto* text = dynamic_cast<Text*>(element)) StyleParagraph(text, each, false);
        Vec2 size = element->Wanted(each);
        if (element->Sort() == Sort::Image && !element->Own)
            size = {std::min(each, 200.f), std::min(each, 200.f)};
        all.Add(element, {x + (each - size.x) / 2, 0, size.x, size.y});
        all.Size.y = std::max(all.Size.y, size.y);
        x += each + Theme::Gap;
    }
    // Centred in a second pass, because the tallest element is known only after the loop.
    for (Spot& spot : all.Spots) spot.Area.y = (all.Size.y - spot.Area.h) / 2;
    return all;
}

Arrangement Images(const std::vector<Widget*>& elements, float width) {
    float size = elements.size() == 1 ? 240 : elements.size() == 2 ? 200 : 160;
    for (Widget* element : elements) {
        // The cast relies on Block sending only elements of the image sort here.
        static_cast<Image*>(element)->Round = elements.size() == 1;
        if (!element->Own) element->Resize({size, size});
    }
    const float four = 4 * 160 + 3 * Theme::Gap;  // in a row
    // Several images wrap at the width of four small ones, so five of 160 stand as four and one
    // even where there is more room.
    Arrangement all = Wrapped(elements, elements.size() == 1 ? width : std::min(width, four));
    // Wrapped centred them within the narrower width; this moves them to the middle of the full
    // one.
    for (Spot& spot : all.Spots) spot.Area.x += (width - all.Size.x) / 2;
    all.Size.x = width;
    return all;
}

Arrangement Tiles(const std::vector<Widget*>& elements, float width) {
    int columns = ColumnsFor(static_cast<int>(elements.size()));
    float each = (width - Theme::Gap * static_cast<float>(columns - 1)) / static_cast<float>(columns),
          height = 0;
    // All tiles take the height of the one that wants most, so the rows line up.
    for (Widget* element : elements) height = std::max(height, element->Wanted(each).y);
    Arrangement all{.Spots = {}, .Size = {width, 0}};
    for (size_t i = 0; i < elements.size(); i++) {
        auto column = static_cast<float>(i % static_cast<size_t>(columns));
        if (i > 0 && column == 0) all.Size.y += height + Theme::Gap;
        // The last row stands in the middle.
        size_t inRow =
            std::min(elements.size() - (i - static_cast<size_t>(column)), static_cast<size_t>(columns));
        // Five tiles make 3 columns. At the fourth, i is 3 and column 0, so 5 - 3 = 2 tiles are in
        // its row. Two tiles have one gap, but the product counts two, so one is added back.
        float left = (width - static_cast<float>(inRow) * (each + Theme::Gap) + Theme::Gap) / 2;
        all.Add(elements[i], {left + column * (each + Theme::Gap), all.Size.y, each, height});
    }
    // Until here the height is the top of the last row, whose own height is still to be added.
    all.Size.y += height;
    return all;
}

Arrangement Block(Sort sort, const std::vector<Widget*>& elements, float width, bool first) {
    switch (sort) {
        case Sort::Text:
            // ArrangeColumn never groups paragraphs, so the block holds just this one text.
            StyleParagraph(static_cast<Text*>(elements[0]), width, first);
            return Stacked(elements, width, 0);
        case Sort::Pill:
        case Sort::Free:
        case Sort::Countdown:
            return Wrapped(elements, width);
        case Sort::Image:
            return Images(elements, width);
        case Sort::Tile:
            return Tiles(elements, width);
        default:
            return Stacked(elements, width, sort == Sort::Row ? RowGap : Theme::Gap);
    }
}
}  // namespace

// Moves the spots of the part but leaves Size alone; the caller grows it where the part needs
// room.
void Arrangement::Add(const Arrangement& part, Vec2 at) {
    for (Spot spot : part.Spots) {
        spot.Area.x += at.x;
        spot.Area.y += at.y;
        Spots.push_back(spot);
    }
}

void Arrangement::Put() const {
    for (const Spot& spot : Spots) {
        spot.Element->Resize(spot.Area.Size());
        // Place is the centre measured from the middle of the arrangement: in one 800 wide, an
        // area from 0 to 200 has its centre at 100 and gets -300.
        spot.Element->Host().Place = spot.Area.Centre() - Size / 2;
    }
}

int ColumnsFor(int count) {
    // No elements still give one column, so Tiles never divides by zero.
    if (count <= 3) return std::max(count, 1);
    // Takes the count that leaves fewer places empty in the last row, and four on a tie. 5 leaves
    // one place with three columns and three with four, so 3; 7 leaves two and one, so 4.
    return (3 - count % 3) % 3 < (4 - count % 4) % 4 ? 3 : 4;
}

// Judges by what is left to see: a price that can go onto a button is not counted, and marks are
// ignored. An image with one text makes a Pill, an image with two texts a Line, and a button with
// a short text a Tile. A long text, a bar or more than two texts make a Row.
Sort SortOf(const std::vector<Widget*>& elements) {
    size_t texts = 0, images = 0, buttons = 0;
    bool sentence = false;
    bool payable = !AllOf<Button>(elements).empty();
    for (Widget* element : elements) {
        Sort sort = element->Sort();
        if (payable && IsPrice(element)) continue;
        if (auto* text = dynamic_cast<Text*>(element)) {
            texts++;
            sentence |= !text->Short();
        } else if (sort == Sort::Image) {
            images++;
        } else if (sort == Sort::Button || sort == Sort::Close) {
            buttons++;
        } else if (sort == Sort::Pill) {
            texts++;
        } else if (sort == Sort::Bar) {
            sentence = true;
        } else if (sort != Sort::Mark) {
            // Any other sort of element needs a full column, whatever else is in the list.
            return Sort::Column;
        }
    }
    if (sentence || texts > 2) return Sort::Row;
    if (buttons == 0 && texts <= 1 && images <= 2) return Sort::Pill;
    if (buttons == 0 && texts == 2 && images > 0) return Sort::Line;
    return Sort::Tile;
}

Arrangement ArrangeColumn(const std::vector<Widget*>& elements, float width) {
    std::vector<Widget*> order;
    std::vector<Button*> buttons;
    // Tabs go to the top wherever they stood. The others keep their order, apart from the buttons,
    // which are collected for the foot unless a layout put them beside something.
    for (Widget* element : elements)
        if (element->Sort() == Sort::Tabs) order.push_back(element);
    for (Widget* element : elements) {
        auto* button = dynamic_cast<Button*>(element);
        if (button && element->Sort() == Sort::Button && !element->Beside)
            buttons.push_back(button);
        else if (element->Sort() != Sort::Tabs)
            order.push_back(element);
    }
    // Short texts side by side look like amounts.
    auto shortText = [&](size_t i) {
        // For the first element i - 1 wraps round to the largest size_t, which fails this check
        // and counts as no neighbour.
        auto* text = i < order.size() ? dynamic_cast<Text*>(order[i]) : nullptr;
        return text && !text->As && !text->Beside && text->Short() ? text : nullptr;
    };
    for (size_t i = 0; i < order.size(); i++)
        if (auto* text = dynamic_cast<Text*>(order[i])) {
            // One short neighbour on either side is enough. It is also set back to false, so a
            // text that has lost its neighbour becomes a paragraph again.
            text->Pill = shortText(i) && (shortText(i + 1) || shortText(i - 1));
            if (text->Pill) SetStyle(text, Theme::AmountText, Theme::Ink);
        }

    Arrangement all{.Spots = {}, .Size = {width, 0}};
    float gap = 0;
    bool first = true;
    // The gap above a part was chosen by the part before it. An empty part changes neither the
    // height nor that gap.
    auto add = [&](const Arrangement& part, float after) {
        if (part.Size.y <= 0) return;
        all.Add(part, {0, all.Size.y + gap});
        all.Size.y += gap + part.Size.y;
        gap = after;
    };
    for (size_t i = 0; i < order.size();) {
        Sort sort = order[i]->Sort();
        int beside = order[i]->Beside;
        bool alone = !beside && (sort == Sort::Text || sort == Sort::Column || sort == Sort::Cells);
        std::vector<Widget*> block{order[i++]};
        // Elements with the same Beside number form one block whatever their sorts; without a
        // number, only neighbours of the same sort do.
        while (!alone && i < order.size() && order[i]->Beside == beside &&
               (beside || order[i]->Sort() == sort))
            block.push_back(order[i++]);
        add(beside ? Abreast(block, width) : Block(sort, block, width, first),
            sort == Sort::Text ? AfterText : Theme::BlockGap);
        first &= sort != Sort::Text;
    }
    if (!buttons.empty()) {
        // Overrides the gap of the last block, so the buttons keep the same distance even after a
        // text.
        gap = all.Size.y > 0 ? Theme::BlockGap : 0;
        add(ArrangeButtons(buttons, width), Theme::BlockGap);
    }
    return all;
}

Arrangement ArrangeButtons(std::vector<Button*> buttons, float width) {
    // The first button of rank Main leads. Without one, among at most two buttons, the first
    // ordinary one that is not plain takes its part; otherwise none leads.
    auto found = std::ranges::find(buttons, ButtonRank::Main, &Button::Rank);
    if (found == buttons.end() && buttons.size() <= 2)
        found = std::ranges::find_if(
            buttons, [](Button* button) { return button->Rank() == ButtonRank::Other && !button->Plain(); });
    Button* main = found == buttons.end() ? nullptr : *found;
    for (Button* button : buttons) {
        ButtonRank rank = button->Rank();
        button->Suggested = button == main               ? Theme::Green
                            : rank == ButtonRank::Ad     ? Theme::Blue
                            : rank == ButtonRank::Danger ? Theme::Red
                                                         : Theme::Cream;
    }
    std::erase(buttons, main);
    // Moves the dangerous buttons to the end in their order. The count is fixed beforehand so that
    // the appended ones are not visited again, and the nulls keep the indices steady until they
    // are erased.
    for (size_t i = 0, count = buttons.size(); i < count; i++)
        if (buttons[i]->Rank() == ButtonRank::Danger) {
            buttons.push_back(buttons[i]);
            buttons[i] = nullptr;
        }
    std::erase(buttons, nullptr);

    Arrangement all{.Spots = {}, .Size = {width, 0}};
    // Sizes are meant for a width of 864 and shrink with it; below half of that the buttons also
    // get lower.
    float scale = width / FullWidth, gap = Theme::Gap, half = (width - gap) / 2;
    float high = scale < 0.5f ? 90 : 120, low = scale < 0.5f ? 80 : 100;
    if (buttons.size() + (main != nullptr) == 1) {
        Button* only = main ? main : buttons[0];
        // A lone button is 560 wide at full width. At 432 that would be 280, so the minimum of 360
        // applies, unless the width itself is less.
        float own = std::min(width, std::max(560 * scale, 360.f));
        all.Size.y = main ? high : low;
        all.Add(only, {(width - own) / 2, 0, own, all.Size.y});
        return all;
    }
    // With one other button the main one stands at its right and takes what is left of the width.
    if (main && buttons.size() == 1) {
        float left = std::round(364 * scale);
        all.Size.y = high;
        all.Add(buttons[0], {0, 0, left, high});
        all.Add(main, {left + gap, 0, width - left - gap, high});
        return all;
    }
    if (main) {
        all.Add(main, {0, 0, width, high});
        all.Size.y = high;
    }
    for (size_t i = 0; i < buttons.size(); i += 2) {
        float y = all.Size.y + (all.Size.y > 0 ? gap : 0);
        // The odd one out keeps its half width but stands in the middle.
        bool single = i + 1 == buttons.size();
        all.Add(buttons[i], {single ? (width - half) / 2 : 0, y, half, low});
        if (!single) all.Add(buttons[i + 1], {half + gap, y, half, low});
        all.Size.y = y + low;
    }
    return all;
}

Arrangement ArrangePill(const std::vector<Widget*>& elements, float width) {
    constexpr float icon = 56;
    Arrangement all{.Spots = {}, .Size = {0, PillHeight}};
    float used = 0;
    for (Widget* element : elements) {
        if (auto* text = dynamic_cast<Text*>(element)) SetStyle(text, Theme::AmountText, Theme::Ink);
        // Icons are always 56 wide here, whatever size they want.
        float own = element->Sort() == Sort::Image ? icon : element->Wanted(width).x;
        if (used > 0) used += 12;
        all.Add(element, {used, (PillHeight - icon) / 2, own, icon});
        used += own;
    }
    // Leaves 32 at either side but never goes below 200, even in a narrower width; the inner max
    // keeps the limits of the clamp in order. An icon of 56, a gap of 12 and a text of 32 use 100,
    // so the pill is 200 and its content moves in by 50.
    all.Size.x = std::clamp(used + 64, 200.f, std::max(width, 200.f));
    for (Spot& spot : all.Spots) spot.Area.x += (all.Size.x - used) / 2;
    return all;
}

Arrangement ArrangeLine(const std::vector<Widget*>& elements, float width) {
    // Label at the left; icon and amount at the right.
    Arrangement all{.Spots = {}, .Size = {width, PillHeight}};
    auto texts = AllOf<Text>(elements);
    float right = width - 28;
    // Goes backwards from the right edge, so the last element stands outermost and the order still
    // reads from left to right.
    for (auto at = elements.rbegin(); at != elements.rend(); ++at) {
        auto* text = dynamic_cast<Text*>(*at);
        if (text && text == texts[0]) continue;
        if (text) SetStyle(text, Theme::AmountText, Theme::Ink, Align::Right);
        float own = text ? text->Wanted(width / 2).x : 56;
        right -= own;
        all.Add(*at, {right, 16, own, 56});
        right -= 12;
    }
    SetStyle(texts[0], Theme::BodyText, Theme::Ink, Align::Left);
    // The label gets what the others left. With a width of 400, an amount of 100 and an icon,
    // `right` ends at 192, so the label runs from 28 to 180, 24 before the icon.
    all.Add(texts[0], {28, 16, right - 40, 56});
    return all;
}

Arrangement ArrangeTile(std::vector<Widget*> elements, float width, float height) {
    constexpr float edge = 12;
    // Comes first, so that the price is missing from the texts and pills gathered below.
    Pay pay(elements);
    auto texts = AllOf<Text>(elements);
    bool pictured =
        std::ranges::any_of(elements, [](Widget* element) { return element->Sort() == Sort::Image; });
    Arrangement all{.Spots = {}, .Size = {width, edge}};
    float inner = width - 2 * edge;
    auto add = [&](Widget* element, float own, float high) {
        all.Add(element, {(width - own) / 2, all.Size.y, own, high});
        all.Size.y += high;
    };
    // The first of two texts is the caption.
    if (Text* caption = texts.size() > 1 || (!pictured && !texts.empty()) ? texts[0] : nullptr) {
        // A single text is also the caption where there is no image.
        SetStyle(caption, Theme::CaptionText, Theme::SoftInk);
        all.Caption = caption;
        add(caption, inner, 40);
        all.Size.y += 8;
        // Removed so that the loop over the remaining texts does not add it again.
        texts.erase(texts.begin());
    }
    for (Widget* element : elements)
        if (element->Sort() == Sort::Image) {
            float own = std::min(108.f, inner);
            add(element, own, 100);
        }
    for (Text* text : texts) {
        SetStyle(text, 40, Theme::Ink);
        add(text, inner, 48);
    }
    for (Widget* element : elements)
        if (element->Sort() == Sort::Pill) add(element, inner, 56);
    // Marks where the buttons begin, for sharing out spare height below.
    float above = all.Size.y;
    for (Button* button : AllOf<Button>(elements)) {
        all.Size.y += 8;
        add(button, inner, 80);
    }
    all.Size.y += AllOf<Button>(elements).empty() ? edge - 3 : edge + 4;
    if (height > all.Size.y) {
        // What is left over goes around the upper part; the buttons stay at the foot.
        float more = height - all.Size.y;
        // With 40 to spare, the upper part moves down by 20 and the buttons by the full 40.
        for (Spot& spot : all.Spots) spot.Area.y += spot.Area.y < above ? more / 2 : more;
        all.Size.y = height;
    }
    // Only now are the buttons in their final place for the price to copy.
    pay.Put(all);
    return all;
}

Arrangement ArrangeRow(std::vector<Widget*> elements, float width, float height) {
    constexpr float edge = 20, side = 220;
    constexpr Vec2 icon{96, 96};
    Pay pay(elements);
    Arrangement all{.Spots = {}, .Size = {width, 136}};
    float left = edge, right = width - edge;
    std::vector<Widget*> middle;
    std::vector<Widget*> atRight;
    for (Widget* element : elements) {
        // Only the first image leads the row: it moves `left` past the edge, so later ones go to
        // the middle.
        if (element->Sort() == Sort::Image && left == edge) {
            const Vec2 size = element->Own ? element->Host().Size : icon;
            all.Add(element, {left, 0, size.x, size.y});
            all.Size.y = std::max(all.Size.y, size.y + 2 * edge);
            left += size.x + Theme::Gap;
        } else if (element->Sort() == Sort::Button || element->Sort() == Sort::Pill) {
            atRight.push_back(element);
        } else {
            middle.push_back(element);
        }
    }
    // The last of several short texts is the amount, where nothing else stands at the right.
    if (auto* last = middle.size() > 1 ? dynamic_cast<Text*>(middle.back()) : nullptr;
        last && atRight.empty() && last->Short()) {
        atRight.push_back(last);
        middle.pop_back();
    }
    Arrangement column{.Spots = {}, .Size = {side, 0}};
    for (Widget* element : atRight) {
        auto* text = dynamic_cast<Text*>(element);
        if (text) SetStyle(text, Theme::AmountText, Theme::Ink);
        if (column.Size.y > 0) column.Size.y += 8;
        float high = text || element->Sort() == Sort::Pill ? 56 : 84;
        column.Add(element, {0, column.Size.y, side, high});
        column.Size.y += high;
    }
    // The column at the right takes room only when something stands in it.
    if (!atRight.empty()) right -= side + Theme::Gap;

    Arrangement texts{.Spots = {}, .Size = {right - left, 0}};
    bool first = true;
    for (Widget* element : middle) {
        float high = 36;
        if (auto* text = dynamic_cast<Text*>(element)) {
            // `first` falls only with a text, so a bar ahead of it does not cost the leading text
            // its larger size.
            SetStyle(text, first ? Theme::BodyText : Theme::SmallestText, first ? Theme::Ink : Theme::SoftInk,
                     Align::Left, right - left);
            high = text->Wanted(right - left).y;
            first = false;
        } else if (element->Sort() != Sort::Bar && element->Sort() != Sort::Image) {
            high = element->Wanted(right - left).y;
        }
        if (texts.Size.y > 0) texts.Size.y += 6;
        texts.Add(element, {0, texts.Size.y, right - left, high});
        texts.Size.y += high;
    }
    // The row is at least 136 high, and grows for the height asked for, the picture, the texts or
    // the right column, whichever needs most.
    all.Size.y = std::max({all.Size.y, height, texts.Size.y + 2 * edge, column.Size.y + 2 * edge});
    // So far only the leading image is in the list. Texts and column must be added after this, or
    // each of their spots would be centred on its own and they would overlap.
    for (Spot& spot : all.Spots) spot.Area.y = (all.Size.y - spot.Area.h) / 2;
    all.Add(texts, {left, (all.Size.y - texts.Size.y) / 2});
    // Adding the gap back gives the left edge of the column, so it ends 20 before the right
    // border.
    all.Add(column, {right + Theme::Gap, (all.Size.y - column.Size.y) / 2});
    pay.Put(all);
    return all;
}
