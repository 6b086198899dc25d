#pragma once
#include "engine/scene/SceneObject.h"

class Animator;
class GameScoreSystem;
class Label;
class PlayerData;
class TutorialSystem;

// The number of the level on the play button. After a won level it still shows the old one for a moment, as long as the
// earned stars take to arrive, and then jumps to the new one.
class LevelLabel : public Component {
public:
    void Init();
    void Deinit() { _stateUpdated = {}; }

    FIELDS(_params, initialStarsAnimationDelay, perStarAnimationDelay, noStarsDelay, changeAnimation, doLevelAnimation)

protected:
    void Awake() override;

private:
    void SetCurrentLevelText();
    void UpdateLevelLabel();
    int CurrentLevel() const;

    Link<Label> _params;  // its term has the parameter LEVEL
    float initialStarsAnimationDelay = 0.5f, perStarAnimationDelay = 0.3f, noStarsDelay = 0.5f;
    Link<Animator> changeAnimation;
    bool doLevelAnimation = true;
    static inline int currentLevelValue = 0;  // the one that was shown last, also on the screen before this one

    TutorialSystem* _tutorialSystem = nullptr;
    GameScoreSystem* _scoreSystem = nullptr;
    PlayerData* _playerData = nullptr;
    Subscription _stateUpdated, _change;
};
