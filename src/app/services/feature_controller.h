#pragma once
// Features of the main screen are switched on and off from outside, and held back from versions of the game
// that are too old for them.
#include <string>
#include <vector>

#include "core/mono_singleton.h"

struct FeatureModel {
    std::string Name, VersionRequire;
    bool IsOn = false;
};

class FeatureController : public MonoSingleton<FeatureController> {
  public:
    // Whether this game has at least that version; a part that is missing is lower than any.
    static bool CheckVersion(const std::string& required);
    // Whether the main screen shows the feature. One that is not named outside keeps its own rules.
    static bool Shows(const std::string& feature);

    bool CheckFeatureEnable(const std::string& featureName) const;   // false, too, when nobody named it
    bool CheckFeatureVersion(const std::string& featureName) const;  // false, too, when nobody named it
    void SetFeature(const std::string& featureJson);                 // one that can't be read changes nothing
    void TestFeatureConfig(const std::string& featureJson);          // holds for the rest of the run

  protected:
    void OnCreate() override;

  private:
    void Init();
    const FeatureModel* Find(const std::string& featureName) const;

    std::vector<FeatureModel> features;
    bool isTest = false;
};
