/*
 * Writes a chain's length and its points, the latter with a plus sign before them.
 */
#include "hud/score/ClearScoreComboFeedbackItem.h"

#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(ClearScoreComboFeedbackItem);

void ClearScoreComboFeedbackItem::Setup(int steps, int score) {
    _comboStepsText->SetText(fmt::to_string(steps));
    _scoreText->SetText(fmt::format("+{}", score));
}
