#include "shooter/death_zone/DeathZone.h"

#include "core/util/Tags.h"
#include "engine/physics/colliders/Collider.h"
#include "engine/render/drawables/LineRenderer.h"
#include "pieces/Piece.h"
#include "pieces/looks/PieceRenderer.h"
#include "shooter/death_zone/TriggerCollidersActions.h"

REGISTER_COMPONENT(DeathZone);

void DeathZone::Awake() {
    _deadZone->TriggerStay = [this](TriggerCollidersActions&, Collider& other) { OnStay(other); };
    _deadZone->TriggerExit = [this](TriggerCollidersActions&, Collider& other) { OnLeave(other); };
    _warningLineRenderer->SetActive(false);
    _dangerLineRenderer->SetActive(false);
    _currentDeathTime = _deathTime;
}

void DeathZone::OnDestroy() {
    if (_deadZone) _deadZone->TriggerStay = _deadZone->TriggerExit = {};
}

void DeathZone::Init(const Vec3& levelPosition) {
    for (LineRenderer* line : Owner().GetComponentsWithin<LineRenderer>(SceneObject::Inactive))
        for (Vec3& point : line->points) point.y = levelPosition.y + _offsetVisualPosY;
}

void DeathZone::SetState(DeathZoneState state) {
    if (state == _deathZoneState) return;
    _currentDeathTime = _deathTime;
    _deathZoneState = state;
    _warningLineRenderer->SetActive(state == DeathZoneState::Warning);
    _dangerLineRenderer->SetActive(state == DeathZoneState::Danger);
}

void DeathZone::ShowTutorial(bool active) { SetState(active ? DeathZoneState::Warning : DeathZoneState::Good); }

void DeathZone::OnStay(Collider& other) {
    if (_deathZoneState == DeathZoneState::Dead || other.Owner().Tag() != Tags::PIECE_DEATH_COLLIDER) return;
    Piece* piece = other.Owner().GetComponentInParents<Piece>();
    if (!piece || piece->IsDisabled() || !piece->PieceLogic().IsIdle()) return;

    piece->PieceRenderer().GoToDeathHint();
    _currentDeathTime -= Clock::Delta();
    if (_currentDeathTime > 0) return;
    _currentDeathTime = _deathTime;
    SetState(DeathZoneState::Dead);
    if (OnPieceDeathZone) OnPieceDeathZone(*piece);
}

void DeathZone::OnLeave(Collider& other) {
    _currentDeathTime = _deathTime;
    const Piece* piece = other.Owner().GetComponentInParents<Piece>();
    if (piece && !piece->IsDisabled()) piece->PieceRenderer().GoToIdle();
}
