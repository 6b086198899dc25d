/*
 * Flies one rocket from its ball to a piece, or to a random point of the board when there is none,
 * and sets off the effect there. The constructor makes the rocket and asks for a target; each
 * update then moves it until it is near the end of its time. Arrival, a lost rocket and an early
 * end all go through DestroyFirework, which gives the target back, triggers it and finishes the
 * action.
 */
#include "layers/balls/powerups/firework/PieceSystemActionFirework.h"

#include "engine/base/Random.h"
#include "layers/balls/powerups/firework/FireWorkTargetSelector.h"
#include "layers/balls/powerups/firework/FlyingFirework.h"
#include "layers/balls/powerups/firework/PieceLayerFirework.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

PieceSystemActionFirework::PieceSystemActionFirework(PieceLayerFirework& firework, Piece& fireworkPiece,
                                                     FireWorkTargetSelector& targetSelector,
                                                     PiecesManager& piecesManager, const Bounds& boardBounds)
    : _piecesManager(piecesManager),
      _arriveDef(firework.ArriveDef()),
      _targetSelector(targetSelector),
      _fireworkPiece(fireworkPiece),
      _flyingFirework(firework.GenerateFlyingFirework()) {
    const Vec3 reach = boardBounds.extents;
    // Extents are half sizes: with a center of (0, 1) and extents of (3, 4), x falls in -3 to 3
    // and y in -3 to 5.
    _targetPosition = boardBounds.center + Vec3(Random::Range(-reach.x, reach.x), Random::Range(-reach.y, reach.y), 0);
    // Undone in DestroyFirework, so the finder knows of this rocket for as long as it flies.
    _piecesManager.PieceFinder().AddSpecialSystem(*this);
    FindAndGoToTarget(false);
}

// --- where it flies

void PieceSystemActionFirework::FindAndGoToTarget(bool isRetargeting) {
    // The old target is given back before a new one is asked for; at launch there is none yet.
    _targetSelector.ReleaseTarget(_targetPiece.Get());
    _targetPiece = _targetSelector.GetTarget(_fireworkPiece.Get());
    // Remembers that there was a target, so that one which vanishes can be told from a flight that
    // never had any.
    _hasTarget = bool(_targetPiece);
    SoundsSystem::Play(SoundIds::RocketLaunch);
    const FlyingFirework& rocket = *_flyingFirework;
    _flyingFirework->TakeOff();
    _startPosition = rocket.Owner().Position();
    // A new target keeps the side, width, height and speed of the spiral, so only the line it
    // winds around changes.
    if (isRetargeting) return;

    _flyingFirework->PointTo(GetTargetPosition() - _startPosition);
    _randomSign = Random::Range(-2.f, 2.f) < 0 ? -1 : 1;
    _randomAmplitude = Random::Range(rocket.MinSpiralAmplitude(), rocket.MaxSpiralAmplitude());
    _randomHeight = Random::Range(rocket.MinFlyHeight(), rocket.MaxFlyHeight());
    _randomSpiralSpeed = Random::Range(rocket.MinSpiralSpeed(), rocket.MaxSpiralSpeed());
}

Vec3 PieceSystemActionFirework::GetTargetPosition() const {
    return _targetPiece ? _targetPiece->Owner().Position() : _targetPosition;
}

Vec3 PieceSystemActionFirework::GetTargetPhysicsPosition() const {
    return _targetPiece ? _targetPiece->PiecePhysics().Position() : _targetPosition;
}

