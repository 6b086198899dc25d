#include "services/tracking/GameTrackingSystem.h"

#include "boosters/BoostersSystem.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/EconomyMessages.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/ELevelEndReason.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/GameScoreSystem.h"
#include "services/sdk/analytics/AnalyticsChannels.h"
#include "services/tracking/TrackingData.h"
#include "services/tracking/TrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "services/tracking/names/ParamId.h"
#include "services/tracking/names/TransactionItem.h"

using namespace Tracking;
using Boosters::BoostersSystem;
using namespace GlobalGameMessages;

REGISTER_COMPONENT(GameTrackingSystem);

namespace {
bool IsBonusFruitLevel() {
    const auto* feature = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<BonusFruitLevelsFeature>();
    return feature && feature->ReSkinEnabled();
}

std::string LevelIdText(int level) { return fmt::format("{:05}", level); }

// Where the piggy bank was last seen.
std::string_view PiggyBankPlacementText(int lastScreenShown) {
    constexpr std::string_view kPlacements[] = {"", "MainScreen", "Reminder", "WinLevelPopup"};
    return lastScreenShown > 0 && lastScreenShown < int(std::size(kPlacements)) ? kPlacements[lastScreenShown] : "";
}
}  // namespace

// --- the run

void GameTrackingSystem::Init(OnSystemInit onSystemInit) {
    _trackingSystem->Init();
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _gameScoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    _statusData = &TrackingData()._trackingStatusData;
    _trackerParams = std::make_unique<TrackerEventsParams>(*_playerData, *_statusData);
    _uaTracker = std::make_unique<UaTracker>(*_trackingSystem);
    _firebaseTracker = std::make_unique<FirebaseTracker>(*_trackingSystem);
    OnInit(onSystemInit);
}

void GameTrackingSystem::OnAllSystemsReady() {
    constexpr int kSmallTextures = 4000;
    Subscribe();
    _trackingSystem->SessionStart();
    _playerData->PreLevelBoostersInventory().TellSetup();
    const int largest = Gpu::MaxTextureSize();
    if (largest < kSmallTextures) _trackingSystem->Send("MaxTextureSize", {{"maxSize", largest}});
}

void GameTrackingSystem::Subscribe() {
    _disposable.Clear();
    _disposable += Broker::On<EconomyMessages::CoinsReceivedMessage>().Subscribe(
        [this](const auto& message) { TrackCoinsReceived(message.amount, message.source); });
    _disposable += Broker::On<EconomyMessages::CoinsSpendMessage>().Subscribe(
        [this](const auto& message) { TrackCoinsSpent(message.amount, message.source, message.productPackageId); });
    _disposable += Broker::On<BrokenDataMessage>().Subscribe(
        [this](const auto& message) { TrackBrokenDataMessage(message.FilePath, message.JsonData); });
    if (CurrentLevel() == 1) _firstLevelTracker = std::make_unique<FirstLevelTracker>(*this);
}

void GameTrackingSystem::_OnApplicationFocus(bool hasFocus) { _trackingSystem->_OnApplicationFocus(hasFocus); }
void GameTrackingSystem::_OnApplicationQuit() { _trackingSystem->_OnApplicationQuit(); }

void GameTrackingSystem::OnGameDestroy() {
    ClearSubscriptions();
    _firstLevelTracker.reset();
}

// --- events of any kind

GameTrackingSystem* GameTrackingSystem::Find() {
    return ServiceLocator::IsReady() ? ServiceLocator::GetService<GameTrackingSystem>() : nullptr;
}

TrackingData& GameTrackingSystem::TrackingData() const { return _trackingSystem->TrackingData(); }
int GameTrackingSystem::CurrentLevel() const { return _playerData->PlayerProgressionData().CurrentLevel(); }

void GameTrackingSystem::TrackEvent(std::string_view eventName, EventProperties parameters) {
    _trackingSystem->CustomEvent(std::string(eventName), parameters);
}

