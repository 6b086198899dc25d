#include "level/merge/PieceMergeSelector.h"

#include <algorithm>

#include "core/services/Logger.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

PieceMergeSelector::PieceMergeSelector(PiecesManager& piecesManager)
    : _pieceManager(piecesManager),
      _logger(ServiceLocator::GetService<Logger>()),
      _layerMask(Physics::Mask({Layers::PIECE})) {}

// --- the search
PieceMergeSelector::Selection PieceMergeSelector::SelectPieceToMerge(Piece& piece, float radius) {
    _candidatesPool.UpdateResultSizeAndClear();
    _excludedPieces.assign(1, &piece);
    const Candidates& candidates =
        GetCandidatesToMerge(piece.PieceLogic().PieceId(), piece.PiecePhysics().Position(), piece.Value(), radius);
    if (candidates.empty()) return {nullptr, -1};
    if (candidates.size() == 1)
        return {candidates[0], candidates[0]->ActiveLayer()->PiecePropertyMerge().MergeValue().Value()};
    return SelectCandidateByValue(candidates, DEBUG_BUILD);
}

PieceMergeSelector::Selection PieceMergeSelector::SelectPieceToMerge(const Piece& piece, const PieceValue& wantedValue,
                                                                     float radius) {
    const Candidates& candidates =
        GetCandidatesToMerge(piece.PieceLogic().PieceId(), piece.PiecePhysics().Position(), wantedValue, radius);
    return candidates.empty() ? Selection() : SelectCandidateByValue(candidates, false);
}

const PieceMergeSelector::Candidates& PieceMergeSelector::GetCandidatesToMerge(int pieceId, const Vec3& position,
                                                                               const PieceValue& value, float radius) {
    Candidates& candidates = _candidatesPool.GetQueryResultList();
    for (const Ref<Piece>& found : _pieceManager.PieceFinder().GetPiecesOverlapSphere(position, radius)) {
        Piece* piece = found.Get();
        if (piece && CanMerge(value, pieceId, *piece) && !std::ranges::count(_excludedPieces, piece) &&
            !BlockerBetween(position, *piece, radius))
            candidates.push_back(piece);
    }
    return candidates;
}

bool PieceMergeSelector::IsMergeable(const Piece& piece) {
    return piece.PieceLogic().CanAct() && !piece.IsDisabled() &&
           piece.ActiveLayer()->PiecePropertyMerge().IsAbleToMerge();
}

bool PieceMergeSelector::CanMerge(const PieceValue& value, int pieceId, const Piece& candidate) {
    return candidate.Value() == value && candidate.PieceLogic().PieceId() != pieceId && IsMergeable(candidate);
}

bool PieceMergeSelector::BlockerBetween(const Vec3& position, const Piece& candidate, float radius) const {
    const Vec3 way = candidate.PiecePhysics().Position() - position;
    const float distance = glm::length(way);
    if (distance == 0) return false;  // nothing fits between two at the same place
    const auto hit = Physics::RayCast({position, way / distance}, 2 * radius, _layerMask, Triggers::Ignore);
    return !hit || hit->collider != candidate.PiecePhysics().PieceCollider()->Collider();
}

// --- which is best
PieceMergeSelector::Selection PieceMergeSelector::SelectCandidateByValue(const Candidates& candidates, bool isLogged) {
    Selection best;
    for (Piece* candidate : candidates) {
        const float value = GetMergeValue(*candidate);
        if (isLogged)
            _logger->Log(MergeSelectorTag, fmt::format("Merge Value for {} is {}", candidate->Owner().Name(), value));
        if (value > best.score) best = {candidate, value};
    }
    if (isLogged) _logger->Log(MergeSelectorTag, best.partner ? best.partner->Owner().Name() : "no piece  is chosen");
    return best;
}

float PieceMergeSelector::GetMergeValue(Piece& piece) {
    const PieceMergeValue& value = piece.ActiveLayer()->PiecePropertyMerge().MergeValue();
    return value.BlockChain() ? value.Value() : value.Value() + GetChainValue(piece);
}

// What the next number could reach from there. Each piece counts once in a search, so this ends.
float PieceMergeSelector::GetChainValue(Piece& piece) {
    _excludedPieces.push_back(&piece);
    return SelectPieceToMerge(piece, piece.Value() + 1, piece.ActiveLayer()->PiecePropertyMerge().MagnetRadius()).score;
}

// --- who is near at all
void PieceMergeSelector::LookAround() {
    _mergeables.clear();
    for (const Piece* piece : _pieceManager.GameplayPieces()) {
        if (!IsMergeable(*piece)) continue;
        const PieceCollider& collider = *piece->PiecePhysics().PieceCollider();
        const float size = 2 * collider.Collider()->BoundingRadius();  // also reaches the corners of what isn't round
        _mergeables.push_back({piece->PieceLogic().PieceTier(), piece, piece->PiecePhysics().Position(), size});
    }
}

bool PieceMergeSelector::HasEqualNear(const Piece& piece, float radius) const {
    const int tier = piece.PieceLogic().PieceTier();
    const Vec3 position = piece.PiecePhysics().Position();
    return std::ranges::any_of(_mergeables, [&](const Mergeable& other) {
        const Vec3 way = other.position - position;
        const float reach = radius + other.size;
        return other.tier == tier && glm::dot(way, way) <= reach * reach && other.piece != &piece;
    });
}
