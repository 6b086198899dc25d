#include "features/events/duels/DuelsEventsController.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "features/events/duels/DuelsChallengeData.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsOpponent.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "ui/SettingsData.h"

using namespace Tamber::Data::Remote::Config::Model;

// --- difficulty

DuelsDifficultyController::DuelsDifficultyController(const RemoteSettingsSystem& remoteSettingsSystem)
    : _duelsEasyDifficulty(remoteSettingsSystem.GetConfigModel<RCM_DuelsDifficulty>("easy")),
      _duelsMediumDifficulty(remoteSettingsSystem.GetConfigModel<RCM_DuelsDifficulty>("medium")),
      _duelsHardDifficulty(remoteSettingsSystem.GetConfigModel<RCM_DuelsDifficulty>("hard")) {
    if (!_duelsEasyDifficulty || !_duelsMediumDifficulty || !_duelsHardDifficulty)
        throw std::runtime_error("the difficulty of duels isn't configured");
}

const RCM_DuelsDifficulty& DuelsDifficultyController::GetDifficultySettings(int winStreak) const {
    if (winStreak <= _duelsEasyDifficulty->WinStreak()) return *_duelsEasyDifficulty;
    if (winStreak <= _duelsMediumDifficulty->WinStreak()) return *_duelsMediumDifficulty;
    return *_duelsHardDifficulty;
}

// --- a duel

DuelsEventsController::DuelsEventsController(DuelsData& data, const SettingsData& settingsData,
                                             ChallengesSystem& challengesSystem,
                                             const RemoteSettingsSystem& remoteSettingsSystem)
    : _data(data),
      _settingsData(settingsData),
      _challengesSystem(challengesSystem),
      _duelsSettings(remoteSettingsSystem.GetConfigModel<RCM_Duels>()),
      _duelsDifficultyController(remoteSettingsSystem) {
    const auto isWhole = [](const RCM_DuelsEvents* event) {
        return event->ChallengeType() && event->RewardType() && event->RewardType()->Reward();
    };
    if (!_duelsSettings || _duelsSettings->Events().empty() || !std::ranges::all_of(_duelsSettings->Events(), isWhole))
        throw std::runtime_error("duels aren't configured");
    _data.SetTurnTime(_duelsSettings->TurnDuration());
    SetEventNRewards();
}
DuelsEventsController::~DuelsEventsController() = default;

const RCM_DuelsEvents& DuelsEventsController::GetEvent(int duelIndex) const {
    return *_duelsSettings->Events()[std::size_t(duelIndex) % _duelsSettings->Events().size()];
}

void DuelsEventsController::SetEventNRewards() {
    _currentEventSettings = &GetEvent(_data.DuelEventIndex());
    _currentRewards = _currentEventSettings->RewardType();
}

void DuelsEventsController::SetOpponent(IDuelsOpponent& duelsOpponent) {
    _duelsOpponent = &duelsOpponent;
    if (_data.IsEventAvailable()) SetDuelsChallengeData();
}

void DuelsEventsController::SetOpponentNChallenge() {
    SetEventNRewards();
    const RCM_DuelsDifficulty& difficulty = _duelsDifficultyController.GetDifficultySettings(_data.DuelWinStreak());
    _duelsOpponent->FindOpponent(_data.DuelWinStreak(), _settingsData.PlayerAvatar(), difficulty.WinTurnsMin(),
                                 difficulty.WinTurnsMax(), difficulty.ResponseTimeMin(), difficulty.ResponseTimeMax());
    _data.SetEventTurn(_currentEventSettings->PlayerStartTurn());
    _duelsOpponent->GetData().SetEventTurn(_currentEventSettings->PlayerStartTurn());
    UpdateChallenge();
}

void DuelsEventsController::WinTurnChallenge() {
    _duelsOpponent->GetData().SetEventTurn(!_data.IsPlayerTurn());
    if (!_data.IsPlayerTurn()) _duelsOpponent->GetData().WinTurn();
    _data.WinTurn();
    UpdateChallenge();
}

