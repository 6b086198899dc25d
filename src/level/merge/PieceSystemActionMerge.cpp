/*
 * Carries out one merge from start to end. Normally both pieces move to a common point, the first
 * to arrive is reserved until the other comes, and then the merge is announced, triggered and, if
 * both layers allow it, followed by the upgraded ball. Two power-ups skip the way and merge at
 * once. Since the pieces are held by references that can become empty, they are checked again
 * after each step in which others may act. The action can already be finished when the constructor
 * returns.
 */
#include "level/merge/PieceSystemActionMerge.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/MergePieceData.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/IPieceLayerPowerup.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/orb/OrbSystem.h"

using GlobalGameMessages::GameplayMessages::PieceMergedMessage;

namespace {
bool IsThere(const Ref<Piece>& piece) { return piece && !piece->IsDisabled(); }

IPieceLayerPowerup* PowerUpOf(const Piece& piece) { return dynamic_cast<IPieceLayerPowerup*>(piece.ActiveLayer()); }

bool CreatesAtOnce(const Piece& piece) {
    return piece.HasActiveLayer() && piece.ActiveLayer()->PiecePropertyMerge().NewPieceInstantCreation();
}
}  // namespace

PieceSystemActionMerge::PieceSystemActionMerge(Piece& first, Piece& second, PiecesManager& piecesManager,
                                               OrbSystem& orbSystem, HapticManager& hapticManager)
    : _piece0(first),
      _piece1(second),
      _piecesManager(piecesManager),
      _hapticManager(hapticManager),
      _orbSystem(orbSystem),
      _gameData(ServiceLocator::GetService<GameSettings>()->GameData()) {
    InitMerge();
}

void PieceSystemActionMerge::InitMerge() {
    const Vec3 way = _piece1->PiecePhysics().Position() - _piece0->PiecePhysics().Position();
    const float distance = glm::length(way);
    // The way turned by a quarter in the x-y plane, at length 1: (3, 4, 0) becomes (-0.8, 0.6, 0).
    // At distance 0 the axis keeps its initial value, as dividing would fail.
    if (distance > 0) _rotationAxis = Vec3(-way.y, way.x, way.z) / distance;
    SetPowerupsForMerge();
    SoundsSystem::Play(SoundIds::BallMatch);

    if (PowerUpOf(*_piece0) && PowerUpOf(*_piece1)) {
        DoMerge();
        FinishAction();
    } else {
        MovePiecesTogether();
    }
}

// Of two power-ups only the second one leaves a ball.
void PieceSystemActionMerge::SetPowerupsForMerge() const {
    IPieceLayerPowerup *first = PowerUpOf(*_piece0), *second = PowerUpOf(*_piece1);
    if (first) first->SetRotationAxis(_rotationAxis);
    if (second) second->SetRotationAxis(_rotationAxis);
    if (first) first->SetMergedWithPowerUp(second);
}

// --- the way together
void PieceSystemActionMerge::MovePiecesTogether() {
    const MergePieceData& tuning = _gameData.MergeData();
    const PiecePhysics &first = _piece0->PiecePhysics(), &second = _piece1->PiecePhysics();
    // The order of the pieces counts here: at 0.25, with the first at x = 0 and the second at x =
    // 4, they meet at x = 1.
    _mergePos = Lerp(first.Position(), second.Position(), tuning.mergePositionPoint);
    const Quat rotation = Slerp(first.Rotation(), second.Rotation(), tuning.mergeRotationPoint);
    // The tuned speed is a lower limit, so fast balls aren't slowed down: speeds of 5 and 8 with a
    // limit of 20 give 20, and a distance of 2 then takes 0.1 seconds.
    const float speed =
        std::max({glm::length(first.Velocity()), glm::length(second.Velocity()), tuning.beforeMergeSpeed});
    const float duration = glm::distance(first.Position(), second.Position()) / speed;

    _piecesToArrive = 2;  // before the first sets off: at no distance it arrives at once
    MoveLayer(*_piece0, rotation, duration);
    MoveLayer(*_piece1, rotation, duration);
}

void PieceSystemActionMerge::MoveLayer(Piece& piece, const Quat& rotation, float duration) {
    piece.ActiveLayer()->PiecePropertyMerge().MoveToMergePosition(
        _mergePos, rotation, duration, _gameData.MergeData().mergeAnimCurve,
        [self = Ref<PieceSystemActionMerge>(this)](PieceLogic& arrived) {
            // The movement may outlast this action, or end after Update has given up; such an
            // arrival is ignored.
            if (self && !self->Finished()) self->CheckPiecesMoved(arrived);
        });
}

void PieceSystemActionMerge::CheckPiecesMoved(PieceLogic& arrived) {
    arrived.Reserve(ReservedReason);
    // The first arrival stops here with its piece reserved; the second one goes on to the merge.
    if (--_piecesToArrive > 0) return;
    Release();
    DoMerge();
    FinishAction();
}

void PieceSystemActionMerge::Update() {
    // If a piece vanishes or is disabled on the way, the other is set free and the action ends
    // without a merge.
    if (IsThere(_piece0) && IsThere(_piece1)) return;
    Release();
    FinishAction();
}

void PieceSystemActionMerge::Release() {
    for (const Ref<Piece>& piece : {_piece0, _piece1})
        if (piece) piece->PieceLogic().UnReserve(ReservedReason);
}

// --- the merge itself. Whoever hears of it may clear the board.
void PieceSystemActionMerge::DoMerge() {
    if (!IsThere(_piece0) || !IsThere(_piece1)) return;
    // Asked before the trigger, which may change or remove the layers that know the answer.
    const bool createsPiece = CreatesAtOnce(*_piece0) && CreatesAtOnce(*_piece1);
    TriggerMerge();
    // The first piece is the source of the new ball, so it has to have outlived the messages and
    // triggers. Without a new ball the chain gets no step and the haptics get a plain 1.
    if (createsPiece && _piece0)
        CreatePiece();
    else
        _hapticManager.AddMerge(1);
}

void PieceSystemActionMerge::TriggerMerge() {
    // Both messages go out before either piece is triggered, so that listeners hear of the pair
    // before the merge acts on it. Each reference is checked in its turn, as handling one piece
    // may remove the other.
    for (const Ref<Piece>& piece : {_piece0, _piece1})
        if (piece) Broker::Publish(PieceMergedMessage{piece});
    for (const Ref<Piece>& piece : {_piece0, _piece1})
        if (piece) piece->ReceiveTrigger(TriggerTypes::Merge);
}

void PieceSystemActionMerge::CreatePiece() {
    // The step is added before the ball is made, so whatever reads the chain during its creation
    // sees this merge counted.
    _hapticManager.AddMerge(_piecesManager.ChainReactions().AddStepToChainReaction());
    const Ref<Piece> created = _piecesManager.CreateUpgradedAnimatedBallWithDamage(*_piece0, _rotationAxis);
    // The orbs are told the value of the new ball and the meeting point, not the place of either
    // old piece.
    if (created) _orbSystem.OnMerge(_mergePos, created->Value());
}
