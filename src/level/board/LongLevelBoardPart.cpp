/*
 * Runs one room from its lock to its removal. Init makes the lock and listens for removed pieces;
 * once the lock is among them, the bridge opens, the room is set to be destroyed and the level is
 * told. Separately, OnCameraTransitionOver plays the hide animation, whose end event calls
 * OnHideAnimationDone and through it the waiting callback.
 */
#include "level/board/LongLevelBoardPart.h"

#include "core/messages/GameplayMessages.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/streams/Broker.h"
#include "layers/eaters/kinds/PieceLayerLock.h"
#include "level/data/format/LevelGoalsData.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(LongLevelBoardPart);
AWAITS_EVENTS(LongLevelBoardPart, "OnHideAnimationDone");

using GlobalGameMessages::GameplayMessages::PieceRemovedMessage;

void LongLevelBoardPart::Init(PiecesManager& piecesManager, std::function<void()> onLongLevelBoardCompleted,
                              LongLevelBoardType type, const LevelGoalsData& roomGoals) {
    if (!_myAnimator) _myAnimator = Owner().GetComponent<Animator>();
    switch (type) {
        // Both kinds of last room leave here, without lock, subscription or callback. HasLock
        // stays false for them and they never report completion.
        case LongLevelBoardType::LASTANDONLY: return _myAnimator->SetTrigger("LastBoardAndHideInstant");
        case LongLevelBoardType::LAST: return _myAnimator->SetTrigger("LastBoard");
        case LongLevelBoardType::FIRST: _myAnimator->SetTrigger("FirstBoard"); break;
        case LongLevelBoardType::DEFAULT: break;
    }
    CreateLock(piecesManager, roomGoals);
    _onLongLevelBoardCompleted = std::move(onLongLevelBoardCompleted);
    _disposable = Broker::On<PieceRemovedMessage>().Subscribe(
        [this](const PieceRemovedMessage& message) { NotifyOfRemoval(message.piece); });
}

// Where one goal asks for plain balls alone, the lock eats as many; any other waits for the goals of its room.
void LongLevelBoardPart::CreateLock(PiecesManager& piecesManager, const LevelGoalsData& roomGoals) {
    PieceDefinition definition(-1);
    auto& lock = definition.AddLayerDef<PieceLayerBallEaterDef>();
    lock.Setup(true);
    if (roomGoals.IsSingleMergeGoal()) {
        const GoalDefinition& goal = roomGoals.Goals().front();
        // The lock gets one entry for each ball: a goal of 12 balls of value 4 gives twelve 4s. An
        // amount of 0 still gives one entry, so the lock has something to eat.
        lock.BallsToEat().assign(std::max(goal.Amount(), 1), goal.PieceDef().PieceValue());
    } else {
        lock.SetAsRoomLock(true);
    }
    _myLock = piecesManager.CreateNoNotifiedPiece(definition, _lockSpawn->Position());
}

int LongLevelBoardPart::BallsLeftToEat() const {
    const auto* lock = _myLock ? _myLock->PieceLayers().GetActiveLayer<PieceLayerLock>() : nullptr;
    return lock ? lock->Lives() : 0;
}

void LongLevelBoardPart::NotifyOfRemoval(const Ref<Piece>& piece) {
    constexpr double kUntilGone = 5;
    // The message comes for other pieces as well. The null check keeps an empty reference from
    // matching an empty _myLock.
    if (!piece || piece != _myLock) return;
    _disposable.End();
    // Cleared before the callback runs, so HasLock is already false for whoever asks from there.
    _myLock = nullptr;
    if (_bridgeAnimator) _bridgeAnimator->SetTrigger("open");
    if (_fallHelpers) _fallHelpers->SetActive(true);
    Owner().DestroyAfter(kUntilGone);
    // The stored callback is emptied before it is called, so it runs once at most.
    if (const auto completed = std::exchange(_onLongLevelBoardCompleted, {})) completed();
}

void LongLevelBoardPart::OnCameraTransitionOver(std::function<void()> callback) {
    // Stored before the trigger, so it is in place when the animation event arrives.
    _onHideAniamtionDone = std::move(callback);
    _myAnimator->SetTrigger("Hide");
}

void LongLevelBoardPart::OnHideAnimationDone() {
    if (const auto done = std::exchange(_onHideAniamtionDone, {})) done();
}
