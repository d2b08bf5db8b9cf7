#pragma once
// Brings the upgrades of a map to life: when one is bought, and again each time the map begins.
#include "restaurant/floor/records.h"

struct UpgradeEntity;

class UpgradeManager : public Component {
  public:
    UpgradeManager() { running = this; }
    static UpgradeManager* S() { return running; }  // of the running map

    std::vector<OpenData> Opens;  // areas that upgrades of kind Open switch on

    static HumanType Brings(const UpgradeEntity& upgrade);  // of kind Human
    static bool HasPlacesForSale();                         // for more staff
    // Takes the position in the map's list. Force: it was bought earlier.
    void Upgrade(int index, bool force);

  protected:
    void OnCreate() override;
    void OnDisable() override;

  private:
    void Begin();
    void Hire(const UpgradeEntity& upgrade, bool force);
    inline static Ref<UpgradeManager> running;
};
