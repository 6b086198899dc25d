#pragma once
#include "engine/render/Material.h"
#include "engine/ui/graphics/Graphic.h"

class PieceDefinition;

// A ball with its number in the interface: of a goal, a reward, or what the launcher shoots next.
class BallPicture final : public Graphic {
public:
    int tier = 1;  // 1 is the ball 2, 2 is 4, 3 is 8
    Link<Material> material;

    void ShowBall(const PieceDefinition* piece);  // hidden unless that is a bare ball

    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;

    FIELDS_OF(Graphic, tier, material)

private:
    PropertyBlock _properties;  // kept, so that a resting frame allocates nothing
};
