#pragma once
#include <functional>

#include "engine/streams/Subscription.h"
#include "level/board/LevelBoardPart.h"

class Animator;
class LevelGoalsData;
class Piece;
class PiecesManager;

// A room of a level that has several. Its floor is a bridge over the shaft to the next room, and a lock keeps it shut.
class LongLevelBoardPart : public LevelBoardPart {
public:
    enum class LongLevelBoardType { DEFAULT, FIRST, LAST, LASTANDONLY };

    void Init(PiecesManager& piecesManager, std::function<void()> onLongLevelBoardCompleted, LongLevelBoardType type,
              const LevelGoalsData& roomGoals);
    float GetBoardPartLength() const { return _lengthIndicator->LocalScale().y; }  // to the next room
    void OnCameraTransitionOver(std::function<void()> callback);                   // once its entrance is shut
    bool HasLock() const { return _myLock.Get(); }
    int BallsLeftToEat() const;  // for the lock; 0 of one that waits for the goals

    FIELDS_OF(LevelBoardPart, _bridgeAnimator, _lengthIndicator, _lockSpawn, _fallHelpers, _myAnimator)
    METHODS(OnHideAnimationDone)

private:
    void CreateLock(PiecesManager& piecesManager, const LevelGoalsData& roomGoals);
    void NotifyOfRemoval(const Ref<Piece>& piece);
    void OnHideAnimationDone();

    Link<Animator> _bridgeAnimator, _myAnimator;
    Link<SceneObject> _lengthIndicator, _lockSpawn, _fallHelpers;
    std::function<void()> _onLongLevelBoardCompleted, _onHideAniamtionDone;
    Ref<Piece> _myLock;
    Subscription _disposable;
};
