#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

// Puts objects elsewhere while a frame is drawn, with all that is below them, and back as if nothing had happened: no
// rule, and not the physics either, ever sees them there. Meanwhile nobody else may move them.
class DrawnPlaces {
public:
    ~DrawnPlaces() { PutBack(); }

    void Put(SceneObject& object, const Vec3& localPosition, const Quat& localRotation);
    void PutBack();

private:
    struct Kept {
        SceneObject* object;
        Vec3 localPosition;
        Quat localRotation;
        Mat4 localToWorld;
        std::uint32_t moves;
        bool isPlaceKnown;
    };
    void Keep(SceneObject& object);

    std::vector<Kept> _kept;
    std::uint32_t _drawing = 0;
};
