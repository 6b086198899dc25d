#include "pieces/Piece.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "core/util/SceneObjectExtensions.h"
#include "core/util/Tags.h"
#include "engine/physics/Physics.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "pieces/body/PhysicsGameData.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/definitions/PieceLayerPowerupDef.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/looks/PiecesSkinData.h"
#include "presentation/audio/SoundSettings.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/launcher/ShooterPieceData.h"

REGISTER_COMPONENT(Piece);

namespace {
const GameData& Tuning() { return ServiceLocator::GetService<GameSettings>()->GameData(); }
}  // namespace

void Piece::Init(::PieceDefinition definition, const PiecesSkinData& skinData, std::function<void(Piece&)> onReadyToAct,
                 float scaleFactor) {
    const GameData& tuning = Tuning();
    _valid = true;
    _onReadyToAct = std::move(onReadyToAct);
    Owner().SetLayer(Layers::PIECE_INT);
    _pieceDefinition = std::move(definition);
    _pieceLogic.emplace(_pieceDefinition);
    _piecePhysics->Init(
        *this, [this](const Contact& contact) { OnCollision(contact); },
        [this](const Contact& contact) { CollisionStay(contact); },
        [this](const Contact& contact) { CollisionExit(contact); });
    _pieceRenderer->Init();

    _scaleFactor = scaleFactor;
    if (const PieceTemplateData* data = skinData.GetPieceTemplateData(Value())) {
        SetPieceScale(data->PieceScale() * scaleFactor);
        _piecePhysics->SetPieceMass(data->PieceMass());
    }
    _initialScale = PieceScale();
    _clampXPosition = tuning.ShooterData().clampXPosition;
    _loudImpact = tuning.SoundSettings()._minCollisionVelocityToSound;

    _pieceBehaviors->Init(*_pieceLogic, *_pieceRenderer, *_piecePhysics);
    _piecePhysics->SetDrag(tuning.PhysicsData().airDrag, tuning.PhysicsData().airAngularDrag);
    _pieceLayers->Init(*_pieceLogic, *_piecePhysics, *_pieceRenderer, *_pieceBehaviors, Owner(),
                       [this] { ReadyToAct(); });
    Owner().SetName(fmt::format("{}_{}", _pieceDefinition.Id(), _pieceDefinition.GetName()));
}

void Piece::Reset() {
    const PhysicsGameData& physics = Tuning().PhysicsData();
    Owner().SetName("free_Piece");
    _valid = false;
    _piecePhysics->Reset(physics.airDrag, physics.airAngularDrag);
    _pieceLayers->DeInit();
    _pieceRenderer->DeInit();
    Owner().SetLocalPosition(Vec3(0));
    Owner().SetLocalRotation(kNoRotation);
    Owner().SetLocalScale(Vec3(1));
}

void Piece::Update() {
    if (!_valid) return;
    if (_pieceLogic->IsFalling() && _piecePhysics->IsSleeping()) _pieceLogic->FinishFalling();  // it floats alone
    _pieceBehaviors->UpdateBehaviours();
}

// --- what it is

bool Piece::IsBall() const {
    const PieceLayer* layer = ActiveLayer();
    return layer && layer->LayerType() == PieceLayerTypes::Merge;
}

bool Piece::IsPowerUp() const {
    const PieceLayer* layer = ActiveLayer();
    return layer && dynamic_cast<const PieceLayerPowerupDef*>(layer->PieceLayerDef());
}

// --- size and place

void Piece::MoveTo(const Vec3& position) {
    const ::PieceCollider* collider = _piecePhysics ? _piecePhysics->PieceCollider() : nullptr;
    if (!collider || !collider->Collider()) {
        BreadcrumbsLogger::Log("Piece::MoveTo - PieceCollider is null");
        return;
    }
    const float reach = std::max(_clampXPosition - collider->BoundingBox().extents.x, 0.f);
    Owner().SetPosition({std::clamp(position.x, -reach, reach), position.y, position.z});
}

// To its full size, which one that has just been born doesn't have yet.
Routine Piece::DoBallsScaleTransition(float duration, float newFactor) {
    const Vec3 start = PieceScale(), end = InitialScale() * (newFactor / ScaleFactor());
    for (float time = 0; time < duration;) {
        time += Clock::Delta();
        SetPieceScale(Lerp(start, end, time / duration));
        co_await NextFrame();
    }
}

// From within itself, since a cast doesn't report what it starts in.
bool Piece::HavePieceAbove() const {
    static const std::uint32_t kPieces = Physics::Mask({Layers::PIECE});
    const float size = PieceScale().x;
    return Physics::SphereCast({_piecePhysics->Position(), {0, 1, 0}}, size / 10, size * 100, kPieces, Triggers::Ignore)
        .has_value();
}

// --- what is done with it

void Piece::SetLayerOfAll(int layer) { SceneObjectExtensions::SetLayerRecursive(Owner(), layer); }

void Piece::InShooter() {
    _pieceLogic->InShooter();
    _piecePhysics->InShooter();
    _pieceRenderer->InShooter();
}

void Piece::InitForUi(UIType type) {
    _pieceLogic->InitForUi();
    _piecePhysics->InitForUi();
    _pieceLayers->InitForUi(type);
    _pieceRenderer->InitForUi();
    SetLayerOfAll(Layers::UI_INT);
}

