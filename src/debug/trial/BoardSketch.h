#pragma once
#include <vector>

#include "engine/base/Math.h"

class Collider;
class LevelsBasedGameplay;
class Piece;

// A running level as a player sees it at a glance: everything is round or a rod, and where a ball comes to rest and
// what it sets off is a good guess.
class BoardSketch {
public:
    explicit BoardSketch(const LevelsBasedGameplay& level);

    // Drops a ball there, and answers how good that looks. The tier of a ball is 1 for a 2, 2 for a 4.
    float Drop(float x, int tier);
    bool Merges(float x, int tier) const;  // a ball dropped there
    int WantedHits() const;                // until all is broken that a goal asks for

private:
    struct Thing {
        Vec2 place{0};
        float radius = 0;
        Vec2 reach{0};          // from the middle of a rod to its ends
        int tier = 0;           // of the ball that it is or holds; 0 for none
        int hits = 0;           // until it breaks; 0 for a ball
        bool isWanted = false;  // by a goal, or since it helps
        float blast = 0;        // how far it strikes when it merges or breaks
        bool isSticky = false;
        bool IsBall() const { return tier > 0 && hits == 0; }
        bool Equals(const Thing& ball) const { return IsBall() && tier == ball.tier; }
        Vec2 Nearest(const Vec2& point) const;
    };
    struct Mouth {  // of a portal
        Vec2 place, up, exit, exitUp;
    };

    Vec2 InRoom(const Vec3& place) const { return Vec2(place) - Vec2(0, _floor); }
    Thing Outline(Collider& collider) const;
    void Add(const LevelsBasedGameplay& level, const Piece& piece);
    void AddFixtures();
    float RadiusOf(int tier) const;

    Thing Shoot(float x, int tier) const;  // the ball, where it comes to rest or near its equal
    void RollDown(Thing& ball, float speed) const;
    static void Bounce(Vec2& velocity, const Vec2& away);
    float FirstTouch(const Thing& ball) const;        // how far it falls straight down
    bool PushOut(Thing& ball, Vec2& velocity) const;  // of what it has run into; false if it stays there
    void Travel(Thing& ball) const;
    void KeepInside(Thing& ball) const;
    int FindPartner(const Thing& ball) const;  // -1 when there is none
    bool IsBetween(const Thing& one, const Thing& other) const;
    float Merge(Thing& ball, int partner);
    float Strike(const Thing& ball, float reach);
    float Prospects(const Thing& ball) const;

    std::vector<Thing> _things;
    std::vector<Mouth> _mouths;
    std::vector<std::pair<Vec2, Vec2>> _pools;  // from corner to corner
    std::vector<int> _wantedTiers;
    int _wantedMeals = 0;  // of those eaters that a goal asks for
    float _floor = 0, _ballSize = 1;
};
