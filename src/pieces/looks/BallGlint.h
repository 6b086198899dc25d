#pragma once
#include <random>

#include "engine/render/drawables/MeshRenderer.h"

class Piece;
class PiecesManager;

// A glint that goes from ball to ball, so that the board lives while the player thinks.
class BallGlint : public Component {
public:
    FIELDS(_piecesManager, _look)

protected:
    void Update() override;

private:
    Piece* PickBall();

    Link<PiecesManager> _piecesManager;
    Link<MeshRenderer> _look;
    Ref<Piece> _ball;
    float _time = 0;
    std::minstd_rand _chance;  // its own: the game plays the same without a glint
};
