#pragma once
// What can be seen and touched. World and screens share one order, and touch uses the same order as drawing.
#include <optional>

#include "platform/drawing/painter.h"
#include "platform/world/object.h"

class Visual : public Component {
  public:
    // Draws in pixels around the object's place, after its scale, turn and alpha.
    virtual void Draw(Painter& painter) = 0;
    // Draws what lies over the object's children.
    virtual void DrawOver(Painter&) {}
    // What the player reads there, for tests and the clipboard.
    virtual std::string Says() const { return {}; }
};

// Darkens all that is drawn before its screen. As long as it lies there, that is one picture, renewed ten
// times a second.
class Veil : public Visual {
  public:
    explicit Veil(float strength = 0.62f) : Strength(strength) {}
    float Strength;
    void Draw(Painter& painter) override;

  protected:
    void OnEnable() override;
    void OnDisable() override;
};

// Takes the touches that begin on it; those below it get nothing. Places are in pixels around its object's.
class Touchable : public Component {
  public:
    // A visual is as large as its object, unless it knows better.
    virtual bool Contains(Vec2 at) const;
    virtual void OnPress(Vec2) {}
    virtual void OnDrag(Vec2 /*by*/) {}  // pixels of the canvas
    virtual void OnRelease(Vec2) {}      // also when it is disabled meanwhile
    virtual void OnTap() {}              // released where it was pressed, not dragged; people may walk on
    // True: a drag that begins here goes to the next one around it that wants it (from a button to its list);
    // from an object of the world to whatever lies below (the floor, which moves the camera). That one is
    // then pressed instead.
    virtual bool PassesDrag() const { return true; }

  private:
    void Disabled() final;
};

// Lifts an object above all below an order, and puts it back exactly.
class Lift {
  public:
    Lift(Object* object, int order);
    ~Lift();
    Lift(const Lift&) = delete;
    Lift& operator=(const Lift&) = delete;

  private:
    Ref<Object> object;
    std::optional<int> before;
};

class Camera {
  public:
    static Vec2 Position;     // of the picture's centre
    static float HalfHeight;  // 9.6: a unit is 100 pixels
    static Vec2 ToCanvas(Vec2 world);
    static Vec2 ToWorld(Vec2 canvas);
    static bool Sees(Vec2 world);
    static float Zoom() { return 9.6f / HalfHeight; }
    static void Reset();
};

namespace Touch {
void Press(Vec2 canvas);
void Move(Vec2 canvas);
void Release(Vec2 canvas);
void Back();  // the back key
void SetBack(Callback<> back);
Vec2 Where();                            // the last touch, on the canvas
std::vector<Callback<Vec2>>& OnBegin();  // every touch, whatever it reaches
// What a touch there would reach; null: nothing.
Touchable* At(Vec2 canvas);
void Reset();
}  // namespace Touch

// Walks over everything visible, in drawing order. False: stopped, since new images took longer than so many
// seconds; those are kept, so that the next time comes further.
bool DrawScene(Painter& painter, double patience = 1e9);
// An object with its subtree at its place, even when it is switched off: a window on its way out.
void DrawTree(Painter& painter, const Object& object);
// An object's place on the canvas, and the room that it and all below it take there.
Vec2 CanvasPlace(const Object& object);
Rect CanvasArea(const Object& object);
