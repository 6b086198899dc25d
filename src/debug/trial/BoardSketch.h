#pragma once
#include <vector>

#include "engine/base/Math.h"

class LevelsBasedGameplay;
class Piece;

// A running level as a player sees it at a glance: everything is round, and where a ball comes to rest and what it sets
// off is a good guess.
class BoardSketch {
public:
    explicit BoardSketch(const LevelsBasedGameplay& level);

    // Drops a ball there, and answers how good that looks. The tier of a ball is 1 for a 2, 2 for a 4.
    float Drop(float x, int tier);

private:
    struct Thing {
        Vec2 place{0};
        float radius = 0;
        int tier = 0;           // of the ball that it is or holds; 0 for none
        int hits = 0;           // until it breaks; 0 for a ball
        bool isWanted = false;  // by a goal, or since it helps
        float blast = 0;        // how far it strikes when it merges or breaks
        bool IsBall() const { return tier > 0 && hits == 0; }
    };

    void Add(const LevelsBasedGameplay& level, const Piece& piece);
    float RadiusOf(int tier) const;

    void RollDown(Thing& ball) const;
    int FindPartner(const Thing& ball) const;  // -1 when there is none
    float Merge(Thing& ball, int partner);
    float Strike(const Thing& ball, float reach);
    float Prospects(const Thing& ball) const;

    std::vector<Thing> _things;
    std::vector<int> _wantedTiers;
    float _floor = 0, _ballSize = 1;
};
