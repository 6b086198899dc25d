#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/animation/Gradient.h"
#include "engine/render/Sprite.h"

// Where particles begin, and which way they go from there. Up is that of their object.
enum class ParticleShape {
    Circle,  // outwards, on the side of a disc
    Sphere,  // outwards, in all directions
    Cone,    // up, within the angle
    Box      // up, from anywhere in the box
};
ENUM_NAMES(ParticleShape, Circle, Sphere, Cone, Box)

// How an effect looks. Sizes and speeds are in units of its object; pairs are the least and the most that chance gives.
struct ParticleSettings {
    // --- how many, and when
    float duration = 1;
    bool isLooping = false;
    float delay = 0;
    float rate = 0;            // each second
    std::vector<Vec2> bursts;  // at a time, so many at once
    int most = 300;            // at one time
    Vec2 lifetime{1};

    // --- where from, and which way
    ParticleShape shape = ParticleShape::Circle;
    float radius = 0;
    float angle = 360;      // of the circle, about up; of the cone
    bool isHollow = false;  // from the rim alone
    Vec3 box{1, 0, 0};
    Vec2 speed{1};

    // --- how they move
    float gravity = 0;  // downwards in the world
    float drag = 0;     // share of the speed lost in a second
    float noise = 0;    // how strongly the air pushes them about
    float noiseSize = 1;
    bool isLocal = false;  // they move along with their object

    // --- how they look
    std::vector<Link<Sprite>> sprites;  // chance picks one for each
    Gradient startColor;                // chance picks a place on it
    Gradient colorOverLife;             // multiplied with it
    Vec2 size{0.2f};
    AnimationCurve sizeOverLife = AnimationCurve::Constant(1);
    float width = 1;            // as a share of the height
    Vec2 rotation{0}, spin{0};  // in degrees, and degrees a second
    Vec2 flutter{0};            // degrees a second at which they turn their edge to the viewer, like paper
    float stretch = 0;          // seconds of their way that sparks are long
    float glow = 0;             // 1 adds light instead of covering

    FIELDS(duration, isLooping, delay, rate, bursts, most, lifetime, shape, radius, angle, isHollow, box, speed,
           gravity, drag, noise, noiseSize, isLocal, sprites, startColor, colorOverLife, size, sizeOverLife, width,
           rotation, spin, flutter, stretch, glow)
};
