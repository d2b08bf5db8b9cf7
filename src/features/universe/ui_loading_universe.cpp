/*
 * Plays the flight between worlds and hands it to the rest of the game. A journey view makes a
 * picture that reads the view's request through Way(); showing the view restarts the picture's
 * clock, and at the end of the flight the picture tells that request of the arrival. OfferWays
 * registers the views, the same flight as a loading picture, and the clouds that open over a scene
 * after a change of world.
 */
#include "features/universe/ui_loading_universe.h"

#include "app/blocks/show_time.h"
#include "app/boot/ui_loading.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "features/universe/planets.h"
#include "save/datasave_manager.h"

class SpacePicture : public Visual {
  public:
    explicit SpacePicture(const UIJourney& view) : view(view) {}
    void Begin() { age.Begin(), arrived = false; }
    void Draw(Painter& painter) override {
        Painter::Scope corner(painter, CanvasSize / -2);
        Planets::DrawWay(painter, view.Way(), age);
    }
    std::string Says() const override { return Planets::GoalOf(view.Way()); }

  protected:
    void OnFrame() override {
        age.Tick();
        // The time test comes first, so arrived flips at the end of the flight and not before.
        // Later frames find it true, and Arrived() is called once per Begin().
        if (age >= Planets::Seconds && !std::exchange(arrived, true)) view.Way().Arrived();
    }

  private:
    const UIJourney& view;
    ShowTime age;
    bool arrived = false;
};

namespace {
// The cloud in which the player has come down opens.
class Landing : public Visual {
  public:
    void Draw(Painter& painter) override {
        Painter::Scope corner(painter, CanvasSize / -2);
        Planets::DrawClouds(painter, age.Part(0.1f, 0.6f));
    }

  protected:
    void OnFrame() override {
        age.Tick();
        if (age > 0.7f) Host().Destroy();
    }

  private:
    ShowTime age;
};

// A mini game on either side does not count as a journey, so coming back from one opens no clouds.
bool HasTravelled() {
    const DatasaveManager& records = *DataManager::Save;
    return records.LastMode != records.Mode && records.LastMode != GameMode::MiniGame &&
           records.Mode != GameMode::MiniGame;
}
}  // namespace

void UIJourney::OnCreate() {
    Host().Order = Layer::Loading;
    ::Object* sky = ::Object::New("picture", content);
    picture = sky->Add<SpacePicture>(*this);
    sky->SetFirst();
}

void UIJourney::OnShow() {
    picture->Begin();
    AudioManager::Play("Airplane", false);
}

void OfferWays() {
    Planets::Load();
    UILoading::OfferWay([](Painter& painter, const JourneyRequest& journey, float part) {
        Planets::DrawWay(painter, journey, part * Planets::Seconds);
    });
    MainGameScene::Offer<UILoadingMoon, UILoadingFarm>();
    MainGameScene::OfferPart([](MainGameScene& scene) {
        if (HasTravelled()) scene.NewLayer("clouds", Layer::Loading)->Add<Landing>();
    });
}
