/*
 * Draws an amount beside its currency icon, and lets such an amount rise and fade where something
 * was paid. Float takes an object from the pool, fills it, and leaves its movement and its end to
 * the tweens and the timed despawn.
 */
#include "restaurant/stations/price.h"

#include "art/figures.h"
#include "art/layers.h"
#include "core/math_extension.h"
#include "platform/resource_manager.h"
#include "platform/world/templates.h"
#include "platform/world/tween.h"
#include "restaurant/floor/bubble.h"
#include "save/purse/currency_utils.h"

void Price::Set(CurrencyType newType) {
    icon = ResourceManager::LoadSpriteAsset("Currency", Utils::GetCurrency(newType));
}

std::string Price::Says() const {
    return MathExtension::Show(amount);
}

void Price::Draw(Painter& painter) {
    DrawAmount(painter, Says(), icon, size);
}

void Price::Float(Vec2 at, CurrencyType type, double amount) {
    // The template is registered and loaded once, on the first call.
    static const Template* paid = [] {
        Template::Offer("Prefabs/Price", [](Object& made, auto&) {
            made.Order = Layer::Over + 1;
            made.Add<Price>();
        });
        return ResourceManager::LoadGameObject("Prefabs/Price");
    }();
    constexpr float life = 0.9f, rise = 0.6f;
    auto* price = PoolManager::Spawn<Price>(paid);
    price->Set(type);
    price->Set(amount);
    price->size = 40;
    // The point as given, before any lift, so payments at one spot match below however high each
    // is put.
    price->start = at;
    // One at a time: a later one takes the place.
    static std::vector<Ref<Price>> floating;
    for (const Ref<Price>& other : floating)
        if (other && other->start == at) other->Host().Destroy();
    std::erase(floating, nullptr);
    floating.emplace_back(price);
    Object& object = price->Host();
    constexpr Vec2 room{150, 48};
    object.SetPosition(at + Vec2{0, Bubble::RiseOver(at, room)});
    Tweens::Move(&object, object.Place + Vec2{0, rise}, life).Ease(Ease::OutQuad);
    // Starts at 0.5 and takes 0.4, so it ends at 0.9 together with the move and the despawn.
    Tweens::Fade(&object, 0, 0.4f).Delay(life - 0.4f);
    PoolManager::Despawn(&object, life);
}
