#pragma once
#include "engine/scene/SceneObject.h"

class BallPicture;
class Label;
class PieceDefinition;
class Picture;
class Sprite;

// A gain that flies up from the score, with a picture of what earned it.
class ClearScoreFeedbackItem : public Component {
public:
    // Without a sprite a ball is shown by its number.
    void Setup(Sprite* sprite, const PieceDefinition* piece, int amount, const Vec3& startPos, bool isCombo);

    FIELDS(_icon, _ball, _comboIcon, _amountText, _verticalPositionOffset)

protected:
    void LateUpdate() override;

private:
    Link<Picture> _icon;
    Link<BallPicture> _ball;
    Link<SceneObject> _comboIcon;
    Link<Label> _amountText;
    float _verticalPositionOffset = 0;  // animated
    Vec3 _startPos{0};
};
