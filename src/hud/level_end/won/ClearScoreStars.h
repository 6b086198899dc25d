#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class ClearScoreEndLevelSequence;
class ClearScoreLevelWonScreenStar;
class Label;
class LevelSnapshot;

// The part of a won screen in which the score and the moves left fly into three stars and fill them.
class ClearScoreStars {
protected:
    ~ClearScoreStars() = default;

    void InitStars(const std::function<void()>& onStarFilled);
    void FillStars(std::function<void()> onDone);  // once at a time
    void CountUp();                                // each frame
    void FillEarnedStars(int earned);              // that have missed some of their points
    void FillNextStar();                           // which a video gave
    void EndFilling(int earned);                   // at once: the screen closes
    void DEBUG_ResetStars();

    Link<ClearScoreEndLevelSequence> _clearScoreEndLevelSequence;
    std::vector<Link<ClearScoreLevelWonScreenStar>> _stars;
    Link<LevelSnapshot> _currentLevelSnapshot;
    Link<Label> _scoreText;

private:
    void OnProjectileFXReached(float fill, int starIndex);
    void MovesToStars();
    void OnDone();

    std::function<void()> _onDone;  // while they are being filled
    float _scoreShown = 0;
};
