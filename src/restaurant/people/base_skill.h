#pragma once
// The skill that a special lends to the worker whose place was taken. It recharges in real time, waits under
// a button over the worker, is announced when the player taps that, and then plays. Every special has another
// one, SpecialSkill0 to SpecialSkill23, which says what happens:
//
//     void SpecialSkill9::Play() {
//         BaseSkill::Play();
//         loan.Stat(Stat::MachineSpeed, value * ratioValue);
//         Exit(false);
//     }
//
// Whatever it changes, shows, borrows or starts while it plays belongs to its loan: that goes back as a whole
// when the skill ends, however it ends. So a skill undoes nothing by itself.
#include <map>

#include "restaurant/people/loan.h"

class Human;
class Worker;
struct SkillData;

class BaseSkill : public Owner {
  public:
    explicit BaseSkill(Worker& worker);

    float value = 0;       // its base number
    float ratioValue = 1;  // how much stronger its stars make it
    bool Playing = false;  // from Play until Complete or Stop

    int Id() const;          // of the special
    float ExitTime() const;  // seconds of game time that it lasts
    float CooldownTime() const;
    virtual int HelpedDish() const { return -1; }  // when it is for a single one
    bool CanPlay() const;                          // the player may tap it
    float Charge() const;                          // how far it has recharged, a part of 1

    virtual void Play();      // overriding ones call it first
    virtual void Complete();  // it has ended; recharges
    virtual void Stop();      // ends it at once, wherever it is
    // Nothing was chosen: it can be played again at once.
    void Cancel();
    // The worker says the line of the skill; or each of these does, or what others answer to it.
    virtual void ShowChat(bool myself, const std::vector<Human*>& humans = {});

    void ApplyStar();  // all that the special has
    void Remove();     // the special is taken out of the worker

  protected:
    // Ends it after ExitTime, and then as soon as the worker's job is done. Seconds that the worker could not
    // use come on top.
    void Exit(bool isWaitFree, float lost = 0);
    // It recharges only from the next Complete on.
    void Hold() { cooldown.Kill(); }
    // Whenever this star of a milestone is applied.
    void RegisterApplyStar(int star, Callback<const SkillData&> applied) { applyStar[star] = applied; }

    Worker* const worker;
    Loan loan;  // while it plays

  private:
    void Cooldown();
    void ApplyStar(int id, int mile, int star);
    void OnUpStarSpecial(int id);
    Routine CooldownSkill();
    Routine ExitLater(bool isWaitFree, float lost);

    float ratioExit = 1, ratioCooldown = 1;
    double empty = 0, wait = 1;  // since when it recharges, in real time, and for how long
    std::map<int, Callback<const SkillData&>> applyStar;
    Loan stars;  // what they bring while the special works here
    RoutineHandle cooldown;
};

// Who knows all skills fills these in; until then specials have none.
namespace Skills {
inline std::function<std::unique_ptr<BaseSkill>(int special, Worker& worker)> Create;
// Announces one to the player, then plays it.
inline std::function<void(int special, Callback<> play)> Present;
}  // namespace Skills
