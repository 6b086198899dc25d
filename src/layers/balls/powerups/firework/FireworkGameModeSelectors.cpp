/*
 * Picks the piece a rocket flies to, with one strategy for each kind of goal. The common GetTarget
 * asks the mode for a choice through GetTargetForMode, falls back to a random valid piece, and
 * notes the result as taken. The modes for collecting, reaching and trophies roll a die against a
 * tuned chance, then draw from lists that GetTargetList has already filtered. The multi mode draws
 * an open goal and passes the request to the selector for its kind, which does the noting.
 */
#include "layers/balls/powerups/firework/FireworkGameModeSelectors.h"

#include "core/services/Logger.h"
#include "core/services/ServiceLocator.h"
#include "core/util/ListExtensions.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelData.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"

namespace {
constexpr std::string_view kTag = "[FireWorkTarget]";
}

FireWorkTargetDef FireworkTargetData::GetFireWorkTargetDef(int attempts) const {
    const FireWorkTargetDefByAttempts* best = nullptr;
    for (const FireWorkTargetDefByAttempts& entry : _defByAttempts)
        if (entry._attempts >= attempts && entry._attempts > (best ? best->_attempts : 0)) best = &entry;
    // If no entry fits, the defaults of FireWorkTargetDef apply.
    return best ? best->_def : FireWorkTargetDef();
}

// --- in common

FireworkTargetGameModeSelector::FireworkTargetGameModeSelector(PiecesManager& piecesManager,
                                                               const GoalsSystem& goalsSystem,
                                                               const LevelSnapshot& levelSnapshot,
                                                               PieceList& targetedPieces)
    : _goalsSystem(goalsSystem),
      _levelSnapshot(levelSnapshot),
      _targetDef(ServiceLocator::GetService<GameSettings>()->GameData().FireworkTargetData().GetFireWorkTargetDef(1)),
      _piecesManager(piecesManager),
      _targetedPieces(targetedPieces),
      _logger(ServiceLocator::GetService<Logger>()) {}

void FireworkTargetGameModeSelector::Log(std::string_view message) const { _logger->Log(kTag, message); }

Piece* FireworkTargetGameModeSelector::GetTarget(const Piece* firework) {
    // Kept before the mode is asked, since GetTargetForMode takes no parameter.
    _fireworkPiece = firework;
    // After a win the mode is not asked, and the target comes from the random draw below.
    Piece* target = _goalsSystem.HaveWon() ? nullptr : GetTargetForMode();
    if (!target) {
        Log("No goals available, select random piece");
        // This draw has no condition beyond the common filter, so even a trophy can come up that a
        // mode had left out.
        target = Any(GetTargetList([](const Piece&) { return true; }));
    }
    if (!target) return nullptr;
    Log("Piece selected: " + target->Owner().Name());
    // From now on IsValidTarget turns this piece down for other rockets, until ReleaseTarget takes
    // it off the list.
    _targetedPieces.emplace_back(target);
    return target;
}

// Adds the common filter to the mode's condition, so the modes state just what is special to them.
const PieceList& FireworkTargetGameModeSelector::GetTargetList(const PieceCondition& condition) const {
    return _piecesManager.PieceFinder().GetPiecesByCondition(
        [&](const Piece& piece) { return FireworkTarget(piece) && condition(piece); });
}

Piece* FireworkTargetGameModeSelector::Any(const PieceList& pieces) {
    // The callers count on null for an empty list: that is how they notice that a kind has run
    // out.
    return ListExtensions::GetRandomObject(pieces).Get();
}

// A target must be enabled, free of other rockets, able to act, not the firework itself, and have
// an active layer that answers to Active, the trigger a hit relies on to have an effect.
bool FireworkTargetGameModeSelector::IsValidTarget(const Piece& piece, const Piece* firework) const {
    const auto isPiece = [&piece](const Ref<Piece>& targeted) { return targeted.Get() == &piece; };
    return !piece.IsDisabled() && std::ranges::none_of(_targetedPieces, isPiece) && piece.PieceLogic().CanAct() &&
           &piece != firework && piece.ActiveLayer()->HasTrigger(TriggerTypes::Active) && !IsBlacklisted(piece);
}

