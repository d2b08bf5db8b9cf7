/*
 * Decides when the badges for upgrading and renovating light up, by comparing the purse with the
 * next price. The sign of Upgrade->First keeps the two apart: from 0 up it is the index of the
 * upgrade to buy, below 0 renovating may come next. The badges ask again when currency changes.
 */
#include "hud/ui_noti_progress.h"

#include "core/observer.h"
#include "core/tutorials.h"
#include "restaurant/floor/registries.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"

namespace {
// A purse that holds exactly the price is enough.
bool Has(double price) {
    return DataManager::Save->User.Currency[Utils::SetCurrency()] >= price;
}
}  // namespace

// The sign is tested first because a negative index cast to size_t would become a huge one.
bool CanUpgrade() {
    int first = DataManager::Save->Upgrade->First;
    return first >= 0 && Has(DataManager::Base->ZoneB.Level().Upgrade[static_cast<size_t>(first)].Price);
}
// Money alone is not enough: no upgrade may be pending and CheckAllLevelMax must hold for the
// machines.
bool CanRenovate() {
    return DataManager::Save->Upgrade->First < 0 && Has(DataManager::Base->ZoneB.Level().Renovate) &&
           Registry::Machines.CheckAllLevelMax();
}

void UINotiRenovate::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &UINotiRenovate::OnStartGameSuccess});
}
// Listens to the purse only from here on, and checks once by hand for money that was there before.
void UINotiRenovate::OnStartGameSuccess() {
    RegisterListener<EventID::ChangeCurrency>({this, &UINotiRenovate::OnChangeCurrency});
    OnChangeCurrency();
}
void UINotiRenovate::OnChangeCurrency() {
    // Nothing here resets the flag, so spending the money later neither darkens the badge nor
    // starts the lessons again.
    if (renovate || !CanRenovate()) return;
    renovate = true;
    for (int tut : {4, 42}) Tutorials::S().Init(tut);
    UpdateNoti();
}

// An opened dish counts too, since it can switch on the button that HasNoti looks at.
void UINotiUpgrade::OnCreate() {
    RegisterListener<EventID::ChangeCurrency>({this, &UINoti::UpdateNoti});
    evtOpenDish.AddListener({this, &UINoti::UpdateNoti});
}
