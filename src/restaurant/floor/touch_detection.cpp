/*
 * Answers touches in two ways: a burst of sparkles at the touched point of the world, and a pair
 * of events around the hold of a PostPress.
 */
#include "restaurant/floor/touch_detection.h"

#include "core/observer.h"
#include "restaurant/floor/effect.h"

void TouchDetection::OnStart() {
    Touch::OnBegin().push_back({this, &TouchDetection::OnTouch});
}

void TouchDetection::OnTouch(Vec2 canvas) {
    ShowEffect(Camera::ToWorld(canvas),
               {.Glyphs = {"✨"}, .Size = 26, .Count = 5, .Life = 0.4f, .Burst = 160});
}

void PostPress::OnPress(Vec2) {
    PostEvent<EventID::OnPress>(this);
}
void PostPress::OnRelease(Vec2) {
    PostEvent<EventID::OffPress>(this);
}
