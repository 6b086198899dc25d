/*
 * Fills in one gain and places it anew each frame by an animated height above its start.
 */
#include "hud/score/ClearScoreFeedbackItem.h"

#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "pieces/PieceDefinition.h"
#include "presentation/graphics/BallPicture.h"

REGISTER_COMPONENT(ClearScoreFeedbackItem);

void ClearScoreFeedbackItem::Setup(Sprite* sprite, const PieceDefinition* piece, int amount, const Vec3& startPos,
                                   bool isCombo) {
    // A combo hides both pictures; otherwise the sprite goes before the ball.
    _ball->ShowBall(isCombo || sprite ? nullptr : piece);
    _icon->Owner().SetActive(!isCombo && sprite);
    _icon->sprite = sprite;
    _comboIcon->SetActive(isCombo);
    _amountText->SetText(fmt::format("+{}", amount));
    _startPos = startPos;
    _verticalPositionOffset = 0;
    Owner().SetLocalPosition(startPos);
}

// The start is added each frame, so the animation needs to know only the height.
void ClearScoreFeedbackItem::LateUpdate() { Owner().SetLocalPosition(_startPos + Vec3(0, _verticalPositionOffset, 0)); }
