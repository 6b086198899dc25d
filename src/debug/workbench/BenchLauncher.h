#pragma once
#include <array>

#include "engine/animation/tweens/Tween.h"

class BallPicture;
class RectTransform;

// The launcher of the workbench: the ball in its cup, the next two in its tube, and the dashes that show where a shot
// would land.
class BenchLauncher : public Component {
public:
    int LoadedTier() const;
    int Shoot();  // the tier of the ball that goes; the others move up

    FIELDS(_loaded, _next, _afterNext, _body, _aim)

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    struct Seat {
        Vec2 place{0};
        float size = 0;
    };
    void ShowMove(float share);

    Link<BallPicture> _loaded, _next, _afterNext;
    Link<RectTransform> _body, _aim;
    std::array<Seat, 4> _seats;  // of the cup, of the tube, and where new ones come from
    Tween _move;
};
