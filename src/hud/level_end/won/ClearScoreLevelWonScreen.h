#pragma once
#include "hud/level_end/won/ClearScoreStars.h"
#include "hud/level_end/won/LevelWonScreen.h"

// The level is won, and its score and the moves left fill the stars.
class ClearScoreLevelWonScreen : public LevelWonScreen, protected ClearScoreStars {
public:
    void DEBUG_PlayScoreToStarsAnim();

    FIELDS_OF(LevelWonScreen, _clearScoreEndLevelSequence, _stars, _currentLevelSnapshot, _scoreText)

protected:
    void OnInit() override;
    void OnUpdate() override { CountUp(); }
    void OnIdleEvent() override;
    void ShowStars() override {}
    void UpdateButtonsState() override {}  // at the end, when the stars are filled
    void OnAddStartRvEvent() override;
    void OnAddStartEvent() override;
    void OnCloseClicked() override;

private:
    void OnStarFilled();
};
