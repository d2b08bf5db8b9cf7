#pragma once
// Machines that show more while somebody works there; Stations.yaml names them.
#include "restaurant/stations/machine.h"

// Begins with a clip of its own.
class Rod : public Machine {
  public:
    void Set(PositionCook* newCook) override;
    void Atk() override { Play("Idle_to_Atk", false); }

  private:
    void OnEnd(const std::string& clip);
};

// Something rises or falls meanwhile.
template <ParticleRule (*rule)(), class Base = Machine>
class MachineWith : public Base {
  public:
    void Set(PositionCook* newCook) override {
        Base::Set(newCook);
        effect = this->Effect(rule());
    }
    void Idle() override {
        effect->SetActive(false);
        Base::Idle();
    }
    void Atk() override {
        effect->SetActive(true);
        Base::Atk();
    }

  private:
    Object* effect = nullptr;
};

ParticleRule Bees();
ParticleRule Water();

using MachineRamen = MachineWith<&ParticleRule::Steam>;
using MachineHoney = MachineWith<&Bees>;
using Tree = MachineWith<&Water, Rod>;
