#include "restaurant/floor/touch_detection.h"

#include "core/observer.h"
#include "platform/particles.h"
#include "restaurant/floor/layers.h"

void TouchDetection::OnStart() {
    Touch::OnBegin().push_back({this, &TouchDetection::OnTouch});
}

void TouchDetection::OnTouch(Vec2 canvas) {
    Object* object = Object::New("touch", &Host());
    object->SetPosition(Camera::ToWorld(canvas));
    object->Order = Layer::Over;
    object->Add<Particles>(ParticleRule{.Glyphs = {"✨"}, .Size = 26, .Count = 5, .Life = 0.4f, .Burst = 160});
    object->DestroyAfter(0.4f);
}

void PostPress::OnPress(Vec2) {
    PostEvent<EventID::OnPress>(this);
}
void PostPress::OnRelease(Vec2) {
    PostEvent<EventID::OffPress>(this);
}
