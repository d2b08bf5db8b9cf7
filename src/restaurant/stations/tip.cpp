/*
 * Shows a heap of tips and pays it out when it is collected. A tap runs Click, which advances the
 * lesson, plays the effects and ends in Collect; Collect may also be called directly. Pay and
 * Click are virtual, and the coin tip adds its lesson and floating price there.
 */
#include "restaurant/stations/tip.h"

#include "app/services/audio_manager.h"
#include "art/figures.h"
#include "core/channels.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/resource_manager.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/tap.h"
#include "restaurant/stations/price.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"

void TipPrb::OnCreate() {
    Host().Size = {200, 150};
    Tap::On(Host(), {this, &TipPrb::Click});
}

void TipPrb::Set(CurrencyType newType, double newPrice, Callback<> whenCollected) {
    type = newType;
    price = newPrice;
    collected = std::move(whenCollected);
}

void TipPrb::Click() {
    Tutorials::S().Next(Lesson::Tip, {1});
    ShowEffect(Host().Position(), ParticleRule::Sparkles());
    AudioManager::Play("Taper");
    Collect();
}

void TipPrb::Collect() {
    // Paid first, so the purse already holds the tip when the callback runs.
    Pay();
    collected();
}

void TipPrb::Pay() {
    auto& user = DataManager::Save->User;
    user.AddCurrency(type, price, "CustomerTip", "Tip");
    user.Save();
    evtTipped.Raise({type, price}, &Host());
}

void GoldPrb::Click() {
    // Another lesson must not be cut off.
    if (Tutorials::S().Current() == 0) Tutorials::S().Init(Lesson::Tip);
    // Comes after Init, because the base Click moves the lesson on.
    TipPrb::Click();
}

void GoldPrb::Pay() {
    // Collect calls this too, so the price also floats when nobody tapped.
    TipPrb::Pay();
    Price::Float(Host().Position(), type, price);
}

std::string TipPrb::Says() const {
    return MathExtension::Show(price);
}

void TipPrb::Draw(Painter& painter) {
    const std::string& coin = ResourceManager::LoadSpriteAsset("Currency", Utils::GetCurrency(type));
    {
        Painter::Scope middle(painter, {0, -8});
        Painter::Zoom size(painter, 0.7f);  // guests look over it
        DrawTipHeap(painter, coin);
    }
    Painter::Scope edge(painter, {0, 36});  // of the table
    DrawAmount(painter, Says(), coin, 34);
}
