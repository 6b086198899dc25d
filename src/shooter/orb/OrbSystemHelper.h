#pragma once
#include "pieces/PieceFinder.h"
#include "shooter/orb/OrbDefinition.h"

// Chooses the ball that a full orb turns into a power-up.
class OrbSystemHelper {
public:
    OrbSystemHelper(PieceFinder& pieceFinder, const OrbDefinition& definition)
        : _pieceFinder(pieceFinder), _orbDef(definition) {}

    // None when no ball will do. The layer may become another one, if no ball suits it.
    Piece* GetPieceToTransform(const PieceLayerDef*& layer);

private:
    PieceList GetCandidates();
    Piece* GetPieceForSuperStar(const PieceList& candidates) const;
    Piece* GetPieceByTier(const PieceList& candidates) const;
    int GetProbByTier(int tier) const;

    PieceFinder& _pieceFinder;
    const OrbDefinition& _orbDef;
};
