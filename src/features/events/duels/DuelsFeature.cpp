#include "features/events/duels/DuelsFeature.h"

#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/streams/Broker.h"
#include "features/events/duels/DuelsChallengeData.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsDebug.h"
#include "features/events/duels/DuelsEventsController.h"
#include "features/events/duels/DuelsFeatureUiController.h"
#include "features/events/duels/DuelsOpponent.h"
#include "features/events/duels/DuelsReports.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "tutorials/TutorialSystem.h"
#include "ui/main_screen/IdleMainScreenCommandQueue.h"

REGISTER_ASSET(DuelsFeature);

using GlobalGameMessages::GameplayMessages::LevelFinishedMessage;
using GlobalGameMessages::GameplayMessages::LevelStartedMessage;

DuelsFeature::DuelsFeature() = default;
DuelsFeature::~DuelsFeature() = default;

std::shared_ptr<JsonComposedPersistentData> DuelsFeature::CreateData() const { return std::make_shared<DuelsData>(); }
std::unique_ptr<DebugPanels::FeatureDebug> DuelsFeature::CreateDebug() {
    return std::make_unique<DebugPanels::DuelsDebug>(*this);
}

// --- on and off

void DuelsFeature::Enable() {
    const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
    SettingsData& settingsData = _playerDataSystem->PlayerData()->SettingsData();
    _duelsLNController = std::make_unique<DuelsLocalNotificationController>(*this, *_remoteSettingsSystem);
    _eventsController =
        std::make_unique<DuelsEventsController>(Data(), settingsData, *_challengesSystem, *_remoteSettingsSystem);
    _uiController = std::make_unique<DuelsFeatureUiController>(*this, settingsData, gameData, _duelsButtonReference);
    _trackingController = std::make_unique<DuelsTrackingController>(*this);

    _duelsOpponent = std::make_unique<FakeDuelsOpponent>(gameData);
    _persistenceDataSystem->AddAndLoadData(_duelsOpponent->Init(_eventsController->TurnDuration()));
    _eventsController->SetOpponent(*_duelsOpponent);

    Disposables += _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevelReactive().Subscribe(
        [this] { _available.Set(IsEnabled() && IsRightLevel()); });
    if (!_checkTurnsCommand) _checkTurnsCommand = std::make_shared<DuelsCheckTurnsCommand>(*this);
    _idleMainScreenCommandQueue->AddCommand(_checkTurnsCommand);
    if (_available.Get())
        ListenToLevels();  // whoever comes to them during a run is shown his progress from the next on
}

void DuelsFeature::Disable() {
    _uiController->DeInit();
    _duelsLNController.reset();
    _checkTurnsCommand->Finish();
    _idleMainScreenCommandQueue->RemoveCommand(*_checkTurnsCommand);
    _available.Set(false);
}

void DuelsFeature::Update() { _eventsController->FollowClock(); }

void DuelsFeature::ListenToLevels() {
    Disposables += Broker::On<LevelStartedMessage>().Subscribe([this](const LevelStartedMessage& message) {
        _islevelPlayed = true;
        if (!message.isRetry)
            _eventsController->SetChallengeProgressBeforeLevelStart(_eventsController->ChallengeCurrentProgress());
    });
    Disposables += Broker::On<LevelFinishedMessage>().Subscribe([this](const LevelFinishedMessage& message) {
        if (message.isWin) Data().AddLevelAttempt();
    });
}

DuelsData& DuelsFeature::Data() const { return *PersistentDataHandler()->GetData<DuelsData>(); }
const std::string& DuelsFeature::CurrentChallengeType() const { return _eventsController->CurrentChallengeType(); }
const std::string& DuelsFeature::CurrentRewardType() const {
    return _eventsController->CurrentRewards().Reward()->Type();
}

bool DuelsFeature::IsChallengeComplete() const {
    const ChallengeBase* challenge = _eventsController->CurrentChallenge();
    return challenge && challenge->IsKept() && challenge->IsChallengeComplete();
}

// --- the turn

void DuelsFeature::GetEventState(bool& wonTurn, bool& lostTurn) const {
    wonTurn = Data().IsPlayerTurn() ? IsChallengeComplete()
                                    : _duelsOpponent->IsOpponentTurnResponseExpired() && _duelsOpponent->CanWonTurn();
    lostTurn = !wonTurn && (Data().IsPlayerTurn() ? Data().IsTurnExpired() : _duelsOpponent->IsOpponentTurnExpired());
}

void DuelsFeature::FinishTurn(bool turnWon, bool turnLost, Callback onFinishTurn) {
    const auto changeTurn = [=, this] {
        if (turnWon) WinTurn();
        if (turnLost) LoseTurn();
    };
    const auto giveRewards = [this](const RewardDefinition& reward) { AddRewardsToPlayerState(reward); };
    const bool isShown = _uiController->ShowMainScreen(turnWon, turnLost, changeTurn, giveRewards, onFinishTurn);
    if (!isShown && onFinishTurn) onFinishTurn();
}

