#pragma once
#include <memory>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class FeaturesSystem;
class GameScoreSystem;
class GameSettings;
class JourneySettingsController;
class LivesSystem;
class MainScreen;
class PlayerData;
class PreLevelBoosterPopupController;
class SeasonPassSystem;
struct RewardDefinition;

// Leads the player from the main screen into a level, and pays him what he has earned when he comes back. The city
// knows when it is ready, and in which order that happens.
class MainScreenController {
public:
    using Callback = std::function<void()>;

    MainScreenController();
    virtual ~MainScreenController();

    virtual void ShowMainScreen(Callback playAction) = 0;
    virtual void DeInit() = 0;

    // --- into a level
    void OnPlay();
    void ShowMainMenu();
    void HideMainMenu();
    void OnSettings();
    void ShowCoins(bool active);

    // --- pop-ups that wait
    void ExecuteCommands(float delay);
    void ExecuteCommandQueue() { ExecuteCommands(0.5f); }

    // --- back from a level: each lasts until all of it has been seen, or its owner is gone
    Routine GiveRewardsFromLevelCoroutine(Component& owner);
    Routine GiveFeatureRewardsCoroutine(Component& owner, const FeaturesSystem& featuresSystem, int starsEarned);
    Routine GiveChestStartsCoroutine(Component& owner, int starsEarned, Callback callback);
    Routine GiveSeasonPassRewardCoroutine(Component& owner, bool needsToReward,
                                          std::function<void(bool)> containsSpecialReward);

    // --- buildings that a season gives are placed, not counted
    virtual void AddSpecialRewardsToPlayerState(const RewardDefinition& rd, const Callback& finishCallback);
    void AddSpecialRewardsFromSeasonPassScreen(const RewardDefinition* specialReward);

    virtual void ForceLevelUp(int amount) {}

protected:
    virtual void OnFadeInDone();
    virtual void StarsAnimationFinished();
    void TryToShowAppRater();

    int CurrentLevel() const;

    GameSettings* _gameSettings;
    PlayerData* _playerData;
    LivesSystem* _livesSystem;
    SeasonPassSystem* _seasonPassSystem;
    GameScoreSystem* _gameScoreSystem;
    int _lastLevel = -1;  // in which the main screen was last shown
    Ref<MainScreen> _mainScreen;
    Callback _playAction;
    bool _processingRewards = false, _specialRewards = false, _processingStars = false;

private:
    void PlayLevel(bool showAllButtons);
    void OpenPreLevelBoosters(bool showAllButtons);
    void GoToGamePlay();

    void MainScreenClosed(const RewardDefinition* specialReward);
    void AddPreseasonPassRewardsToPlayerState(const Callback& finishCallback);
    void UpdateSeasonPassRewardData();
    void TakeFullBarOff();
    void StartNextSeason();

    std::unique_ptr<JourneySettingsController> _journeySettingsController;
    std::unique_ptr<PreLevelBoosterPopupController> _preLevelBoostersController;
    bool _isLeaving = false;
};
