#pragma once
#include "core/util/WeightedRandomizer.h"
#include "pieces/PieceValue.h"
#include "shooter/launcher/LevelShooterData.h"

// Chooses the numbers of the balls that a level gives to the player: first those that the level names, then out of a
// bag of neighbouring numbers, which moves up as the board's numbers grow.
class ShooterData {
public:
    explicit ShooterData(::LevelShooterData levelShooterData);

    PieceValue GetNextShooterPieceValue(int currentMove);
    // The last one out of the bag; before the first draw the level's lowest.
    const PieceValue& GetShooterPieceData() const { return _lastPieceData; }
    const ::LevelShooterData& LevelShooterData() const { return _levelShooterData; }

    void Reset();
    // The board holds numbers from the one tier to the other.
    void UpdateBag(int minTier, int maxTier, Vec2Int tiersToAdapt);

    int MaxTier() const { return _maxTier; }  // the bag ends below it

    // How many balls of each tier of a bag so many moves draw.
    static std::vector<int> GetAmountOfPiecesAccordingToWeightsAndMoves(const std::vector<int>& weights, int moves);

private:
    void GenerateBag(int startTier, const std::vector<int>& weights);
    static std::vector<int> GetAmountOfPiecesForLittleMoves(const std::vector<int>& weights, int sum, int moves);

    WeightedRandomizer<PieceValue> _shooterPieceDataWeight;
    ::LevelShooterData _levelShooterData;
    int _minTier = 1, _maxTier = 1;
    PieceValue _lastPieceData;
};
