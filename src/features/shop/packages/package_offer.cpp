/*
 * Turns a package, a box or a staff offer into a PackageOffer, a snapshot of its product, rewards,
 * end and state. Of() picks the OfType() that fits, which reads the tables, the save and the
 * remote config, and Stands() then judges the snapshot against the clock. OfStart() and InShop()
 * build shop cards, whose conditions are worked out as they are constructed. Only the table of
 * looks is kept between calls, so an offer has to be fetched again to notice a purchase.
 */
#include "features/shop/packages/package_offer.h"

#include <algorithm>

#include "app/blocks/figure.h"
#include "app/blocks/ui_item.h"
#include "app/services/feature_controller.h"
#include "app/services/purchases/purchase_product_key.h"
#include "app/services/purchases/purchase_service.h"
#include "core/constant.h"
#include "core/date_time.h"
#include "platform/screen/terms.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/user_save.h"
#include "save/shop/package.h"
#include "save/shop/shop_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"
#include "tables/player_view.h"

const PackageLook& PackageLook::Of(const std::string& name) {
    // Loaded at the first call and kept from then on, so the returned references stay valid.
    static const auto looks = [] {
        Dictionary<std::string, PackageLook> all;
        LoadTable("PackageLook", all, &PackageLook::Name);
        return all;
    }();
    const PackageLook* found = looks.Find(name);
    // A name without a row gets the first look, so the table needs at least one row.
    return found ? *found : looks.First()->Value;
}

Paint PackageLook::Paint() const {
    return Theme::PaintNamed(Accent).value_or(Theme::Orange);
}

namespace {
// The two packages of Black Friday are sold late in the days of Thanksgiving, until one of them is bought.
bool IsBlackFriday() {
    const DatasaveManager& records = *DataManager::Save;
    const float late = DataManager::Live->GameConfig.LateTimeShowBlackFriday;
    // True for a slot that runs Thanksgiving, once `late` days have passed since it opened: with
    // 2, an event that opens on Monday brings the packages from the same hour on Wednesday.
    const auto runs = [&](const EventLoopSave& slot) {
        return slot.CurrentEventType() == EventType::ThanksGiving && slot.IsCurrentEventOpening() &&
               DateTimeStatic::UtcNow() > slot.Opens().AddDays(late);
    };
    // Either slot is enough, and buying one of the two packages ends the sale of both.
    return (runs(records.EventLoop) || runs(records.EventLoopSpecial)) &&
           !records.Shop.Packages.Find(PackageType::SmallBlackFriday)->BuySuccess &&
           !records.Shop.Packages.Find(PackageType::BigBlackFriday)->BuySuccess;
}

PackageOffer OfType(PackageType type) {
    const ShopSave& shop = DataManager::Save->Shop;
    // This name is the key to nearly everything else: the look, the title, the feature switch and
    // an event of the same name.
    const std::string name(EnumName(type));
    // Sold without a row: it brings nothing but more profit, for good.
    if (type == PackageType::X2Profit)
        return {
            .Name = name, .Product = IdOf(PurchaseProductKey::Allprofit), .Sold = shop.CountAllProfit > 0};
    // Every type but X2Profit needs a row, as the result of Find() is used without a test.
    const PackageEntity& row = *DataManager::Base->Package.Dictionary.Find(type);
    const auto pot = Package::PotOf(type);
    // Without a countdown End stays unset, which Stands() takes as no end. What is no piggy bank
    // counts as full, with nothing to hold.
    PackageOffer offer{.Name = name,
                       .Product = row.Product,
                       .Sale = row.Sale,
                       .Rewards = Package::Rewards(type),
                       .End = row.CountDown > 0 ? shop.Packages.Find(type)->LastTime : DateTime{},
                       .Sold = !shop.CanBuy(type),
                       .Full = pot ? Package::FullnessOf(*pot) : 1,
                       .Most = pot ? UserSave::MostOf(*pot) : 0};
    // A package that is called like an event is sold as long as that is open.
    if (const auto event = EnumParse<EventType>(name)) {
        const RemoteConfigSave& remote = DataManager::Save->RemoteConfig;
        // Replaces an end that came from the countdown. Sold is only added to, so an open event
        // can't bring back a package that is already bought.
        offer.End = remote.LastEventTime(*event);
        offer.Sold |= !remote.CheckEnableEvent(*event);
    }
    if (type == PackageType::SmallBlackFriday || type == PackageType::BigBlackFriday) {
        // Both end with Thanksgiving, but are on sale only in its later part.
        offer.End = DataManager::Save->RemoteConfig.LastEventTime(EventType::ThanksGiving);
        offer.Sold |= !IsBlackFriday();
    }
    return offer;
}

PackageOffer OfType(OfferType type) {
    const OfferEntity& row = *DataManager::Base->Offer.Dictionary.Find(type);
    // Boxes of other worlds ("SmallBoxMoon") are alike, and gone with them.
    const std::string name(EnumName(type)), size = name.substr(0, name.find("Box") + 3);
    // "SmallBoxMoon" splits into "SmallBox" and "Moon". As that is a Universe, the offer is called
    // "SmallBoxBoost", and all worlds share one look for each size.
    const bool away = EnumParse<Universe>(name.substr(size.size())).has_value();
    // The name is changed, but product, rewards and count remain those of the exact type. With a
    // Limit of 3 the third purchase marks the box as sold.
    return {.Name = away ? size + "Boost" : name,
            .Product = row.Product,
            .Sale = row.Sale,
            .Rewards = row.Rewards,
            .End = away ? UniverseSlot::Played().Event.Ends() : DateTime{},
            .Sold = DataManager::Save->Shop.Offers.Find(type)->Count >= row.Limit};
}

// The offer of a special that belongs to an event ends with it; the others have no end.
DateTime EndOf(const StaffOffer& staff) {
    // A special may be listed under several events; the first that is enabled sets the end.
    for (const auto& [event, specials] : Constant::SpecialEvent)
        if (std::ranges::count(specials, staff.Special) &&
            DataManager::Save->RemoteConfig.CheckEnableEvent(event))
            return DataManager::Save->RemoteConfig.LastEventTime(event);
    return {};
}

PackageOffer OfType(const StaffOffer& staff) {
    // All staff offers share this name and so one look; Special tells them apart and gives the
    // title. Sold is never set here, so only the end or the feature switch can take such an offer
    // away.
    return {.Name = "ClosetPack",
            .Product = staff.Product,
            .Rewards = Package::WithCard(staff.Special),
            .End = EndOf(staff),
            .Special = staff.Special};
}
}  // namespace

