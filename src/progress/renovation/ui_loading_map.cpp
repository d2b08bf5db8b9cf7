/*
 * Covers the change of restaurant with a timed picture. Show restarts the clock, OnFrame moves it
 * on and grows the flags, and JourneyPicture paints from the same clock. When the time is up, or
 * on a tap that comes late enough, Complete hands over through Asked.
 */
#include "progress/renovation/ui_loading_map.h"

#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "platform/world/tween.h"
#include "progress/renovation/curtain.h"
#include "progress/renovation/photo.h"
#include "progress/renovation/restaurant_parts.h"

namespace {
// The curtain is shut at 0.5 s. A move within the country is over at 0.9, before a tap could
// shorten it; abroad the plane flies from 0.9 to 2.9, and a tap counts from 1.6.
constexpr float Closed = 0.5f, Ready = 0.9f, Flight = 2, Skippable = 1.6f;  // seconds
}  // namespace

class JourneyPicture : public Visual {
  public:
    explicit JourneyPicture(const UILoadingMap& view) : view(view) {}
    void Draw(Painter& painter) override {
        const ShowTime& age = view.age;
        Painter::Scope corner(painter, CanvasSize / -2);
        if (age < Closed) Photo::Draw(painter, view.old);
        Curtain::Draw(painter, 2 - 2 * Eased(Ease::OutCubic, age.Part(0, Closed)));
        if (view.Asked.Abroad && age >= Ready) {
            const Object &from = view.imgStart->Host(), &to = view.imgEnd->Host();
            Curtain::DrawFlight(painter, CanvasPlace(from), CanvasPlace(to), view.Asked.Zone,
                                Eased(Ease::InOutSine, age.Part(Ready, Flight)), age);
        }
        Curtain::DrawMemory(painter, view.old, 1 - Eased(Ease::InOutQuad, age.Part(0.05f, Closed)));
    }

  private:
    const UILoadingMap& view;
};

void UILoadingMap::OnCreate() {
    Host().Order = Layer::Loading;
    ::Object* picture = ::Object::New("picture", content);
    picture->Add<JourneyPicture>(*this);
    picture->Add<TapAnywhere>(Callback<>{this, &UILoadingMap::Skip});
    picture->SetFirst();
}

void UILoadingMap::Show() {
    // Kept from the start, so the picture remains that of the old restaurant even when the current
    // map changes.
    old = Player().CurrentMap();
    age.Begin();
    complete = false;
    UIView::Show();
    if (Asked.Abroad) AudioManager::Play("Airplane", false);
}

void UILoadingMap::Fill() {
    for (Image* flag : {imgStart.Get(), imgEnd.Get()}) flag->SetActive(Asked.Abroad);
    if (!Asked.Abroad) return;
    // Asked.Zone is the country of arrival; the journey is taken to start in the zone before it.
    imgStart->Set("Nation", std::to_string(Asked.Zone - 1));
    imgEnd->Set("Nation", std::to_string(Asked.Zone));
}

void UILoadingMap::OnFrame() {
    if (!IsShow()) return;
    // The flags come with the picture of the journey.
    age.Tick();
    const float arrives = Ready + Flight - 0.25f;
    auto pop = [&](Image& flag, float from) {
        // Both flags grow to three quarters from 0.9 s. The first gets its last quarter at the
        // same time, the second from 2.65, so it is full when the plane arrives at 2.9.
        const float size = 0.75f * Eased(Ease::OutBack, age.Part(Ready, 0.25f)) +
                           0.25f * Eased(Ease::OutBack, age.Part(from, 0.25f));
        flag.Host().Scale = {size, size};
    };
    pop(*imgStart, Ready);
    pop(*imgEnd, arrives);
    if (age >= Ready + (Asked.Abroad ? Flight : 0)) Complete();
}

void UILoadingMap::Skip() {
    if (age >= Skippable) Complete();
}

void UILoadingMap::Complete() {
    // OnFrame comes here again and again once the time is up; the flag lets the request complete
    // once per Show.
    if (!std::exchange(complete, true)) Asked.Complete();
}
