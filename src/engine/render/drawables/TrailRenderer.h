#pragma once
#include "engine/animation/Gradient.h"
#include "engine/render/Drawable.h"
#include "engine/render/Painter.h"

// The fading band that a moving thing draws behind itself.
class TrailRenderer : public Drawable {
public:
    float time = 0.35f;  // until a point fades away
    float width = 1, endWidth = 0;
    float widthMultiplier = 1;
    float minDistance = 0.1f;  // between two points
    Gradient gradient;         // from the thing to the end
    float glow = 0;

    // While it doesn't emit, the band that is there fades away and nothing is added.
    bool IsEmitting() const { return _isEmitting; }
    void SetEmitting(bool isEmitting);
    void Clear();

    Bounds WorldBounds() const override;
    void Draw(const View& view) override;
    static void AdvanceAll();  // by the frame loop: to where their objects are drawn

    FIELDS_OF(Drawable, time, width, endWidth, widthMultiplier, minDistance, gradient, glow,
              (_isEmitting, "isEmitting"))

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Point {
        Vec3 position;
        double born;
        bool isFirst;  // of a stretch: no band from the one before
    };
    void Advance();
    void DrawStretch(std::size_t from, std::size_t to) const;

    bool _isEmitting = true, _isNewStretch = true;
    std::vector<Point> _points;  // the oldest first
};
