#pragma once
// What all staff have in common: a level, a place in the stored roster, a dish to carry, and perhaps a
// special merged in, who lends his look, his speeds and a skill.
#include <memory>

#include "restaurant/agents/base_skill.h"
#include "restaurant/agents/human.h"

class Dish;
class SpecialSave;
class Worker;
struct SpecialEntity;

// The number over him.
class LevelHuman {
  public:
    explicit LevelHuman(Worker& worker) : worker(worker) {}
    void Up();                // after a merge
    void Recruit(int level);  // at least this one from now on
    void EffLevelUp();

  private:
    Worker& worker;
};

// The button over him when his skill can be played.
class SkillHuman {
  public:
    explicit SkillHuman(Worker& worker) : worker(worker) {}
    bool IsActive() const;
    void Enable();
    void Disable();
    void Active();  // tapped

  private:
    Worker& worker;
};

// The dish in his hands.
class DishHuman {
  public:
    explicit DishHuman(Worker& worker) : worker(worker) {}
    const Template* DishPrb = nullptr;
    const DishPtr& Data() const;  // null: he carries nothing
    void Set(DishPtr data);
    void Perfect(std::optional<Vec2> at);
    void Silver(std::optional<Vec2> at);
    void IncreaseProfit(float by);
    void Flip(int side);
    Dish* Jump();  // a copy that flies off
    void Hide(bool isPay, bool isEff);

  private:
    Worker& worker;
    Dish* dish = nullptr;
};

class Worker : public Human {
  public:
    ::WorkerData WorkerData;
    LevelHuman Level{*this};
    SkillHuman Skill{*this};
    DishHuman Dish{*this};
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
    virtual void Interrupt();  // hands back what he does, and stays busy until somebody frees him
    virtual bool ForceComplete() { return false; }  // his present step, at once

    // Merges a special in, or takes it out.
    void Evolution(int id);
    void UnEvolution();
    BaseSkill* Playable() const { return playSkill.get(); }
    HumanSave* Special() const;  // who has the stars
    void AddSkill();
    void RemoveSkill();
    void PlaySkill();
    void CheckTut14();

    // Takes a dish to carry; marks that it gets show at a place.
    void SetDish(DishPtr data, std::optional<Vec2> position = {});
    void Skill19(bool on, float ratio) { silver = on, ratioValue = ratio; }  // all he carries is silver
    void Highlight(bool on);                                                 // above all that is dimmed

  protected:
    void SetWorkStatus(WorkerStatus status) { WorkerData.Status = status; }
    void SetAnim();
    void Serve(ICustomer* customer);  // pays for the dish; hearts, when it is silver

  private:
    HumanSave* special = nullptr;  // the special's own entry
    std::unique_ptr<BaseSkill> playSkill;
    bool silver = false;
    float ratioValue = 1;
};