bool FireworkTargetGameModeSelector::IsBlacklisted(const Piece& piece) const {
    // Metal boxes are out on any level, whichever layer holds them; the level's own blacklist
    // comes on top, and without level data there is none.
    if (piece.PieceLayers().HasLayerByType(PieceLayerTypes::BoxMetal)) return true;
    const LevelData* level = _levelSnapshot.LevelData();
    return level && level->FireworkData().IsInLayerBlackLists(piece);
}

bool FireworkTargetGameModeSelector::IsTrophy(const Piece& piece) {
    return piece.PieceDefinition().HasLayer(PieceLayerTypes::Goal);
}

// --- collecting

Piece* CollectionModeTargetGameModeSelector::GetTargetForMode() {
    const float dice = Random::Value();
    Log(fmt::format("Game mode Collect, chance: {}/1 (goal piece selected with chance < {})", dice,
                    _targetDef.GoalsChance()));
    // The chance must be above the roll: at 0.3, a roll of 0.29 asks for a goal piece and a roll
    // of 0.3 does not.
    const bool isGoalWanted = _targetDef.GoalsChance() > dice;
    Piece* const goal = isGoalWanted ? Any(GetTargetList([this](const Piece& piece) {
        return !IsTrophy(piece) && IsTargetForCollection(piece);
    }))
                                     : nullptr;
    if (goal) {
        Log("There are goal available (no trophy), will select a random one");
        return goal;
    }
    Log(fmt::format("{} we select a random (no trophy or goal) piece",
                    isGoalWanted ? "No goals available" : "By chance"));
    // Goal pieces are left out here, even when the roll wanted one and none was found. If nothing
    // else is left this gives null, and GetTarget draws from all valid pieces.
    return Any(GetTargetList([this](const Piece& piece) { return !IsTrophy(piece) && !IsTargetForCollection(piece); }));
}

// Also for a goal that is done.
bool CollectionModeTargetGameModeSelector::IsTargetForCollection(const Piece& piece) const {
    return std::ranges::any_of(_goalsSystem.CurrentGoals(), [&](const GoalDefinition& goal) {
        return goal.GoalType() == GoalType::Collect && IsTargetForGoal(goal, piece);
    });
}

bool CollectionModeTargetGameModeSelector::IsTargetForGoal(const GoalDefinition& goal, const Piece& piece) {
    // The piece needs every layer type the goal lists, and may have more. A goal that lists none
    // fits any piece.
    return std::ranges::all_of(goal.PieceDef().GetListOfLayerTypes(),
                               [&](PieceLayerTypes kind) { return piece.PieceDefinition().HasLayer(kind); });
}

// --- reaching a number

Piece* ReachModeFireworkSelector::GetTargetForMode() {
    const float dice = Random::Value();
    Log(fmt::format("Reach Target Mode with chance {}(Will pick top tier with chance < {})", dice,
                    _targetDef.Top3TierChance()));
    const bool isTopWanted = _targetDef.Top3TierChance() > dice;
    if (isTopWanted) {
        const PieceList& balls = GetTargetList([](const Piece& piece) { return piece.IsBall() || piece.IsPowerUp(); });
        // No ball or power-up in the top tiers gives null, and the choice goes on to the random
        // draw below.
        if (Piece* top = Any(GetRandomPieceInTopTiers(balls, _targetDef.EligibleTopTiers()))) {
            Log("We'll pick a top tier target (ball or powerup) by chance ");
            return top;
        }
    }
    Log(fmt::format("{} we'll pick a random (no trophy) target",
                    isTopWanted ? "No top tier targets available" : "By chance"));
    return Any(GetTargetList([](const Piece& piece) { return !IsTrophy(piece); }));
}

