#pragma once
// The game's service container. Folders above add their services once, before it starts.
#include <functional>

#include "core/architecture.h"

class Game : public Architecture<Game> {
  public:
    static void Offer(std::function<void(Game&)> install);
    template <std::derived_from<IService> TService, std::derived_from<TService> T>
    void Install() {
        IArchitecture::Install<TService, T>();
    }

  protected:
    void OnPreInitialize() override;
    void InstallServices() override;
    void OnPostInitialize() override;
};