// --- The cards of the shop.

namespace {
using enum PackageType;

const ShopSave& Saved() {
    return DataManager::Save->Shop;
}
// Variant "a" sells one starter pack, every other value the big and small pair.
bool OneForBeginners() {
    return DataManager::Save->RemoteConfig.StarterPack() == "a";
}

// A card in the shop. Most cards still hang there when their offer is sold, and say so.
struct ShopCard {
    OnOffer Offer;
    bool Hangs = true;
};
// The condition is part of the type and runs in the constructor, so building a card is asking
// whether it hangs. Without one the card always hangs.
template <PackageType type, bool (*hangs)() = [] { return true; }>
struct CardOf : ShopCard {
    CardOf() : ShopCard{type, hangs()} {}
};
using UIStarterPackShop =
    CardOf<StarterPack, [] { return OneForBeginners() && Saved().OnSale(StarterPack); }>;
using UIBigStarterPackShop = CardOf<StarterPackBig, [] {
    // The small pack is sold beside the big one, so buying either takes this card down.
    return !OneForBeginners() && Saved().OnSale(StarterPackBig) && Saved().CanBuy(StarterPackSmall);
}>;
using UIDailyPackageShop = CardOf<Daily, [] { return PackageOffer::OfStart() == Daily; }>;
using UIAllProfit = CardOf<X2Profit, [] { return Saved().CountAllProfit == 0; }>;
using UIClosetPackageShop = CardOf<ClosetPack>;
using UIRemoveAllAdsPackageShop = CardOf<RemoveAllAds, [] { return Saved().CanBuy(RemoveAllAds); }>;
// Packages that are sold in other worlds.
using UIFrontRunnerPack = CardOf<FrontRunner>;
using UISkillUpgradePack = CardOf<SkillUpgrade>;
using UICharacterUpgradePack = CardOf<CharacterUpgrade>;

// Each world has a small box of its own, and some a big one.
struct UIBoxItem : ShopCard {
    UIBoxItem(const std::string& size, const std::string& world) {
        // "Big" and "Moon" make "BigBoxMoon". At home the world is empty and the plain "BigBox"
        // remains.
        const auto type = EnumParse<OfferType>(size + "Box" + world);
        Hangs = type.has_value();
        // SmallBox is a mere placeholder if there is no such box, as Hangs is false then and
        // InShop() drops the card.
        Offer = type.value_or(OfferType::SmallBox);
    }
};
}  // namespace