void DuelsEventsController::FollowClock() {
    _data.FollowClock(EventInBetweenTime());
    _duelsOpponent->GetData().KeepWithinReach();
}

int DuelsEventsController::ChallengeIndex() const {
    return _data.PlayerChallengeIndex() + _duelsOpponent->GetChallengeIndex();
}

const std::string& DuelsEventsController::CurrentChallengeType() const {
    return _currentEventSettings->ChallengeType()->Type();
}

// --- the turn

int DuelsEventsController::Goal() const {
    return _currentEventSettings->ChallengeType()->Goal() +
           _currentEventSettings->ChallengeGoalIncrease() * ChallengeIndex();
}

void DuelsEventsController::UpdateChallenge() {
    if (_data.IsPlayerTurn()) CreateChallenge();
    SetDuelsChallengeData();
}

void DuelsEventsController::CreateChallenge() {
    const RCM_ChallengeDef& asked = *_currentEventSettings->ChallengeType();
    _currentChallenge = _challengesSystem.CreateChallenge(asked.Type(), Goal(), asked.IconName(), asked.ExtraParamInt(),
                                                          asked.ExtraParamString());
    _data.SetDuelChallengeId(_currentChallenge ? _currentChallenge->ChallengeID() : -1);
}

// If the record of challenges has lost it, the turn begins anew.
void DuelsEventsController::SetCurrentChallenge() {
    if (!_currentChallenge && _data.DuelChallengeId() != -1)
        _currentChallenge = _challengesSystem.GetChallengeByID(_data.DuelChallengeId());
    if (!_currentChallenge) CreateChallenge();
}

// What the player was once asked for holds, though the configuration may have changed since.
void DuelsEventsController::SetDuelsChallengeData() {
    if (_data.IsPlayerTurn()) {
        SetCurrentChallenge();
        if (_currentChallenge)
            _duelsChangeData =
                std::make_unique<DuelsPlayerChallengeData>(*_currentChallenge, _currentChallenge->Data().Goal());
        else  // nobody counts that kind: the duel is lost in the end, and the next one comes
            _duelsChangeData = std::make_unique<::DuelsChallengeData>("", nullptr, Goal());
        return;
    }
    const RCM_ChallengeDef& asked = *_currentEventSettings->ChallengeType();
    const auto [text, sprite] = _challengesSystem.GetChallengeVisualInfo(asked.Type(), asked.ExtraParamInt(),
                                                                         asked.ExtraParamString(), asked.IconName());
    _duelsChangeData =
        std::make_unique<DuelsOpponentChallengeData>(_duelsOpponent->GetData(), TurnDuration(), text, sprite, Goal());
}

int DuelsEventsController::ChallengeCurrentProgress() const {
    return _duelsChangeData ? _duelsChangeData->GetProgress() : 0;
}
int DuelsEventsController::ChallengeTotal() const { return _duelsChangeData ? _duelsChangeData->GoalTotal() : 1; }

// --- times

int DuelsEventsController::TurnDuration() const { return _duelsSettings->TurnDuration(); }
int DuelsEventsController::BonusTimeDuration() const { return _duelsSettings->BonusTimeDuration(); }
int DuelsEventsController::EventInBetweenTime() const { return _duelsSettings->EventInBetweenTime(); }

// --- for testers

void DuelsEventsController::DEBUG_CompleteChallenge() {
    if (!_data.IsPlayerTurn())
        _duelsOpponent->GetData().AnswerNow();
    else if (_currentChallenge)
        _currentChallenge->ForceComplete();
}

void DuelsEventsController::DEBUG_LoseTurn() {
    _data.EndTurnTime();
    if (!_data.IsPlayerTurn()) _duelsOpponent->GetData().FailNow();
}

void DuelsEventsController::DEBUG_PassTurnHours(int extraTimerSecs) { _duelsOpponent->PassTurnHours(extraTimerSecs); }
