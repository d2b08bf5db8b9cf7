/*
 * The saved level or special id decides a worker's look and base speeds, from which the speeds in
 * use are worked out with boosts and a cap. Small parts that refer back to the worker handle the
 * level, the dish in hand, the skill button and the highlight. Kinds of staff build their jobs
 * from the shared steps for orders, cooking and serving, and the steps that finish a job end in
 * Free. After the special id changes, its table row must be looked up before the level is set,
 * because the speeds depend on that row.
 */
#include "restaurant/people/worker.h"

#include <algorithm>
#include <deque>

#include "app/boot/main_game_manager.h"
#include "app/services/config_camera.h"
#include "art/layers.h"
#include "core/observer.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "platform/drawing/sprites.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/people/helper_human.h"
#include "restaurant/stations/dish.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
using namespace SpecialStaff;
}  // namespace

// --- Level.

void LevelHuman::Up() {
    EffLevelUp();
    worker.SetLevel(worker.Save->Level + 1);
}

void LevelHuman::EffLevelUp() {
    ShowEffect(worker.Host().Position() + Vec2{0, 1}, ParticleRule::Confetti());
}

void LevelHuman::Recruit(int level) {
    // Levels are only raised here: with a saved 5, a call with 3 or 5 does nothing.
    if (worker.Save->Level >= level) return;
    // The speeds of a special do not come from the level.
    if (worker.Save->Special != -1) {
        // Just the number is kept; UnEvolution applies it through SetLevel when the worker is
        // ordinary again.
        worker.Save->Level = level;
        return;
    }
    EffLevelUp();
    worker.SetLevel(level);
}

// --- The dish in the hands.

const DishPtr& DishHuman::Data() const {
    // The result is a reference, so the empty one has to outlive the call.
    static const DishPtr none;
    return dish ? dish->Data() : none;
}

void DishHuman::Set(DishPtr data) {
    // A dish already in hand gets the new data instead of a second one being spawned.
    if (dish)
        dish->Set(std::move(data));
    else
        dish = ::Dish::Spawn(worker.Content, std::move(data));
    dish->PickUp(worker.Data.Type != HumanType::Chef);
    worker.Anim.Person().Pose.Tray = true;
    Flip(worker.Anim.Person().Pose.Left ? -1 : 1);
}

void DishHuman::Perfect(std::optional<Vec2> at) {
    if (dish) dish->Perfect(at);
}
void DishHuman::Silver(std::optional<Vec2> at) {
    if (dish) dish->Silver(at);
}
void DishHuman::IncreaseProfit(float by) {
    if (dish) dish->IncreaseProfit(by);
}

void DishHuman::Flip(int) {
    if (dish) dish->Host().Place = {0, 0.8f};  // on the tray
}

Dish* DishHuman::Jump() {
    // A second dish with the same data is made beside the worker, so it can fly on its own while
    // the one in hand is removed. There must be a dish in hand.
    auto* flying = ::Dish::Spawn(worker.Host().Parent(), dish->Data());
    flying->Host().SetPosition(dish->Host().Position());
    return flying;
}

void DishHuman::Hide(bool isPay, bool isEff, Vec2 till) {
    // Empty hands are fine, so callers need not check. Glint and payment come before the removal
    // because both need the dish.
    if (!dish) return;
    if (isEff) ShowGlint(dish->Host().Position());
    if (isPay) dish->Pay(till);
    worker.Anim.Person().Pose.Tray = false;
    std::exchange(dish, nullptr)->Remove();
}

// --- The skill.

namespace {
class SkillVisual : public Visual {
  public:
    const Sprite* Icon = nullptr;
    void Draw(Painter& painter) override {
        DrawRoundButton(painter, {.Glyph = Icon->Glyph, .Ring = Theme::Plum});
    }
};

// The button runs along with the worker: a tap where it has just been still reaches it, unless another one of
// its kind is there by now.
class SkillTap : public Tap {
  public:
    bool Contains(Vec2 at) const override {
        constexpr float reach = 70;
        if (at.Length() < reach) return true;
        // Brings the touch into the canvas units of the trail. At a zoom of 0.5 a touch 100 to the
        // right lies 50 from the button, and the reach is 35: too far from the button itself, but
        // near enough to where it was if that is 30 to the right.
        const Vec2 finger = CanvasPlace(Host()) + at * Camera::Zoom();
        static bool asking = false;  // what lies there without any trails
        if (asking || std::ranges::none_of(trail, [&](const auto& was) {
                return (finger - was.second).Length() < reach * Camera::Zoom();
            }))
            return false;
        // Should Touch::At ask Contains again, the flag makes it answer without trails. That ends
        // the recursion, and a button that really lies there now wins over one that has moved on.
        asking = true;
        const bool free = !dynamic_cast<SkillTap*>(Touch::At(finger));
        asking = false;
        return free;
    }

