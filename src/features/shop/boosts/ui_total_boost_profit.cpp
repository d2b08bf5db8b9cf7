/*
 * Shows what raises the profit just now, as a receipt that comes out of a till. Fill gathers the
 * lines that count, fits the till and the list to their number and hands them over. The till's
 * clock, started in OnShow, then drives the rest: OnFrame uncovers the lines as far as the paper
 * is out and lets the total count up. When a stat changes or a line's time is over, Fill runs
 * again without touching that clock, so nothing is printed anew.
 */
#include "features/shop/boosts/ui_total_boost_profit.h"

#include <array>
#include <cmath>

#include "art/host.h"
#include "core/date_time.h"
#include "core/observer.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "platform/world/scenes.h"
#include "progress/ui_stat_profit.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/stat_manager.h"
#include "save/datasave_manager.h"
#include "save/purse/boost_save.h"
#include "save/purse/currency_utils.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// All bonuses that equipment gives to the profit.
double ProfitOfEquipment() {
    double sum = 0;
    const auto& rows = DataManager::Base->ZoneUniverse.LevelMode().Equipment;
    for (const auto& [id, piece] : DataManager::Save->Collection->Equipment) {
        // A level of -1 counts for nothing, nor does a piece without a row in the table. The level
        // is the index into the row's values, and beyond the end the last one holds: with five
        // values, level 7 reads index 4.
        const EquipmentEntity* row = piece.Level == -1 ? nullptr : rows.Find(id);
        if (row && row->Stat == Stat::FoodProfit)
            sum += static_cast<double>(
                row->Config[std::min(static_cast<size_t>(piece.Level), row->Config.size() - 1)]);
    }
    return sum;
}

std::vector<ProfitLine> Lines(const StatManager& stats) {
    const DatasaveManager& records = *DataManager::Save;
    const GameConfig& config = DataManager::Live->GameConfig;
    const auto& boosts = DataManager::Base->Boost.List;
    auto runs = [](DateTime end) { return end > DateTimeStatic::UtcNow(); };
    // Rounded as it will be written, so that no line can say x1: 1.004 becomes 1 and is dropped as
    // 0, while 1.006 stays as 1.01.
    auto more = [](double factor) {
        const double shown = std::nearbyint(factor * 100) / 100;
        return shown > 1 ? shown : 0;
    };
    std::vector<ProfitLine> lines;
    // The same number picks the boost in the save and its row in the table.
    for (int row : {1, 2}) {
        const DateTime end = records.Shop.Boosts[row].LastTime;
        lines.push_back({row == 1 ? ProfitType::Boostx2 : ProfitType::Boostx5,
                         runs(end) ? boosts[static_cast<size_t>(row)].Value : 0., end});
    }
    lines.push_back({ProfitType::InviteHelperSpecial,
                     runs(records.Helper.LastTimeExistSpecial)
                         ? more(1 + static_cast<double>(stats.ProfitInviteHelper()))
                         : 0,
                     records.Helper.LastTimeExistSpecial});
    lines.push_back({ProfitType::Special, more(static_cast<double>(stats.ProfitSpecial)), {}});
    lines.push_back({ProfitType::Equipment, more(ProfitOfEquipment()), {}});
    lines.push_back({ProfitType::DishCreative, more(static_cast<double>(stats.ProfitDishCreative)), {}});
    const DateTime watched = records.Multiplier->LastTimeBoost;
    lines.push_back({ProfitType::BoostAds,
                     runs(watched)
                         ? static_cast<double>(Registry::Stats[Stat::BoostMultiplier]) * config.ValueBooster
                         : 0,
                     watched});
    lines.push_back({ProfitType::X2Profit,
                     records.Shop.CountAllProfit > 0 ? static_cast<double>(config.AllProfit) : 0,
                     {}});
    // A value of 0 is the sign that something does not run or adds nothing; here such lines go,
    // and the others keep their order.
    std::erase_if(lines, [](const ProfitLine& line) { return line.Value <= 0; });
    return lines;
}
}  // namespace

