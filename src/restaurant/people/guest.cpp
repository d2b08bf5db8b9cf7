/*
 * Carries a guest's order from the request to the last coin. TakeOrder queues the guest,
 * OrderComplete fills dishes with what is owed, and every Pay takes one portion off until the list
 * is empty. Then the tip is drawn and Served lets the derived class send the guest away. The
 * status in data is shared with the derived class, which sets the steps of walking and sitting.
 */
#include "restaurant/people/guest.h"

#include "app/services/audio_manager.h"
#include "core/channels.h"
#include "core/tutorials.h"
#include "platform/random.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/ui_order.h"
#include "restaurant/floor/ui_progress.h"
#include "save/datasave_manager.h"
#include "save/deeds.h"
#include "save/events/remote_config_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void Guest::OnCreate() {
    Human::OnCreate();
    Object* over = Object::New("order", Canvas);
    over->Place = {0, Data.Type == HumanType::Car ? -130.f : -180.f};
    order = over->Add<UIOrder>();
    progress = over->Add<UIProgress>();
    progress->Size = {96, 20};
    Cl.RegisterTrigger("TriggerHello", {this, &Guest::Greet});
}

void Guest::Set(const InitHumanData& init) {
    currency = Utils::SetCurrency();
    Human::Set(init);
    // Has to follow Human::Set, which makes up an identity when init brings none; the registry
    // uses it as the key.
    Registry::Customers.Add(Data.Identity, this);
}

void Guest::InitData(const InitHumanData& init) {
    Human::InitData(init);
    Data.BaseMoveSpeed =
        DataManager::Live->GameConfig.BaseMoveSpeed * DataManager::Base->ZoneB.Level().CustomerSpeed;
    // Comes last, because it calls CalculatorSpeed, which reads the base speed set above.
    ApplySpeed();
}

void Guest::CalculatorSpeed() {
    const GameConfig& config = DataManager::Live->GameConfig;
    // The cap holds before the speed-up, not after it. With base 2, CustomerSpeed 1.5, a maximum
    // of 2.5, SpeedUp 2 and a booster rate of 1.2, the result is 2.5 * 2 * 1.2 = 6.
    float fast = Registry::Stats[Stat::SpeedUp];
    Data.MoveSpeed =
        std::min(Data.BaseMoveSpeed * Registry::Stats[Stat::CustomerSpeed], config.MaxMoveSpeed) * fast *
        (fast > 1 ? config.RateMoveSpeedBooster : 1);
}

void Guest::Greet() {
    // The area can be entered again on the way out; the status keeps the greeting to the way in.
    if (data.Status != CustomerStatus::MoveToDinner) return;
    Chat.Show(ChatType::CustomerMoveToDinner);
    AudioManager::Play("Door");
}

void Guest::TakeOrder() {
    PositionManager::S()->AddTakeOrderCustomers(this);
}

void Guest::WaiterTakeOrder() {
    data.Status = CustomerStatus::OrderComplete;
}

void Guest::ProgressOrder(SpeedPtr speed, Callback<> complete) {
    // Both stats shorten the wait: an OrderTime of 6 with stats of 1.5 and 2 gives 2.
    progress->Set(DataManager::Live->GameConfig.OrderTime /
                      (Registry::Stats[Stat::OrderTime] * Registry::Stats[Stat::SpeedUp]),
                  std::move(speed), std::move(complete));
}

void Guest::StopProgressOrder() {
    progress->Stop();
}

void Guest::HideProgressOrder() {
    progress->Hide();
}

void Guest::OrderComplete(const std::vector<DishPtr>& ordered) {
    for (const DishPtr& dish : ordered) dishes.Add(dish->Id, dish);
    order->Set(BubbleSide());
    order->Set(ordered);
    data.Status = CustomerStatus::WaitDish;
}

void Guest::Pay(const ::DishData& dish) {
    DishPtr* known = dishes.Find(dish.Id);
    // A dish that is not owed is ignored: no money, no sound, no deed.
    if (!known) return;
    // Copied, because known points into the dictionary and is no longer valid once Remove has run,
    // while the bubble still needs the dish.
    DishPtr owed = *known;
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(currency, dish.GetPrice(), "CustomerTip", "Payment");
    user.StackSave(0.2f);
    AudioManager::Play("Pay");
    evtPaid.Raise({currency, dish.GetPrice()}, &Host());
    owed->Price = dish.Price;
    owed->Amount--;
    if (owed->Amount == 0) dishes.Remove(dish.Id);
    order->Remove(owed);
    if (dishes.Empty()) {
        // Counts guests, once each after their last portion, whereas the deed below counts every
        // portion paid.
        if (Utils::GetGameMode() == GameMode::Normal) DataManager::Save->Map.Guests++;
        Tip();
        Served();
    }
    DataManager::Save->Happened(Deed::Serve);
}

bool Guest::Tips(double chance) const {
    return Random::Uniform() <= chance;
}

void Guest::Tip() {
    const GameConfig& config = DataManager::Live->GameConfig;
    double chance = DataManager::Base->ZoneB.Level().Tip + Registry::Stats[Stat::TipChance];
    double eventChance = config.RateTipPoint;
    if (Tutorials::S().Init(Lesson::Tip)) {
        chance = 1;
        eventChance = 0;
    }
    if (!Tips(chance)) return;
    PositionTip& tips = *Dinner()->PosTip;
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    // Each event draws for itself, so one tip may bring several extras or none; an event that is
    // not running uses up no random number.
    auto draws = [&](bool runs) { return runs && Random::Uniform() <= eventChance; };
    if (Utils::GetGameMode() == GameMode::Normal) {
        if (draws(remote.EnablePointEventSpecial()))
            tips.AddTipEventSpecial(config.ValueTipPoint, CurrencyType::Point2);
        if (draws(remote.EnablePointEvent())) tips.AddTipEvent(config.ValueTipPoint, CurrencyType::Point);
        if (draws(remote.CheckEnableEvent(EventType::Lotto)))
            tips.AddTipEvent(config.ValueTipLotto, CurrencyType::Ticket);
    }
    // Gold is given in every game mode and grows with the machines: 200 * 0.1 * 1.5 makes a tip of
    // 30.
    tips.AddGold(Registry::Machines.AllCurrency() * config.ValueTip * Registry::Stats[Stat::TipValue]);
}

void Guest::OnDisable() {
    Registry::Customers.Remove(Data.Identity);
    Human::OnDisable();
}