  protected:
    void OnFrame() override {
        constexpr double late = 0.35;  // seconds
        // Added before old entries are dropped, so the loop below always finds one that is recent
        // enough to stop at.
        trail.emplace_back(Time::Real(), CanvasPlace(Host()));
        while (trail.front().first < Time::Real() - late) trail.pop_front();
    }
    // A button that is shown again must not answer where it stood before.
    void OnDisable() override { trail.clear(); }

  private:
    std::deque<std::pair<double, Vec2>> trail;
};

// A quiet ring that closes while the skill recharges.
class ChargeVisual : public Visual {
  public:
    explicit ChargeVisual(const Worker& worker) : worker(worker) {}
    void Draw(Painter& painter) override {
        const BaseSkill* skill = worker.Playable();
        // At a charge of 0.25 the ring is a quarter closed; at 1 the button takes its place.
        if (!skill || skill->Playing || skill->Charge() >= 1) return;
        painter.Fill({}, Theme::SmallShadow(Shape::Ellipse({58, 58}, Theme::Panel)));
        painter.Fill({}, Shape::Arc(58, 8, skill->Charge(), Theme::Plum.Bottom));
        Utils::SkillIcon(skill->Id())->Draw(painter, {}, 32);
    }

  private:
    const Worker& worker;
};

// The number that players compare while they drag one to another. Else it stands on the apron.
class LevelVisual : public Visual {
  public:
    explicit LevelVisual(const Worker& worker) : worker(worker) {}
    void Draw(Painter& painter) override {
        // The host is the worker's canvas. At rest its order is Layer::Over and nothing is drawn;
        // HighlightHuman::Enable can lift it above that.
        if (Says().empty() || Host().Order <= Layer::Over) return;
        painter.Fill({0, -222}, Theme::SmallShadow(Shape::Ellipse({56, 56}, Theme::White)));
        painter.Fill({0, -222}, Shape::Ellipse({48, 48}, Theme::Orange.Bottom));
        painter.Write(Says(), {0, -222}, {.Size = 34, .Ink = Theme::White});
    }
    std::string Says() const override {
        // A saved 0 reads "1". Specials have no number, and neither has a worker whose save is not
        // set yet.
        return worker.Save && worker.Save->Special == -1 ? std::to_string(worker.Save->Level + 1) : "";
    }

  private:
    const Worker& worker;
};
}  // namespace

void SkillHuman::Init(Object& canvas) {
    Object* charge = Object::New("charge", &canvas);
    charge->Place = {0, -250};
    charge->SetFirst();  // speech bubbles cover it
    charge->Add<ChargeVisual>(worker);
    button = Object::New("btnSkill", &canvas, false);
    button->Place = {0, -270};
    button->Size = {130, 130};
    button->Order = Layer::Over + 1;  // no label hides it
    button->Add<SkillVisual>();
    button->Add<SkillTap>()->Tapped = Callback<>(&worker, [this] { Active(); });
}

void SkillHuman::Enable() {
    // Set before the button is shown, since SkillVisual draws through this pointer without a
    // check.
    button->Get<SkillVisual>()->Icon = Utils::SkillIcon(worker.Save->Special);
    button->SetActive(true);
    worker.Cl.Enable(true);
}

void SkillHuman::Disable() {
    button->SetActive(false);
}

void SkillHuman::Active() {
    if (!IsActive()) return;
    // Hidden before the skill is played, so that a second tap does not play it again.
    button->SetActive(false);
    worker.PlaySkill();
}

// --- Setting up.

void Worker::OnCreate() {
    Human::OnCreate();
    Skill.Init(*Canvas);
    Lean = Host().Add<LeanHuman>(*this);
    Canvas->Add<LevelVisual>(*this);
}

void Worker::Set(const InitHumanData& init) {
    // Save has to be filled by InitData before the lines below read it.
    Human::Set(init);
    Registry::Workers.Add(Data.Identity, this);
    SetLevel(Save->Level);
    Free();
    // The look and the speeds of a special are already found by now, but only Evolution also makes
    // its skill.
    if (Save->Special != -1) Evolution(Save->Special);
}

void Worker::InitData(const InitHumanData& init) {
    Human::InitData(init);
    Save = &DataManager::Save->Human->GetHuman(Data.Type, Data.Identity);
    Save->Identity = Data.Identity;
    FindSpecial();
}

