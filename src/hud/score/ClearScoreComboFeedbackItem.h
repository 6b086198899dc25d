#pragma once
#include "engine/scene/SceneObject.h"

class Label;

// Shows in the middle how long a chain of merges was, and what it earned.
class ClearScoreComboFeedbackItem : public Component {
public:
    void Setup(int steps, int score);

    FIELDS(_comboStepsText, _scoreText)

private:
    Link<Label> _comboStepsText, _scoreText;
};