void UIProfitItem::Set(const ProfitLine& line) {
    // The type is the index, so the pictures must be in the order of ProfitType, and a new type
    // needs one here.
    constexpr std::array pictures{
        "Currency/BoosterX2", "Currency/BoosterX5", "🤝", "⭐", "🍳", "📖", "📺", "💰"};
    imgIcon->SetGlyph(pictures[static_cast<size_t>(line.Type)]);
    txtTitle->SetTerm("Total_Boost_Profit/" + std::string(EnumName(line.Type)));
    txtProfit->Set(Format("x{0:0.##}", {line.Value}));
    txtTitle->At.y = line.End.Set() ? 28 : 46;  // the time stands below it
    txtTime->Run(line.End, Callback<>(this, [this] {
                     if (auto* view = Above<UITotalBoostProfit>(); view && view->IsShow()) view->Fill();
                 }));
}

// Each line begins with a row of dots, but for the first one.
void UIProfitItem::Draw(Painter& painter) {
    // The size read next is right only after the arranging.
    if (Unarranged()) Arrange();
    const Vec2 size = Host().Size;
    if (getIndex() > 0)
        for (float x = 28 - size.x / 2; x < size.x / 2 - 28; x += 19)
            painter.Fill({x + 5, -size.y / 2 - 8}, Shape::Box({10, 4}, 2, Theme::Line));
    if (txtTime->Host().ActiveSelf()) painter.Glyph("⏳", {150 - size.x / 2, 74 - size.y / 2}, 32);
}

// --- The till.

namespace {
constexpr float Slot = 446, Line = 108;  // where the receipt comes out, and the height of each of its lines
}  // namespace

void UITill::Set(size_t newLines) {
    // Without any bonus the paper still has one line, for txtNone. Three lines make the window 616
    // + 3 * 108 = 940 high and the till 888, with its middle at 452.
    lines = std::max<size_t>(newLines, 1);
    high = 616 + Line * static_cast<float>(lines);
    Host().Size = {944, high - 52};  // the window ends 44 below
    At = {480, 8 + Host().Size.y / 2};
}

// How many lines of the receipt have come out of the till; it comes line by line.
float UITill::Rolled() const {
    // Each line slides out in the first half of its share of the time and rests in the second:
    // 1.25 lines of time give 1.5 lines of paper, 1.75 already give 2.
    const float all = age.Part(0.4f, 0.5f) * static_cast<float>(lines), whole = std::floor(all);
    return whole + std::min((all - whole) * 2, 1.f);
}

size_t UITill::Printed() const {
    // A line counts as printed when nine tenths of it are out.
    return static_cast<size_t>(Rolled() + 0.1f);
}

void UITill::Draw(Painter& painter) {
    Painter::Scope corner(painter, Host().Size / -2 - Vec2{8, 8});  // the window's own places
    // Kept by height, since DrawTill depends on nothing else; whatever moves or changes is painted
    // afterwards.
    painter.Cached("till", static_cast<int>(high), {8, 8, 944, high - 16}, [&] { DrawTill(painter); });
    DrawReceipt(painter);
    Pen pen(painter);
    const float rings = age.Part(0.15f, 0.8f);
    // The swing dies down as `rings` goes to 1, where the bell hangs straight.
    pen.Glyph("🛎️", 882, 372, 104, 12 * (1 - rings) * std::sin(rings * 40));
    // Eight keys with the dishes of the house.
    const std::vector<int> dishes = Registry::Machines.Keys();
    for (size_t key = 0; key < 8; key++) {
        const Vec2 at{172 + static_cast<float>(key) * 88, 362};
        pen.Disc(at.x, at.y + 5, 36, Color::Hex(0x8E2F27));
        pen.Disc(at.x, at.y, 36, {Theme::White, Color::Hex(0xFBE9C8)});
        // The keys stay blank without dishes, which also keeps the remainder below from dividing
        // by zero. With three dishes they repeat, so key 4 shows the second one.
        if (dishes.empty()) continue;
        const auto dish = static_cast<DishType>(dishes[key % dishes.size()]);
        if (const Sprite* sprite = ResourceManager::LoadSprite("Upgrade", dish))
            sprite->Draw(painter, at, 50);
    }
    const std::string total = UIStatProfit::Text();
    // Measured on the whole total and not on the one counting up, so the currency sign stands
    // still. A text 300 wide puts it at 543 - 150 - 74 = 319.
    const float wide = total.empty() ? -126 : Painter::Measure(total, {.Size = 118}).x;
    ResourceManager::LoadSprite("Currency", Utils::GetCurrency(Utils::SetCurrency()))
        ->Draw(painter, {543 - wide / 2 - 74, 184}, 104);
}

