#include "features/events/duels/DuelsData.h"

#include "core/time/GameTime.h"
#include "engine/base/Random.h"

namespace {
std::int64_t Now() { return GameTime::CurrentGameTimeTimestamp(); }
bool IsDue(std::int64_t time) { return time <= Now(); }  // he loses nothing by it: no server must confirm it
int SecondsUntil(std::int64_t time) { return int(std::max<std::int64_t>(time - Now(), 0)); }
}  // namespace

// --- the player

bool DuelsData::IsTurnExpired() const { return GameTime::HasPassed(_turn.end); }
int DuelsData::GetTurnRemainingTime() const { return SecondsUntil(_turn.end); }
bool DuelsData::IsTimeBetweenEventsExpired() const { return IsDue(_timeBetweenEventsTimeStampSecs); }

void DuelsData::StartEvent() {
    Change(_isEventHasStarted, true);
    Change(_isEventAvailable, true);
    SetEventTurn(IsPlayerTurn());
}

void DuelsData::SetEventTurn(bool isPlayerTurn) {
    Change(_turn, {Now(), Now() + _turnTime});
    Change(_isPlayerTurnReactive, isPlayerTurn);
}

void DuelsData::WinTurn() {
    if (!IsPlayerTurn()) return SetEventTurn(true);
    Change(_levelsAttemptsToCompleteChallenge, 0);
    Change(_playerChallengeIndex, _playerChallengeIndex + 1);
    SetEventTurn(false);
}

void DuelsData::EndEvent(int timeBetweenEvents) {
    const bool isWonByPlayer = !IsPlayerTurn();
    if (isWonByPlayer) Change(_duelWinStreak, _duelWinStreak + 1);
    Change(_duelEventIndex, _duelEventIndex + 1);
    Change(_duelChallengeId, -1);
    Change(_playerChallengeIndex, 0);
    Change(_isEventAvailable, false);
    Change(_isEventHasStarted, false);
    Change(_turn, kNoTurn);
    Change(_timeBetweenEventsTimeStampSecs, Now() + timeBetweenEvents);
    Change(_isPlayerTurnReactive, isWonByPlayer);
}

// His duel may still be shown when the turn is over.
void DuelsData::AddExtraTime(int extraTimerSecs) {
    Change(_turn.end, (IsTurnExpired() ? Now() : _turn.end) + extraTimerSecs);
}

// A clock that was ahead lets nobody wait for the next duel for longer than he would from now on.
void DuelsData::FollowClock(int timeBetweenEvents) {
    const std::int64_t now = Now();
    if (_turn.FollowClock()) SetDirty();
    if (_timeBetweenEventsTimeStampSecs > now + timeBetweenEvents)
        Change(_timeBetweenEventsTimeStampSecs, now + timeBetweenEvents);
}

void DuelsData::InternalReset() {
    _duelEventIndex = _duelWinStreak = _levelsAttemptsToCompleteChallenge = _playerChallengeIndex = 0;
    _duelChallengeId = -1;
    _isEventAvailable = _isEventHasStarted = _isDebugLocalNotificationsEnabled = false;
    _turn = kNoTurn;
    _timeBetweenEventsTimeStampSecs = -1;
    _isPlayerTurnReactive.Set(true);
}

// --- the opponent

void DuelsOpponentData::SetOpponent(std::string name, std::string avatar, int winTurns, int responseTurnTimeMin,
                                    int responseTurnTimeMax) {
    Change(_opponentName, std::move(name));
    Change(_opponentAvatar, std::move(avatar));
    Change(_opponentWinTurnsCap, winTurns);
    Change(_opponentResponseTurnTimeMin, responseTurnTimeMin);
    Change(_opponentResponseTurnTimeMax, responseTurnTimeMax);
    Change(_opponentTurnResponseTimeStampSecs, -1);
    Change(_opponentChallengeIndex, 0);
    Change(_opponentCurrentWinTurns, 0);
}

void DuelsOpponentData::ResetOpponent() { SetOpponent("", "", 0, 0, 0); }

void DuelsOpponentData::SetEventTurn(bool isPlayerTurn) {
    Change(_opponentTurnExpirationTimeStampSecs, Now() + _turnTime);
    if (isPlayerTurn) return;
    Change(_opponentTurnResponseTime, Random::Range(_opponentResponseTurnTimeMin, _opponentResponseTurnTimeMax));
    Change(_opponentTurnResponseTimeStampSecs, Now() + _opponentTurnResponseTime);
}

void DuelsOpponentData::WinTurn() {
    Change(_opponentChallengeIndex, _opponentChallengeIndex + 1);
    Change(_opponentCurrentWinTurns, _opponentCurrentWinTurns + 1);
}

bool DuelsOpponentData::IsOpponentTurnResponseExpired() const { return IsDue(_opponentTurnResponseTimeStampSecs); }
bool DuelsOpponentData::IsTurnExpired() const { return IsDue(_opponentTurnExpirationTimeStampSecs); }
int DuelsOpponentData::GetOpponentTurnResponseRemainingTime() const {
    return SecondsUntil(_opponentTurnResponseTimeStampSecs);
}
int DuelsOpponentData::GetTurnRemainingTime() const { return SecondsUntil(_opponentTurnExpirationTimeStampSecs); }

void DuelsOpponentData::KeepWithinReach() {
    const std::int64_t now = Now();
    if (_opponentTurnExpirationTimeStampSecs > now + _turnTime)
        Change(_opponentTurnExpirationTimeStampSecs, now + _turnTime);
    if (_opponentTurnResponseTimeStampSecs > now + _opponentTurnResponseTime)
        Change(_opponentTurnResponseTimeStampSecs, now + _opponentTurnResponseTime);
}

void DuelsOpponentData::FailNow() {
    Change(_opponentTurnExpirationTimeStampSecs, 0);
    Change(_opponentTurnResponseTimeStampSecs, 0);
    Change(_opponentCurrentWinTurns, _opponentWinTurnsCap);
}

void DuelsOpponentData::PassSeconds(int seconds) {
    Change(_opponentTurnResponseTimeStampSecs, _opponentTurnResponseTimeStampSecs + seconds);
    Change(_opponentTurnExpirationTimeStampSecs, _opponentTurnExpirationTimeStampSecs + seconds);
}
