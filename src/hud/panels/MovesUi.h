#pragma once
#include "engine/animation/Animator.h"

class Label;
class LevelSnapshot;

// The counter of the moves that are left.
class MovesUi : public Component {
public:
    static constexpr int kInfiniteMoves = 1000;  // from here on no number is shown

    int SetRemainingMoves(bool animated);  // gives them
    void SetMoves(int moves, bool animated);
    void SetAnimationSpeed(bool isFast);
    void SetPunchEffect();

    int Moves() const { return _moves; }
    SceneObject& TextRootTransform() const { return *textRootTransform; }  // where moves fly to and from

    FIELDS(_movesText, _movesTextNext, _infiniteSprite, _movesAnimator, textRootTransform, _levelSnapshot)

protected:
    void Start() override;

private:
    void PlayCounter();

    Link<Label> _movesText, _movesTextNext;  // what is shown, and what takes its place
    Link<SceneObject> _infiniteSprite;
    Link<Animator> _movesAnimator;
    Link<SceneObject> textRootTransform;
    Link<LevelSnapshot> _levelSnapshot;

    Subscriptions _disposable;
    int _moves = 0;
    bool _isFast = false;
    double _lastMoveSetTime = -1;
};
