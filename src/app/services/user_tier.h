#pragma once
// In which tier of players this one is, as a server says: asked until it has answered once, then never again.
#include <string>

#include "core/mono_singleton.h"
#include "platform/describe.h"
#include "platform/world/routine.h"

struct UserTierModel {
    int tier = 0;  // 0: not known yet
    std::string country, country_code;
};
MEMBERS(UserTierModel, tier, country, country_code)

class UserTierDefinition : public MonoSingleton<UserTierDefinition> {
  public:
    int Tier() const { return known.tier == 0 ? 3 : known.tier; }
    const std::string& Country() const { return known.country; }
    const std::string& CountryCode() const { return known.country_code; }

  protected:
    void OnCreate() override;

  private:
    Routine Fetch();
    UserTierModel known;
};