void Worker::FindSpecial() {
    bool has = Save->Special != -1;
    // Both pointers are null for an ordinary worker, and a null Entity is how the speed methods
    // recognise one.
    Entity = has ? DataManager::Base->Special.Dictionary.Find(Save->Special) : nullptr;
    special = has ? DataManager::Save->Special->Dictionary.Find(Save->Special) : nullptr;
}

void Worker::Run() {
    SetAnim();
    Human::Run();
}

void Worker::SetAnim() {
    std::string kind(EnumName(Data.Type));
    bool normal = Utils::GetGameMode() == GameMode::Normal;
    std::string coin = Utils::GetCurrency(CurrencyType::Coin);
    // Outside the normal mode the coin's name is appended: a waiter with the coin "Gold" would be
    // "Waiter_Gold".
    if (Save->Special == -1) return Anim.Set(normal ? kind : kind + "_" + coin);
    Anim.Set("Special/" + std::to_string(Save->Special));
    // A special keeps its figure in each mode and changes only its skin.
    if (!normal) Anim.SetSkin(Save->Special == Brastow ? coin + "_Normal" : coin);
}

void Worker::SetLevel(int value) {
    Save->Level = value;
    DataManager::Save->Human->StackSave(0.2f);
    const GameConfig& config = DataManager::Live->GameConfig;
    float speed = config.BaseMoveSpeed * DataManager::Base->ZoneB.Level().WorkerSpeed;
    if (Entity) {
        // For a special the row gives factors on the base speeds, and the level plays no part.
        Data.BaseCookingSpeed = config.BaseCookingSpeed * Entity->CookingSpeed;
        Data.BaseOrderSpeed = config.BaseOrderSpeed * Entity->OrderSpeed;
        Data.BaseMoveSpeed = speed * Entity->MoveSpeed;
    } else {
        Data.BaseCookingSpeed = Data.BaseOrderSpeed = 1;  // also after working as a special
        // With a speed of 2, a step of 0.1 and a saved level of 5 this is 2.5.
        Data.BaseMoveSpeed = speed + config.UpMoveSpeed * static_cast<float>(value);
        Anim.LevelSkin(value);
    }
    ApplySpeed();
}

void Worker::CalculatorSpeed() {
    const GameConfig& config = DataManager::Live->GameConfig;
    Data.CookingSpeed->Value = Data.BaseCookingSpeed * WorkerData.RatioCookingSpeed;
    Data.OrderSpeed->Value = Data.BaseOrderSpeed * WorkerData.RatioOrderSpeed;
    float most = !Entity                                                    ? config.MaxMoveSpeed
                 : Save->Special == Vela && playSkill && playSkill->Playing ? config.MaxMoveSpeedAthlete
                                                                            : config.MaxMoveSpeedSpecial;
    float fast = Registry::Stats[Stat::SpeedUp];
    // The cap comes before the booster, so a booster can exceed it. Base 3 and sprint 1 with a
    // stat of 1.5 and a ratio of 1 make 6; a cap of 5 leaves 5, and SpeedUp 2 with a booster rate
    // of 1.2 makes 12.
    Data.MoveSpeed = std::min((Data.BaseMoveSpeed + WorkerData.Sprint) * Registry::Stats[Stat::WorkerSpeed] *
                                  WorkerData.RatioMoveSpeed,
                              most) *
                     fast * (fast > 1 ? config.RateMoveSpeedBooster : 1);
}

void Worker::Flip(Direction direction) {
    Human::Flip(direction);
    Dish.Flip(Anim.Person().Pose.Left ? -1 : 1);
}

void Worker::Free() {
    // Walking starts before the status changes; a job handed out on that change would otherwise
    // have its way replaced by the walk.
    Move.Walk();
    SetWorkStatus(WorkerStatus::Wait);
}

// Staff and Waiter call this first and then give back what their job had taken.
void Worker::Interrupt() {
    Move.Cancel();
    SetWorkStatus(WorkerStatus::None);
}

void Worker::ForceDestroy() {
    // Skill and job are wound up while the worker still stands, since both can use its dish and
    // its place. The saved record goes last.
    RemoveSkill();
    Interrupt();
    ShowEffect(Host().Position(), ParticleRule::Confetti());
    Human::ForceDestroy();
    DataManager::Save->Human->DestroyHuman(Data.Type, Data.Identity);
    DataManager::Save->Human->StackSave(0.2f);
}

void Worker::OnDisable() {
    Registry::Workers.Remove(Data.Identity);
    Human::OnDisable();
}

// --- What staff who serve guests share.

