#pragma once
#include <string>
#include <vector>

#include "pieces/PieceDefinition.h"

// What a piece may do now: lie on the board, wait in the launcher, fall, or be held by something that plays with it.
class PieceLogic : public Object {
public:
    enum class States { IDLE, IN_SHOOTER, RESERVED, UI, FALLING_AFTER_SHOOT, DISAPPEAR, EATEN };
    enum class StickStates { REGULAR, STICKED, UNSTICKING };
    static constexpr const char* ReservedReason = "LoadingLevel";

    explicit PieceLogic(const PieceDefinition& definition);

    int PieceId() const { return _def->Id(); }
    const ::PieceValue& PieceValue() const { return _def->PieceValue(); }
    int PieceTier() const { return PieceValue().GetTierGlobal(); }
    double BornTime() const { return _bornTime; }
    double TimeAlive() const;

    States CurrentState() const { return _currentPieceState; }
    bool IsIdle() const { return _currentPieceState == States::IDLE; }
    bool IsInShooter() const { return _currentPieceState == States::IN_SHOOTER; }
    bool IsFalling() const { return _currentPieceState == States::FALLING_AFTER_SHOOT; }
    bool IsTakenAway() const { return _currentPieceState == States::DISAPPEAR; }  // which counts for nothing
    bool WasFalling() const { return _lastPieceState == States::FALLING_AFTER_SHOOT; }
    bool IsEaten() const { return _currentPieceState == States::EATEN; }
    bool IsPlayable() const { return _currentPieceState != States::UI && _currentPieceState != States::DISAPPEAR; }
    bool IsReadyToCompleteLevel() const { return IsIdle() || IsInShooter(); }
    bool CanAct() const;  // free, and below 2048
    StickStates LastStickState() const { return _lastStickState; }
    std::string GetCurrentStateAsString() const;  // of a reserved one the reason

    void SetState(States state);
    void InShooter() { SetState(States::IN_SHOOTER); }
    void SetFalling();
    void FinishFalling() { SetState(States::IDLE); }
    void InitForUi() { SetState(States::UI); }
    void ResetFromUi() { SetState(States::IDLE); }
    void SetDisappearState() { SetState(States::DISAPPEAR); }
    void SetEatenState() { SetState(States::EATEN); }
    void SetStickState(StickStates state) { _lastStickState = state; }

    // Several reasons may hold a piece; when the last one lets go it is what it was before. Letting go for a reason
    // that doesn't hold it changes nothing.
    void Reserve(const std::string& reason);
    void UnReserve(const std::string& reason);
    void EnterLoadingState() { Reserve(ReservedReason); }
    void ExitLoadingState() { UnReserve(ReservedReason); }

private:
    States _currentPieceState = States::IDLE, _lastPieceState = States::IDLE;
    StickStates _lastStickState = StickStates::REGULAR;
    std::vector<std::string> _reservedReasons;
    const PieceDefinition* _def;
    double _bornTime = 0;
};
