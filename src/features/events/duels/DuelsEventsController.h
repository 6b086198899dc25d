#pragma once
#include <memory>

#include "engine/base/Ref.h"

class ChallengeBase;
class ChallengesSystem;
class DuelsChallengeData;
class DuelsData;
class IDuelsOpponent;
class RemoteSettingsSystem;
class SettingsData;
namespace Tamber::Data::Remote::Config::Model {
class RCM_Duels;
class RCM_DuelsDifficulty;
class RCM_DuelsEvents;
class RCM_DuelsRewards;
}  // namespace Tamber::Data::Remote::Config::Model

// How good an opponent the player gets: better ones, the more duels he has won.
class DuelsDifficultyController {
public:
    using RCM_DuelsDifficulty = Tamber::Data::Remote::Config::Model::RCM_DuelsDifficulty;

    explicit DuelsDifficultyController(const RemoteSettingsSystem& remoteSettingsSystem);
    const RCM_DuelsDifficulty& GetDifficultySettings(int winStreak) const;

private:
    const RCM_DuelsDifficulty *_duelsEasyDifficulty, *_duelsMediumDifficulty, *_duelsHardDifficulty;
};

// The rules of a duel: what it is about and what it pays, whom the player meets, and what each turn asks of whoever has
// it, more with every turn.
class DuelsEventsController {
public:
    using RCM_Duels = Tamber::Data::Remote::Config::Model::RCM_Duels;
    using RCM_DuelsEvents = Tamber::Data::Remote::Config::Model::RCM_DuelsEvents;
    using RCM_DuelsRewards = Tamber::Data::Remote::Config::Model::RCM_DuelsRewards;

    DuelsEventsController(DuelsData& data, const SettingsData& settingsData, ChallengesSystem& challengesSystem,
                          const RemoteSettingsSystem& remoteSettingsSystem);
    ~DuelsEventsController();

    void SetOpponent(IDuelsOpponent& duelsOpponent);
    IDuelsOpponent& DuelsOpponent() const { return *_duelsOpponent; }

    // --- a duel
    void SetOpponentNChallenge();  // a new one
    void WinTurnChallenge();       // whoever has the turn has done it
    void FollowClock();            // when it has gone back, or is right again
    int ChallengeIndex() const;    // turns that both have completed
    const RCM_DuelsEvents& GetEvent(int duelIndex) const;
    const RCM_DuelsRewards& CurrentRewards() const { return *_currentRewards; }
    const std::string& CurrentChallengeType() const;

    // --- the turn
    const ::DuelsChallengeData* DuelsChallengeData() const { return _duelsChangeData.get(); }  // none without a duel
    ChallengeBase* CurrentChallenge() const { return _currentChallenge.Get(); }                // the player's
    int ChallengeCurrentProgress() const;
    int ChallengeTotal() const;
    int ChallengeProgressBeforeLevelStart() const { return _progressBeforeLevelStart; }
    void SetChallengeProgressBeforeLevelStart(int progress) { _progressBeforeLevelStart = progress; }

    // --- in seconds
    int TurnDuration() const;
    int BonusTimeDuration() const;
    int EventInBetweenTime() const;

    // --- for testers
    void DEBUG_CompleteChallenge();
    void DEBUG_LoseTurn();
    void DEBUG_PassTurnHours(int extraTimerSecs);

private:
    void SetEventNRewards();
    void UpdateChallenge();
    void SetDuelsChallengeData();
    void SetCurrentChallenge();
    void CreateChallenge();
    int Goal() const;

    DuelsData& _data;
    const SettingsData& _settingsData;
    ChallengesSystem& _challengesSystem;
    const RCM_Duels* _duelsSettings;
    DuelsDifficultyController _duelsDifficultyController;
    IDuelsOpponent* _duelsOpponent = nullptr;

    const RCM_DuelsEvents* _currentEventSettings = nullptr;
    const RCM_DuelsRewards* _currentRewards = nullptr;
    Ref<ChallengeBase> _currentChallenge;
    std::unique_ptr<::DuelsChallengeData> _duelsChangeData;
    int _progressBeforeLevelStart = 0;
};
