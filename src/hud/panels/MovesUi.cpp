/*
 * Shows the moves that are left by two labels, the old number and the one that replaces it, or by
 * a sprite from 1000 on. Changes go through SetMoves, which hands over the labels and, if asked,
 * lets PlayCounter trigger the animation. In fast mode PlayCounter also sets the speed by the time
 * since the last change.
 */
#include "hud/panels/MovesUi.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "engine/ui/graphics/Label.h"
#include "level/flow/LevelSnapshot.h"

REGISTER_COMPONENT(MovesUi);

using GlobalGameMessages::GameplayMessages::MultiLevelRoomTransitionMessage;

namespace {
constexpr AnimatorName kUpdateCounter = "UpdateCounter", kUpdateCounterFast = "UpdateCounterFast",
                       kSpeedMultiplier = "speedMultiplier", kPunch = "Punch";
constexpr float kFastStep = 0.2f;
}  // namespace

void MovesUi::Start() {
    // Hidden when a room transition starts; when it ends, the sprite returns only for infinite
    // moves.
    _disposable += Broker::On<MultiLevelRoomTransitionMessage>().Subscribe(
        [this](const auto& message) { _infiniteSprite->SetActive(!message.isStarting && _moves >= kInfiniteMoves); });
}

int MovesUi::SetRemainingMoves(bool animated) {
    const int remaining = _levelSnapshot->RemainingMoves();
    SetMoves(remaining, animated);
    return remaining;
}

void MovesUi::SetMoves(int moves, bool animated) {
    _moves = moves;
    const bool isInfinite = moves >= kInfiniteMoves;
    _infiniteSprite->SetActive(isInfinite);
    _movesText->Owner().SetActive(!isInfinite);
    _movesTextNext->Owner().SetActive(!isInfinite);
    if (isInfinite) return;

    // From 12 to 11 the first label takes the 12 and the second the 11; without animation both end
    // at 11.
    _movesText->SetText(_movesTextNext->text);
    _movesTextNext->SetText(fmt::to_string(moves));
    if (animated)
        PlayCounter();
    else
        _movesText->SetText(_movesTextNext->text);
}

// Updates that follow each other fast are shown faster, so that each is seen.
void MovesUi::PlayCounter() {
    if (_isFast) {
        const auto elapsed = float(Clock::Now() - _lastMoveSetTime);
        const bool isInARow = _lastMoveSetTime >= 0 && elapsed < 1;
        // Two changes 0.05 seconds apart play at 0.2 / 0.05 = 4 times the speed; from 0.2 seconds
        // on it stays at 1. The lower limit avoids a division by zero.
        _movesAnimator->SetNumber(kSpeedMultiplier,
                                  isInARow ? std::max(1.f, kFastStep / std::max(elapsed, 0.001f)) : 1);
        _lastMoveSetTime = Clock::Now();
    }
    const AnimatorName trigger = _isFast ? kUpdateCounterFast : kUpdateCounter;
    _movesAnimator->ResetTrigger(trigger);
    _movesAnimator->SetTrigger(trigger);
}

void MovesUi::SetAnimationSpeed(bool isFast) { _isFast = isFast; }
void MovesUi::SetPunchEffect() { _movesAnimator->SetTrigger(kPunch); }
