#pragma once
#include <functional>

struct GoalDefinition;
class Piece;

// What everything on the board is worth.
class IScoreCounter {
public:
    explicit IScoreCounter(std::function<void(int)> onScoreAdded) : _onScoreAdded(std::move(onScoreAdded)) {}
    virtual ~IScoreCounter() = default;

    virtual void AddScoreForMerge(Piece& piece) = 0;  // for each of the two
    virtual void AddScoreForUpgraded(Piece& piece) = 0;
    virtual void AddScoreForPieceLayerRemoved(Piece& piece) = 0;
    virtual int AddScore(int points) = 0;  // answers what was given
    virtual void OnChainReactionFinished(int step) = 0;
    virtual void AddScoreForGoalCollected(const GoalDefinition& goal) = 0;

protected:
    std::function<void(int)> _onScoreAdded;
};
