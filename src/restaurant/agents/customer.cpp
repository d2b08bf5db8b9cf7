/*
 * Takes a guest through his visit as a chain of states: walk to a seat, sit and queue for an
 * order, wait for dishes, pay, tip and walk out. The two walks name their next step as a callback
 * to Move; the steps between are called from outside through ICustomer. The seat in blank and the
 * owed portions in dishes last for the visit, and it is Pay that empties dishes and so starts the
 * way out.
 */
#include "restaurant/agents/customer.h"

#include "core/tutorials.h"
#include "platform/random.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/ui_order.h"
#include "restaurant/floor/ui_progress.h"
#include "save/currency_utils.h"
#include "save/datasave_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void Customer::OnCreate() {
    Human::OnCreate();
    Object* over = Object::New("order", Canvas);
    over->Place = {0, -190};
    order = over->Add<UIOrder>();
    progress = over->Add<UIProgress>();
}

void Customer::Set(const InitHumanData& init) {
    currency = Utils::SetCurrency();
    Data.Type = HumanType::Customer;
    Human::Set(init);
    Registry::Customers.Add(Data.Identity, this);
}

void Customer::Run() {
    const CustomerTable& looks = DataManager::Base->Customer;
    int skin = looks.GetRandomSkin(), color = looks.GetRandomColor(skin);
    Anim.Set("Customer/" + std::to_string(skin));
    Anim.SetSkin(color, color, color);
    Human::Run();
    Cl.Enable(true);
}

void Customer::InitData(const InitHumanData& init) {
    Human::InitData(init);
    // The level scales the common base speed; the stats come on top of this in CalculatorSpeed.
    Data.BaseMoveSpeed =
        DataManager::Live->GameConfig.BaseMoveSpeed * DataManager::Base->ZoneB.Level().CustomerSpeed;
    ApplySpeed();
}

// The cap is applied before the speed-up, so a booster may exceed it. With base 2, customer stat
// 2, cap 3, speed-up 2 and booster rate 1.5 the result is min(4, 3) * 2 * 1.5 = 9.
void Customer::CalculatorSpeed() {
    const GameConfig& config = DataManager::Live->GameConfig;
    float fast = Registry::Stats[Stat::SpeedUp];
    Data.MoveSpeed =
        std::min(Data.BaseMoveSpeed * Registry::Stats[Stat::CustomerSpeed], config.MaxMoveSpeed) * fast *
        (fast > 1 ? config.RateMoveSpeedBooster : 1);
}

void Customer::StartOrder(const BlankCustomerData& seat) {
    blank = seat;
    data.Status = CustomerStatus::StartOrder;
    MoveToDinner();
}

void Customer::MoveToDinner() {
    data.Status = CustomerStatus::MoveToDinner;
    // Greets on the way to the table; Arrived removes the trigger, and so does ForceDestroy for a
    // guest who never gets there.
    Cl.RegisterTrigger("TriggerHello", {this, &Customer::Hello});
    Move.Move(blank.Place->Host(), {this, &Customer::Arrived});
}

void Customer::Hello() {
    if (data.Status == CustomerStatus::MoveToDinner) Chat.Show(ChatType::CustomerMoveToDinner);
}

void Customer::Arrived() {
    data.Status = CustomerStatus::WaitTakeOrder;
    Cl.RemoveTrigger("TriggerHello", {this, &Customer::Hello});
    Anim.Person().Sits = true;
    Move.Idle(blank.Dinner->PosTip->At() + Vec2{0, -0.85f});
    TakeOrder();
}

void Customer::TakeOrder() {
    PositionManager::S()->AddTakeOrderCustomers(this);
}

void Customer::WaiterTakeOrder() {
    data.Status = CustomerStatus::OrderComplete;
}

// Both stats divide the time: an OrderTime of 6 with stats 1.5 and 2 gives 2.
void Customer::ProgressOrder(SpeedPtr speed, Callback<> complete) {
    progress->Set(DataManager::Live->GameConfig.OrderTime /
                      (Registry::Stats[Stat::OrderTime] * Registry::Stats[Stat::SpeedUp]),
                  std::move(speed), std::move(complete));
}

void Customer::StopProgressOrder() {
    progress->Stop();
}

void Customer::HideProgressOrder() {
    progress->Hide();
}

