/*
 * Shows one portion of food from the moment it is spawned until it lands. A pooled object gets its
 * record in Set, which picks the sprite and lets UpdatePrice bring tag, glows and smoke into line
 * with that record; whatever alters the record calls UpdatePrice again. The two flights share Jump
 * and do their real work in its completion callback: pay or deliver first, then give the object
 * back to the pool.
 */
#include "restaurant/stations/dish.h"

#include "art/layers.h"
#include "core/constant.h"
#include "platform/drawing/particles.h"
#include "platform/drawing/sprites.h"
#include "platform/resource_manager.h"
#include "platform/screen/theme.h"
#include "platform/world/templates.h"
#include "platform/world/tween.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/places.h"
#include "save/purse/currency_utils.h"

Dish* Dish::Spawn(Object* parent, DishPtr data) {
    // Runs on the first call only: the template must be offered before it can be loaded, and later
    // spawns reuse the pointer.
    static const Template* made = [] {
        Template::Offer("Prefabs/Dish", [](Object& object, auto&) { object.Add<Dish>(); });
        return ResourceManager::LoadGameObject("Prefabs/Dish");
    }();
    auto* dish = PoolManager::Spawn<Dish>(made, parent);
    dish->Set(std::move(data));
    return dish;
}

void Dish::OnCreate() {
    gold = Glow(Color::Hex(0xFFC21F));
    silver = Glow(Color::Hex(0xC9D6E2));
    smoke = Object::New("smoke", &Host(), false);
    smoke->Place = {0, 0.2f};
    smoke->Scale = {0.5f, 0.5f};
    smoke->Add<Particles>(ParticleRule::Steam());
    Object* tag = Object::New("price", &Host(), false);
    tag->Place = {0, 1.45f};  // over the head of who carries it
    price = tag->Add<Price>();
}

Object* Dish::Glow(Color color) {
    Object* glow = Object::New("glow", &Host(), false);
    ParticleRule rule = ParticleRule::Sparkles();
    rule.Glyphs.clear();
    rule.Colors = {color, Theme::White};
    rule.Size = 14;
    rule.Count = 10;
    glow->Add<Particles>(rule);
    return glow;
}

void Dish::Set(DishPtr newData) {
    data = std::move(newData);
    sprite = ResourceManager::LoadSprite("Upgrade", static_cast<DishType>(data->Id));
    UpdatePrice();
}

void Dish::UpdatePrice() {
    // Currency first, then the amount. The tag shows GetBase, while the sum that floats up in Pay
    // is GetPrice.
    price->Set(Utils::SetCurrency());
    price->Set(data->GetBase());
    gold->SetActive(data->IsPerfect);
    silver->SetActive(data->IsSilver);
    smoke->SetActive(Constant::SmokeDish.Has(data->Id));
}

void Dish::Perfect(std::optional<Vec2> at) {
    if (data->IsPerfect) return;
    data->Perfect();
    ShowEffect(at.value_or(Host().Position()), ParticleRule::Confetti());
    UpdatePrice();
}

void Dish::Silver(std::optional<Vec2> at) {
    if (data->IsSilver) return;
    data->Silver();
    ShowEffect(at.value_or(Host().Position()), ParticleRule::Sparkles());
    UpdatePrice();
}

void Dish::IncreaseProfit(float by) {
    data->IncreaseProfit(by);
    UpdatePrice();
}

void Dish::Pay(Vec2 at) {
    Price::Float(at, Utils::SetCurrency(), data->GetPrice());
}

void Dish::PickUp(bool toGuest) {
    carried = true;
    if (!toGuest) return;
    Object& tag = price->Host();
    tag.SetActive(true);
    // An earlier fade leaves the tag at 0, so it is made opaque again before it waits 0.5 and
    // fades within 0.3.
    tag.Alpha = 1;
    Tweens::Fade(&tag, 0, 0.3f).Delay(0.5f);
}

void Dish::Remove() {
    PoolManager::Despawn(&Host());
}

void Dish::Jump(Vec2 end, Callback<> complete) {
    Host().Order = Layer::Over;
    // Callers pass world positions, but the tween moves the local place: with the parent at {2,
    // 1}, an end of {5, 1} becomes {3, 0}.
    if (Object* parent = Host().Parent()) end = end - parent->Position();
    Tweens::Jump(&Host(), end, 1, 1, 1).OnComplete(std::move(complete));
}

void Dish::JumpToBring(ICustomer* customer) {
    Jump(customer->Dinner()->Host().Position(), Callback<>(this, [this, guest = Ref<ICustomer>(customer)] {
             if (guest) {
                 // The guest may be gone by the time the dish lands, hence the Ref and its test.
                 // The spot is read before the guest pays, so it does not depend on what paying
                 // does to them. Remove comes last, with or without a guest.
                 const Vec2 above = guest->Dinner()->Above();
                 guest->Pay(*data);
                 Pay(above);
             }
             Remove();
         }));
}

void Dish::JumpToCounter(PositionCounter* counter) {
    Jump(counter->PosDish->At(), Callback<>(this, [this, counter = Ref<PositionCounter>(counter)] {
             if (counter) counter->ChefBringComplete(data);
             Remove();
         }));
}

void Dish::Draw(Painter& painter) {
    sprite->Draw(painter, {0, 0}, carried ? 52 : 62);
}
