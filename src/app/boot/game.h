/*
 * Plugs the game's own setup into the start hooks of Architecture.
 */
#pragma once
// The game's service container.
#include "core/architecture.h"

class Game : public Architecture<Game> {
  protected:
    void OnPreInitialize() override;
    void InstallServices() override;
    void OnPostInitialize() override;
};
