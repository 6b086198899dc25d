/*
 * Puts two merging pieces in order by the rule that the game data names. The caller's pointers are
 * swapped in place and the pieces themselves stay untouched. The setting is read at each call, so
 * a change of it works from the next merge on.
 */
#include "level/merge/MergePiecesSorter.h"

#include <limits>

#include "core/services/ServiceLocator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/MergePieceData.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

MergePiecesSorter::MergePiecesSorter(PiecesManager& piecesManager)
    : _piecesManager(piecesManager), _gameData(ServiceLocator::GetService<GameSettings>()->GameData()) {}

void MergePiecesSorter::SortPieces(Piece*& first, Piece*& second) const {
    switch (_gameData.MergeData().mergeType) {
        case MergePieceData::MergeType::HEIGHT: return GetMergeOrderByHeight(first, second);
        case MergePieceData::MergeType::OLD_NEW: return GetMergeOrderByOldNew(first, second);
        case MergePieceData::MergeType::NEXT_TIER: return GetMergeOrderByClosestToNextTier(first, second);
    }
}

// The higher one first.
void MergePiecesSorter::GetMergeOrderByHeight(Piece*& first, Piece*& second) const {
    // At equal height the order stays as it came.
    if (second->PiecePhysics().Position().y > first->PiecePhysics().Position().y) std::swap(first, second);
}

// The older one first.
void MergePiecesSorter::GetMergeOrderByOldNew(Piece*& first, Piece*& second) const {
    if (first->PieceLogic().BornTime() > second->PieceLogic().BornTime()) std::swap(first, second);
}

// The one first that is nearer to a ball with which the new one could go on.
void MergePiecesSorter::GetMergeOrderByClosestToNextTier(Piece*& first, Piece*& second) const {
    // Taken from the first piece alone, so both have to be of the same tier.
    const int nextTier = first->PieceLogic().PieceTier() + 1;
    const auto distanceTo = [](const Piece& piece, const Piece& other) {
        const Vec3 way = piece.PiecePhysics().Position() - other.PiecePhysics().Position();
        // The squared distance is enough for comparing and saves the root.
        return glm::dot(way, way);
    };
    // If no piece of the next tier is found, both stay at the maximum, count as equal, and age
    // decides.
    float fromFirst = std::numeric_limits<float>::max(), fromSecond = fromFirst;
    for (const Ref<Piece>& piece : _piecesManager.PieceFinder().GetMergeablePieces()) {
        if (!piece || piece->PieceLogic().PieceTier() != nextTier || piece->PieceLogic().IsInShooter()) continue;
        fromFirst = std::min(fromFirst, distanceTo(*first, *piece));
        fromSecond = std::min(fromSecond, distanceTo(*second, *piece));
    }
    // If the nearest next ball is at squared distance 9 from the first and 4 from the second, they
    // change places.
    if (fromSecond < fromFirst)
        std::swap(first, second);
    else if (fromSecond == fromFirst)
        GetMergeOrderByOldNew(first, second);
}
