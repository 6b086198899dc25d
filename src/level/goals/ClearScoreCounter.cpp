#include "level/goals/ClearScoreCounter.h"

#include "core/messages/ClearScoreMessages.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassSystem.h"
#include "layers/eaters/BallEaterDefs.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/goals/GoalDefinition.h"
#include "pieces/Piece.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"

using namespace ClearScoreMessages;

namespace {
bool Has(const std::vector<PieceLayerTypes>& kinds, PieceLayerTypes kind) {
    return std::ranges::find(kinds, kind) != kinds.end();
}
}  // namespace

ClearScoreCounter::ClearScoreCounter(const ClearScoreSystem& clearScoreSystem, const SeasonPassSystem* seasonPassSystem,
                                     std::function<void(int)> onScoreAdded)
    : IScoreCounter(std::move(onScoreAdded)),
      _seasonPassSystem(seasonPassSystem),
      _clearScoreSystem(clearScoreSystem) {}

int ClearScoreCounter::AddScore(int points) {
    constexpr int kSeasonBoost = 5;
    if (_seasonPassSystem && _seasonPassSystem->IsHackToGetMoreStarsEnabled()) points *= kSeasonBoost;
    _onScoreAdded(points);
    return points;
}

void ClearScoreCounter::AddScoreForMerge(Piece& piece) {
    if (++mergeCounter < 2) return;
    mergeCounter = 0;
    AddScoreForUpgraded(piece);
}

void ClearScoreCounter::AddScoreForUpgraded(Piece& piece) {
    const int given = AddScore(_clearScoreSystem.MergePoints());
    Broker::Publish(OnMergeMessage{&piece.PieceDefinition(), given});
}

void ClearScoreCounter::AddScoreForPieceLayerRemoved(Piece& piece) {
    if (!IsWorthPoints(piece)) return;
    const int given = AddScore(_clearScoreSystem.BlockerDestroyedPoints());
    Broker::Publish(OnBlockedRemovedMessage{&piece.PieceDefinition(), given});
}

// The outermost layer of its definition decides, whichever one went.
bool ClearScoreCounter::IsWorthPoints(const Piece& piece) const {
    const auto& layers = piece.PieceDefinition().PieceLayerDefinitions();
    if (layers.empty()) return false;
    const LayerDef& last = layers.back();
    if (piece.HasActiveLayer() && piece.ActiveLayer()->LayerType() != last->LayerType()) return false;
    if (const auto* blocker = last.As<PieceLayerBlockerDef>())
        return blocker->Health() <= 0 && !Has(_clearScoreSystem.BlockersToIgnoreInScore(), blocker->LayerType());
    return last.As<PieceLayerBallEaterDefBase>();
}

void ClearScoreCounter::OnChainReactionFinished(int step) {
    if (step <= 1) return;
    const int given = AddScore(_clearScoreSystem.GetComboPoints(step));
    Broker::Publish(OnComboMessage{step, given});
}

void ClearScoreCounter::AddScoreForGoalCollected(const GoalDefinition& goal) {
    const auto& layers = goal.PieceDef().PieceLayerDefinitions();
    if (layers.empty() || !Has(_clearScoreSystem.GoalsThatScore(), layers.back()->LayerType())) return;
    const int given = AddScore(_clearScoreSystem.GoalCollectedPoints());
    Broker::Publish(OnBlockedRemovedMessage{&goal.PieceDef(), given});
}
