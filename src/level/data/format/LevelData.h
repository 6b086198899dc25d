/*
 * Keeps everything that describes one level in a single value, which the reader fills and the rest
 * of the code reads through accessors. The non-const accessors hand out the members themselves, so
 * a change through them changes this level.
 */
#pragma once
#include "level/data/format/LevelLayout.h"
#include "shooter/launcher/LevelShooterData.h"
#include "shooter/orb/OrbDefinition.h"

class Piece;

// What a firework never aims at.
struct FireworkData {
    std::vector<PieceLayerTypes> _fireworkLayerBlackList;
    std::vector<int> _fireworkPiecesBlackList;
    bool IsInLayerBlackLists(const Piece& piece) const;
    // Compares the lists element by element, so the same ids in another order are unequal.
    bool operator==(const FireworkData&) const = default;
    FIELDS(_fireworkLayerBlackList, _fireworkPiecesBlackList)
};

// A whole level: moves, launcher, goals, board, orb and stars.
class LevelData {
public:
    int AvailableMoves() const { return _availableMoves; }
    // Replaces the count instead of adding to it; ProgressionOverrideSystem calls this with the
    // remote value.
    void OverrideMoves(int moves) { _availableMoves = moves; }
    bool DisableEndLevelSequence() const { return disableEndLevelSequence; }
    // The leading :: is needed because the accessor has the name of its type and hides it inside
    // the class.
    const ::LevelShooterData& LevelShooterData() const { return _levelShooterData; }
    ::LevelShooterData& LevelShooterData() { return _levelShooterData; }
    const ::LevelGoalsData& LevelGoalsData() const { return _levelGoalsData; }  // of the last room
    ::LevelGoalsData& LevelGoalsData() { return _levelGoalsData; }
    void ClearGoals() { _levelGoalsData = {}; }
    const ::LevelLayout& LevelLayout() const { return _levelLayout; }
    ::LevelLayout& LevelLayout() { return _levelLayout; }
    const ::LevelOrbData& LevelOrbData() const { return _levelOrbData; }
    ::LevelOrbData& LevelOrbData() { return _levelOrbData; }
    const ::FireworkData& FireworkData() const { return _fireworkData; }
    const std::vector<int>& LevelStarsThresholds() const { return _levelStarsThresholds; }

    bool Equals(const LevelData& other) const;

    FIELDS(_availableMoves, disableEndLevelSequence, _levelShooterData, _levelGoalsData, _levelLayout, _levelOrbData,
           _fireworkData, _levelStarsThresholds)

private:
    int _availableMoves = 40;
    bool disableEndLevelSequence = false;
    ::LevelShooterData _levelShooterData;
    ::LevelGoalsData _levelGoalsData;
    ::LevelLayout _levelLayout;
    ::LevelOrbData _levelOrbData;
    ::FireworkData _fireworkData;
    // Levels compiled from a source hold one less than the score written there: 500 becomes 499,
    // which the score must pass.
    std::vector<int> _levelStarsThresholds;
};