// Those of one number less than the amount says.
PieceList ReachModeFireworkSelector::GetRandomPieceInTopTiers(PieceList targets, int tiersAmount) {
    const auto tier = [](const Ref<Piece>& piece) { return piece->PieceLogic().PieceTier(); };
    std::ranges::sort(targets, std::greater(), tier);
    std::size_t taken = 0;
    // Walks down the sorted tiers and counts down at each new one. With tiers 7, 7, 5, 3 and an
    // amount of 3, the count falls to 2 at the first 7, stays for the second, falls to 1 at 5 and
    // stops at 3, so 7, 7, 5 remain. An amount of 1 stops at once and leaves nothing; if the tiers
    // run out first, the whole list stays.
    for (int current = 0; taken < targets.size(); ++taken) {
        if (taken > 0 && tier(targets[taken]) == current) continue;
        current = tier(targets[taken]);
        if (--tiersAmount < 1) break;
    }
    targets.resize(taken);
    return targets;
}

// --- crowned balls

Piece* TrophyModeFireworkSelector::GetTargetForMode() {
    const auto isOther = [](const Piece& piece) { return !IsTrophy(piece); };
    // With a limit of 3, four moves left rule trophies out, while three or fewer let the die
    // decide.
    if (_targetDef.LastMovesForWhiteBalls() < _levelSnapshot.RemainingMoves()) {
        Log("Trophy mode: not in last 3 moves, we'll pick a random no trophy piece");
        return Any(GetTargetList(isOther));
    }
    const float dice = Random::Value();
    Log(fmt::format("Trophy mode: chance {}(trophy pick with chance <{})", dice, _targetDef.WhiteBallChance()));
    const bool isTrophyWanted = _targetDef.WhiteBallChance() > dice;
    // Without a trophy to aim at, a wanted one turns into a piece of another kind below.
    if (Piece* trophy = isTrophyWanted ? Any(GetTargetList(IsTrophy)) : nullptr) {
        Log("We'll pick a random trophy by chance");
        return trophy;
    }
    Log(fmt::format("{} we'll pick a random no trophy piece", isTrophyWanted ? "No trophies available" : "By chance "));
    return Any(GetTargetList(isOther));
}

// --- several kinds

MultiModeFireworkSelector::MultiModeFireworkSelector(const GoalsSystem& goalsSystem,
                                                     IFireworkGameModeSelector& trophySelector,
                                                     IFireworkGameModeSelector& collectSelector,
                                                     IFireworkGameModeSelector& reachSelector)
    : _goalsSystem(goalsSystem),
      _trophySelector(trophySelector),
      _collectSelector(collectSelector),
      _reachSelector(reachSelector),
      _logger(ServiceLocator::GetService<Logger>()) {}

// Returns null when no goal is open, without the random fallback the other selectors have, so the
// caller must be ready for that.
Piece* MultiModeFireworkSelector::GetTarget(const Piece* firework) {
    std::vector<const GoalDefinition*> open;
    // Goals whose amount is down to zero take no part in the draw.
    for (const GoalDefinition& goal : _goalsSystem.CurrentGoals())
        if (goal.Amount() > 0) open.push_back(&goal);
    if (open.empty()) {
        _logger->Log(kTag, "MultiMode, no goals defined, will not select a target");
        return nullptr;
    }
    // The list was just found not to be empty, as this call requires. The goal drawn settles the
    // kind alone: the collect selector then looks at all collect goals, not just this one.
    const GoalDefinition& goal = *ListExtensions::GetRandomElementForNotEmptyList(open);
    const bool isReach = goal.GoalType() == GoalType::Reach, isTrophy = goal.PieceDef().HasLayer(PieceLayerTypes::Goal);
    _logger->Log(kTag, fmt::format("MultiMode - Selected {}", isReach ? "Reach" : isTrophy ? "Trophy" : "Collect"));
    // Reach is tested first, so a reach goal whose piece has a Goal layer still goes to the reach
    // selector. The chosen selector also enters the target in the shared list.
    return (isReach ? _reachSelector : isTrophy ? _trophySelector : _collectSelector).GetTarget(firework);
}
