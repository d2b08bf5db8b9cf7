#pragma once
// A package or a box as it is offered just now: what it gives, for which product, and how it looks. A new one
// takes a row in Package.tsv and one in PackageLook.tsv, and its name among the terms.
#include "app/screens/requests/shop.h"
#include "art/sketch.h"
#include "core/rewards.h"
#include "platform/datetime.h"
#include "platform/screen/theme.h"

struct PackageLook {
    std::string Name, Accent;
    // Who serves, and what stands left and right, before a wall of two colours and on a cloth, chequered or
    // not.
    Sketch Look;

    static const PackageLook& Of(const std::string& name);
    ::Paint Paint() const;
};
MEMBERS(PackageLook, Name, Accent, Look)

struct PackageOffer {
    std::string Name{};  // of its type
    std::string Product{};
    int Sale = 0;  // percent
    std::vector<LootData> Rewards{};
    DateTime End{};     // of the sale, if it ends
    bool Sold = false;  // the player has had all that there are
    int Special = -1;   // whose card this is
    float Full = 1;     // a piggy bank; it breaks from a half on
    double Most = 0;    // that it holds

    static PackageOffer Of(OnOffer type);
    // Beginners have one of their own, in one of two variants; for all others there is one a day.
    static PackageType OfStart();
    static std::vector<OnOffer> InShop();  // whose cards hang there now
    // Some offers are sold side by side.
    static std::optional<OnOffer> Beside(const OnOffer& type);
    std::string Title() const;    // translated
    std::string Promise() const;  // in words, where there is nothing to lie on a plate
    std::string PriceBefore() const;
    std::string Savings() const;  // in a piggy bank, of all that it holds
    bool Stands() const;          // can be bought now
};
