/*
 * Runs a cycle of 1.9 seconds: at its start one idle ball is picked at random, and for the first
 * 0.7 seconds the glint follows that ball, turning, swelling and shrinking. For the rest of the
 * cycle, or once the ball is no longer idle, it is hidden.
 */
#include "pieces/looks/BallGlint.h"

#include "pieces/Piece.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(BallGlint);

void BallGlint::Update() {
    constexpr float kEvery = 1.9f, kLength = 0.7f, kTurn = 50, kSize = 0.5f;
    constexpr Vec3 kShine{-0.18f, 0.23f, -0.1f};  // before where balls are brightest, as a share of their size

    _time += Clock::Delta();
    if (_time >= kEvery) {
        _time = 0;
        _ball = PickBall();
    }
    const float passed = _time / kLength;
    const bool isSeen = passed < 1 && _ball && _ball->PieceLogic().IsIdle();
    _look->SetEnabled(isSeen);
    if (!isSeen) return;
    const float size = _ball->PieceScale().x;
    Owner().SetPlace(_ball->Owner().Position() + kShine * size, Euler({0, 0, kTurn * passed}));
    // The sine makes it grow from nothing and vanish again: halfway, at 0.35 seconds, it is
    // largest, half the ball's size, so 1 for a ball of size 2.
    Owner().SetLocalScale(Vec3(size * kSize * std::sin(kPi * passed)));
}

Piece* BallGlint::PickBall() {
    Piece* picked = nullptr;
    int count = 0;
    // One pass without a list: the first idle ball is taken for certain, the second replaces it
    // with a chance of 1 in 2, the third with 1 in 3, so that all end up about equally likely.
    // With no idle ball the result is null.
    for (Piece* piece : _piecesManager->GameplayPieces())
        if (piece->IsBall() && piece->PieceLogic().IsIdle() && int(_chance() % unsigned(++count)) == 0) picked = piece;
    return picked;
}