void GameTrackingSystem::TrackStatus(std::string_view eventName, const EventProperties& more) {
    EventProperties parameters = GetStatusParams();
    for (const auto& [key, value] : more) parameters.insert_or_assign(key, value);
    TrackEvent(eventName, std::move(parameters));
}

// What happens in a level names that level. While one is played that is the level in play, afterwards the one before.
void GameTrackingSystem::OnItemTransaction(ItemTransactionParameters parameters) {
    constexpr std::string_view kWhilePlaying[] = {"lives_popup", "pre_game_booster_popup", "in_game_booster_popup",
                                                  "egp", "gameplay"};
    if (parameters.subPlacement.find(EnumText(TransactionSubPlacement::from_level)) != std::string::npos) {
        const bool isPlaying = std::ranges::find(kWhilePlaying, parameters.placement) != std::end(kWhilePlaying);
        PlayerProgressionData& progression = _playerData->PlayerProgressionData();
        const LevelInfo level = isPlaying ? progression.PlayLevelInfo() : progression.PreviousLevelInfo();
        parameters.level = level.source == LevelSource::Random ? "random_level" : std::to_string(level.level);
        if (IsBonusFruitLevel()) parameters.level = "bonus_level";
    }
    _trackingSystem->OnItemTransaction(parameters);
}

// --- levels

void GameTrackingSystem::TrackStartLevel(int level, bool randomLevel) {
    constexpr int kManyGames = 10;
    _statusData->AddAttempt(level);
    EventProperties parameters = GetStatusParams();
    parameters[ParamId::CurrentLevel] = level;
    parameters[ParamId::CurrentLevelAttempts] = _statusData->GetLevelAttempts(level);
    parameters[ParamId::RandomLevel] = randomLevel;

    const auto started = _trackerParams->GetGameStartedParams(level, *_levelSnapshot, parameters);
    _trackingSystem->LevelStart(LevelIdText(level), level, started, parameters);
    TrackEvent(EventId::LevelStart, parameters);
    _uaTracker->TrackLevelStart();
    if (AnalyticsStorageHelper::GetGameCount() == kManyGames) _firebaseTracker->TrackTenGamesCompleted();
}

void GameTrackingSystem::TrackLevelWon(int level) {
    EventProperties parameters = _trackerParams->GetLevelParams(level, *_levelSnapshot);
    auto finished = _trackerParams->GetGameFinishParams(level, ELevelEndReason::Win, *_levelSnapshot, *_gameScoreSystem,
                                                        parameters);
    if (_playerData->PlayerProgressionData().PreviousLevelInfo().source == LevelSource::Random)
        finished.level = ParamValue::RandomLevelIndex;
    _trackingSystem->LevelComplete(LevelIdText(level), level, finished, parameters, 0);
    TrackEvent(EventId::LevelWon, parameters);
    _uaTracker->TrackLevelWon(level);
}

void GameTrackingSystem::TrackLevelWonScore() {
    TrackStatus(EventId::LevelWonScore, {{ParamId::CurrentScore, _gameScoreSystem->CurrentScore().Get()},
                                         {ParamId::CurrentStars, _gameScoreSystem->StarsEarnedForLevel()}});
}

void GameTrackingSystem::TrackLevelFailed(int levelNumber, ELevelEndReason reason, bool) {
    EventProperties parameters = _trackerParams->GetLevelParams(levelNumber, *_levelSnapshot);
    parameters[ParamId::CurrentScore] = _gameScoreSystem->CurrentScore().Get();
    parameters[ParamId::Reason] = EnumText(reason);
    auto finished =
        _trackerParams->GetGameFinishParams(levelNumber, reason, *_levelSnapshot, *_gameScoreSystem, parameters);
    if (_playerData->PlayerProgressionData().PlayLevelInfo().source == LevelSource::Random)
        finished.level = ParamValue::RandomLevelIndex;
    _trackingSystem->LevelFail(LevelIdText(levelNumber), levelNumber, finished, parameters, 0);
    TrackEvent(EventId::LevelFail, parameters);
}

