/*
 * Chains Rod's one-shot opening clip into the looping work clip, and supplies the particle rules
 * that MachineWith takes as template arguments.
 */
#include "restaurant/stations/machine_looks.h"

void Rod::Set(PositionCook* newCook) {
    Machine::Set(newCook);
    player->OnEnd.push_back({this, &Rod::OnEnd});
}

void Rod::OnEnd(const std::string& clip) {
    // Names the base version, as the virtual Atk would start the opening clip again.
    if (clip == "Idle_to_Atk") Machine::Atk();
}

ParticleRule Bees() {
    return {.Glyphs = {"🐝"},
            .Size = 24,
            .Count = 3,
            .Life = 1.4f,
            .Endless = true,
            .Area = {60, 20},
            .Burst = 40};
}

ParticleRule Water() {
    return {.Glyphs = {"💧"},
            .Size = 18,
            .Count = 4,
            .Life = 0.6f,
            .Endless = true,
            .Area = {40, 6},
            .Speed = {0, 70}};
}
