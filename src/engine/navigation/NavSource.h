#pragma once
#include "engine/base/Math.h"

class Mesh;

// One thing that a navigation mesh is made of: a mesh, or a box if there is none, at its place in the world.
struct NavSource {
    enum Area { Walkable = 0, Blocked = 1 };

    Mesh* mesh = nullptr;
    Vec3 boxSize{1};
    Mat4 place{1};
    int area = Walkable;  // nobody gets into a blocked box; of a blocked mesh only its surface stands in the way
};

// For whom a navigation mesh is made, in world units.
struct NavSettings {
    float radius = 0.15f;
    float height = 0.8f;
    float climb = 0.2f;   // the highest step
    float slope = 45;     // degrees
    float grain = 0.15f;  // the smallest thing that is noticed
};
