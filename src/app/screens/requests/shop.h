#pragma once
// Where something is sold.
#include <string>
#include <variant>

#include "app/screens/requests/request.h"
#include "core/enums.h"

template <>
struct Request<class UIShop> {
    ShopStatus Page;  // the page that opens first
};

// A package, a box, or the first card of a special in a window of its own.
struct StaffOffer {
    int Special;
    std::string Product;
    bool operator==(const StaffOffer&) const = default;
};
using OnOffer = std::variant<PackageType, OfferType, StaffOffer>;
template <>
struct Request<class UIPackageItem> {
    OnOffer Type;
    bool Others = false;  // the player can turn to all other offers
    bool Is(PackageType type) const { return Type == OnOffer(type); }
};
// Packages that have windows of their own.
template <>
struct Request<class UIRemoveAllAdsPackage> {};
template <>
struct Request<class UIOfferLotto> {};
template <>
struct Request<class UICharacterHelper> {
    StaffOffer Type;
};
template <>
struct Request<class UIOfferUniverse> {
    OfferType Type;
};
// What the restaurants of a country bring.
template <>
struct Request<class UIGrowthPack> {
    int Zone;
};
template <>
struct Request<class UIAreaPack> {};
// Offers diamonds to a player who lacks some.
template <>
struct Request<class UIPopupGem1> {};
