#pragma once
#include <vector>

#include "engine/data/FieldTable.h"

// Lets the numbers in the launcher grow with those on the board.
struct AdaptiveShooterData {
    bool active = false;
    Vec2Int numTiersToAdapt{2, 4};
    bool keepMinTierOnAdaptive = false;
    FIELDS(active, numTiersToAdapt, keepMinTierOnAdaptive)
};

// Which balls a level gives to the player.
class LevelShooterData {
public:
    LevelShooterData() = default;
    explicit LevelShooterData(int startTier, std::vector<int> weights = {})
        : _startTier(startTier), _weightsPiecesBag(std::move(weights)) {}

    int StartTier() const { return _startTier; }
    const std::vector<int>& WeightsPiecesBag() const { return _weightsPiecesBag; }
    bool OverrideAdaptiveShooter() const { return _overrideAdaptiveShooter; }
    const ::AdaptiveShooterData& AdaptiveShooterData() const { return adaptiveShooterData; }
    const std::vector<int>& CustomSpawnPieces() const { return _customSpawnPieces; }

    FIELDS(_startTier, _weightsPiecesBag, _overrideAdaptiveShooter, adaptiveShooterData, _customSpawnPieces)

private:
    int _startTier = 1;
    std::vector<int> _weightsPiecesBag;  // of the start tier and those above it
    bool _overrideAdaptiveShooter = false;
    ::AdaptiveShooterData adaptiveShooterData;
    std::vector<int> _customSpawnPieces;  // global tiers, for the first moves
};