void Worker::GoToOrder(ICustomer* customer, Callback<> there) {
    // The guest is told when the walk begins, not on arrival, so an interrupted walk must go
    // through ReturnOrder.
    customer->WaiterTakeOrder();
    Move.WakeUp();
    Move.Move(customer->Dinner()->PosWaiter->Host(), std::move(there));
    Chat.Show(ChatType::StartTakeOrder);
}

void Worker::TakeOrder(ICustomer* customer, Callback<> complete) {
    Move.Idle(customer->GetTransform().Position());
    customer->ProgressOrder(Data.OrderSpeed, std::move(complete));
}

void Worker::OrderComplete(ICustomer* customer) {
    customer->HideProgressOrder();
    PositionManager::S()->CustomerOrder(customer);
    Free();
}

void Worker::ReturnOrder(ICustomer* customer) {
    customer->StopProgressOrder();
    customer->TakeOrder();
}

void Worker::Serve(ICustomer* customer) {
    // Read before Pay, because the guest may move on once it has paid.
    Vec2 guest = customer->GetTransform().Position();
    Move.Idle(guest);
    DishPtr dish = Dish.Data();
    const Vec2 above = customer->Dinner()->Above();
    customer->Pay(*dish);
    Dish.Hide(true, true, above);
    Free();
    if (!silver) return;
    ParticleRule hearts = ParticleRule::Hearts();
    hearts.Life = DataManager::Live->GameConfig.CoolDownCoinMarenka;
    ShowEffect(guest + Vec2{0, 1.5f}, hearts);
}

void Worker::ThrowDish(ICustomer* customer) {
    // Jump copies the dish in hand, so it has to come before Hide removes it.
    Dish.Jump()->JumpToBring(customer);
    Dish.Hide(false, true);
}

void Worker::GoToCook(PositionCook& cook, Callback<> there) {
    Move.WakeUp();
    Move.Move(cook.PosChef->Host(), std::move(there));
    Chat.Show(ChatType::MoveToCook);
}

void Worker::StartCook(PositionCook& cook, Callback<> complete) {
    Move.Idle(cook.PosMachine->At());
    Chat.Show(ChatType::Cooking);
    // The speed is handed over as the object whose Value CalculatorSpeed rewrites, so that a later
    // boost can reach cooking that is under way.
    cook.Cooking(Data.CookingSpeed, *this, std::move(complete));
}

void Worker::LeaveCook(PositionCook& cook) {
    // Stopped before it is listed as free, so that nobody is given a station that still runs.
    cook.Stop();
    Registry::Cooks.AddFree(&cook);
}

void Worker::SetDish(DishPtr data, std::optional<Vec2> position) {
    // The dish must be in hand first: IncreaseProfit, Perfect and Silver do nothing without one.
    Dish.Set(std::move(data));
    // Uses playSkill without a check, so both places that call it test the pointer first.
    auto speak = [this] {
        playSkill->ShowChat(false, Registry::Humans.Get(Host().Position(),
                                                        DataManager::Live->GameConfig.RadiusChatTovik, 9999));
    };
    if (Save->Special == Tovik && playSkill && playSkill->Playing) {
        Dish.IncreaseProfit(playSkill->ratioValue);
        Dish.Perfect(position);
        speak();
    }
    // Independent of the raise above, so one dish can get both.
    if (!silver) return;
    Dish.IncreaseProfit(ratioValue);
    Dish.Silver(position);
    if (Save->Special == Sterling && playSkill) speak();
}

// --- Specials.

HumanSave* Worker::Special() const {
    // A helper uses its own record, other specials the one kept for their id. For an ordinary
    // worker who is no helper this is null.
    return Save->Helper ? Save : special;
}

void Worker::Evolution(int id) {
    // The id comes first, then the row found by it, then the look and the speeds that depend on
    // both. The skill is made last, for a worker that is complete.
    Save->Special = id;
    FindSpecial();
    SetAnim();
    SetLevel(Save->Level);
    Anim.LoadCache();
    AddSkill();
}

void Worker::UnEvolution() {
    // The skill ends while the id and the row it belongs to are still in place.
    RemoveSkill();
    Save->Special = -1;
    FindSpecial();
    SetAnim();
    SetLevel(Save->Level);
    Anim.LoadCache();
}

void Worker::AddSkill() {
    // Without a factory the special works with its look and speeds alone; the factory may also
    // return no skill for an id.
    if (!Skills::Create) return;
    playSkill = Skills::Create(Save->Special, *this);
    if (playSkill) playSkill->ApplyStar();
}

void Worker::RemoveSkill() {
    Skill.Disable();
    // The pointer is emptied before Remove, so whatever this sets off finds no skill to use.
    if (auto skill = std::exchange(playSkill, nullptr)) skill->Remove();
}