void GameTrackingSystem::TrackRetryLevel(int level, bool) {
    TrackStatus(EventId::Retry, {{ParamId::CurrentLevel, level}});
}

void GameTrackingSystem::TrackBonusLevelStarted(const std::string& levelName) {
    TrackStatus(EventId::BonusLevelStarted, {{ParamId::LevelName, levelName}});
}

void GameTrackingSystem::TrackHCRoomCompleted(int roomNumber) {
    EventProperties more{{ParamId::HCRoomNumber, std::to_string(roomNumber)}};
    if (CurrentLevel() == 1 && _firstLevelTracker) {
        more[ParamId::RoomTime] = _firstLevelTracker->GetCurrentRoomTime();
        more[ParamId::CurrentLevelTime] = _firstLevelTracker->GetCurrentLevelTime();
        _firstLevelTracker->ResetRoomTime();
    }
    TrackStatus(EventId::HCRoomCompleted, more);
}

void GameTrackingSystem::TrackMoveSpendOnFirstLevel(int moveNumber, std::int64_t moveTime, std::int64_t totalTime) {
    TrackEvent(
        EventId::MovesSpent,
        {{ParamId::MoveNumber, moveNumber}, {ParamId::MoveTime, moveTime}, {ParamId::CurrentLevelTime, totalTime}});
}

void GameTrackingSystem::AllLevelsCompleted() { TrackStatus(EventId::AllLevelsCompleted); }
void GameTrackingSystem::PlayRandomLevel() { TrackStatus(EventId::PlayRandomLevel); }

// --- ads

void GameTrackingSystem::TrackInterstitialShown(FSType type) {
    TrackStatus(EventId::FSShown, {{ParamId::FSType, EnumText(type)}});
}
void GameTrackingSystem::TrackRvShown(RvType type) {
    TrackStatus(EventId::RvShown, {{ParamId::RvType, EnumText(type)}});
}
void GameTrackingSystem::TrackRvCancelled(RvType type) {
    TrackStatus(EventId::RvCancelled, {{ParamId::RvType, EnumText(type)}});
}

void GameTrackingSystem::TrackRvWatched(RvType type) {
    _statusData->RvWatched(int(type));
    TrackStatus(EventId::RvWatched, {{ParamId::RvType, EnumText(type)}});
    _uaTracker->TrackRvWatched(type);
}

// --- coins, lives, purchases, boosters, chests

void GameTrackingSystem::TrackCoinsReceived(int coins, const TransactionInfo& info) {
    TrackStatus(EventId::CoinsReceived, {{ParamId::Quantity, coins}, {ParamId::ReceivedFrom, EnumText(info.location)}});
    OnItemTransaction(info.GetItemTransactionParameters(TransactionItem::coins, ItemType::hard_currency,
                                                        TransactionType::In, coins, _playerData->CoinsData().Coins()));
}

void GameTrackingSystem::TrackCoinsSpent(int coins, const TransactionInfo& info, const std::string& packageId) {
    const std::string_view spentOn = info.location == TransactionLocation::Store ? packageId : EnumText(info.location);
    TrackStatus(EventId::CoinsSpent, {{ParamId::Quantity, coins}, {ParamId::SpentOn, spentOn}});
    _firebaseTracker->TrackCoinsSpent(coins);
    OnItemTransaction(info.GetItemTransactionParameters(TransactionItem::coins, ItemType::hard_currency,
                                                        TransactionType::Out, coins, _playerData->CoinsData().Coins()));
}

void GameTrackingSystem::TrackNoCoinsShow() { TrackStatus(EventId::NoCoinsPopup); }
void GameTrackingSystem::TrackOutOfLives() { TrackStatus(EventId::OutOfLives); }

