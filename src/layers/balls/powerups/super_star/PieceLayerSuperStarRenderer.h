#pragma once
#include "layers/balls/PieceLayerGlowRenderer.h"

class PieceValue;
class TrailRenderer;
namespace Ruver2048 {
class MaterialChanger;
}

// A jar full of balls of its number.
class PieceLayerSuperStarRenderer : public PieceLayerGlowRenderer {
public:
    void SetBallsInJar(const PieceValue& value);

    // A trail in the colour of the balls, for one that flies out.
    TrailRenderer& AddTrailToParent(SceneObject& parent) const;

    FIELDS_OF(PieceLayerGlowRenderer, _materialChanger, _trailPref)

private:
    Link<Ruver2048::MaterialChanger> _materialChanger;
    Link<TrailRenderer> _trailPref;
    Color _ballsColor{1, 1, 1, 0.5f};
};