// Around the straight line in a spiral that opens and closes, and towards the player.
void PieceSystemActionFirework::UpdateFireworkPosition() {
    constexpr float kArrived = 0.92f;
    if (!_flyingFirework) return DestroyFirework();
    // Only the start moves to the present position; the time runs on. After 1.5 of 2 seconds the
    // ideal point is at once three quarters along the new line. If no new target is found, the
    // rocket heads for its random point and stops searching.
    if (_hasTarget && (!_targetPiece || _targetPiece->IsDisabled())) FindAndGoToTarget(true);

    _elapsedTime += Clock::Delta();
    const float share = Clamp01(_elapsedTime / _flyingFirework->TimeFlying());
    const float turn = _randomSign * float(Clock::Now()) * _randomSpiralSpeed;
    const Vec3 aside(std::sin(turn) * _randomAmplitude, std::cos(turn) * _randomAmplitude, -_randomHeight);
    // The sine is 0 at the start, 1 halfway and 0 at the end, so the spiral is widest in the
    // middle. At a share of 0.92 about a quarter of it is left.
    const Vec3 ideal = Lerp(_startPosition, GetTargetPosition(), share) + aside * std::sin(kPi * share);

    SceneObject& rocket = _flyingFirework->Owner();
    const Vec3 before = rocket.Position();
    rocket.SetPosition(Lerp(before, ideal, _flyingFirework->AnimationCurve().Evaluate(share)));
    _flyingFirework->TurnTo(rocket.Position() - before, Clock::Delta());
    // With a flying time of 2 seconds it arrives after 1.84.
    if (share > kArrived) DoArrive();
}

// --- what it does there

void PieceSystemActionFirework::DoArrive() {
    // At the target and not at the rocket, which may still be short of it.
    _flyingFirework->Burst(GetTargetPosition());
    switch (_arriveDef.type) {
        case FireworkArriveDef::ArriveType::DYNAMITE: SpreadLikeDynamite(true); break;
        case FireworkArriveDef::ArriveType::DYNAMITE_NO_SHOCKWAVE: SpreadLikeDynamite(false); break;
        case FireworkArriveDef::ArriveType::STAR: SpreadLikeStar(); break;
    }
    SoundsSystem::Play(SoundIds::RocketExplode);
    GenerateSmokeFx();
    // Comes last, as it empties the target that the steps above work with.
    DestroyFirework();
}

void PieceSystemActionFirework::SpreadLikeDynamite(bool hasShockwave) {
    _actionExplosionHelper.SpreadDamage(_piecesManager, _targetPiece.Get(), GetTargetPosition(), _arriveDef.radius);
    if (hasShockwave)
        _actionExplosionHelper.CreateExplosion(_piecesManager, GetTargetPhysicsPosition(), _arriveDef.shockwaveRadius,
                                               _arriveDef.shockwaveForce);
}

void PieceSystemActionFirework::SpreadLikeStar() {
    const PieceList& near = _piecesManager.PieceFinder().GetPiecesOverlapSphere(
        GetTargetPhysicsPosition(), _arriveDef.radius, [this](const Piece& piece) {
            // The target is left out because DestroyFirework triggers it anyway.
            return _targetPiece != &piece && piece.PieceLogic().CanAct() && piece.HasActiveLayer();
        });
    // Triggering one piece may remove another of the list, so each is checked just before its
    // turn.
    for (const Ref<Piece>& piece : near)
        if (piece) piece->ReceiveTrigger(TriggerTypes::Active);
}

void PieceSystemActionFirework::GenerateSmokeFx() const {
    if (_targetPiece && _targetPiece->PieceRenderer().PieceMaterial())
        _targetPiece->PieceRenderer().AnimatorHandler().GeneratePowerUpSmokeFx();
}

void PieceSystemActionFirework::DestroyFirework() {
    // Emptied before the trigger, so another call can't set off the same target again.
    const Ref<Piece> target = std::exchange(_targetPiece, nullptr);
    _targetSelector.ReleaseTarget(target.Get());
    if (target && !target->IsDisabled()) target->ReceiveTrigger(TriggerTypes::Active);
    if (_flyingFirework) _flyingFirework->Owner().Destroy();
    _piecesManager.PieceFinder().RemoveSpecialSystem(*this);
    FinishAction();
}
