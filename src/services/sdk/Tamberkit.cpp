/*
 * Hands the game's requests to the local parts that carry them out: TestAds for ads,
 * SendToChannels for analytics, LocalStore for purchases and PublisherPage for screens. The class
 * keeps no state of its own; the ad and purchase methods look up their partner by Find at each
 * call. Showing an interstitial and finishing a game also raise counts in AnalyticsStorageHelper.
 */
#include "services/sdk/Tamberkit.h"

#include "core/services/FirebaseCrashlyticsWrapper.h"
#include "engine/assets/Preferences.h"
#include "services/sdk/TestAds.h"
#include "services/sdk/pages/PublisherPage.h"

namespace {
// The channels for the three standard game events; custom events name their own.
constexpr std::array kPublisher{AnalyticsProvider::TamberAnalytics};
}

// --- ads

bool Tamberkit::IsInterstitialAvailable() {
    const TestAds* ads = TestAds::Find();
    // Without a TestAds object there is simply no ad available.
    return ads && ads->isInterstitialAvailable;
}

bool Tamberkit::IsRewardedVideoAvailable() {
    const TestAds* ads = TestAds::Find();
    return ads && ads->isRewardedVideoAvailable;
}

void Tamberkit::ShowInterstitial(std::function<void()> onComplete, std::string interstitialType) {
    // TestAds is used unchecked here, so ask IsInterstitialAvailable first. The bool that it
    // reports at the end is dropped, as callers of this method only learn that the ad is over.
    const bool isShown = TestAds::Find()->ShowInterstitial(
        std::move(interstitialType), [onComplete = std::move(onComplete)](bool) { onComplete(); });
    // Counts by the immediate return value and doesn't wait for the completion; a refused ad isn't
    // counted.
    if (isShown) AnalyticsStorageHelper::CountInterstitial();
}

void Tamberkit::ShowRewardedVideo(std::function<void(bool)> onComplete, std::string rewardedType) {
    TestAds::Find()->ShowRewardedVideo(std::move(rewardedType), std::move(onComplete));
}

void Tamberkit::SetInterstitialAdsDisplayConditions(double delayInSecondsBetweenRewardedVideoAndInterstitial) {
    // Needs an existing TestAds, as the value is kept there and not in this class.
    TestAds::Find()->secondsBetweenRewardedVideoAndInterstitial = delayInSecondsBetweenRewardedVideoAndInterstitial;
}

// --- analytics

void Tamberkit::OnGameStarted(const GameStartedParameters& parameters) {
    // Attaches the level to crash reports, so that a crash during the game can be matched to it.
    SetCrashlyticsKey("level", parameters.level);
    SendToChannels(kPublisher, "GameStarted", WriteFields(parameters));
}

void Tamberkit::OnGameFinished(const GameFinishedParameters& parameters) {
    SendToChannels(kPublisher, "GameFinished", WriteFields(parameters));
    AnalyticsStorageHelper::CountGame();
}

void Tamberkit::OnItemTransaction(const ItemTransactionParameters& parameters) {
    SendToChannels(kPublisher, "ItemTransaction", WriteFields(parameters));
}

void Tamberkit::TrackCustomEvent(std::string_view eventName, const EventProperties& eventProperties,
                                 std::span<const AnalyticsProvider> analyticsProviders) {
    // Goes only to the channels that the caller passes, not to kPublisher by itself.
    SendToChannels(analyticsProviders, eventName, eventProperties);
}

void Tamberkit::SetCrashlyticsKey(std::string_view key, std::string_view value) {
    FirebaseCrashlyticsWrapper::SetCustomKey(key, value);
}

// --- purchases

void Tamberkit::RegisterPurchaseDelegate(IPurchaseDelegate& purchaseDelegate) {
    // The delegate is handed over by reference, so its owner should pair this call with
    // UnregisterPurchaseDelegate.
    LocalStore::Find()->AddDelegate(purchaseDelegate);
}

void Tamberkit::UnregisterPurchaseDelegate(IPurchaseDelegate& purchaseDelegate) {
    LocalStore::Find()->RemoveDelegate(purchaseDelegate);
}

void Tamberkit::Purchase(const std::string& productId) { LocalStore::Find()->Purchase(productId); }

std::string Tamberkit::GetLocalizedProductPrice(const std::string& productId) {
    const auto product = GetProduct(productId);
    // An unknown product gives an empty text, so callers need no check of their own before showing
    // a price.
    return product ? product->localizedPriceString : "";
}

std::optional<StoreProduct> Tamberkit::GetProduct(const std::string& productId) {
    return LocalStore::Find()->GetProduct(productId);
}

// --- pages

void Tamberkit::TryToShowAppRater() {
    // Any other value, including none at all, shows the page again.
    if (Preferences::GetText("publisher.rating") != "rated") PublisherPage::Show("RateBox");
}

void Tamberkit::ShowGDPRSettings(std::function<void()> onSettingsClosed) {
    PublisherPage::Show("PrivacySettings",
                        [onClosed = std::move(onSettingsClosed)](const std::string&) { onClosed(); });
}

// There is no other game to promote yet.
void Tamberkit::ShowCrossPromo() { Log::Event("cross_promotion", "shown"); }
void Tamberkit::HideCrossPromo() { Log::Event("cross_promotion", "hidden"); }