void Piece::ResetFromUi() {
    _pieceLogic->ResetFromUi();
    _piecePhysics->ResetFromUi();
    _pieceLayers->ResetFromUi();
    _pieceRenderer->ResetFromUi();
    SetLayerOfAll(Layers::PIECE_INT);
}

void Piece::ReserveAndLockPhysics(const std::string& reason) {
    if (IsUI()) return;
    _pieceLogic->Reserve(reason);
    _piecePhysics->Lock(Layers::PIECE_MERGING_INT);
}

void Piece::UnReserveAndUnlockPhysics(const std::string& reason) {
    if (IsUI()) return;
    _pieceLogic->UnReserve(reason);
    const bool isLeaving = _pieceLogic->IsEaten() || _pieceLogic->CurrentState() == ::PieceLogic::States::DISAPPEAR;
    if (isLeaving) return;
    _piecePhysics->Unlock();
    if (_pieceLogic->IsInShooter()) _piecePhysics->InShooter();
}

void Piece::Shoot(const Vec3& startVelocity) {
    _pieceLogic->SetFalling();
    _piecePhysics->Shoot(startVelocity);
}

void Piece::Explode(float force, const Vec3& center, float radius) { _piecePhysics->Explode(force, center, radius); }

void Piece::Disappear() {
    _pieceLogic->SetDisappearState();
    _pieceRenderer->GoToDissapear();
}

bool Piece::ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments) {
    return !IsDisabled() && _pieceLayers->ReceiveTrigger(type, arguments);
}

void Piece::ReadyToAct() {
    if (_onReadyToAct) _onReadyToAct(*this);
}

void Piece::EnterLoadingState() {
    _pieceLogic->EnterLoadingState();
    _piecePhysics->EnterLoadingState();
}

void Piece::ExitLoadingState() {
    _pieceLogic->ExitLoadingState();
    _piecePhysics->ExitLoadingState();
}

void Piece::PrepareForPreviewInSpawner(bool randomStartRotation) {
    _pieceLogic->InShooter();
    _piecePhysics->PrepareForPreviewInSpawner(randomStartRotation);
}

void Piece::PrepareForSpawnFromSpawner(float angularDrag, const Vec3& startVelocity) {
    _piecePhysics->PrepareForSpawnFromSpawner(angularDrag, startVelocity);
    _pieceLogic->SetFalling();
}

void Piece::ActivateHighlight(Material* material) {
    if (!IsDisabled()) ActiveLayer()->ActivateHighlight(material);
}

void Piece::DeactivateHighlight() {
    if (!IsDisabled()) ActiveLayer()->DeactivateHighlight();
}

Vec3 Piece::GetCenterForChainToConnect() const {
    return IsDisabled() ? _piecePhysics->Position() : ActiveLayer()->GetCenterForChainToConnect();
}

RigidBody* Piece::PrepareForChainToConnect() const {
    return IsDisabled() ? _piecePhysics->RigidBody() : ActiveLayer()->GetRigidBodyForChainConnect();
}

void Piece::LockToStickyWall(float drag, float angularDrag, float massToAdd,
                             StickyBoardWallContactVisualLayerController* contactVisual) {
    _pieceLogic->SetStickState(::PieceLogic::StickStates::STICKED);
    _piecePhysics->ResetVelocity();
    _piecePhysics->SetDrag(drag, angularDrag);
    _piecePhysics->SetPieceMass(_piecePhysics->PieceMass() + massToAdd);
    _pieceRenderer->SetStickyBoardWallContactVisualLayer(contactVisual);
}

void Piece::UnLockFromStickyWall(float drag, float angularDrag, float massToAdd) {
    _pieceLogic->SetStickState(::PieceLogic::StickStates::REGULAR);
    _piecePhysics->SetDrag(drag, angularDrag);
    _piecePhysics->SetPieceMass(_piecePhysics->PieceMass() - massToAdd);
    _pieceRenderer->RemoveStickyBoardWallContactVisualLayer();
}

bool Piece::IsInWater() const { return _pieceRenderer->IsInWater(); }

void Piece::SetInWater(float drag, float angularDrag, WaterVFXForPieceController* effect) {
    _piecePhysics->SetDragAround(drag, angularDrag);
    _pieceRenderer->SetInWater(effect);
}

void Piece::SetOutOfWater() {
    _piecePhysics->SetDragAround(0, 0);
    _piecePhysics->RigidBody()->SetLift(Vec3(0));
    _pieceRenderer->SetOutOfWater();
}

// --- what it touches

void Piece::OnCollision(const Contact& contact) {
    const bool isPiece = contact.other.Tag() == Tags::PIECE;
    if (!isPiece && contact.other.Tag() != Tags::BORDER) return;
    if (_pieceLogic->IsFalling()) {
        _pieceLogic->FinishFalling();
        _piecePhysics->Idle();
        _pieceRenderer->SetSticked();  // it gives a little
    }
    const float impact = glm::dot(contact.relativeVelocity, contact.relativeVelocity);
    if (impact > _loudImpact && IsBall()) SoundsSystem::Play("ball_touch");
    _pieceBehaviors->OnCollision(contact);
    if (isPiece) _pieceLayers->OnCollision(contact);
}

void Piece::CollisionStay(const Contact& contact) {
    if (contact.other.Tag() == Tags::PIECE) _pieceLayers->CollisionStay(contact);
}

void Piece::CollisionExit(const Contact& contact) {
    if (contact.other.Tag() == Tags::PIECE) _pieceLayers->CollisionExit(contact);
}