void GameTrackingSystem::TrackLivesRefill() {
    _statusData->AddLivesRefill();
    TrackStatus(EventId::LivesRefill);
    _uaTracker->TrackLivesRefill();
}

void GameTrackingSystem::TrackEgpPurchased(const RewardDefinition*, bool boughtWithCoins) {
    _statusData->EgpDone();
    TrackStatus(EventId::EgpPurchased, {{ParamId::BoughtWithCoins, boughtWithCoins}});
    _uaTracker->TrackEgpPurchased();
}

void GameTrackingSystem::TrackPurchaseStart(const ProductPackageDefinition& package, TransactionLocation location) {
    TrackEvent(EventId::PurchaseStart, _trackerParams->GetPurchaseParams(package, location));
}

void GameTrackingSystem::TrackPurchaseCompleted(const ProductPackageDefinition& package, TransactionLocation location) {
    _statusData->PurchaseDone(package.PackageId());
    TrackEvent(EventId::PurchaseCompleted, _trackerParams->GetPurchaseParams(package, location));
    _firebaseTracker->TrackPurchaseCompleted(package.ProductId());
}

void GameTrackingSystem::TrackPurchaseFailed(const ProductPackageDefinition& package, TransactionLocation location) {
    TrackEvent(EventId::PurchaseFail, _trackerParams->GetPurchaseParams(package, location));
}

void GameTrackingSystem::TrackBooster(std::string_view eventName, int levelNumber, BoosterTypes type) {
    TrackStatus(eventName, {{ParamId::BoosterType, BoostersSystem::GetTrackingName(type)},
                            {ParamId::CurrentLevelAttempts, _statusData->GetLevelAttempts(levelNumber)}});
}

void GameTrackingSystem::TrackBoosterUsed(int levelNumber, BoosterTypes type) {
    TrackBooster(EventId::BoosterUsed, levelNumber, type);
}
void GameTrackingSystem::TrackBoosterPurchase(int levelNumber, BoosterTypes type, const ProductPackageDefinition&) {
    TrackBooster(EventId::BoosterPurchased, levelNumber, type);
}

void GameTrackingSystem::TrackBoosterGiven(int amount, BoosterTypes type, const std::string& source) {
    TrackStatus(EventId::BoosterGiven, {{ParamId::BoosterType, BoostersSystem::GetTrackingName(type)},
                                        {ParamId::Quantity, amount},
                                        {ParamId::ReceivedFrom, source}});
}

void GameTrackingSystem::TrackPreLevelBoosterGiven(int amount, PreLevelBoosterType type, const std::string& source) {
    TrackStatus(
        EventId::PreLevelBoosterGiven,
        {{ParamId::PreLevelBoosterType, EnumText(type)}, {ParamId::Quantity, amount}, {ParamId::ReceivedFrom, source}});
}

void GameTrackingSystem::TrackChestUnlocked() { TrackStatus(EventId::ChestUnlocked); }

void GameTrackingSystem::TrackChestOpened(const std::vector<RewardDefinition>&, TransactionLocation location) {
    TrackStatus(EventId::ChestOpened, {{ParamId::LocationUi, EnumText(location)}});
}

// --- features

void GameTrackingSystem::TrackDailyBonus(int day, const std::vector<RewardDefinition>&) {
    TrackStatus(EventId::DailyBonusClaimed, {{ParamId::DailyBonusDay, day}});
}

void GameTrackingSystem::TrackPiggyBankUpdated(int coinsAwarded, int balance, bool capped) {
    TrackStatus(EventId::PiggyBankUpdated, {{ParamId::PiggyBankCoinsAwarded, coinsAwarded},
                                            {ParamId::PiggyBankBalance, balance},
                                            {ParamId::PiggyBankCapped, capped}});
}

void GameTrackingSystem::TrackPiggyBankPurchased(int lastScreenShown, int playerBalance, int piggyBalance) {
    TrackStatus(EventId::PiggyBankPurchased, {{ParamId::PiggyBankPlacement, PiggyBankPlacementText(lastScreenShown)},
                                              {ParamId::PiggyBankPlayerBalance, playerBalance},
                                              {ParamId::PiggyBankPiggyBalance, piggyBalance}});
}

