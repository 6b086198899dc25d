#include "layers/blockers/cannons/CannonProjectile.h"

#include "core/util/Tags.h"
#include "engine/particles/ParticleSystem.h"
#include "layers/blockers/garden/PieceLayerFlowerBox.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(CannonProjectile);

void CannonProjectile::Init(PiecesManager& piecesManager, float speed, float size, bool onlyVisual) {
    constexpr double kShow = 2, kLongestFlight = 10;
    AutoDestroyGameplaySceneObjects::Instance().Add(Owner());
    _piecesManager = &piecesManager;
    _speed = speed;
    _startTime = Clock::Now();
    _active = true;
    Owner().SetLocalScale(Vec3(size));
    _myCollider->SetEnabled(!onlyVisual);
    if (!onlyVisual) piecesManager.PieceFinder().AddSpecialSystem(_flight);
    _stop = Stop(onlyVisual ? kShow : kLongestFlight);
}

void CannonProjectile::FixedUpdate() {
    _body->MovePosition(Owner().Position() + Owner().Up() * (_speed * float(Clock::kPhysicsStep)));
}

void CannonProjectile::OnTriggerEnter(Collider& other) {
    if (!_active) return;
    if (other.Owner().Tag() == Tags::BORDER) {
        _speed = 0;
        _active = false;
        _stop.Stop();
        _stop = Stop(0);
        return;
    }
    Piece* piece = _piecesManager->PieceFinder().GetPieceByCollider(other);
    if (piece && !piece->IsDisabled() && piece->PieceLogic().CanAct()) Activate(*piece);
}

void CannonProjectile::Activate(Piece& piece) {
    // A ball that it hit becomes the next number on the spot, which it would hit again.
    const PieceLogic& logic = piece.PieceLogic();
    if (logic.BornTime() > _startTime && !logic.IsFalling()) return;
    const auto* flowers = piece.PieceLayers().GetActiveLayer<PieceLayerFlowerBox>();  // one box, many cells
    const int id = flowers ? flowers->IdLead() : logic.PieceId();
    if (std::ranges::count(_piecesIdAlreadyHit, id)) return;
    _piecesIdAlreadyHit.push_back(id);
    piece.ReceiveTrigger(TriggerTypes::Active);
}

Routine CannonProjectile::Stop(double delay) {
    if (delay > 0) co_await Seconds(delay);
    _speed = 0;
    _active = false;
    _myCollider->SetEnabled(false);
    _piecesManager->PieceFinder().RemoveSpecialSystem(_flight);
    _hitFX = Instantiate(*_hitFxTemplate, Owner().Position(), kNoRotation);
    _hitFX->SetLocalScale(Owner().LocalScale());
    for (SceneObject* look : Owner().Children()) look->SetActive(false);
    const auto* particles = _hitFX->GetComponentWithin<ParticleSystem>();
    co_await Seconds(particles ? particles->settings.duration : 0);
    Owner().Destroy();
}

void CannonProjectile::OnDestroy() {
    AutoDestroyGameplaySceneObjects::Instance().Remove(Owner());
    if (_hitFX) _hitFX->Destroy();
}
