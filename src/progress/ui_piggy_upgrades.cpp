/*
 * Shows how full the piggy bank is and carries diamonds into it. Put books them at once but lets
 * them fly to the bar first; coming holds what is still in flight. Look subtracts that amount, so
 * the bar rises when Landed runs, not before.
 */
#include "progress/ui_piggy_upgrades.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/shop.h"
#include "art/rising_text.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"
#include "save/shop/package.h"

void UIPiggyUpgrades::OnCreate() {
    RegisterListener<EventID::PurchaseRewardSuccess>({this, &UIPiggyUpgrades::Look});
}

void UIPiggyUpgrades::Look() {
    const CurrencyType pot = *Package::PotOf(Package::PotHere());
    const double inside = DataManager::Save->User.Balance(pot) - coming, most = UserSave::MostOf(pot);
    progress->SetPaint(Theme::Pink);
    progress->SetReward("🐷");
    progress->SetText(Format("{0} / {1}", {inside, most}));
    progress->Set(static_cast<float>(inside / most), 0.3f);
}

void UIPiggyUpgrades::Put(double diamonds) {
    const CurrencyType pot = *Package::PotOf(Package::PotHere());
    UserSave& user = DataManager::Save->User;
    // A hidden row has no bar to fly to, so the diamonds are booked without a flight, and coming
    // stays as it is.
    if (!Host().ActiveSelf()) return user.AddCurrency(pot, diamonds, "MachineInMap", "Upgrade");
    const double before = user.Balance(pot);
    MainGameScene::S()->Fix->Loot(
        {pot, diamonds}, "MachineInMap", "Upgrade",
        {.End = &progress->Host(), .CompleteEnd = {this, &UIPiggyUpgrades::Landed}});
    // The gain is measured, not assumed: with room for 5, putting in 10 adds 5 here.
    coming += user.Balance(pot) - before;  // a full piggy bank takes no more
}

void UIPiggyUpgrades::Landed() {
    // Emptied before Look, so the bar shows the whole balance. If two flights overlap, the first
    // to land counts both, and the second finds 0 and raises no text.
    const double gain = std::exchange(coming, 0);
    Look();
    if (gain > 0) RiseText(&Host(), {0, 0}, "+" + MathExtension::Show(gain));
    if (Package::FullnessOf(*Package::PotOf(Package::PotHere())) >= 1) Tweens::Shake(&Host(), 0.6f, 3, 4);
}

void UIPiggyUpgrades::OnClick() {
    MainGameScene::S()->Show<UIPackageItem>({Package::PotHere()});
}