void Worker::PlaySkill() {
    Tutorials::S().Next(Lesson::Skill, {1});
    // A successor's skill does not play, should the special be replaced while this one is announced.
    if (Skills::Present && playSkill) Skills::Present(Save->Special, {playSkill.get(), &BaseSkill::Play});
}

void Worker::CheckTut14() {
    Tutorials::S().RegisterInit(Lesson::Skill, {this, &Worker::TeachSkill});
    Tutorials::S().Init(Lesson::Skill);
}

void Worker::TeachSkill() {
    // Others may have become ready while the lesson waited.
    if (Worker* first = Registry::Workers.FindCanPlay(); first && first != this) return;
    Tutorials::S().UI().ShowLock(LockType::Transparent);
    // The lesson goes on when the camera has arrived, or at once where there is none.
    if (auto* camera = ConfigCamera::S())
        camera->MoveY(Host().Position().y, {this, &Worker::PointAtSkill});
    else
        PointAtSkill();
}

void Worker::PointAtSkill() {
    if (Tutorials::S().Current() != Lesson::Skill) return;  // the player was quicker than the camera
    Tutorials::S().RegisterComplete(Lesson::Skill, {this, &Worker::SkillTaught});
    if (auto* game = MainGameManager::S()) {
        game->Pause();
        // The game goes on even when this is a helper whose time ends meanwhile.
        Tutorials::S().RegisterComplete(Lesson::Skill, {game, &MainGameManager::Play});
    }
    Highlight.Enable(true);
    Tutorials::S().UI().ShowHand({.Parent = &Skill.Button()});
    Tutorials::S().UI().ShowText(Terms::Translate("A star shows what it can do: tap!"));
}

void Worker::SkillTaught() {
    Highlight.Enable(false);
}

void HighlightHuman::Enable(bool on, int layer) {
    // The three orders rise together: with layer 100 the body gets 100, the canvas 101 and the
    // button 102. Switched off, canvas and button return to Layer::Over and one above it, as Init
    // had it.
    worker.Host().Order = on ? layer : Layer::Standing;
    worker.Canvas->Order = on ? layer + 1 : Layer::Over;
    worker.Skill.Button().Order = *worker.Canvas->Order + 1;
}

void Worker::Pet(const std::string& look) {
    Save->SetPet();
    SetLevel(HumanManager::S()->HiringLevel(Data.Type));
    // Comes after SetLevel, which puts the skin of the level on an ordinary worker.
    Anim.Set("Pet/" + look);
    Anim.LoadCache();
    Content->Scale = {0.8f, 0.8f};
}

void Worker::EvolutionSkill(int id) {
    // Only this flag and the look change. The saved id, the speeds and the skill stay, so
    // UnEvolutionSkill can restore the look from the save.
    Data.IsComplete = true;
    ShowEffect(Host().Position(), ParticleRule::Confetti());
    Anim.Set("Pet/" + std::to_string(id));
    Anim.LoadCache();
}

void Worker::UnEvolutionSkill() {
    Data.IsComplete = false;
    ShowEffect(Host().Position(), ParticleRule::Confetti());
    SetAnim();
    if (!Entity) Anim.LevelSkin(Save->Level);  // a special may have taken this place meanwhile
    Anim.LoadCache();
}

void Worker::TakeStage() {
    LeapTo(HumanManager::S()->GetStage(Host().Position()));
}

void Worker::LeapTo(Vec2 place) {
    const Vec2 way = Host().Position() - place;
    if (way == Vec2{}) return;
    // The worker itself is at the goal at once; only the picture lags behind and catches up.
    TelePort(place);
    constexpr float high = 1.2f;
    // With a way of {4, 0} the picture starts at {4, 0}, is at {2, 1.2} halfway, the top of the
    // arc, and ends at zero, right on the worker.
    Tweens::Value(Content, 0, 1, Leap, Callback<float>(Content, [content = Content, way](float part) {
                      content->Place = way * (1 - part) + Vec2{0, high * std::sin(Pi * part)};
                  }));
}

void Worker::Helper(int id, int milestone, int star, Callback<> left) {
    // The record is filled before Evolution makes the skill and applies its stars.
    Save->SetHelper(id, milestone, star);
    Evolution(id);
    Free();
    ShowEffect(Host().Position() + Vec2{0, 0.8f}, ParticleRule::Confetti());
    Object* sign = Object::New("helper", Canvas);
    sign->Place = {0, -250};
    sign->Add<HelperHuman>(*this, std::move(left));
}
