#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/scene/DataAsset.h"

class LevelData;
class LevelGoalsData;
struct GoalDefinition;
namespace GlobalGameMessages::GameplayMessages {
struct ShootPerformedMessage;
}
namespace Boosters {
enum class BoosterTypes;
}

// The changing numbers of the running level: moves, goals left, the orb, what was bought and used.
class LevelSnapshot : public DataAsset {
public:
    LevelSnapshot();
    ~LevelSnapshot() override;

    // --- the level, as a copy that it may change while it runs
    void SetNewLevelData(const ::LevelData& levelData, std::string levelName, bool randomLevel);
    ::LevelData* LevelData() const { return _levelData.get(); }  // none before the first level
    LevelGoalsData& GoalsData() const;
    void SetGoals(const std::vector<GoalDefinition>& goals);
    void ClearGoals();
    int GetGoalsLeft() const;
    bool IsRandomLevel() const { return _isRandomLevel; }

    // --- moves
    const Reactive<int>& MovesCounter() const { return _movesCounter; }  // made in this attempt
    const Reactive<int>& MovesAvailableInLevel() const { return _movesAvailableInLevel; }
    void SetMovesAvailableInLevel(int moves) { _movesAvailableInLevel.Set(moves); }
    int RemainingMoves() const { return _movesAvailableInLevel.Get() - _movesCounter.Get(); }
    bool HasPlayerMoves() const { return RemainingMoves() > 0; }
    bool HasDoneAnyMove() const { return _movesCounter.Get() != 0; }
    void MovePerformed() { _movesCounter.Set(_movesCounter.Get() + 1); }
    void ForceMoves(int moves) { _movesCounter.Set(_movesAvailableInLevel.Get() - moves); }  // that many remain

    // --- goals and orb
    const Reactive<int>& RemainingGoals() const { return _remainingGoals; }
    void GoalCompleted() { _remainingGoals.Set(_remainingGoals.Get() - 1); }
    const Reactive<int>& OrbValue() const { return _orbValue; }
    void AddToOrb(int value, int maxValue) { _orbValue.Set(std::min(_orbValue.Get() + value, maxValue)); }
    void ResetOrb() { _orbValue.Set(0); }

    // --- going on after a loss
    const Reactive<int>& CoinsEgpsDone() const { return _coinsEgpsDone; }
    const Reactive<int>& RvEgpsDone() const { return _rvEgpsDone; }
    int EgpsDone() const { return _coinsEgpsDone.Get() + _rvEgpsDone.Get(); }
    int EGPMoves() const { return _egpMoves; }
    void AddEGPMoves(int moves) { _egpMoves += moves; }
    void DoEGP(bool paidWithCoins);

    void Reset();  // for a new attempt
    json::object GetLevelEndContextData() const;

    std::string LevelName;
    int CoinsInLevel = 0, AdditionalMoves = 0, OriginalMoves = 0;

protected:
    void OnEnable() override;
    void OnDisable() override { _disposable.Clear(); }

private:
    void CountBooster(Boosters::BoosterTypes type);
    void CountPowerUp(const GlobalGameMessages::GameplayMessages::ShootPerformedMessage& message);

    Reactive<int> _movesCounter, _remainingGoals, _movesAvailableInLevel, _orbValue, _coinsEgpsDone, _rvEgpsDone;
    bool _isRandomLevel = false;
    std::unique_ptr<::LevelData> _levelData;
    int _egpMoves = 0;

    struct BoosterInfo {
        int Hammer = 0, Glove = 0, Drums = 0, MagicWand = 0, Firework = 0, Dynamite = 0, Star = 0, Bottle = 0;
        FIELDS(Hammer, Glove, Drums, MagicWand, Firework, Dynamite, Star, Bottle)
    } _boosterInfo;
    Subscriptions _disposable;
};
