#pragma once
#include <vector>

#include "engine/data/FieldTable.h"

// How surely a firework aims at what the player needs.
class FireWorkTargetDef {
public:
    double GoalsChance() const { return _goalsChance; }
    double WhiteBallChance() const { return _whiteBallChance; }
    double Top3TierChance() const { return _top3TierChance; }
    int LastMovesForWhiteBalls() const { return _lastMovesForWhiteBalls; }
    int EligibleTopTiers() const { return _eligibleTopTiers; }

    FIELDS(_goalsChance, _whiteBallChance, _top3TierChance, _lastMovesForWhiteBalls, _eligibleTopTiers)

private:
    double _goalsChance = 0.7f;      // that it is something to collect
    double _whiteBallChance = 0.7f;  // that it is a crowned ball, which it is only in the last moves
    double _top3TierChance = 0.7f;   // that it is one of the highest numbers, where a number is to be reached
    int _lastMovesForWhiteBalls = 3;
    int _eligibleTopTiers = 3;  // one less of them are high enough
};

struct FireWorkTargetDefByAttempts {
    int _attempts = 0;
    FireWorkTargetDef _def;
    FIELDS(_attempts, _def)
};

struct FireworkTargetData {
    std::vector<FireWorkTargetDefByAttempts> _defByAttempts;

    // That for the most attempts, if they are at least so many; else as a firework is by itself.
    FireWorkTargetDef GetFireWorkTargetDef(int attempts) const;

    FIELDS(_defByAttempts)
};
