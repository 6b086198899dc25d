/*
 * Keeps the shown fill level and passes it to the liquid's material. UpdateOrbSlider starts a Fill
 * routine that raises the level frame by frame through SetNewProgress, and Draw paints the mesh
 * with that same material, stretched to the graphic's rectangle.
 */
#include "shooter/orb/OrbBar.h"

#include "engine/render/Graphics.h"
#include "presentation/effects/ObjectEffects.h"

REGISTER_COMPONENT(OrbBar);

void OrbBar::OnEnable() { SetNewProgress(0); }

void OrbBar::SetNewProgress(float progress) {
    static const ShaderProperty UNIFORM_FILL_AMOUNT = "_FillAmount";
    _orbProgress = progress;
    _meshRenderer->OwnMaterial().properties.SetFloat(UNIFORM_FILL_AMOUNT, progress);
}

bool OrbBar::UpdateOrbSlider(float progress) {
    // Compares with the level shown now, not with the goal of a fill still running.
    if (!Owner().IsActive() || std::abs(_orbProgress - progress) <= 0.01f) return false;
    _filling.Stop();
    _wobble->TriggerWobble();
    _filling = Fill(progress);
    return true;
}

// What it loses it loses at once.
Routine OrbBar::Fill(float progress) {
    // From 0.2 to 0.7 at 0.1 a second takes 5 seconds, unless _maxTimeToFill is shorter. A falling
    // level gives a negative duration, so the loop is skipped.
    const float start = _orbProgress, duration = std::min((progress - start) / _fillSpeed, _maxTimeToFill);
    for (float time = Clock::Delta(); time < duration; time += Clock::Delta()) {
        SetNewProgress(Lerp(start, progress, time / duration));
        co_await NextFrame();
    }
    SetNewProgress(progress);
}

void OrbBar::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    static const ShaderProperty kSize = "_Size", kColor = "_Color";
    Material& liquid = _meshRenderer->OwnMaterial();
    liquid.properties.SetVector(kSize, {rect.width, rect.height, 0, 0});
    liquid.properties.SetColor(kColor, color * tint);
    const Mat4 shape = place * Placement(Vec3(rect.Center(), 0), kNoRotation, Vec3(rect.width, rect.height, 1));
    Graphics::Draw(*_meshRenderer->GetMesh(), shape, liquid);
}
