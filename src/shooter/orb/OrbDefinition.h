#pragma once
#include <vector>

#include "pieces/layers/definitions/PieceLayerDef.h"

// How the orb fills.
struct OrbFillDefinition {
    int _maxValue = 0, _baseScore = 0, _ballFusePoints = 10;
    std::vector<float> _scoreFactorRelatedToChain;  // of the first merge of a chain, the second, and so on
    bool operator==(const OrbFillDefinition&) const = default;
    FIELDS(_maxValue, _baseScore, _ballFusePoints, _scoreFactorRelatedToChain)
};

// What a full orb makes, and of which balls.
struct OrbSpawnDefinition {
    struct PieceLayerCandidate {
        LayerDef _pieceLayerDef;
        int _probWeight = 0;
        FIELDS(_pieceLayerDef, _probWeight)
    };
    std::vector<int> _probWeightsByTier;
    std::vector<PieceLayerCandidate> _pieceLayersCandidatesToCreate;

    // None only without candidates.
    const PieceLayerDef* GetRandomPieceLayer(const std::vector<PieceLayerTypes>& excluded = {}) const;
    bool operator==(const OrbSpawnDefinition& other) const;  // candidates by their kinds and weights
    FIELDS(_probWeightsByTier, _pieceLayersCandidatesToCreate)
};

struct OrbBlacklistDefinition {
    std::vector<int> _blacklistedIDs;
    FIELDS(_blacklistedIDs)
};

struct OrbDefinition {
    OrbFillDefinition _orbFillDef;
    OrbSpawnDefinition _orbSpawnDef;
    OrbBlacklistDefinition _orbBlacklistDef;
    bool Equals(const OrbDefinition& other) const;
    FIELDS(_orbFillDef, _orbSpawnDef, _orbBlacklistDef)
};

// The orb of a level that has its own.
struct LevelOrbData {
    bool _orbOverriden = false;
    OrbDefinition _orbDef;
    bool Equals(const LevelOrbData& other) const;
    FIELDS(_orbOverriden, _orbDef)
};