void Customer::OrderComplete(const std::vector<DishPtr>& ordered) {
    // The bubble is handed the same pointers below, so the Amount that Pay lowers belongs to the
    // portion that it shows.
    for (const DishPtr& dish : ordered) dishes.Add(dish->Id, dish);
    OrderType side = blank.Dinner->Order;
    // Bubbles of neighbours lean away from each other.
    if (side == OrderType::Mid && blank.Dinner->GetBlankCustomer().size() > 1)
        side = blank.Place->At().x < blank.Dinner->Host().Position().x ? OrderType::Left : OrderType::Right;
    order->Set(side);
    order->Set(ordered);
    data.Status = CustomerStatus::WaitDish;
}

// Settles one portion for each call, so a dish with Amount 2 needs two calls. A dish that he is
// not waiting for is ignored, without money or tracking.
void Customer::Pay(const ::DishData& dish) {
    DishPtr* known = dishes.Find(dish.Id);
    if (!known) return;
    // A copy of the pointer, because the entry that known points to may be removed before the
    // bubble is told.
    DishPtr owed = *known;
    UserSave& user = DataManager::Save->User;
    user.AddCurrency(currency, dish.GetPrice(), "CustomerTip", "Payment");
    user.StackSave(0.2f);
    owed->Price = dish.Price;
    owed->Amount--;
    if (owed->Amount == 0) dishes.Remove(dish.Id);
    order->Remove(owed);
    // The tip and the seat both read blank, which Left clears at the door. The seat is offered to
    // the next guest as soon as this one sets off, not when he is gone.
    if (dishes.Empty()) {
        Tip();
        Registry::Dinners.AddBlankCustomers({blank.Dinner, blank.Place});
        MoveToDoor();
    }
    DataManager::Save->TasksMain.Tracking(TaskType::Customer, 1);
    evtServed.Raise();
}

// One draw decides whether there is a tip at all; after that each running event has a draw of its
// own, and the gold is certain.
void Customer::Tip() {
    const GameConfig& config = DataManager::Live->GameConfig;
    double chance = DataManager::Base->ZoneB.Level().Tip + Registry::Stats[Stat::TipChance];
    double eventChance = config.RateTipPoint;
    if (Tutorials::S().Init(Lesson::Tip)) {
        // The lesson needs a tip on the first try, so the chance is made full and that of the
        // event points is taken down to zero.
        chance = 1;
        eventChance = 0;
    }
    if (Random::Uniform() > chance) return;
    PositionTip& tips = *blank.Dinner->PosTip;
    const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
    auto draws = [&](bool runs) { return runs && Random::Uniform() <= eventChance; };
    if (Utils::GetGameMode() == GameMode::Normal) {
        if (draws(remote.EnablePointEventSpecial()))
            tips.AddTipEventSpecial(config.ValueTipPoint, CurrencyType::Point2);
        if (draws(remote.EnablePointEvent())) tips.AddTipEvent(config.ValueTipPoint, CurrencyType::Point);
        if (draws(remote.CheckEnableEvent(EventType::Lotto)))
            tips.AddTipEvent(config.ValueTipLotto, CurrencyType::Ticket);
    }
    // The tip follows the income of all stations: 500 with ValueTip 0.1 and a TipValue of 2 gives
    // 100.
    tips.AddGold(Registry::Machines.AllCurrency() * config.ValueTip * Registry::Stats[Stat::TipValue]);
}

void Customer::MoveToDoor() {
    data.Status = CustomerStatus::MoveToDoor;
    Anim.Person().Sits = false;
    // A guest with a shuttle goes back to it; the others take a random spawn point.
    Vec2 door = blank.Shuttle ? blank.Shuttle->PosCustomer->At()
                              : HumanManager::S()->GetRandomSpawn(HumanType::Customer)->Position();
    Move.Move(door, {this, &Customer::Left});
    Chat.Show(ChatType::CustomerMoveToDoor);
}

void Customer::Left() {
    // The shuttle is released before blank is cleared, since the pointer to it is kept there.
    if (blank.Shuttle) blank.Shuttle->UnActive();
    blank = {};
    ForceDestroy();
}

void Customer::ForceDestroy() {
    // A visit can be cut short on the way to the table, so the greeting is removed here too.
    Cl.RemoveTrigger("TriggerHello", {this, &Customer::Hello});
    Registry::Customers.Remove(Data.Identity);
    Human::ForceDestroy();
    data.Status = CustomerStatus::None;
}
