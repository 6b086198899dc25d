#pragma once
#include "ui/screens/UiScreen.h"

class BonusFruitLevelsFeature;
class GoalsUi;
class Label;
class LevelDefinition;
class UiButton;
struct GoalDefinition;

// Invites the player to the next bonus level: what it asks for, and what it pays.
class BonusLevelPopup : public UiScreen {
public:
    static void Open(const BonusFruitLevelsFeature& feature);
    static void Close();  // unless the player is on his way into the level

    void Init(const LevelDefinition& levelToPlay);

    FIELDS_OF(UiScreen, _goalsUi, _coinsCount, _playButton, _exitButton, _bonusFruitLevelsFeature)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnRemove() override;

private:
    void OnPlay();
    void OnExit();
    void GoToGameplay();

    Link<GoalsUi> _goalsUi;
    Link<Label> _coinsCount;
    Link<UiButton> _playButton, _exitButton;
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;

    std::vector<GoalDefinition> _goals;  // as they are shown
    bool _isPlaying = false;
};
