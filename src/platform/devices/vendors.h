#pragma once
// What the game asks of vendors' kits, each behind a small interface: the program brings a local stand-in
// that plays its role in the window, and a test answers in the vendor's place. Whatever a kit reports comes
// in a later frame, never inside the call that asked for it. One that runs may be started again, when the
// game comes back to its title. Copying a text and opening a link: display.h.
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "platform/datetime.h"
#include "platform/describe.h"
#include "platform/owner.h"
#include "platform/world/routine.h"

// --- Ads. A network sells each place for one to whoever pays most. Banners, and those that greet the player
// (AppOpen), are its own affair once they are loaded.

ENUM(AdFormat, Unidentified, Banner, Interstitial, RewardedVideo, AppOpen)
ENUM(AdPlatform, Unidentified, IronSource, Max, Admob)
// Rewarded comes before Closed, and only when the player has earned it; Paid whenever the impression earned
// money.
ENUM(AdNews, Loaded, LoadFailed, Opened, ShowFailed, Clicked, Rewarded, Paid, Closed)

struct AdReport {
    AdNews News;
    std::string Unit, Placement{};  // of the latest show
    int Error = 0;                  // the network's own number
    std::string Network{};          // who has paid for the impression
    double Revenue = 0;             // in dollars
};

class IAdAdapter {
  public:
    virtual ~IAdAdapter() = default;
    virtual Answer<bool> Initialize(const std::string& key) = 0;
    // What somebody would pay for the next one; empty: nothing. Goes along when it is loaded.
    virtual Answer<std::string> Bid(const std::string& slot) = 0;
    virtual void Load(AdFormat format, const std::string& unit, const std::string& bid) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit, const std::string& placement) = 0;
    std::vector<Callback<const AdReport&>> OnNews;
};

// One impression that was paid for.
struct ImpressionData {
    ::AdPlatform AdPlatform;
    std::string AdNetwork, AdUnit;
    ::AdFormat AdFormat;
    std::string AdPlacement, Currency;
    double Revenue;
};

// --- The store.

