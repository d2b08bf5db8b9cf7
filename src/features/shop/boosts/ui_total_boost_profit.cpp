#include "features/shop/boosts/ui_total_boost_profit.h"

#include <cmath>

#include "core/date_time.h"
#include "core/observer.h"
#include "platform/world/scenes.h"
#include "progress/ui_stat_profit.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/stat_manager.h"
#include "save/boost_save.h"
#include "save/collection_save.h"
#include "save/datasave_manager.h"
#include "save/helper_save.h"
#include "save/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// All bonuses that equipment gives to the profit.
double ProfitOfEquipment() {
    double sum = 0;
    const auto& rows = DataManager::Base->ZoneUniverse.LevelMode().Equipment;
    for (const auto& [id, piece] : DataManager::Save->Collection->Equipment) {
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
    auto more = [](double factor) {
        const double shown = std::nearbyint(factor * 100) / 100;
        return shown > 1 ? shown : 0;
    };
    std::vector<ProfitLine> lines;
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
    std::erase_if(lines, [](const ProfitLine& line) { return line.Value <= 0; });
    return lines;
}
}  // namespace

void UIProfitItem::Set(const ProfitLine& line) {
    txtTitle->SetTerm("Total_Boost_Profit/" + std::string(EnumName(line.Type)));
    txtProfit->Set(Format("x{0:0.##}", {line.Value}));
    txtTime->SetActive(false);
    if (line.End.Set())
        txtTime->Run(line.End, Callback<>(this, [this] {
                         if (auto* view = Above<UITotalBoostProfit>(); view && view->IsShow()) view->Fill();
                     }));
}

void UITotalBoostProfit::Init() {
    RegisterListener<EventID::ChangeStat>({this, &UITotalBoostProfit::OnChangeStat});
}

// A helper leaves a moment after his time is over, and others come and go meanwhile.
void UITotalBoostProfit::OnChangeStat(Stat stat) {
    if (stat == Stat::FoodProfit && IsShow()) Fill();
}

void UITotalBoostProfit::Fill() {
    const auto* stats = Scenes::Find<StatManager>();
    if (!stats) return;  // the restaurant has closed, and takes its windows along
    txtTotal->Set(UIStatProfit::Text());
    items->Set(Lines(*stats));
}
