#pragma once
// What all staff have in common: a level, a place in the stored roster, a dish to carry, and perhaps a
// special merged in, who lends a look, speeds and a skill.
#include <memory>

#include "art/layers.h"
#include "restaurant/people/base_skill.h"
#include "restaurant/people/human.h"
#include "restaurant/people/lean_human.h"

class Dish;
class SpecialSave;
class Worker;
struct SpecialEntity;

// The number over a worker's head.
class LevelHuman {
  public:
    explicit LevelHuman(Worker& worker) : worker(worker) {}
    void Up();                // after a merge
    void Recruit(int level);  // at least this one from now on
    void EffLevelUp();

  private:
    Worker& worker;
};

// The button over a worker whose skill can be played.
class SkillHuman {
  public:
    explicit SkillHuman(Worker& worker) : worker(worker) {}
    void Init(Object& canvas);
    bool IsActive() const { return button->ActiveSelf(); }
    Object& Button() const { return *button; }
    void Enable();
    void Disable();
    void Active();  // tapped

  private:
    Worker& worker;
    Object* button = nullptr;
};

// The dish in a worker's hands.
class DishHuman {
  public:
    explicit DishHuman(Worker& worker) : worker(worker) {}
    const DishPtr& Data() const;  // null: the hands are free
    void Set(DishPtr data);
    void Perfect(std::optional<Vec2> at);
    void Silver(std::optional<Vec2> at);
    void IncreaseProfit(float by);
    void Flip(int side);
    Dish* Jump();                                       // a copy that flies off
    void Hide(bool isPay, bool isEff, Vec2 till = {});  // where the payment is seen

  private:
    Worker& worker;
    Dish* dish = nullptr;
};

// Shows a worker and its level above others, and above all that is dimmed.
class HighlightHuman {
  public:
    explicit HighlightHuman(Worker& worker) : worker(worker) {}
    void Enable(bool on, int layer = Layer::Highlight);

  private:
    Worker& worker;
};

class Worker : public Human {
  public:
    ::WorkerData WorkerData;
    LevelHuman Level{*this};
    SkillHuman Skill{*this};
    DishHuman Dish{*this};
    HighlightHuman Highlight{*this};
    LeanHuman* Lean = nullptr;
    const SpecialEntity* Entity = nullptr;  // of the special merged in

    using Human::Set;
    void Set(const InitHumanData& init = {}) override;
    void Run() override;
    void CalculatorSpeed() override;
    void InitData(const InitHumanData& init) override;
    void ForceDestroy() override;
    void Flip(Direction direction) override;

    virtual void SetLevel(int value);
    virtual void Free();       // ready for the next job; wanders about meanwhile
    virtual void Interrupt();  // hands the job back, and stays busy until somebody calls Free

    // Merges a special in, or takes it out.
    void Evolution(int id);
    void UnEvolution();
    BaseSkill* Playable() const { return playSkill.get(); }
    HumanSave* Special() const;  // who has the stars
    void AddSkill();
    void RemoveSkill();
    void PlaySkill();
    void CheckTut14();

    // Makes this worker the helper who was invited; `left` is run once the helper has gone for good.
    void Helper(int special, int milestone, int star, Callback<> left);
    // What skills make of a worker: an extra hand that goes with the skill, or for a while somebody who cooks
    // at once. Both look like "Pet/<look>".
    void Pet(const std::string& look);
    void EvolutionSkill(int id);
    void UnEvolutionSkill();

    // Leaps there, where neither worktops nor buttons hide a show; who is in sight stays.
    void TakeStage();
    void LeapTo(Vec2 place);
    static constexpr float Leap = 0.4f;  // seconds

    // Takes a dish to carry; marks that it gets show at a place.
    void SetDish(DishPtr data, std::optional<Vec2> position = {});
    // All dishes are carried on silver.
    void Skill19(bool on, float ratio) { silver = on, ratioValue = ratio; }

  protected:
    void OnCreate() override;
    void OnDisable() override;
    void SetWorkStatus(WorkerStatus status) { WorkerData.Status = status; }
    void SetAnim();
    void FindSpecial();

    // Steps of all who serve guests.
    void GoToOrder(ICustomer* customer, Callback<> there);
    void TakeOrder(ICustomer* customer, Callback<> complete);
    void OrderComplete(ICustomer* customer);
    void ReturnOrder(ICustomer* customer);  // somebody else shall take it
    void Serve(ICustomer* customer);
    void ThrowDish(ICustomer* customer);
    // Steps of all who cook.
    void GoToCook(PositionCook& cook, Callback<> there);
    void StartCook(PositionCook& cook, Callback<> complete);
    void LeaveCook(PositionCook& cook);  // before the dish is done

  private:
    void TeachSkill();
    void PointAtSkill();
    void SkillTaught();

    HumanSave* special = nullptr;  // the special's own entry
    std::unique_ptr<BaseSkill> playSkill;
    bool silver = false;
    float ratioValue = 1;
};
