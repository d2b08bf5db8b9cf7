#pragma once
// The skills of all special staff, one class each: see restaurant/people/base_skill.h. Those that are alike
// share a base here; what differs is a number of GameConfig, a line of a table or what is seen.
#include <map>

#include "restaurant/people/base_skill.h"
#include "restaurant/stations/machines.h"

class Dish;

// Fills in what workers ask of skills.
void OfferSkills();

// Whom a thread or an arrow can reach: other chefs of a chef, guests of all others.
std::vector<Human*> Targets(Worker& worker, float radius, float most);

// --- Coins for the player.

class SpecialSkill0 : public BaseSkill {  // Velmont's hat spills coins
  public:
    explicit SpecialSkill0(Worker& worker);
    void Play() override;

  private:
    Routine Spill();
};

class SpecialSkill1 : public BaseSkill {  // Threadkin ties threads to those around him
  public:
    explicit SpecialSkill1(Worker& worker);
    void Play() override;
    void Complete() override;

  private:
    Routine Tie();
};

class SpecialSkill2 : public BaseSkill {  // Duskwing strikes a pose in the moonlight
  public:
    explicit SpecialSkill2(Worker& worker);
    void Play() override;
    void Stop() override;
};

class SpecialSkill4 : public BaseSkill {  // Marenka sings for all guests
  public:
    explicit SpecialSkill4(Worker& worker);
    void Play() override;
    void Stop() override;

  private:
    void MoveY();
    void Sing();
    Routine Charm(Ref<Human> guest);
};

class SpecialSkill14 : public BaseSkill {  // Tumbo holds out his drum: a coin for every tap
  public:
    explicit SpecialSkill14(Worker& worker);
    void Play() override;

  private:
    void TakeCoin();
    double coins = 0;  // for each tap
};

class SpecialSkill21 : public BaseSkill {  // Amory's arrows leave gift boxes
  public:
    explicit SpecialSkill21(Worker& worker);
    void Play() override;
    void Stop() override;

  private:
    Routine Volleys();
    void Open(Object& box);
    std::map<const Object*, double> closed;  // boxes, and the coins in each
};

// --- Presents and games: a window ends the skill.

// Leaves a box with one of these things in it.
class GiftSkill : public BaseSkill {
  public:
    GiftSkill(Worker& worker, const std::vector<RateCurrencyData>& rewards, float base);
    void Play() override;

  protected:
    // The star that lengthens this skill makes diamonds likelier, at the cost of all else.
    void FavourDiamonds();
    std::vector<RateCurrencyData> rewards;

  private:
    Routine Expire();
    void Open(const CurrencyData& prize);
    float base;
};

class SpecialSkill3 : public GiftSkill {  // Korrin
  public:
    explicit SpecialSkill3(Worker& worker);
};
class SpecialSkill11 : public GiftSkill {  // Niklas
  public:
    explicit SpecialSkill11(Worker& worker);
};
class SpecialSkill6 : public GiftSkill {  // Kobo flips cards instead
  public:
    explicit SpecialSkill6(Worker& worker);
    void Play() override;
};
class SpecialSkill10 : public BaseSkill {  // Nana Pim's game of pairs
  public:
    using BaseSkill::BaseSkill;
    void Play() override;
};
class SpecialSkill23 : public BaseSkill {  // Hopsel's eggs
  public:
    using BaseSkill::BaseSkill;
    void Play() override;
};

// --- A better floor for a while.

class SpecialSkill5 : public BaseSkill {  // Brastow drives everybody on
  public:
    explicit SpecialSkill5(Worker& worker);
    void Play() override;

  private:
    void Drive(Worker* other);
    Routine Shout();
};

class SpecialSkill7 : public BaseSkill {  // Novaclad's lamp finishes dishes
  public:
    using BaseSkill::BaseSkill;
    void Play() override;

  private:
    Routine Shine();
};

class SpecialSkill8 : public BaseSkill {  // all that Tovik carries is perfect
  public:
    using BaseSkill::BaseSkill;
    void Play() override;

  private:
    Routine Shoot();
    Dish* FindDish() const;
};

class SpecialSkill9 : public BaseSkill {  // Tarvo plays, the kitchen dances
  public:
    explicit SpecialSkill9(Worker& worker);
    void Play() override;

  private:
    void Rock();
};

class SpecialSkill12 : public BaseSkill {  // Vela runs
  public:
    explicit SpecialSkill12(Worker& worker);
    void Play() override;
};

class SpecialSkill19 : public BaseSkill {  // Sterling: all dishes come on silver
  public:
    using BaseSkill::BaseSkill;
    void Play() override;
};

// --- One dish, as the player chooses.

class DishSkill : public BaseSkill {
  public:
    using BaseSkill::BaseSkill;
    void Play() override;
    void Skill(int chosen);            // what the player has chosen
    int Dish() const { return dish; }  // -1: none yet
    int HelpedDish() const override { return dish; }
    float Factor() const { return value * ratioValue; }
    float Left() const;  // seconds
    void ShowChat(bool myself, const std::vector<Human*>& humans = {}) override;

  protected:
    virtual void Help(int dish, float by) = 0;  // the loan has to take the help back
    virtual void Show(Machines& station) = 0;

  private:
    Routine End();
    int dish = -1;
    double ends = 0;  // real time
};

class SpecialSkill13 : public DishSkill {  // Emberly: it cooks faster
  public:
    explicit SpecialSkill13(Worker& worker);

  protected:
    void Help(int dish, float by) override;
    void Show(Machines& station) override;
};
class SpecialSkill15 : public DishSkill {  // Aviana: it is ordered more often
  public:
    explicit SpecialSkill15(Worker& worker);

  protected:
    void Help(int dish, float by) override;
    void Show(Machines& station) override;
};
class SpecialSkill16 : public DishSkill {  // Gullet: it brings more
  public:
    explicit SpecialSkill16(Worker& worker);

  protected:
    void Help(int dish, float by) override;
    void Show(Machines& station) override;
};
class SpecialSkill17 : public DishSkill {  // Hush: its levels cost less
  public:
    explicit SpecialSkill17(Worker& worker);

  protected:
    void Help(int dish, float by) override;
    void Show(Machines& station) override;
};

// --- Extra hands.

class SpecialSkill18 : public BaseSkill {  // Pumpling has a double
  public:
    using BaseSkill::BaseSkill;
    void Play() override;

  private:
    void Skill();
    Routine Spin(std::vector<Ref<Worker>> pets);
};

class SpecialSkill20 : public BaseSkill {  // Glacia makes snow people of the staff
  public:
    using BaseSkill::BaseSkill;
    void Play() override;

  private:
    void Skill();
    Routine FinishDishes();
};

class SpecialSkill22 : public BaseSkill {  // Dame Cluck's chick lends a wing
  public:
    using BaseSkill::BaseSkill;
    void Play() override;

  private:
    void Skill();
    Routine Land(std::vector<Ref<Worker>> pets);
};
