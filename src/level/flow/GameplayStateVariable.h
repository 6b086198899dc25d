#pragma once
#include "engine/scene/DataAsset.h"

// Where a level stands, from its goals to its end.
enum class GameplayState {
    None,
    ShowingGoals,
    ShowingPreLevelBoosters,
    Playing,
    Retry,
    Win,
    WinCelebration,
    EndLevelSequence,
    Lose,
    Paused,
    QuitLevel,
    Ads
};
ENUM_NAMES(GameplayState, None, ShowingGoals, ShowingPreLevelBoosters, Playing, Retry, Win, WinCelebration,
           EndLevelSequence, Lose, Paused, QuitLevel, Ads)

// The one place where the whole game sees it.
class GameplayStateVariable : public DataAsset {
public:
    Reactive<GameplayState> State;
    FIELDS()
};
