/*
 * A car holds one stop at a time, and the stop points back at the car. Giving up a stop pulls the
 * next car into it, which gives up its own in turn, so one departure moves the queue along by
 * recursion. On each arrival CheckMove decides by the status whether to drive on, order or leave.
 * Triggers on the way set the spawn flags and change the picture at a turn.
 */
#include "restaurant/people/vehicle.h"

#include "core/constant.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/position_manager.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

namespace {
class Done : public Visual {
  public:
    void Draw(Painter& painter) override { Theme::DrawDone(painter, {}, 56); }
};
}  // namespace

void Vehicle::OnCreate() {
    Guest::OnCreate();
    complete = Object::New("complete", Canvas, false);
    complete->Place = {0, -135};
    complete->Add<Done>();
    Cl.RegisterTrigger("TriggerSpawnVehicle", {this, &Vehicle::OnTriggerSpawnVehicle});
    Cl.RegisterTrigger("TriggerSpawnVehicleLane2", {this, &Vehicle::OnTriggerSpawnVehicleLane2});
    Cl.RegisterTrigger("TriggerTurnVehicle", {this, &Vehicle::OnTriggerTurnVehicle});
}

void Vehicle::Run() {
    const VehicleLevelEntity& look =
        *DataManager::Base->Vehicle.GetVehicle()->Dictionary.Find(Player().CurrentMap().Level);
    // Kept for the whole drive, because ChangeVehicle has to dress the turned picture in the same
    // colour.
    color = look.GetRandomColor();
    Anim.Set("Vehicle/" + look.Skin);
    Anim.SetSkin(color, color, color);
    Guest::Run();
}

void Vehicle::InitData(const InitHumanData& init) {
    Guest::InitData(init);
    Data.BaseMoveSpeed *= DataManager::Live->GameConfig.VehicleMoveSpeed;
    ApplySpeed();
}

// --- The road.

void Vehicle::OnTriggerSpawnVehicle() {
    PositionManager::S()->IsSpawnVehicle = true;
}
void Vehicle::OnTriggerSpawnVehicleLane2() {
    PositionManager::S()->IsSpawnVehicle_2 = true;
}

void Vehicle::OnTriggerTurnVehicle() {
    Set(HumanStatus::Change, Data.Direction);
    // Only the latest turn may change the picture.
    turning.Kill();
    turning = Routines::StartFor(this, Turn());
}

Routine Vehicle::Turn() {
    Move.SetChange(true);
    co_yield Seconds(0.167);
    ChangeVehicle();
    Move.SetChange(false);
}

void Vehicle::ChangeVehicle() {
    // The name is also passed as the default, so a picture without an entry stays as it is.
    Anim.Set(std::string(Constant::TurnVehicle.Get(Anim.Name, Anim.Name)));
    Anim.SetSkin(color, color, color);
}

// --- The lane.

void Vehicle::StartOrder(PositionDinnerOrder* entry) {
    data.Status = CustomerStatus::MoveToDinner;
    Next(entry);
}

void Vehicle::Next(PositionDinnerOrder* to) {
    // The new stop is taken before the old one is released. If A drives from stop 1 to 0 with B at
    // 2, Release sends B to 1 while 0 already belongs to A.
    to->Vehicle = this;
    Release();
    stop = to;
    Move.Move(stop->PosCustomer()->Host(), {this, &Vehicle::CheckMove});
}

// Whenever a stop gets free the next car takes it, so that no gap stays in the lane.
void Vehicle::Release() {
    if (!stop) return;
    // stop is emptied before another car is moved, so releasing twice does nothing.
    PositionDinnerOrder *left = std::exchange(stop, nullptr), *behind = Registry::Dinners.BackOpen(left);
    left->Vehicle = nullptr;
    if (behind && behind->Vehicle) behind->Vehicle->Next(left);
}

void Vehicle::CheckMove() {
    Move.Idle();
    bool paid = data.Status == CustomerStatus::MoveToDoor;
    // A car that has ordered and moved up while waiting for its dish just stands here.
    if (!paid && data.Status != CustomerStatus::MoveToDinner) return;
    PositionDinnerOrder* ahead = Registry::Dinners.NextOpen(stop);
    if (ahead && !ahead->Vehicle) return Next(ahead);
    if (paid && !ahead) return MoveToDoor();
    // A paid car behind a taken stop waits until the Release ahead calls Next on it. Stops with a
    // negative index take no orders.
    if (paid || stop->Index < 0) return;
    data.Status = CustomerStatus::WaitTakeOrder;
    TakeOrder();
}

bool Vehicle::Tips(double chance) const {
    // Both calls must succeed: as separate rolls of 0.5 they give 0.25.
    return Guest::Tips(chance) && Guest::Tips(chance);
}

void Vehicle::Served() {
    complete->SetActive(true);
    data.Status = CustomerStatus::MoveToDoor;
    // A car that is still moving up gets to CheckMove when it arrives; one that stands has no
    // arrival to wait for.
    if (!Move.IsMove()) CheckMove();
}

void Vehicle::MoveToDoor() {
    Release();
    Move.Move(HumanManager::S()->DicSpawn.Find(HumanType::Car)->Parents[1]->Position(),
              {this, &Vehicle::ForceDestroy});
    Chat.Show(ChatType::CustomerMoveToDoor);
}

void Vehicle::ForceDestroy() {
    // Lets the cars behind move up when this one is removed within the lane; after MoveToDoor the
    // stop is already empty.
    Release();
    Guest::ForceDestroy();
}