void DuelsFeature::StartNewEvent() {
    if (!IsEnabled() || Data().IsEventHasStarted()) return;
    _uiController->NamePlayer();
    _eventsController->SetOpponentNChallenge();
    _uiController->ShowMainScreen(false, false, {}, {}, {});
    Data().StartEvent();
    _trackingController->TrackDuelStart();
}

void DuelsFeature::WinTurn() {
    const int timeSpent = _eventsController->TurnDuration() - Data().GetTurnRemainingTime();
    const int attempts = Data().LevelsAttemptsToCompleteChallenge();
    _eventsController->WinTurnChallenge();
    _uiController->UpdateTurnNChallenge();
    _trackingController->TrackTurnEnd(timeSpent, attempts);
}

void DuelsFeature::LoseTurn() {
    _trackingController->TrackDuelEnd(/*win=*/!Data().IsPlayerTurn());
    Data().EndEvent(_eventsController->EventInBetweenTime());
    _uiController->RemoveDuelsButton();
}

void DuelsFeature::AddRewardsToPlayerState(const RewardDefinition& reward) const {
    if (!Data().IsPlayerTurn()) return;
    _rewardsSystem->AddReward(reward, {.location = TransactionLocation::Duels,
                                       .placement = Tracking::TransactionPlacement::duels_popup,
                                       .subPlacement = Tracking::TransactionSubPlacement::from_meta});
}

void DuelsFeature::OnDuelsClicked() {
    bool wonTurn = false, lostTurn = false;
    GetEventState(wonTurn, lostTurn);
    if (wonTurn || lostTurn) return FinishTurn(wonTurn, lostTurn, {});
    _uiController->ShowMainScreen(false, false, {}, {}, {});
}

void DuelsFeature::OnEmojiSent(const std::string& emoji) const { _trackingController->TrackEmojiSent(emoji); }

// --- the first duel

void DuelsFeature::CreateFirstDuel() {
    BreadcrumbsLogger::Log("[DuelsFeature] CreateFirstDuel");
    ResetTutorial();
    ResetOpponentData();
    _uiController->CreateDuelsButton(/*tutorial=*/true, [this] { StartNewEvent(); });
}

bool DuelsFeature::FirsFlowCompleted() const {
    return _tutorialSystem->IsTutorialFinished(_tutorialSequence->TutorialID());
}

// --- back from a level

bool DuelsFeature::CanGiveRewardWhenLevelUp() const {
    if (!_available.Get() || !Data().IsPlayerTurn() || !std::exchange(_islevelPlayed, false)) return false;
    return _eventsController->ChallengeCurrentProgress() != _eventsController->ChallengeProgressBeforeLevelStart();
}

Routine DuelsFeature::GiveRewardWhenLevelUp() {
    const auto* goal = _eventsController->DuelsChallengeData();
    return _uiController->GiveRewardWhenLevelUpCoroutine(
        goal ? goal->GoalSprite() : nullptr, _eventsController->ChallengeProgressBeforeLevelStart(),
        _eventsController->ChallengeCurrentProgress(), _eventsController->ChallengeTotal());
}

// --- for testers

void DuelsFeature::ResetTutorial() const { _tutorialSystem->RemoveTutorial(_tutorialSequence->TutorialID()); }

void DuelsFeature::ResetOpponentData() {
    constexpr int kDay = 86400;
    auto opponent = _persistenceDataSystem->Find("duels_opponent_data");
    if (!opponent) {
        opponent = std::make_shared<DuelsOpponentData>(kDay);
        _persistenceDataSystem->AddAndLoadData(opponent);
    }
    opponent->Reset();
    _persistenceDataSystem->SaveToFiles();
}

void DuelsFeature::ResetDataPrebuild() {
    Feature::ResetDataPrebuild();
    ResetOpponentData();
}

void DuelsFeature::DEBUG_CompleteChallenge() const {
    if (_eventsController) _eventsController->DEBUG_CompleteChallenge();
}
void DuelsFeature::DEBUG_LoseTurn() const {
    if (_eventsController) _eventsController->DEBUG_LoseTurn();
}

// --- on the main screen

bool DuelsCheckTurnsCommand::CanExecute() {
    _turnWon = _turnLost = _startNewEvent = false;
    if (!_feature.IsAvailable().Get() || !_feature.FirsFlowCompleted()) return false;
    if (_feature.Data().IsEventHasStarted()) {
        _feature.GetEventState(_turnWon, _turnLost);
        return _turnWon || _turnLost;
    }
    return _startNewEvent = _feature.Data().IsTimeBetweenEventsExpired();
}

void DuelsCheckTurnsCommand::OnExecute() {
    BreadcrumbsLogger::Log("DuelsCheckTurnsCommand OnExecute ");
    if (!_startNewEvent) return _feature.FinishTurn(_turnWon, _turnLost, [this] { Finish(); });
    _feature.StartNewEvent();
    Finish();
}