PackageType PackageOffer::OfStart() {
    // The single pack goes before the pair, and Daily is what remains. UIDailyPackageShop must not
    // be asked here, as its own condition calls OfStart() and neither would return.
    return UIStarterPackShop().Hangs ? StarterPack : UIBigStarterPackShop().Hangs ? StarterPackBig : Daily;
}

std::vector<OnOffer> PackageOffer::InShop() {
    std::vector<ShopCard> all;
    if (UniverseSlot::IsAway()) {
        const std::string world(EnumName(Player().CurrentUniverse().Universe));
        all = {UIBoxItem("Small", world), UIBoxItem("Big", world), UIFrontRunnerPack(), UISkillUpgradePack(),
               UICharacterUpgradePack()};
    } else {
        all = {UIStarterPackShop(),    UIBigStarterPackShop(), UIDailyPackageShop(),
               UIAllProfit(),          UIClosetPackageShop(),  UIRemoveAllAdsPackageShop(),
               UIBoxItem("Small", ""), UIBoxItem("Big", "")};
    }
    std::vector<OnOffer> now;
    // Stands() isn't asked, so the list may hold offers that can't be bought now.
    for (const auto& [offer, hangs] : all)
        if (hangs) now.push_back(offer);
    return now;
}

std::optional<OnOffer> PackageOffer::Beside(const OnOffer& type) {
    // Works in one direction only: the small starter pack or the big Black Friday package, asked
    // for itself, has nothing beside it.
    if (type == OnOffer(PackageType::StarterPackBig)) return PackageType::StarterPackSmall;
    if (type == OnOffer(PackageType::SmallBlackFriday)) return PackageType::BigBlackFriday;
    return std::nullopt;
}

PackageOffer PackageOffer::Of(OnOffer type) {
    // A new kind of offer in OnOffer needs an OfType() of its own, or this doesn't compile.
    return std::visit([](const auto& which) { return OfType(which); }, type);
}

std::string PackageOffer::Title() const {
    if (Special >= 0) return NameOfSpecial(Special);
    const std::string term = "Name_Package/" + Name;
    // A package without a term under "Name_Package/" is translated by its bare name.
    return Terms::Translate(Terms::Has(term) ? term : Name);
}

std::string PackageOffer::Promise() const {
    // Only X2Profit is built without looking up rewards, and its factor comes from the config.
    return Rewards.empty() ? Terms::Translate("All Profit Forever", {DataManager::Live->GameConfig.AllProfit})
                           : "";
}

std::string PackageOffer::PriceBefore() const {
    // Empty without a sale, as there is no other price to compare with.
    return Sale > 0 ? GetService<IPurchaseService>()->GetPriceString(Product, Sale) : "";
}

std::string PackageOffer::Savings() const {
    // Reads like "120/400". There has to be a first reward, so this is meant for piggy banks, and
    // the button asks it for no other offer.
    return AmountOf(Rewards.front()) + "/" + AmountOf(CurrencyData{CurrencyType::Diamond, Most});
}

bool PackageOffer::Stands() const {
    // An offer that ends at this very moment is already over. The switch goes by Name, so boxes of
    // other worlds share one for each size, and all staff offers share theirs.
    return !Sold && (!End.Set() || End > DateTimeStatic::UtcNow()) && FeatureController::Shows(Name);
}
