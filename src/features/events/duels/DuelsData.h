#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/time/GivenTime.h"

// Where the player stands with duels: whose turn it is in the running one, until when, and how many he has won.
class DuelsData : public JsonComposedPersistentData {
public:
    DuelsData() : JsonComposedPersistentData("duels_data") {}

    int DuelEventIndex() const { return _duelEventIndex; }  // duels that have ended
    int DuelWinStreak() const { return _duelWinStreak; }    // duels that he has won, whatever lay between them
    int DuelChallengeId() const { return _duelChallengeId; }
    void SetDuelChallengeId(int id) { Change(_duelChallengeId, id); }
    int LevelsAttemptsToCompleteChallenge() const { return _levelsAttemptsToCompleteChallenge; }
    void AddLevelAttempt() { Change(_levelsAttemptsToCompleteChallenge, _levelsAttemptsToCompleteChallenge + 1); }
    bool IsEventAvailable() const { return _isEventAvailable; }
    bool IsEventHasStarted() const { return _isEventHasStarted; }
    int PlayerChallengeIndex() const { return _playerChallengeIndex; }  // turns that he has completed

    // --- the turn; after a duel it names the winner
    bool IsPlayerTurn() const { return _isPlayerTurnReactive.Get(); }
    const Reactive<bool>& IsPlayerTurnReactive() const { return _isPlayerTurnReactive; }
    bool IsTurnExpired() const;
    int GetTurnRemainingTime() const;
    bool IsTimeBetweenEventsExpired() const;
    void SetTurnTime(int seconds) { _turnTime = seconds; }

    void StartEvent();
    void SetEventTurn(bool isPlayerTurn);
    void WinTurn();                         // whoever has it
    void EndEvent(int timeBetweenEvents);   // whoever has the turn has lost
    void AddExtraTime(int extraTimerSecs);  // or takes it away
    void FollowClock(int timeBetweenEvents);

    // --- for testers
    bool IsDebugLocalNotificationsEnabled() const { return _isDebugLocalNotificationsEnabled; }
    void SetDebugLocalNotificationsEnabled(bool isEnabled) { _isDebugLocalNotificationsEnabled = isEnabled; }
    void EndTurnTime() { Change(_turn, {}); }
    void EndTimeBetweenEvents() { Change(_timeBetweenEventsTimeStampSecs, 0); }

    void InternalReset() override;

    FIELDS_OF(JsonComposedPersistentData, _duelEventIndex, _duelWinStreak, _duelChallengeId,
              _levelsAttemptsToCompleteChallenge, _isEventAvailable, _isEventHasStarted, _isPlayerTurnReactive,
              _playerChallengeIndex, (_turn.end, "_turnExpirationTimeStampSecs"), _timeBetweenEventsTimeStampSecs,
              (_turn.beginning, "_turnStartTimeStampSecs"), (_turn.setBack, "_turnSetBackSecs"))

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    static constexpr GivenTime kNoTurn{.end = -1};

    int _duelEventIndex = 0, _duelWinStreak = 0;
    int _duelChallengeId = -1;
    int _levelsAttemptsToCompleteChallenge = 0;
    bool _isEventAvailable = false, _isEventHasStarted = false;
    Reactive<bool> _isPlayerTurnReactive{true};
    int _playerChallengeIndex = 0;
    GivenTime _turn = kNoTurn;
    std::int64_t _timeBetweenEventsTimeStampSecs = -1;

    bool _isDebugLocalNotificationsEnabled = false;
    int _turnTime = 0;
};

// Whom the player meets in his duel, how much he is able to do, and when he will have done it.
class DuelsOpponentData : public JsonComposedPersistentData {
public:
    static constexpr int kHalfHour = 1800;

    explicit DuelsOpponentData(int turnTime) : JsonComposedPersistentData("duels_opponent_data"), _turnTime(turnTime) {}

    void SetOpponent(std::string name, std::string avatar, int winTurns, int responseTurnTimeMin,
                     int responseTurnTimeMax);
    void ResetOpponent();
    const std::string& OpponentName() const { return _opponentName; }
    const std::string& OpponentAvatar() const { return _opponentAvatar; }
    int OpponentWinTurnsCap() const { return _opponentWinTurnsCap; }
    int OpponentChallengeIndex() const { return _opponentChallengeIndex; }  // turns that he has completed

    // --- his turn
    void SetEventTurn(bool isPlayerTurn);
    void WinTurn();
    bool CanWonTurn() const { return _opponentCurrentWinTurns < _opponentWinTurnsCap; }
    bool IsOpponentTurnResponseExpired() const;
    bool IsTurnExpired() const;
    int OpponentTurnResponseTime() const { return _opponentTurnResponseTime; }
    int GetOpponentTurnResponseRemainingTime() const;
    int GetTurnRemainingTime() const;
    void KeepWithinReach();

    // --- for testers
    void AnswerNow() { Change(_opponentTurnResponseTimeStampSecs, 0); }
    void FailNow();
    void PassSeconds(int seconds);

    void InternalReset() override { ResetOpponent(); }

    FIELDS_OF(JsonComposedPersistentData, _opponentName, _opponentAvatar, _opponentCurrentWinTurns,
              _opponentWinTurnsCap, _opponentResponseTurnTimeMin, _opponentResponseTurnTimeMax, _opponentChallengeIndex,
              _opponentTurnResponseTime, _opponentTurnResponseTimeStampSecs, _opponentTurnExpirationTimeStampSecs)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    std::string _opponentName, _opponentAvatar;
    int _opponentCurrentWinTurns = 0, _opponentWinTurnsCap = 0;
    int _opponentResponseTurnTimeMin = 0, _opponentResponseTurnTimeMax = 0;
    int _opponentChallengeIndex = 0;
    int _opponentTurnResponseTime = 0;
    std::int64_t _opponentTurnResponseTimeStampSecs = -1, _opponentTurnExpirationTimeStampSecs = -1;

    int _turnTime;
};
