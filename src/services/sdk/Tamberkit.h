#pragma once
#include "core/remote_config/TamberlabManager.h"
#include "services/sdk/TuningItems.h"
#include "services/sdk/analytics/AnalyticsChannels.h"
#include "services/sdk/store/LocalStore.h"

// All that the game asks of its publisher: ads, analytics, purchases, tuning and a few screens. What this machine lacks
// is played by local stand-ins, which say so.
class Tamberkit {
public:
    // --- ads. Completions are always called, on a later frame.
    static bool IsInterstitialAvailable();
    static bool IsRewardedVideoAvailable();
    static void ShowInterstitial(std::function<void()> onComplete, std::string interstitialType);
    static void ShowRewardedVideo(std::function<void(bool isWatched)> onComplete, std::string rewardedType);
    static void SetInterstitialAdsDisplayConditions(double delayInSecondsBetweenRewardedVideoAndInterstitial);

    // --- analytics
    static void OnGameStarted(const GameStartedParameters& parameters);
    static void OnGameFinished(const GameFinishedParameters& parameters);
    static void OnItemTransaction(const ItemTransactionParameters& parameters);
    static void TrackCustomEvent(std::string_view eventName, const EventProperties& eventProperties,
                                 std::span<const AnalyticsProvider> analyticsProviders);
    static void SetCrashlyticsKey(std::string_view key, std::string_view value);

    // --- purchases. Results reach the delegates, on a later frame; receipts are checked before.
    static void RegisterPurchaseDelegate(IPurchaseDelegate& purchaseDelegate);
    static void UnregisterPurchaseDelegate(IPurchaseDelegate& purchaseDelegate);
    static void Purchase(const std::string& productId);
    static std::string GetLocalizedProductPrice(const std::string& productId);  // empty for what the store doesn't sell
    static std::optional<StoreProduct> GetProduct(const std::string& productId);

    // --- tuning
    template <class T>
    static std::optional<T> GetItem() {
        const json::value* values = TamberlabManager::FindItem(ShortTypeName<T>());
        if (!values) return std::nullopt;
        T item;
        ReadFields(item, *values);
        return item;
    }
    template <class T>
    static T GetItemOrDefault() {
        return GetItem<T>().value_or(T());
    }

    // --- pages of the publisher's
    static void TryToShowAppRater();  // not again to a player who has rated
    static void ShowGDPRSettings(std::function<void()> onSettingsClosed);
    static void ShowCrossPromo();
    static void HideCrossPromo();
};
