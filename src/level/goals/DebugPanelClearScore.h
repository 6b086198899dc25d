#pragma once
#include "debug/panel/OptionContainer.h"
#include "level/goals/ClearScoreSystem.h"

// Shows testers any combo and score.
class DebugPanelClearScore : public DebugPanels::OptionContainer {
public:
    explicit DebugPanelClearScore(ClearScoreSystem& system) {
        Category("ClearScore");
        Value("ComboIndex", _combo);
        Value("ScoreToSet", _scoreToSet);
        Value("movesToSet", _movesToSet);
        Button("SpawnCombo", [this, &system] { system.DEBUG_DoCombo(_combo); });
        Button("SetScoreAndMoves", [this, &system] { system.SetScoreAndMoves(_scoreToSet, _movesToSet); });
    }

private:
    int _combo = 2, _scoreToSet = 0, _movesToSet = 0;
};