void UITill::DrawTill(Painter& painter) const {
    Pen pen(painter);
    Painter::Window inside(painter, {8, 8, 944, high - 16});
    pen.Box(8, 8, 944, high - 16, {Color::Hex(0x2E9C92), Color::Hex(0xA9E6CF)}, 48);
    DrawRays(pen, {480, 240}, 900);
    DrawWorktop(pen, 408, high - 8);
    pen.Glyph("🌷", 70, 352, 110);
    const Gradient red{Color::Hex(0xF2685A), Color::Hex(0xD2463A)};
    constexpr Color lip = Color::Hex(0x8E2F27), rim = Color::Hex(0xFFB5A6);
    pen.Oval(480, 446, 780, 30, Theme::Ink.Faded(0.2f));
    pen.Box(380, 262, 200, 80, Color::Hex(0x7A261F));
    painter.Fill({480, 398}, Theme::MediumShadow(Shape::Box({736, 196}, 44, lip)));
    painter.Fill({480, 389}, Shape::Box({736, 186}, 44, red.Top, red.Bottom).WithBorder(6, rim));
    pen.Box(128, 430, 704, 30, Color::Hex(0x3A1A14), 15);
    painter.Fill({480, 190}, Theme::MediumShadow(Shape::Box({708, 212}, 56, lip)));
    painter.Fill({480, 182}, Shape::Box({708, 204}, 56, red.Top, red.Bottom).WithBorder(6, rim));
    pen.Box(158, 108, 644, 148, Color::Hex(0x5A1E17), 40);
    pen.Box(162, 114, 636, 138, {Color::Hex(0x33241C), Color::Hex(0x4A3226)}, 36);
}

// The receipt, as far as it has come out; its lower edge is torn.
void UITill::DrawReceipt(Painter& painter) const {
    // Besides its lines the paper has 112 for margins, which come out along with the first line.
    // With three lines the edge is at 446 while nothing is out, at 666 after the first line and at
    // 882, or high - 58, in the end.
    const float full = high - 58 - Slot, more = full - Line * static_cast<float>(lines),
                end = Slot + full - Line * (static_cast<float>(lines) - Rolled()) -
                      more * (1 - std::min(Rolled(), 1.f));
    if (end < Slot + 12) return;
    Pen pen(painter);
    painter.Fill({480, (Slot + end) / 2}, Theme::SmallShadow(Shape::Box({656, end - Slot}, 0, Theme::White)));
    // Sixteen discs of 41 fill the width of 656 exactly, from 152 to 808.
    for (float x = 172.5f; x < 808; x += 41) pen.Disc(x, end, 20.5f, Theme::White);
    // Painted last, so that the shade of the slot falls on the paper.
    pen.Box(152, Slot, 656, 34, {Color::Hex(0xC9B79E, 0.75f), Color::Hex(0xFFFFFF, 0.75f)});
}

// --- The window.

void UITotalBoostProfit::Init() {
    txtNone->Smallest = 38;
    // A helper leaves a moment after the time is over, and others come and go meanwhile.
    LookAgain({EventID::ChangeStat});
}

void UITotalBoostProfit::OnShow() {
    till->Begin();
}

void UITotalBoostProfit::OnFrame() {
    if (!IsShow()) return;
    txtTotal->Set(UIStatProfit::Text(till->Counted()));
    // Lines not yet printed are made transparent and not switched off, so the list keeps its
    // layout.
    for (Panel* line : items->Cells())
        line->Host().Alpha = line->getIndex() < static_cast<int>(till->Printed()) ? 1 : 0;
    txtNone->Host().Alpha = till->Printed() > 0 ? 1 : 0;
}

void UITotalBoostProfit::Fill() {
    const auto* stats = Scenes::Find<StatManager>();
    if (!stats) return;  // the restaurant has closed, and takes its windows along
    txtTotal->Set(UIStatProfit::Text(till->Counted()));
    std::vector<ProfitLine> lines = Lines(*stats);
    // Taken before the lines are moved into the list, as the sizes below still need it.
    const size_t count = lines.size();
    till->Set(count);
    txtNone->SetActive(count == 0);
    items->Host().Size = {656, Line * static_cast<float>(count)};
    // The list hangs from a fixed upper edge at 500: three lines are 324 high, so its middle is at
    // 662.
    items->At = {480, 500 + items->Host().Size.y / 2};
    items->Set(std::move(lines));
    items->Wanted(656);
    items->Resize(items->Host().Size);
    Rearrange();
}
