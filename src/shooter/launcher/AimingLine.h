#pragma once
#include "engine/render/drawables/MeshRenderer.h"

class Animator;
class Piece;
class RectTransform;

// Shows under the launcher which way the ball will fall, and a ghost of it where it will first touch something.
class AimingLine : public Component {
public:
    void Show(bool animated);
    void Hide(bool animated);
    void SetPiece(const Piece* piece);  // whose way it shows
    void UpdateAimingLine();

    FIELDS(_line, _target, _ghost, _ghostParts, _ghostColor, _preLevelBoosterEffect, _animator)

private:
    // False of one that can't be seen now.
    bool ShowPart(const MeshRenderer& part, const SceneObject& look, MeshRenderer& ghost) const;

    Link<RectTransform> _line;
    Link<SceneObject> _target;                    // where the ball will touch
    Link<SceneObject> _ghost;                     // its looks there
    std::vector<Link<MeshRenderer>> _ghostParts;  // as many as a look may have
    Color _ghostColor{1};
    Link<SceneObject> _preLevelBoosterEffect;  // around power-ups
    Link<Animator> _animator;
    float _currentPieceLocalScaleX = 1;
};
