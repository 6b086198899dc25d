#pragma once
#include <memory>

#include "core/services/System.h"
#include "services/ads/AdTypes.h"
#include "services/tracking/TrackerEventsParams.h"
#include "services/tracking/trackers/FirebaseTracker.h"
#include "services/tracking/trackers/FirstLevelTracker.h"
#include "services/tracking/trackers/UaTracker.h"

enum class PreLevelBoosterType;
struct RewardDefinition;
struct TransactionInfo;
namespace Boosters {
enum class BoosterTypes;
}

// Where the whole game reports what happened. It turns the facts into named events, keeps the lifetime counters, and
// times the first level. Each event goes to every tracker.
class GameTrackingSystem : public Corvex::System {
public:
    using BoosterTypes = Boosters::BoosterTypes;

    static GameTrackingSystem* Find();  // none while the game starts: nobody listens yet

    void Init(OnSystemInit onSystemInit) override;
    void OnAllSystemsReady() override;
    void _OnApplicationFocus(bool hasFocus) override;
    void _OnApplicationQuit() override;
    void OnGameDestroy() override;
    void ClearSubscriptions() { _disposable.Clear(); }

    // --- for rooms that make their own events: begin with the status and add to it
    void TrackEvent(std::string_view eventName, EventProperties parameters);
    EventProperties GetStatusParams() const { return _trackerParams->GetStatusParams(); }
    void OnItemTransaction(ItemTransactionParameters parameters);
    ::TrackingData& TrackingData() const;
    Corvex::TrackingSystem& TrackingSystem() const { return *_trackingSystem; }
    int CurrentLevel() const;  // the player's

    // --- levels
    void TrackStartLevel(int level, bool randomLevel);
    void TrackLevelWon(int level);
    void TrackLevelWonScore();
    void TrackLevelFailed(int levelNumber, ELevelEndReason reason, bool livesPurchased);
    void TrackRetryLevel(int level, bool hasDoneAnyMove);
    void TrackBonusLevelStarted(const std::string& levelName);
    void TrackHCRoomCompleted(int roomNumber);
    void TrackMoveSpendOnFirstLevel(int moveNumber, std::int64_t moveTime, std::int64_t totalTime);
    void AllLevelsCompleted();
    void PlayRandomLevel();

    // --- ads
    void TrackInterstitialShown(FSType type);
    void TrackRvShown(RvType type);
    void TrackRvCancelled(RvType type);
    void TrackRvWatched(RvType type);

    // --- coins, lives, purchases, boosters, chests
    void TrackCoinsReceived(int coins, const TransactionInfo& info);
    void TrackCoinsSpent(int coins, const TransactionInfo& info, const std::string& packageId);
    void TrackNoCoinsShow();
    void TrackLivesRefill();
    void TrackOutOfLives();
    void TrackEgpPurchased(const RewardDefinition* reward, bool boughtWithCoins);
    void TrackPurchaseStart(const ProductPackageDefinition& package, TransactionLocation location);
    void TrackPurchaseCompleted(const ProductPackageDefinition& package, TransactionLocation location);
    void TrackPurchaseFailed(const ProductPackageDefinition& package, TransactionLocation location);
    void TrackBoosterUsed(int levelNumber, BoosterTypes type);
    void TrackBoosterPurchase(int levelNumber, BoosterTypes type, const ProductPackageDefinition& package);
    void TrackBoosterGiven(int amount, BoosterTypes type, const std::string& source);
    void TrackPreLevelBoosterGiven(int amount, PreLevelBoosterType type, const std::string& source);
    void TrackChestUnlocked();
    void TrackChestOpened(const std::vector<RewardDefinition>& rewards, TransactionLocation location);

    // --- features
    void TrackDailyBonus(int day, const std::vector<RewardDefinition>& rewards);
    void TrackPiggyBankUpdated(int coinsAwarded, int balance, bool capped);
    void TrackPiggyBankPurchased(int lastScreenShown, int playerBalance, int piggyBalance);
    void TrackPiggyBankRVWatched(int lastScreenShown);
    void TrackBalloonExploded();
    void TrackTutorial(const std::string& tutorialId);
    void TrackTutorialStep(const std::string& tutorialId, const std::string& actionId, int index, int total);

    // --- the city
    void TrackHousePlaced(bool basic, bool tileChanged, const Vec2Int& cell);
    void TrackBuildingSelection(const std::string& buildingId, const std::string& buildingType, bool specialPresent);
    void TrackTownClose(float secondsInCity, int cameraMoves);

    // --- the program
    void TrackButton(const std::string& location);
    void TrackInitialLoadTime();  // once a run
    void TrackLocalNotifications(const std::string& placement);
    void TrackBallSwappedBySwipe();
    void TrackBallSwappedByTap();
    void TrackBallDiscarded();
    void TrackBrokenDataMessage(const std::string& filePath, const std::string& jsonData);

    FIELDS(_trackingSystem, _levelSnapshot)

private:
    void TrackStatus(std::string_view eventName, const EventProperties& more = {});
    void TrackBooster(std::string_view eventName, int levelNumber, BoosterTypes type);
    void Subscribe();

    Link<Corvex::TrackingSystem> _trackingSystem;
    Link<LevelSnapshot> _levelSnapshot;

    PlayerData* _playerData = nullptr;
    TrackingStatusData* _statusData = nullptr;
    Ref<GameScoreSystem> _gameScoreSystem;
    std::unique_ptr<TrackerEventsParams> _trackerParams;
    std::unique_ptr<UaTracker> _uaTracker;
    std::unique_ptr<FirebaseTracker> _firebaseTracker;
    std::unique_ptr<FirstLevelTracker> _firstLevelTracker;
    Subscriptions _disposable;
    bool _sentLoadTime = false;
};
