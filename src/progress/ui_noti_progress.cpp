/*
 * Decides when the badges for upgrading and renovating light up, by comparing the purse with the
 * next price or asking Renovation. The renovation badge remembers a yes, while the upgrade badge
 * asks again after each of its events.
 */
#include "progress/ui_noti_progress.h"

#include "core/observer.h"
#include "progress/paying.h"
#include "progress/renovation/renovation.h"
#include "restaurant/floor/registries.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

bool CanUpgrade() {
    int first = DataManager::Save->Upgrade->First;
    // A negative First means there is no upgrade to buy; it is tested before it serves as an
    // index.
    return first >= 0 && Paying::Has(Utils::SetCurrency()) >=
                             DataManager::Base->ZoneB.Level().Upgrade[static_cast<size_t>(first)].Price;
}

void UINotiRenovate::OnCreate() {
    RegisterListener<EventID::StartGameSuccess>({this, &UINotiRenovate::UpdateNoti});
    RegisterListener<EventID::ChangeCurrency>({this, &UINotiRenovate::OnChangeCurrency});
}
// Diamonds may come in the middle of a purchase, before its coins are paid.
void UINotiRenovate::OnChangeCurrency(CurrencyType type) {
    if (!renovate && type == Utils::SetCurrency()) UpdateNoti();
}
bool UINotiRenovate::HasNoti() {
    // Once true, the check is not made again, even if the coins are spent.
    return renovate = renovate || Renovation::CheckRenovate();
}

UINotiUpgrade::UINotiUpgrade() : UINoti(CanUpgrade, {EventID::ChangeCurrency, evtOpenDish}) {}
