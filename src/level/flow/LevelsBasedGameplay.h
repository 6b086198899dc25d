#pragma once
#include <memory>

#include "level/flow/GameplayStateVariable.h"

class BonusFruitLevelsFeature;
class ClearScoreSystem;
class EndLevelSequenceSystem;
class GameScoreSystem;
class GameSettings;
class GameTrackingSystem;
class GameplayInput;
class GameplaySystems;
class GoalsSystem;
class HudController;
class Level;
class LevelSnapshot;
class LevelsManager;
class LivesSystem;
class LoseLevelChecker;
class MultipleRoomLevelSystem;
class ObjectManager;
class OrbSystem;
class OutOfBoardChecker;
class ParticlesManager;
class PieceChainReactionsAsset;
class PiecesManager;
class PlayerData;
class RigCameraController;
class Shooter;
struct HudCallbacks;
enum class PreLevelBoosterType;
enum class RvGameplayType;

// The root of level play: has everything that a running level needs, turns the player's touches into shots, and sees
// when the level is won or lost.
class LevelsBasedGameplay : public Component {
public:
    LevelsBasedGameplay();
    ~LevelsBasedGameplay() override;

    // --- a level from its start to its end
    bool Init();  // false when there is no level to play
    void DeInit();
    void RestartGameplay();
    void RetryLevel(bool livesPurchased);
    void FailAndRetryLevel(bool livesPurchased);
    void QuitLevel();
    void ContinueLevel(bool paidWithCoins);
    void CloseLoseScreen();
    bool IsPlaying() const;
    bool IsRetry() const;
    bool IsBonusFruitLevel() const { return _isBonusFruitLevel; }  // beside the player's own

    // --- moves
    void SetMoves(int totalMoves);
    void AddExtraMoves(int additionalMoves);
    void ForceMoves(int moves);
    void ForceLoseGame();

    // --- pausing, and what is shown
    void PauseGame(bool paused);
    void ShowShooter(bool showShooter);
    void ShowShooter();
    void HideShooter(std::function<void()> callback);
    void ShowHUD();
    void DeinitHUD();
    void ShowRvType(bool active, RvGameplayType type);
    void OnGoalPresentationRemoved();
    void UpdateSystems();

    // --- its parts
    ::Shooter& Shooter() const { return *_shooter; }
    ::LevelsManager& LevelsManager() const { return *_levelsManager; }
    ::OrbSystem& OrbSystem() const { return *_orbSystem; }
    ::PiecesManager& PiecesManager() const { return *_piecesManager; }
    RigCameraController& CameraController() const { return *_cameraController; }
    ::GoalsSystem& GoalsSystem() const { return *_goalsSystem; }
    ::HudController& HudController() const { return *_hudController; }
    ::GameplayInput& GameplayInput() const { return *_gameplayInput; }
    ::LevelSnapshot& LevelSnapshot() const { return *_levelSnapshot; }
    ::ObjectManager& ObjectManager() const { return *_objectsManager; }
    ::MultipleRoomLevelSystem& MultipleRoomLevelSystem() const { return *_multipleRoomLevelSystem; }
    Level* CurrentLevel() const;

    FIELDS(_levelsManager, _piecesManager, _cameraController, _orbSystem, _goalsSystem, _livesSystem, _chainReactions,
           _state, _levelSnapshot, _endLevelSequenceSystem, _bonusFruitLevelsFeature)

protected:
    void Awake() override;
    void Update() override;
    void FixedUpdate() override;
    void OnDestroy() override;

private:
    // --- making and ending a level
    bool InitSystemsForLevel();
    void InitGameplaySystems();
    void DeInitGameplaySystems();
    void DeInitSystemsFromLevel();
    void UnloadLevel();
    void EndShows();
    ::HudCallbacks HudCallbacks();

    // --- each frame while it is played
    void UpdateShooter();
    bool UpdateShooterShot();
    void UpdateShooterSwipe();
    void UpdateShooterMovement();
    void UpdatePlayingState();

    // --- its end
    void SetLevelAsWon();
    void GameplayStateChanged(GameplayState previous, GameplayState current);
    void RestoreLiveIfNeeded(bool livesPurchased);

    // --- videos that help
    bool CanUseRv();
    void OnRvShooterClicked(PreLevelBoosterType type);
    void OnRvOrbClicked();

    int CurrentLevelNumber() const;

    Link<::LevelsManager> _levelsManager;
    Link<::PiecesManager> _piecesManager;
    Link<RigCameraController> _cameraController;
    Link<::OrbSystem> _orbSystem;
    Link<::GoalsSystem> _goalsSystem;
    Link<LivesSystem> _livesSystem;
    Link<PieceChainReactionsAsset> _chainReactions;
    Link<GameplayStateVariable> _state;
    Link<::LevelSnapshot> _levelSnapshot;
    Link<EndLevelSequenceSystem> _endLevelSequenceSystem;
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;

    GameScoreSystem* _gameScoreSystem = nullptr;
    GameSettings* _gameSettings = nullptr;
    PlayerData* _playerData = nullptr;
    ParticlesManager* _particlesManager = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    ClearScoreSystem* _clearScoreSystem = nullptr;

    std::unique_ptr<::GameplayInput> _gameplayInput;
    std::unique_ptr<::ObjectManager> _objectsManager;
    std::unique_ptr<LoseLevelChecker> _loseLevelChecker;
    std::unique_ptr<OutOfBoardChecker> _outOfBoardChecker;
    std::unique_ptr<::HudController> _hudController;
    std::unique_ptr<::MultipleRoomLevelSystem> _multipleRoomLevelSystem;
    std::unique_ptr<GameplaySystems> _gameplaySystems;

    Ref<::Shooter> _shooter;
    Subscription _gameplayStateChangedSubscription;
    RvGameplayType _rvType{};
    bool _rvUsedInLevel = false;
    bool _isBonusFruitLevel = false;  // from its start to its end, whatever happens to the feature
};
