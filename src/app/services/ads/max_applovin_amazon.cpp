/*
 * Puts one ad unit of a shared network behind the adapter of its format. Requests go out under the
 * unit's id; news come back through Hear, which turns the network's error numbers and reports into
 * the game's own and raises the adapter's events. A bid is awaited in a routine, so Load can
 * return before the network was asked for the ad.
 */
#include "app/services/ads/max_applovin_amazon.h"

AdError MaxApplovinExtensions::ToErrorCode(int error, const AdPlacement& placement) {
    using enum AdErrorCode;
    static constexpr struct {
        int Error;
        AdErrorCode Code;
        const char* Message;
    } known[] = {
        {204, NoAdToShow, "No ads are currently eligible for your device."},
        {-1001, ServerResponseFailed, "The ad request timed out (usually due to poor connectivity)."},
        {-1009, NoInternet, "The device is not connected to the internet (e.g. airplane mode)."},
        {-5001, Unexpected, "An internal state error of the network."},
        {-1000, Unexpected, "The ad request failed due to a generic network error."},
    };
    // -1009 gives NoInternet, for example; a number that is not in the table falls through to
    // Unexpected.
    for (const auto& one : known)
        if (one.Error == error) return {placement, one.Code, one.Message};
    return {placement, Unexpected, "Unknown reason."};
}

ImpressionData MaxApplovinExtensions::ToImpressionData(const AdReport& ad, AdFormat format) {
    return {AdPlatform::Max, ad.Network, ad.Unit, format, ad.Placement, "USD", ad.Revenue};
}

template <AdFormat format>
MaxApplovinAmazon<format>::MaxApplovinAmazon(std::shared_ptr<IAdAdapter> network, std::string maxUnitId,
                                             std::string amazonUnitId)
    : network(std::move(network)), MaxUnitId(std::move(maxUnitId)), AmazonUnitId(std::move(amazonUnitId)) {
    this->network->OnNews.push_back({this, &MaxApplovinAmazon::Hear});
}

template <AdFormat format>
void MaxApplovinAmazon<format>::Load() {
    // The first interstitial or video sets the flag and asks for a bid, later ones load with an
    // empty bid. For a banner the flag stays false, so each load asks again.
    if (std::exchange(bidden, format != AdFormat::Banner)) return network->Load(format, MaxUnitId, "");
    Routines::StartFor(this, LoadWithBid());
}

template <AdFormat format>
Routine MaxApplovinAmazon<format>::LoadWithBid() {
    const std::string bid = co_await network->Bid(AmazonUnitId);
    network->Load(format, MaxUnitId, bid);
}

template <AdFormat format>
void MaxApplovinAmazon<format>::Show(const AdPlacement& where) {
    // Kept before the call, because Hear reports this placement with the news that follow.
    placement = where;
    network->Show(MaxUnitId, where.Location);
}

template <AdFormat format>
void MaxApplovinAmazon<format>::Hear(const AdReport& ad) {
    using namespace MaxApplovinExtensions;
    // Several adapters can listen to one network; without this test each would raise events for
    // the others' ads.
    if (ad.Unit != MaxUnitId) return;
    switch (ad.News) {
        case AdNews::Loaded:
            return this->OnLoadSucceeded.Raise();
        case AdNews::LoadFailed:
            // A load has no placement of its own, so the error names the one shown last.
            return this->OnLoadFailed.Raise(ToErrorCode(ad.Error, placement));
        case AdNews::Opened:
            return this->OnShowSucceeded.Raise(placement);
        case AdNews::ShowFailed:
            return this->OnShowFailed.Raise(ToErrorCode(ad.Error, placement));
        case AdNews::Clicked:
            return this->OnClicked.Raise(placement);
        case AdNews::Rewarded:
            return this->OnRewarded.Raise(placement);
        case AdNews::Paid:
            return this->OnImpressionSuccess.Raise(ToImpressionData(ad, format));
        case AdNews::Closed:
            return this->OnClosed.Raise();
    }
}

// The template's bodies stand in this file, so a format that is not listed here would not link.
template class MaxApplovinAmazon<AdFormat::Banner>;
template class MaxApplovinAmazon<AdFormat::Interstitial>;
template class MaxApplovinAmazon<AdFormat::RewardedVideo>;
