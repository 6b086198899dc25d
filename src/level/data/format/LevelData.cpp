/*
 * Compares levels part by part, from LevelData down through its layout, and checks pieces against
 * the black lists of a firework.
 */
#include "level/data/format/LevelData.h"

#include "pieces/Piece.h"
#include "pieces/format/LevelWriter.h"

namespace {
// Compares the written form of the elements, in order, so state that LevelWriter leaves out can't
// make two of them differ.
template <class T>
bool AreWrittenEqually(const std::vector<T>& one, const std::vector<T>& other) {
    return std::ranges::equal(one, other,
                              [](const T& a, const T& b) { return LevelWriter::Write(a) == LevelWriter::Write(b); });
}
}  // namespace

bool LevelLayout::Equals(const LevelLayout& other) const {
    return std::ranges::equal(_pieces, other._pieces, &PieceDefinition::Equals) &&
           AreWrittenEqually(_templates, other._templates) && AreWrittenEqually(_levelRooms, other._levelRooms);
}

bool LevelData::Equals(const LevelData& other) const {
    // The moves and the launcher take no part, so levels that differ only there are equal.
    return disableEndLevelSequence == other.disableEndLevelSequence && _levelGoalsData.Equals(other._levelGoalsData) &&
           _levelLayout.Equals(other._levelLayout) && _levelOrbData.Equals(other._levelOrbData) &&
           _fireworkData == other._fireworkData && _levelStarsThresholds == other._levelStarsThresholds;
}

bool FireworkData::IsInLayerBlackLists(const Piece& piece) const {
    // A match in either list is enough. The piece must have an active layer.
    return std::ranges::count(_fireworkLayerBlackList, piece.ActiveLayer()->LayerType()) ||
           std::ranges::count(_fireworkPiecesBlackList, piece.PieceDefinition().Id());
}
