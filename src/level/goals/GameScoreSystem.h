#pragma once
#include <memory>

#include "core/services/System.h"

class ClearScoreSystem;
class IScoreCounter;
class PieceChainReactionsAsset;
class SeasonPassSystem;

// The score of the running level, and the stars that it earned.
class GameScoreSystem : public Corvex::System {
public:
    GameScoreSystem();
    ~GameScoreSystem() override;
    void OnAllSystemsReady() override;

    // --- the score
    const Reactive<int>& CurrentScore() const { return _currentScore; }
    void Reset();  // once the gameplay systems are made anew, and their chains with them
    void ResetScore();
    void GoOnWithScore(int score) { _scoreToGoOnWith = score; }  // the loaded level begins with that
    bool CanAddScore() const { return _scoreCounter && !_haveWonCurrentLevel; }

    // --- the stars
    int StarsEarnedForLevel() const { return _starsEarnedForLevel; }
    void SetStarsEarnedForLevel(int stars) { _starsEarnedForLevel = stars; }
    void ResetAddedStars() { _starsAdded = 0; }
    int GetFinalStars();  // and the score stays as it is
    int GetStarPoints(int star) const;
    float GetCurrentProgress() const;  // to the third star
    void AddStartFromRV();
    void DoubleStarsFromRV();

    FIELDS(_chainReactions)

protected:
    void OnDestroy() override;

private:
    void LevelStarted();
    void LevelFinished(bool isWin);
    void AddScoreForRemainingMoves();
    int GetCurrentStars() const;
    void OnScoreAdded(int points);

    Link<PieceChainReactionsAsset> _chainReactions;
    Reactive<int> _currentScore;
    SeasonPassSystem* _seasonPassSystem = nullptr;
    std::vector<int> _starThresholds;  // of the level
    bool _hasLevel = false;
    std::unique_ptr<IScoreCounter> _scoreCounter;
    ClearScoreSystem* _clearScoreSystem = nullptr;
    int _starsEarnedForLevel = 0, _starsAdded = 0, _scoreToGoOnWith = 0;
    bool _updateScore = true, _haveWonCurrentLevel = false;
    Subscriptions _disposable;
    Subscription _chainDisposable;
};
