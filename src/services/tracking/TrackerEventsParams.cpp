#include "services/tracking/TrackerEventsParams.h"

#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "game/features/ABTestUtils.h"
#include "game/player/PlayerData.h"
#include "level/data/LevelInfo.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelGoalsData.h"
#include "level/flow/ELevelEndReason.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/GameScoreSystem.h"
#include "services/sdk/Tamberkit.h"
#include "services/tracking/TrackingData.h"
#include "services/tracking/names/ParamId.h"

using Tracking::ParamId;

EventProperties TrackerEventsParams::GetStatusParams() const {
    return {{ParamId::ProgressionLevel, _playerData.PlayerProgressionData().CurrentLevel()},
            {ParamId::CurrentCoins, _playerData.CoinsData().Coins()},
            {ParamId::CurrentLives, _playerData.LivesData().Lives()},
            {ParamId::TotalCoinsSpent, _playerData.CoinsData().SpentCoins()},
            {ParamId::MaxCoins, _playerData.CoinsData().MaxCoins()},
            {ParamId::TotalRvWatched, _statusData.TotalRVWatched()},
            {ParamId::TotalEgps, _statusData.EgpsPurchased()},
            {ParamId::TotalPurchases, _statusData.TotalPurchases()},
            {ParamId::TotalLivesRefill, _statusData.TotalLivesRefill()}};
}

EventProperties TrackerEventsParams::GetLevelParams(int level, const LevelSnapshot& snapshot) const {
    EventProperties parameters = GetStatusParams();
    AddLevelEndParams(parameters, level, snapshot);
    return parameters;
}

void TrackerEventsParams::AddLevelEndParams(EventProperties& parameters, int level,
                                            const LevelSnapshot& snapshot) const {
    const int moves = snapshot.MovesCounter().Get(), available = snapshot.MovesAvailableInLevel().Get();
    parameters[ParamId::CurrentLevel] = level;
    parameters[ParamId::LevelName] = snapshot.LevelName;
    parameters[ParamId::CurrentLevelAttempts] = _statusData.GetLevelAttempts(level);
    parameters[ParamId::MovesDone] = moves;
    parameters[ParamId::MovesLeft] = snapshot.RemainingMoves();
    parameters[ParamId::TotalMoves] = snapshot.OriginalMoves;
    parameters[ParamId::MovementsRatio] = EventNumber(float(moves) / float(snapshot.OriginalMoves));
    parameters[ParamId::TotalMovesWithEgp] = available;
    parameters[ParamId::MovementsRatioWithEgp] = EventNumber(float(moves) / float(available));
    parameters[ParamId::EgpsCoinsDone] = snapshot.CoinsEgpsDone().Get();
    parameters[ParamId::EgpsRvDone] = snapshot.RvEgpsDone().Get();
    parameters[ParamId::EgpsDone] = snapshot.EgpsDone();
    parameters[ParamId::HardLevel] = EnumText(ABTestUtils::GetLevelLabeling(level));
    parameters[ParamId::RandomLevel] = snapshot.IsRandomLevel();
}

EventProperties TrackerEventsParams::GetPurchaseParams(const ProductPackageDefinition& package,
                                                       TransactionLocation location) const {
    EventProperties parameters = GetStatusParams();
    parameters[ParamId::PackId] = package.PackageId();
    parameters[ParamId::Price] = EventNumber(package.Price());
    parameters[ParamId::ProductId] = package.ProductId();
    parameters[ParamId::Location] = EnumText(location);
    if (package.IsInAppPurchase())
        parameters[ParamId::LocalizedPrice] = Tamberkit::GetLocalizedProductPrice(package.ProductId());
    return parameters;
}

GameStartedParameters TrackerEventsParams::GetGameStartedParams(int level, const LevelSnapshot& snapshot,
                                                                const EventProperties& parameters) const {
    GameStartedParameters started;
    started.level = std::to_string(level);
    started.ordinal = level;
    started.levelDefinitionID = snapshot.LevelName;
    started.levelMoves = snapshot.OriginalMoves;
    started.additionalMovesGranted = snapshot.AdditionalMoves;
    started.numberOfObjectives = snapshot.RemainingGoals().Get();
    if (snapshot.LevelData()) started.gameMode = EnumText(snapshot.GoalsData().GetCurrentGameMode());
    started.eventProperties = parameters;
    return started;
}

GameFinishedParameters TrackerEventsParams::GetGameFinishParams(int level, ELevelEndReason reason,
                                                                const LevelSnapshot& snapshot,
                                                                const GameScoreSystem& score,
                                                                const EventProperties& parameters) const {
    GameFinishedParameters finished;
    finished.level = std::to_string(level);
    finished.status = reason == ELevelEndReason::Win;
    finished.levelDefinitionID = snapshot.LevelName;
    finished.gameEndReason = EnumText(reason);
    finished.score = float(score.CurrentScore().Get());
    finished.nbStars = score.StarsEarnedForLevel();
    finished.movesUsed = snapshot.MovesCounter().Get();
    finished.movesLeft = snapshot.RemainingMoves();
    finished.objectivesLeft = snapshot.RemainingGoals().Get();
    finished.hardCurrencyUsed = float(snapshot.CoinsInLevel);
    finished.egpsUsed = snapshot.EgpsDone();
    finished.egpsRvUsed = snapshot.RvEgpsDone().Get();
    finished.eventProperties = parameters;
    finished.eventContextProperties = snapshot.GetLevelEndContextData();
    return finished;
}
