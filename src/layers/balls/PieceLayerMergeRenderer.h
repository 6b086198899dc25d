/*
 * Declares the look of a numbered ball, with a star highlight that is handed on to a helper and an
 * impact puff that is limited in time. Init comes before collisions, since it fetches the
 * particles manager and opens the way for puffs.
 */
#pragma once
#include "engine/tasks/Routine.h"
#include "layers/balls/PieceAffectedByStarRendererHelper.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

class ParticlesManager;

// How a numbered ball looks, and the puff where it hits another.
class PieceLayerMergeRenderer : public PieceLayerRenderer {
public:
    void Init(bool appliesStarHighlight);
    void DeInit();
    void OnCollision(const Vec3& otherPosition, float ownSize);
    void OnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnAffectedByStar(); }
    void OnUnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnUnAffectedByStar(); }

    FIELDS_OF(PieceLayerRenderer, _pieceAffectedByStarRendererHelper)

private:
    Routine ShowImpact(Vec3 position);
    void ResetPlace();

    PieceAffectedByStarRendererHelper _pieceAffectedByStarRendererHelper;
    Ref<ParticlesManager> _particlesManager;
    // False until Init, and again for a second after a puff.
    bool _canSpawnBounceFX = false;
};
