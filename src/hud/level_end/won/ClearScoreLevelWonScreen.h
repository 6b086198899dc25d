#pragma once
#include "hud/level_end/won/LevelWonScreen.h"

class ClearScoreEndLevelSequence;
class ClearScoreLevelWonScreenStar;
class LevelSnapshot;

// The level is won, and its score and the moves left fill the stars.
class ClearScoreLevelWonScreen : public LevelWonScreen {
public:
    void DEBUG_PlayScoreToStarsAnim();

    FIELDS_OF(LevelWonScreen, _clearScoreEndLevelSequence, _stars, _currentLevelSnapshot, _scoreText)

protected:
    void OnInit() override;
    void OnUpdate() override { CountUp(); }
    void OnIdleEvent() override;
    void ShowStars() override {}
    void UpdateButtonsState() override {}  // the sequence does, at its end
    void OnAddStartRvEvent() override;
    void OnAddStartEvent() override;
    void OnCloseClicked() override;

private:
    void OnProjectileFXReached(float fill, int starIndex);
    void OnScoreToStarsDone();
    void OnExtraMovesToStarsDone();
    void OnStarFilled();
    void GiveFinalStars();
    void CountUp();

    Link<ClearScoreEndLevelSequence> _clearScoreEndLevelSequence;
    std::vector<Link<ClearScoreLevelWonScreenStar>> _stars;
    Link<LevelSnapshot> _currentLevelSnapshot;
    Link<Label> _scoreText;
    float _scoreShown = 0;
};