ENUM(PurchaseType, Consumable, NonConsumable, Subscription)
ENUM(PurchaseStatus, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
     UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

struct StoreProduct {
    std::string Id;
    PurchaseType Type = PurchaseType::Consumable;
    int64_t LocalizedPrice = 0;        // in millionths, so that discounts are exact
    std::string IsoCurrencyCode;       // USD
    std::string LocalizedPriceString;  // $9.99
};

// How long one payment of a subscription lasts.
struct SubscriptionInfo {
    bool IsSubscribed, IsExpired, IsCancelled, IsFreeTrial, IsAutoRenewing, IsIntroductoryPricePeriod;
    DateTime PurchaseDate, SubscriptionExpireDate, SubscriptionCancelDate;
    TimeSpan RemainedTime;
    std::string IntroductoryPrice;
    TimeSpan IntroductoryPricePeriod;
    int64_t IntroductoryPriceCycles;
    TimeSpan FreeTrialPeriod, SubscriptionPeriod;
};

class StoreKit {
  public:
    virtual ~StoreKit() = default;
    // Answers the products with their prices filled in; none when the store can't be reached.
    virtual Answer<std::vector<StoreProduct>> Start(std::vector<StoreProduct> catalogue) = 0;
    virtual void Buy(const std::string& product) = 0;
    // The player has what was paid for. What was never finished is reported as paid again in the next run.
    virtual void Finish(const std::string& product, const std::string& receipt) = 0;
    virtual void Restore() = 0;  // reports again what was paid and never finished
    // None for whatever is no subscription.
    virtual std::optional<SubscriptionInfo> GetSubscriptionInfo(const std::string& product) const = 0;
    Callback<const std::string& /*product*/, const std::string& /*receipt*/> OnPaid;
    Callback<const std::string& /*product*/> OnDeferred;  // somebody else has to agree; paid later, or never
    Callback<const std::string& /*product*/, PurchaseStatus> OnFailed;
};

// --- What vendors are told.

class ITrackingProvider {
  public:
    using Values = std::vector<std::pair<std::string, std::variant<std::string, int, float>>>;
    virtual ~ITrackingProvider() = default;
    virtual bool IsReady() const = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void Track(const std::string& event, const Values& parameters) = 0;
};

class AnalyticsKit : public ITrackingProvider {
  public:
    virtual Answer<bool> Start() = 0;  // whether it can run here
};

ENUM(TrackingEnvironment, Sandbox, Production)  // Sandbox: to try it out, nothing counts

// Tells which campaign brought a player, and how far the player came. Its events are tokens.
class AttributionKit : public ITrackingProvider {
  public:
    virtual void Start(const std::string& appToken, TrackingEnvironment environment) = 0;
    virtual void TrackRevenue(const std::string& source, const ImpressionData& paid) = 0;
    virtual void TrackRevenue(const std::string& eventToken, const std::string& transaction, double amount,
                              const std::string& currency) = 0;
};

// A network in which players tell their friends.
class SocialKit {
  public:
    virtual ~SocialKit() = default;
    virtual Answer<bool> Start() = 0;
    virtual void ActivateApp() = 0;  // the game was opened
    Callback<bool> OnHide;           // the kit's own window covers the game, or no longer does
};

// --- What they tell the game.

class IConfigProvider {
  public:
    virtual ~IConfigProvider() = default;
    virtual Answer<bool> Fetch() = 0;  // from then on GetValue answers what was fetched
    // None: the server did not name it.
    virtual std::optional<std::string> GetValue(const std::string& key) const = 0;
};

// Who signed in. Held in memory only: IdToken and AuthCode are credentials.
struct LoginData {
    std::string UserId, IdToken, Email, DisplayName, AuthCode, ImageUrl;
};

class SignInKit {
  public:
    virtual ~SignInKit() = default;
    virtual Answer<std::optional<LoginData>> SignIn() = 0;  // none: cancelled or failed
    virtual void SignOut() = 0;
};

// --- The device.

struct LocalNotification {
    std::string Title, Text;
    DateTime FireTime;
    TimeSpan RepeatInterval;  // 0: once
    std::string Intent;       // handed to the game that it opens
};

class NotificationKit {
  public:
    virtual ~NotificationKit() = default;
    virtual void Send(const LocalNotification& notification) = 0;
    virtual void CancelAll() = 0;
    virtual std::string LastIntent() = 0;  // of the one that opened the game; empty: none
};

ENUM(AppUpdateType, Immediate,
     Flexible)  // in the store's own window, which ends the game; or behind the game
ENUM(AppUpdateError, NoError, NoErrorPartiallyAllowed, ErrorUnknown, ErrorApiNotAvailable,
     ErrorInvalidRequest, ErrorUpdateUnavailable, ErrorUpdateNotAllowed, ErrorDownloadNotPresent,
     ErrorUpdateInProgress, ErrorInternalError, ErrorUserCanceled, ErrorUpdateFailed, ErrorPlayStoreNotFound,
     ErrorAppNotOwned)

struct AppUpdate {
    int AvailableVersionCode = 0, UpdatePriority = 0;
    uint64_t BytesDownloaded = 0, TotalBytesToDownload = 0;
    bool Downloaded = false;  // only to be installed
};

class AppUpdateKit {
  public:
    virtual ~AppUpdateKit() = default;
    virtual Answer<std::optional<AppUpdate>> CheckUpdate() = 0;
    // Answers when it is there, or can't be had. An immediate one that succeeds never answers.
    virtual Answer<AppUpdateError> StartUpdate(AppUpdateType type, Callback<float> progress) = 0;
    virtual Answer<AppUpdateError> CompleteUpdate() = 0;  // installs it; answers only when it can't
};

// The kits in use. One that is missing can't be used in this program.
struct Vendors {
    std::shared_ptr<IAdAdapter> Ads;
    std::shared_ptr<StoreKit> Store;
    std::shared_ptr<AnalyticsKit> Analytics;
    std::shared_ptr<AttributionKit> Attribution;
    std::shared_ptr<SocialKit> Social;
    std::shared_ptr<IConfigProvider> RemoteValues;
    std::shared_ptr<SignInKit> SignIn;
    std::shared_ptr<NotificationKit> Notifications;
    std::shared_ptr<AppUpdateKit> Updates;

    static Vendors& Get() {
        static Vendors vendors;
        return vendors;
    }
};