void GameTrackingSystem::TrackPiggyBankRVWatched(int lastScreenShown) {
    TrackStatus(EventId::PiggyBankRVWatched, {{ParamId::PiggyBankPlacement, PiggyBankPlacementText(lastScreenShown)}});
}

void GameTrackingSystem::TrackBalloonExploded() { TrackStatus(EventId::BalloonExploded); }

void GameTrackingSystem::TrackTutorial(const std::string& tutorialId) {
    TrackStatus(EventId::TutorialStart, {{ParamId::TutorialId, tutorialId}});
    _uaTracker->TrackTutorialLaunch();
}

void GameTrackingSystem::TrackTutorialStep(const std::string& tutorialId, const std::string& actionId, int index,
                                           int total) {
    TrackStatus(EventId::TutorialStep, {{ParamId::TutorialId, tutorialId},
                                        {ParamId::TutorialStepId, actionId},
                                        {ParamId::TutorialStepCurrent, index},
                                        {ParamId::TutorialStepTotal, total}});
}

// --- the city

void GameTrackingSystem::TrackHousePlaced(bool basic, bool tileChanged, const Vec2Int& cell) {
    TrackStatus(EventId::HousePlaced,
                {{ParamId::HouseType, basic ? ParamValue::HouseTypeBasic : ParamValue::HouseTypeSpecial},
                 {ParamId::HouseTileChanged, tileChanged ? "True" : "False"},
                 {ParamId::BuildingPositionPlaces, fmt::format("{}-{}", cell.x, cell.y)}});
}

void GameTrackingSystem::TrackBuildingSelection(const std::string& buildingId, const std::string& buildingType,
                                                bool specialPresent) {
    TrackStatus(EventId::ChooseBuilding, {{ParamId::BuildingId, buildingId},
                                          {ParamId::BuildingType, buildingType},
                                          {ParamId::ThereIsASpecialBuilding, specialPresent}});
}

void GameTrackingSystem::TrackTownClose(float secondsInCity, int cameraMoves) {
    TrackStatus(EventId::TownClose,
                {{ParamId::TimeSpent, EventNumber(secondsInCity)}, {ParamId::CameraMovements, cameraMoves}});
}

// --- the program

void GameTrackingSystem::TrackButton(const std::string& location) {
    TrackStatus(EventId::ButtonPressed, {{ParamId::LocationUi, location}});
    if (location != "Prelevel_booster_selected" || _statusData->AddPreBoosterButtonClick() != 2) return;
    _firebaseTracker->TrackPreLevelBoosterSelected();
    _uaTracker->TrackPreLevelBoosterSelected();
}

void GameTrackingSystem::TrackInitialLoadTime() {
    if (std::exchange(_sentLoadTime, true)) return;
    TrackStatus(EventId::LoadTime, {{"SinceBoot", EventNumber(float(Clock::RealSinceStart()))}});
}

void GameTrackingSystem::TrackLocalNotifications(const std::string& placement) {
    TrackStatus(EventId::OpenAppFromLocalNotification, {{ParamId::LocalNotificationPlacement, placement}});
}

void GameTrackingSystem::TrackBallSwappedBySwipe() { TrackStatus(EventId::BallSwappedSwipe); }
void GameTrackingSystem::TrackBallSwappedByTap() { TrackStatus(EventId::BallSwappedTap); }
void GameTrackingSystem::TrackBallDiscarded() { TrackStatus(EventId::BallDiscarded); }

void GameTrackingSystem::TrackBrokenDataMessage(const std::string& filePath, const std::string& jsonData) {
    TrackStatus(EventId::BrokenData, {{ParamId::FilePath, filePath}, {ParamId::JsonData, jsonData}});
}
