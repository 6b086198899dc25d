#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class GameScoreSystem;

// The stars on the way to the season's next reward. Until there is a season it isn't shown.
class SeasonPassBar : public Component {
public:
    void CheckEarnedStars(GameScoreSystem& gameScoreSystem, const std::function<void()>& finishAnimationCallback);
    void UpdateProgressBar();
    void UpdateStats(bool barCompleted);
    void ShowTooltips();
};
