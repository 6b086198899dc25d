#include "level/goals/GameScoreSystem.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassSystem.h"
#include "level/board/Level.h"
#include "level/data/format/LevelDefinition.h"
#include "level/goals/ClearScoreCounter.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/Piece.h"

REGISTER_COMPONENT(GameScoreSystem);

using namespace GlobalGameMessages::GameplayMessages;

namespace {
TransactionInfo StarsFrom(Tracking::TransactionPlacement placement) {
    return {TransactionLocation::SeasonPass, placement, Tracking::TransactionSubPlacement::from_level};
}
}  // namespace

GameScoreSystem::GameScoreSystem() = default;
GameScoreSystem::~GameScoreSystem() = default;

void GameScoreSystem::OnAllSystemsReady() {
    _seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    _clearScoreSystem = ServiceLocator::GetService<ClearScoreSystem>();
    _disposable.Clear();
    _disposable += Broker::On<LevelLoadedMessage>().Subscribe([this](const LevelLoadedMessage& message) {
        _starThresholds = message.level->LevelDefinition().LevelData().LevelStarsThresholds();
        _hasLevel = true;
        _scoreToGoOnWith = 0;
    });
    _disposable += Broker::On<LevelFinishedMessage>().Subscribe(
        [this](const LevelFinishedMessage& message) { LevelFinished(message.isWin); });
    _disposable += Broker::On<LevelStartedMessage>().Subscribe([this] { LevelStarted(); });
    _disposable += Broker::On<PieceLayerRemovedMessage>().Subscribe([this](const PieceLayerRemovedMessage& message) {
        if (CanAddScore() && message.piece && !message.piece->PieceLogic().IsTakenAway())
            _scoreCounter->AddScoreForPieceLayerRemoved(*message.piece);
    });
    _disposable += Broker::On<GoalCollectedMessage>().Subscribe([this](const GoalCollectedMessage& message) {
        if (CanAddScore()) _scoreCounter->AddScoreForGoalCollected(*message.goalDefinition);
    });
    _disposable += Broker::On<PieceMergedMessage>().Subscribe([this](const PieceMergedMessage& message) {
        if (CanAddScore() && message.piece) _scoreCounter->AddScoreForMerge(*message.piece);
    });
    _disposable += Broker::On<PieceIncValueMessage>().Subscribe([this](const PieceIncValueMessage& message) {
        if (CanAddScore() && message.piece) _scoreCounter->AddScoreForUpgraded(*message.piece);
    });
    _disposable += Broker::On<AllLevelGoalsCompletedMessage>().Subscribe([this] { AddScoreForRemainingMoves(); });
}

void GameScoreSystem::OnDestroy() {
    _disposable.Clear();
    _chainDisposable.End();
}

// --- a level from its start to its end

void GameScoreSystem::LevelStarted() {
    _scoreCounter = std::make_unique<ClearScoreCounter>(*_clearScoreSystem, _seasonPassSystem,
                                                        [this](int points) { OnScoreAdded(points); });
    ResetScore();
    _currentScore.Set(std::exchange(_scoreToGoOnWith, 0));
    _updateScore = true;
}

void GameScoreSystem::LevelFinished(bool isWin) {
    if (!isWin) return ResetScore();
    _haveWonCurrentLevel = true;
    if (_seasonPassSystem)
        _seasonPassSystem->AddStar(_starsAdded, StarsFrom(Tracking::TransactionPlacement::level_end));
}

void GameScoreSystem::ResetScore() {
    _currentScore.Set(0);
    _starsEarnedForLevel = _starsAdded = 0;
    _haveWonCurrentLevel = false;
}

void GameScoreSystem::OnScoreAdded(int points) {
    if (_updateScore) _currentScore.Set(_currentScore.Get() + points);
}

// --- chains: only that of the orb scores, when it breaks off

void GameScoreSystem::Reset() {
    _chainDisposable = _chainReactions->GetChainReactionStep("orb")->OnPair([this](int previous, int current) {
        if (previous > 0 && current == 0 && _scoreCounter) _scoreCounter->OnChainReactionFinished(previous);
    });
}

// --- the stars

// The chain that won counts as well, and nothing after it: the stars stand from now on.
void GameScoreSystem::AddScoreForRemainingMoves() {
    _chainReactions->FinishChainReactions();
    _haveWonCurrentLevel = true;
    _currentScore.Set(_currentScore.Get() + _clearScoreSystem->GetPointsFromRemainingMoves());
    _starsEarnedForLevel = _starsAdded = GetCurrentStars();
}

int GameScoreSystem::GetCurrentStars() const {
    return int(std::ranges::count_if(_starThresholds, [this](int points) { return points < _currentScore.Get(); }));
}

int GameScoreSystem::GetFinalStars() {
    _updateScore = false;
    return _starsEarnedForLevel;
}

int GameScoreSystem::GetStarPoints(int star) const {
    if (!_hasLevel) return 1;
    if (_starThresholds.empty()) return 0;
    return _starThresholds[std::clamp(star, 0, int(_starThresholds.size()) - 1)];
}

float GameScoreSystem::GetCurrentProgress() const {
    const int points = GetStarPoints(2);
    return points <= 0 ? 0 : Clamp01(float(_currentScore.Get()) / float(points));
}

void GameScoreSystem::AddStartFromRV() {
    ++_starsEarnedForLevel;
    ++_starsAdded;
    _seasonPassSystem->AddStar(1, StarsFrom(Tracking::TransactionPlacement::level_end_rv));
}

void GameScoreSystem::DoubleStarsFromRV() {
    _seasonPassSystem->AddStar(_starsEarnedForLevel, StarsFrom(Tracking::TransactionPlacement::level_end_rv));
    _starsEarnedForLevel *= 2;
    _starsAdded *= 2;
}
