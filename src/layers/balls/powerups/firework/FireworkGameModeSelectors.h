#pragma once
#include <string_view>

#include "layers/balls/powerups/firework/FireworkTargetData.h"
#include "pieces/PieceFinder.h"

class GoalsSystem;
class LevelSnapshot;
class Logger;
class PiecesManager;
struct GoalDefinition;

// Chooses where a rocket flies, by what the goals of the room ask for.
class IFireworkGameModeSelector {
public:
    virtual ~IFireworkGameModeSelector() = default;
    virtual Piece* GetTarget(const Piece* firework) = 0;  // none when there is nowhere to go
};

// What all of them have in common: who can be a target at all, and that any will do when there is no better one.
class FireworkTargetGameModeSelector : public IFireworkGameModeSelector {
public:
    FireworkTargetGameModeSelector(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                                   const LevelSnapshot& levelSnapshot, PieceList& targetedPieces);

    Piece* GetTarget(const Piece* firework) override;
    bool IsValidTarget(const Piece& piece, const Piece* firework) const;

protected:
    virtual Piece* GetTargetForMode() = 0;

    bool FireworkTarget(const Piece& piece) const { return IsValidTarget(piece, _fireworkPiece); }
    const PieceList& GetTargetList(const PieceCondition& condition) const;  // of valid ones
    static Piece* Any(const PieceList& pieces);
    static bool IsTrophy(const Piece& piece);
    void Log(std::string_view message) const;

    const GoalsSystem& _goalsSystem;
    const LevelSnapshot& _levelSnapshot;
    const FireWorkTargetDef _targetDef;

private:
    bool IsBlacklisted(const Piece& piece) const;

    PiecesManager& _piecesManager;
    PieceList& _targetedPieces;
    const Logger* _logger;
    const Piece* _fireworkPiece = nullptr;  // of this request, if it is still there
};

// Where pieces are to be collected: mostly one of those.
class CollectionModeTargetGameModeSelector : public FireworkTargetGameModeSelector {
public:
    using FireworkTargetGameModeSelector::FireworkTargetGameModeSelector;
    bool IsTargetForCollection(const Piece& piece) const;
    static bool IsTargetForGoal(const GoalDefinition& goal, const Piece& piece);

protected:
    Piece* GetTargetForMode() override;
};

// Where a number is to be reached: mostly a ball near it.
class ReachModeFireworkSelector : public FireworkTargetGameModeSelector {
public:
    using FireworkTargetGameModeSelector::FireworkTargetGameModeSelector;
    static PieceList GetRandomPieceInTopTiers(PieceList targets, int tiersAmount);

protected:
    Piece* GetTargetForMode() override;
};

// Where crowned balls are to be collected: one of them, but only when the moves run out.
class TrophyModeFireworkSelector : public FireworkTargetGameModeSelector {
public:
    using FireworkTargetGameModeSelector::FireworkTargetGameModeSelector;

protected:
    Piece* GetTargetForMode() override;
};

// Where the goals are of several kinds: one of those still open decides.
class MultiModeFireworkSelector : public IFireworkGameModeSelector {
public:
    MultiModeFireworkSelector(const GoalsSystem& goalsSystem, IFireworkGameModeSelector& trophySelector,
                              IFireworkGameModeSelector& collectSelector, IFireworkGameModeSelector& reachSelector);
    Piece* GetTarget(const Piece* firework) override;

private:
    const GoalsSystem& _goalsSystem;
    IFireworkGameModeSelector &_trophySelector, &_collectSelector, &_reachSelector;
    const Logger* _logger;
};
