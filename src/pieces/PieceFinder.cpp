/*
 * Answers questions about the pieces in a list that it holds by reference, so that list must
 * outlive it. Scans walk the list in order and skip pieces whose object is inactive; queries by
 * place ask the physics for colliders and turn these into pieces through the creator. Queries that
 * return a list fill one from a shared pool, which RecycleLists takes back. The checks at the end
 * tell whether the board has come to rest.
 */
#include "pieces/PieceFinder.h"

#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/PieceSystemAction.h"
#include "pieces/layers/definitions/PieceLayerPowerupDef.h"
#include "pieces/making/PieceCreator.h"

PieceFinder::PieceFinder(const std::vector<Piece*>& pieces, PieceCreator& pieceCreator)
    : _pieces(pieces), _pieceCreator(pieceCreator), _layerMask(Physics::Mask({Layers::PIECE})) {}

// --- one

template <class Condition>
static Piece* First(const std::vector<Piece*>& pieces, const Condition& condition) {
    // Activity is tested first, so the condition never sees an inactive piece.
    for (Piece* piece : pieces)
        if (piece->Owner().IsActive() && condition(*piece)) return piece;
    return nullptr;
}

Piece* PieceFinder::GetPieceById(int id) const {
    return First(_pieces, [id](const Piece& piece) { return piece.PieceLogic().PieceId() == id; });
}

Piece* PieceFinder::GetPieceByName(std::string_view name) const {
    return First(_pieces, [name](const Piece& piece) { return piece.Owner().Name() == name; });
}

Piece* PieceFinder::GetPieceByCollider(const Collider& collider) const {
    // Unlike the searches above, this does not check whether the piece is active.
    return _pieceCreator.GetPieceByCollider(collider);
}

Piece* PieceFinder::FindFirst(const PieceCondition& condition) const { return First(_pieces, condition); }

// --- all

void PieceFinder::FindAll(const PieceCondition& condition, PieceList& found) const {
    // Appends without clearing, so a caller can gather several searches in one list. The condition
    // must be set, since calling an empty std::function throws.
    for (Piece* piece : _pieces)
        if (piece->Owner().IsActive() && condition(*piece)) found.emplace_back(piece);
}

const PieceList& PieceFinder::GetPiecesByCondition(const PieceCondition& condition) {
    PieceList& found = _listPool.GetQueryResultList();
    FindAll(condition, found);
    return found;
}

const PieceList& PieceFinder::GetPowerups() {
    return GetPiecesByCondition([](const Piece& piece) { return piece.IsPowerUp(); });
}

const PieceList& PieceFinder::GetPiecesWithLayer(PieceLayerTypes kind) {
    return GetPiecesByCondition([kind](const Piece& piece) { return piece.PieceLayers().HasLayerByType(kind); });
}

const PieceList& PieceFinder::GetMergeablePieces() {
    return GetPiecesByCondition([](const Piece& piece) {
        PieceLayer* layer = piece.ActiveLayer();
        // A piece may have no active layer, and then it can't merge.
        return layer && layer->PiecePropertyMerge().IsAbleToMerge();
    });
}

// --- by place

const PieceList& PieceFinder::GetPiecesOverlapSphere(const Vec3& center, float radius,
                                                     const PieceCondition& condition) {
    // The query fills overlapColliders and returns how many entries count; PiecesOf reads them at
    // once, because the next overlap query reuses the same array of 100.
    return PiecesOf(Physics::OverlapSphere(center, radius, overlapColliders, _layerMask), condition);
}

const PieceList& PieceFinder::GetPiecesOverlapCapsule(const Vec3& start, const Vec3& end, float radius,
                                                      const PieceCondition& condition) {
    return PiecesOf(Physics::OverlapCapsule(start, end, radius, overlapColliders, _layerMask), condition);
}

const PieceList& PieceFinder::PiecesOf(int count, const PieceCondition& condition) {
    PieceList& found = _listPool.GetQueryResultList();
    // Results follow the order of the colliders, not that of the piece list. A condition must not
    // start another overlap query, which would overwrite the entries still to be read.
    for (int i = 0; i < count; ++i) {
        Piece* piece = GetPieceByCollider(*overlapColliders[i]);
        // Colliders that belong to no piece are skipped, and an empty condition lets every active
        // piece through.
        if (piece && piece->Owner().IsActive() && (!condition || condition(*piece))) found.emplace_back(piece);
    }
    return found;
}

// --- whether the board is quiet

bool PieceFinder::AreAllPiecesReadyToCompleteLevel() const {
    // Done before the sizes are compared and the pieces walked, as both read what is left
    // afterwards.
    _pieceCreator.RemoveNullPieces();
    // An action that is gone reads as none and so no longer holds up the level.
    const bool isActing = std::ranges::any_of(_specialPieces, [](const auto& action) { return bool(action); });
    return !isActing && _pieces.size() == _pieceCreator.Pieces().size() &&
           std::ranges::all_of(_pieces, [](Piece* piece) { return piece->PieceLogic().IsReadyToCompleteLevel(); });
}

bool PieceFinder::AreAllPiecesSleeping() const {
    // Inactive pieces count here as well, and an empty board counts as sleeping.
    return std::ranges::all_of(_pieces, [](Piece* piece) { return piece->PiecePhysics().IsSleeping(); });
}

int PieceFinder::GetAmountOfPiecesSleeping() const {
    return int(std::ranges::count_if(_pieces, [](Piece* piece) { return piece->PiecePhysics().IsSleeping(); }));
}

void PieceFinder::AddSpecialSystem(PieceSystemAction& action) { _specialPieces.emplace_back(action); }
void PieceFinder::RemoveSpecialSystem(PieceSystemAction& action) { std::erase(_specialPieces, &action); }
