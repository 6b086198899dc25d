/*
 * Keeps the current state of a piece together with the one before it, so that a reservation can be
 * undone. It points to the definition without owning it, so the definition must outlive it.
 */
#include "pieces/PieceLogic.h"

#include "engine/base/Clock.h"

PieceLogic::PieceLogic(const PieceDefinition& definition) : _def(&definition), _bornTime(Clock::Now()) {}

double PieceLogic::TimeAlive() const { return Clock::Now() - _bornTime; }

bool PieceLogic::CanAct() const {
    constexpr int kHighest = 2048;
    // Compares the number without its letter, so 2048K is held back like 2048, while 4K can act.
    return (IsIdle() || IsFalling()) && PieceValue().PieceValueInScale() < kHighest;
}

std::string PieceLogic::GetCurrentStateAsString() const {
    switch (_currentPieceState) {
        case States::IDLE: return "IDLE";
        case States::IN_SHOOTER: return "IN_SHOOTER";
        case States::RESERVED: return _reservedReasons.empty() ? "" : _reservedReasons.back();
        case States::UI: return "UI";
        case States::FALLING_AFTER_SHOOT: return "FALLING";
        case States::DISAPPEAR: return "DISAPPEAR";
        case States::EATEN: return "EATEN";
    }
    return "";
}

void PieceLogic::SetState(States state) { _lastPieceState = std::exchange(_currentPieceState, state); }

void PieceLogic::SetFalling() {
    SetState(States::FALLING_AFTER_SHOOT);
    // Age counts from the shot from here on.
    _bornTime = Clock::Now();
}

void PieceLogic::Reserve(const std::string& reason) {
    // A second reason must not set the state again, or RESERVED would replace the state to return
    // to.
    if (_currentPieceState != States::RESERVED) SetState(States::RESERVED);
    _reservedReasons.push_back(reason);
}

void PieceLogic::UnReserve(const std::string& reason) {
    const auto held = std::ranges::find(_reservedReasons, reason);
    if (held == _reservedReasons.end()) return;
    // Erases one entry only, so a reason given twice must be released twice.
    _reservedReasons.erase(held);
    // One that was eaten or disappears meanwhile stays so.
    if (_reservedReasons.empty() && _currentPieceState == States::RESERVED)
        std::swap(_currentPieceState, _lastPieceState);
}
