#include "boosters/kinds/BoosterKinds.h"

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "layers/blockers/cannons/CannonProjectile.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

namespace Boosters {

REGISTER_ASSET(BoosterDataHammer);
REGISTER_ASSET(BoosterDataLineBlast);
REGISTER_ASSET(BoosterDataMagicWand);

namespace {
// The nearest first, since some boosters take only that one.
void Append(PieceList& pieces, PieceList found, const Vec3& point) {
    std::ranges::sort(found, {}, [point](const Ref<Piece>& piece) {
        return glm::distance(Vec2(piece->Owner().Position()), Vec2(point));
    });
    pieces.insert(pieces.end(), found.begin(), found.end());
}
}  // namespace

// --- the hammer

void BoosterDataHammer::GetPiecesByDepth(const Vec3& point, PieceList& pieces) const {
    Append(pieces,
           _piecesManager->PieceFinder().GetPiecesOverlapSphere(
               point, _damageRadius, [this](const Piece& piece) { return CanCrushPiece(piece); }),
           point);
}

void BoosterDataHammer::DoCrushBoardElements(const PieceList& pieces) {
    for (const Ref<Piece>& piece : pieces)
        if (piece) piece->ReceiveTrigger(Blow(), {&_damage, 1});
}

// --- rows and columns

void BoosterDataLineBlast::GetPiecesByDepth(const Vec3& point, PieceList& pieces) const {
    Append(pieces,
           _piecesManager->PieceFinder().GetPiecesOverlapCapsule(
               point - _axisLength, point + _axisLength, _damageRadius,
               [this](const Piece& piece) { return CanCrushPiece(piece); }),
           point);
}

void BoosterDataLineBlast::DoCrushBoardElements(const PieceList& pieces) {
    const Vec3 origin = PointOnBoard();
    for (const Ref<Piece>& piece : pieces) {
        const float distance = glm::distance(origin, piece->Owner().Position());
        SendTriggerWithDelay(piece, distance * kDistanceDelay / _projectileSpeedFactor);
    }
    ShootProjectile(origin, GetShootingAngle());
    ShootProjectile(origin, GetShootingAngle() + 180);
}

// Also after the player may go on.
void BoosterDataLineBlast::SendTriggerWithDelay(const Ref<Piece>& piece, float delay) {
    CallAfter(*_piecesManager, delay, [this, piece] {
        if (piece) piece->ReceiveTrigger(Blow(), {&_damage, 1});
    });
}

void BoosterDataLineBlast::ShootProjectile(const Vec3& origin, float angle) const {
    CannonProjectile& projectile = Instantiate(*_projectile);
    projectile.Owner().SetPlace(origin, Euler(0, 0, angle));
    projectile.Init(*_piecesManager, _projectileSpeedFactor * kProjectileSpeed, 1, true);
}

// --- the magic wand

void BoosterDataMagicWand::GetPiecesByDepth(const Vec3& point, PieceList& pieces) const {
    Append(pieces,
           _piecesManager->PieceFinder().GetPiecesOverlapSphere(
               point, _damageRadius, [this](const Piece& piece) { return ValidPiece(piece); }),
           point);
}

bool BoosterDataMagicWand::ValidPiece(const Piece& piece) const {
    return piece.Value().PieceValueInScale() != k2048Ball && CanCrushPiece(piece);
}

void BoosterDataMagicWand::OnTrigger() {
    if (_selectedPieces.empty()) return;
    _enchanted = _selectedPieces.front();
    _enchanted->ReceiveTrigger(TriggerTypes::AffectedByStar);
}

Vec3 BoosterDataMagicWand::GetTriggerPosition() const {
    const Vec3 place = BoosterData::GetTriggerPosition();
    if (_selectedPieces.empty()) return place;
    return {Vec2(_selectedPieces.front()->Owner().Position()), place.z};
}

void BoosterDataMagicWand::DoCrushBoardElements(const PieceList& pieces) {
    DeselectPieces();
    for (const Ref<Piece>& piece : pieces)
        if (piece) piece->ReceiveTrigger(Blow());
}

void BoosterDataMagicWand::DeselectPieces() {
    if (_enchanted) _enchanted->ReceiveTrigger(TriggerTypes::UnaffectedByStar);
    _enchanted = nullptr;
}

}  // namespace Boosters
