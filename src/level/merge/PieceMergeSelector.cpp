/*
 * Looks for the best merge partner in two stages. LookAround notes the mergeable pieces, sorted by
 * tier and height, and each search then cuts a narrow slice out of that list and tests it against
 * the real colliders. Among several candidates the score decides: a candidate's own merge value
 * plus that of the merges that could follow, found by searching again from its place for the next
 * number. The list holds plain pointers and noted positions, so it has to be made anew before
 * pieces have moved on or gone.
 */
#include "level/merge/PieceMergeSelector.h"

#include <algorithm>

#include "core/services/Logger.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

PieceMergeSelector::PieceMergeSelector(PiecesManager& piecesManager)
    : _pieceManager(piecesManager),
      _logger(ServiceLocator::GetService<Logger>()),
      _layerMask(Physics::Mask({Layers::PIECE})) {}

// --- who is there

void PieceMergeSelector::LookAround() {
    _mergeables.clear();
    _largest = 0;
    for (Piece* piece : _pieceManager.GameplayPieces()) {
        if (!IsMergeable(*piece)) continue;
        Collider* collider = piece->PiecePhysics().PieceCollider()->Collider();
        if (!(_layerMask >> collider->Owner().Layer() & 1)) continue;  // it is still in flight
        const Vec3 position = piece->PiecePhysics().Position();
        const float size = 2 * collider->BoundingRadius();  // also reaches the corners of what isn't round
        _mergeables.push_back({piece->PieceLogic().PieceTier(), position.y, piece, position, collider, size});
        // The largest size of all, whatever the tier: EachNear widens its slice by it, or a big
        // ball whose centre lies outside would be missed.
        _largest = std::max(_largest, size);
    }
    std::ranges::sort(_mergeables, {}, [](const Mergeable& one) { return std::pair(one.tier, one.height); });
}

// Those with that number that may be in reach.
template <class Call>
void PieceMergeSelector::EachNear(int tier, const Vec3& position, float radius, Call call) const {
    // For a search at height 5 with radius 1 and a largest size of 0.8, the slice goes from 3.2 to
    // 6.8.
    const std::pair lowest(tier, position.y - radius - _largest), highest(tier, position.y + radius + _largest);
    const auto place = [](const Mergeable& one) { return std::pair(one.tier, one.height); };
    for (auto one = std::ranges::lower_bound(_mergeables, lowest, {}, place);
         one != _mergeables.end() && place(*one) <= highest; ++one) {
        const Vec3 way = one->position - position;
        // The noted size is twice the bounding radius, so this lets through too many rather than
        // too few; the exact test follows in GetCandidatesToMerge.
        const float reach = radius + one->size;
        if (glm::dot(way, way) <= reach * reach) call(*one);
    }
}

// --- the search

PieceMergeSelector::Selection PieceMergeSelector::SelectPieceToMerge(Piece& piece, float radius) {
    // Emptied just at the start of an outer search: the searches for following merges run while
    // the lists of the outer ones are still being walked.
    _candidatesPool.UpdateResultSizeAndClear();
    // The piece itself is excluded from the start, so that no chain leads back to it.
    _excludedPieces.assign(1, &piece);
    const Candidates& candidates = GetCandidatesToMerge(piece, piece.Value(), radius);
    if (candidates.empty()) return {nullptr, -1};
    // With a single candidate there is nothing to compare, so its own value is the score and no
    // chain is followed.
    if (candidates.size() == 1)
        return {candidates[0], candidates[0]->ActiveLayer()->PiecePropertyMerge().MergeValue().Value()};
    return SelectCandidateByValue(candidates, DEBUG_BUILD);
}

PieceMergeSelector::Selection PieceMergeSelector::SelectPieceToMerge(const Piece& piece, const PieceValue& wantedValue,
                                                                     float radius) {
    const Candidates& candidates = GetCandidatesToMerge(piece, wantedValue, radius);
    // Nobody in reach gives a score of 0, which adds nothing to the chain that asked.
    return candidates.empty() ? Selection() : SelectCandidateByValue(candidates, false);
}

const PieceMergeSelector::Candidates& PieceMergeSelector::GetCandidatesToMerge(const Piece& piece,
                                                                               const PieceValue& value, float radius) {
    const int pieceId = piece.PieceLogic().PieceId();
    const Vec3 position = piece.PiecePhysics().Position();
    Candidates& candidates = _candidatesPool.GetQueryResultList();
    EachNear(value.GetTierGlobal(), position, radius, [&](const Mergeable& near) {
        // The cheap tests come first, the collider and the ray last. Whether the other can merge
        // is asked again, because that may have changed since LookAround.
        if (CanMerge(value, pieceId, *near.piece) && !std::ranges::count(_excludedPieces, near.piece) &&
            Physics::OverlapsSphere(*near.collider, position, radius) && !BlockerBetween(piece, *near.piece, radius))
            candidates.push_back(near.piece);
    });
    // The order matters for the result: pieces visited for one candidate stay excluded for the
    // next, and of equal scores the first wins.
    std::ranges::sort(candidates, {}, [](const Piece* piece) {  // as the physics answers: the oldest first
        return piece->PiecePhysics().PieceCollider()->Collider()->Order();
    });
    return candidates;
}

bool PieceMergeSelector::IsMergeable(const Piece& piece) {
    return piece.PieceLogic().CanAct() && !piece.IsDisabled() &&
           piece.ActiveLayer()->PiecePropertyMerge().IsAbleToMerge();
}

// Different ids keep a piece from being its own partner.
bool PieceMergeSelector::CanMerge(const PieceValue& value, int pieceId, const Piece& candidate) {
    return candidate.Value() == value && candidate.PieceLogic().PieceId() != pieceId && IsMergeable(candidate);
}

// Between balls that touch there is no room for anybody; else a ray finds out.
bool PieceMergeSelector::BlockerBetween(const Piece& piece, const Piece& candidate, float radius) const {
    constexpr float kTouching = 0.03f;
    const auto radiusOf = [](const Piece& one) {
        const auto* ball = dynamic_cast<SphereCollider*>(one.PiecePhysics().PieceCollider()->Collider());
        return ball ? ball->BoundingRadius() : 0;
    };
    const Vec3 position = piece.PiecePhysics().Position(), way = candidate.PiecePhysics().Position() - position;
    const float distance = glm::length(way), own = radiusOf(piece), its = radiusOf(candidate);
    // Two balls of radius 0.5 at distance 1.02 are below 1.03 and count as touching. Distance 0
    // has to leave here too, as the way is divided by it below. What isn't a sphere has radius 0
    // and goes on to the ray.
    if (distance == 0 || (own > 0 && its > 0 && distance < own + its + kTouching)) return false;
    const auto hit = Physics::RayCast({position, way / distance}, 2 * radius, _layerMask, Triggers::Ignore);
    // The first thing hit must be the candidate; a ray that hits nothing counts as blocked too.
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
    // If merges are worth 1 each, a candidate with the next number in reach, and the one after
    // that in reach of this, scores 1 + 1 + 1 = 3 and beats a lone one with 1.
    return value.BlockChain() ? value.Value() : value.Value() + GetChainValue(piece);
}

// What the next number could reach from there. Each piece counts once in a search, so this ends.
float PieceMergeSelector::GetChainValue(Piece& piece) {
    _excludedPieces.push_back(&piece);
    // Searches from where this piece is now and with its own magnet radius, as if the merged ball
    // lay there.
    return SelectPieceToMerge(piece, piece.Value() + 1, piece.ActiveLayer()->PiecePropertyMerge().MagnetRadius()).score;
}
