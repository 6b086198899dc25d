/*
 * Lowers a grey boundary from the top of the level to its bottom by passing its height to the
 * renderers of the gameplay pieces. StartEffectAnimation switches the grey on, Update moves it and
 * reports the end once, and the grey then stays until RemoveEffect.
 */
#include "pieces/effects/BoardLoseEffect.h"

#include "level/board/Level.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/making/PiecesManager.h"

BoardLoseEffect::BoardLoseEffect(AnimationCurve curve, const Level& level, PiecesManager& piecesManager)
    : _startPosY(level.GetLevelTopPos().y),
      _endPosY(level.GetLevelBottomPos().y),
      _animCurve(std::move(curve)),
      _piecesManager(piecesManager) {}

void BoardLoseEffect::StartEffectAnimation(float time, std::function<void()> onFinish) {
    _animationDuration = time;
    _onfinish = std::move(onFinish);
    _elapsedTime = 0;
    _active = true;
    for (Piece* piece : _piecesManager.GameplayPieces()) piece->PieceRenderer().ActivateGreyScale(_startPosY);
}

void BoardLoseEffect::Update() {
    if (!_active) return;
    _elapsedTime += Clock::Delta();
    const bool isOver = _elapsedTime >= _animationDuration;
    // The end takes the exact bottom, whatever the curve gives there. A duration of 0 is over at
    // the first update, so it is never divided by.
    const float height =
        isOver ? _endPosY : Lerp(_startPosY, _endPosY, _animCurve.Evaluate(_elapsedTime / _animationDuration));
    for (Piece* piece : _piecesManager.GameplayPieces()) piece->PieceRenderer().UpdateGreyScale(height);
    if (!isOver) return;
    _active = false;
    if (const auto onFinish = std::exchange(_onfinish, nullptr)) onFinish();  // it may end this effect
}

void BoardLoseEffect::RemoveEffect() {
    for (Piece* piece : _piecesManager.GameplayPieces()) piece->PieceRenderer().DeactivateGreyScale();
}
