/*
 * Sends a potion sprite from one point of the canvas to another in a short jump. Both entry points
 * share one helper and differ only in how long the sprite waits before it sets off.
 */
#include "features/board/ui_loot_potion.h"

#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "platform/world/tween.h"

namespace {
class UIDummyCreative : public Visual {
  public:
    explicit UIDummyCreative(DishCreativeType type) : sprite(ResourceManager::LoadSprite("Potion", type)) {}
    void Draw(Painter& painter) override { sprite->Draw(painter, {}, 84); }

  private:
    const Sprite* sprite;
};

void Fly(DishCreativeType type, Vec2 start, Vec2 end, float wait) {
    Object* drop = Object::New("essence", MainGameScene::S()->NewLayer("essences", Layer::Flying));
    drop->Place = start - CanvasSize / 2;
    drop->Add<UIDummyCreative>(type);
    Tweens::Jump(drop, end - CanvasSize / 2, 180, 1, 0.7f)
        .Delay(wait)
        .RealTime()
        .OnComplete({drop, [drop] {
                         AudioManager::Play("Potion");
                         // Destroys the parent and not just the drop, so that the layer taken for
                         // this flight goes with it.
                         drop->Parent()->Destroy();
                     }});
}
}  // namespace

void UILootPotion::Loot(DishCreativeType type, Vec2 start, Vec2 end) {
    Fly(type, start, end, 0);
}

void UILootPotion::Creative(DishCreativeType type, Vec2 start, Vec2 end) {
    // The wait grows with the enum value: the flavour with value 2 sets off after 0.30 s.
    Fly(type, start, end, 0.15f * static_cast<float>(static_cast<int>(type)));
}
