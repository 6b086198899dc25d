#pragma once
#include "engine/render/drawables/TrailRenderer.h"
#include "pieces/PieceBehavior.h"

// Draws a band in the colour of the ball behind it: all the way from the launcher, later whenever it is fast.
class PieceTrailBehavior : public PieceBehavior {
public:
    void ForceTrailVisibility(bool visible);  // for portals

    FIELDS(_trailRenderer, _trailPieceVelocity)

protected:
    void OnInit() override;
    void OnPieceStateChanged() override;
    void OnUpdate() override;

private:
    void InitTrail();
    void Show(bool visible);

    Link<TrailRenderer> _trailRenderer;
    float _trailPieceVelocity = 1;
    bool _updateIfIsNeeded = false, _isVisible = false;
    std::vector<Gradient::ColorKey> _colorKeys;  // as authored
    bool _colorKeysInitialized = false;
};
