#include "features/season/bar/SeasonPassBar.h"

REGISTER_COMPONENT(SeasonPassBar);

void SeasonPassBar::CheckEarnedStars(GameScoreSystem&, const std::function<void()>& finishAnimationCallback) {
    Log::Missing("SeasonPassBar");
    if (finishAnimationCallback) finishAnimationCallback();
}
void SeasonPassBar::UpdateProgressBar() { Log::Missing("SeasonPassBar"); }
void SeasonPassBar::UpdateStats(bool) { Log::Missing("SeasonPassBar"); }
void SeasonPassBar::ShowTooltips() { Log::Missing("SeasonPassBar"); }
