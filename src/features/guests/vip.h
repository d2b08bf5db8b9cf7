#pragma once
// Guests of honour: they come by, stand beside the door for a while and pay when they are tapped, as a rule
// for a video. What differs between them stands in their rows and in a line of vip.cpp.
#include <memory>

#include "app/screens/requests/guests.h"
#include "core/rewards.h"
#include "platform/drawing/visual.h"
#include "platform/world/routine.h"

struct PersonLook;
struct VipEntity;

class Vip : public Visual {
  public:
    explicit Vip(TypeVip type) : Type(type) {}
    const TypeVip Type;
    CurrencyData Currency;  // what the guest pays

    virtual void SumCurrency();
    virtual void Click();             // a tap on the guest
    virtual void Open() { Click(); }  // a tap on the guest's button
    // "🎬 " where such a tap, on the guest or on the button, starts a video at once.
    virtual std::string Sign(bool button) const;
    void ResetAutoDestroy();                                              // the guest stays as long again
    void ForeDestroy() { iDestroy(); }                                    // the guest goes at once
    float Part() const;                                                   // of the stay that is left
    bool Made(const VipData& offer) const { return paid == offer.Paid; }  // the offer was made on this visit

    void Draw(Painter& painter) override;
    void DrawPrice(Painter& painter) const;
    std::string Says() const override;

  protected:
    void OnCreate() override;
    virtual bool Stays() const;  // though the time is over
    const std::shared_ptr<bool> paid = std::make_shared<bool>(false);

  private:
    Routine AutoDestroy();
    void iDestroy();
    void OnChangeStat(Stat stat);
    void Teach();
    void PointAt();
    int Lesson() const;  // that introduces guests of this kind; 0: none
    const VipEntity& Row() const;

    double ends = 0;  // real time
    RoutineHandle staying;
};

class Rexmond : public Vip {  // coins that grow with the restaurant
  public:
    Rexmond() : Vip(TypeVip::Rexmond) {}
    void SumCurrency() override;

  protected:
    bool Stays() const override;
};

class Miner : public Vip {  // diamonds for every new station
  public:
    Miner();
    void SumCurrency() override { Currency.Value = price; }
    void SetPrice(double value);
    double Price() const { return price; }

  private:
    double price = 0;
};

class EventVip : public Vip {  // comes as long as the event runs
  public:
    using Vip::Vip;
    void SumCurrency() override;
    void Click() override;
    void Open() override;
    std::string Sign(bool button) const override;
};
