/*
 * Draws a column of dashes from the top of its rectangle downwards, shifted by the clock.
 */
#include "presentation/graphics/DashedLine.h"

#include "engine/render/Painter.h"

REGISTER_COMPONENT(DashedLine);

void DashedLine::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    const float step = dash.y + gap;
    // Without a positive step the loop below would never get to the bottom.
    if (step <= 0) return;
    // The pattern repeats after one step, so the shift can wrap unseen: with a step of 52 and a
    // speed of 26, three seconds give 78, which wraps to 26.
    const auto moved = float(std::fmod(Clock::Now() * speed, step));
    for (float top = rect.Top() + dash.y - moved; top - dash.y > rect.y; top -= step) {
        const float bottom = top - dash.y;
        // A dash enters and leaves at zero opacity, so none pops in or out.
        const float fade = Clamp01((rect.Top() - bottom) / step) * Clamp01((bottom - rect.y) / dash.y);
        const Color seen = tint * Color{1, 1, 1, fade}, shade = color * seen;
        Painter::Draw(place, Painter::Box{.rect = {rect.Center().x - dash.x / 2, bottom, dash.x, dash.y},
                                          .radius = Vec4(dash.x / 4),
                                          .top = shade,
                                          .bottom = shade,
                                          .borderColor = borderColor * seen,
                                          .borderWidth = borderWidth});
    }
}
