#pragma once
#include "engine/render/drawables/SpriteRenderer.h"

// A picture that stands upright in the world, its foot on the ground, and turns its face to every camera: a house, a
// tree, a person. It is hidden by whatever has its foot nearer to the camera. What turns its object about z leans it.
// Pictures that are to lie on it are children a little nearer: z -0.01.
class StandingPicture : public SpriteRenderer {
public:
    float sway = 0;        // in the wind, in degrees
    float variety = 0;     // the share by which its size and tint may differ from others of its kind
    bool mirrors = false;  // half of them are mirrored

    // Takes the looks that belong to where it stands now. Nobody needs to call it for what never moves.
    void Vary();

    Bounds WorldBounds() const override;
    Vec3 SortingPoint(const Bounds&) const override { return Owner().Position(); }
    void Draw(const View& view) override;

    FIELDS_OF(SpriteRenderer, sway, variety, mirrors)

private:
    Mat4 PlaceBefore(const View& view) const;
    float ShareOf(int look) const;  // 0 to 1

    std::uint32_t _looks = 0;  // none yet
};

// The soft shadow of something on the ground below it; smaller and paler the higher that is. All shadows lie under all
// pictures.
class GroundShadow : public Drawable {
public:
    static inline bool AreShown = true;

    float width = 1, depth = 0;  // in units, across the view and along it; no depth: it is round
    float strength = 0.3f;
    Vec2 offset{0};  // across and along

    Bounds WorldBounds() const override;
    void Draw(const View& view) override;

    FIELDS_OF(Drawable, width, depth, strength, offset)

private:
    float Height() const { return std::max(0.f, Owner().Position().y); }
};
