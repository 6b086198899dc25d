#pragma once
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/graphics/Graphic.h"

class Wobble;

// The liquid in the orb: it rises slowly and sloshes when it changes.
class OrbBar final : public Graphic {
public:
    bool UpdateOrbSlider(float progress);  // from 0 to 1; whether that changes anything to be seen
    void SetMaxTimeToFill(float seconds) { _maxTimeToFill = seconds; }
    float Progress() const { return _orbProgress; }

    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;

    FIELDS_OF(Graphic, _fillSpeed, _meshRenderer, _wobble)

protected:
    void OnEnable() override;

private:
    void SetNewProgress(float progress);
    Routine Fill(float progress);

    float _fillSpeed = 0.1f;  // progress in a second
    float _maxTimeToFill = 100;
    Link<MeshRenderer> _meshRenderer;  // off: it lends shape and material, but the canvas draws them in its order
    Link<Wobble> _wobble;
    float _orbProgress = 0;
    Routine _filling;
};
