/*
 * Declares the single front through which a level reaches everything around its board. The level
 * hands over its callbacks in Init and then pushes moves, goals and orb progress in through the
 * other methods, while the player's wishes come back through those callbacks. The object owns four
 * smaller controllers and hands them out by reference, and it keeps the pieces that are in flight
 * in two lists, one for the goals and one for the orb.
 */
#pragma once
#include <functional>
#include <memory>

#include "engine/scene/SceneObject.h"

class Animator;
class BoosterBarController;
class GameplayLateralCoinsUiController;
class GameplaySettingsController;
class Hud;
class LevelsBasedGameplay;
class MovesUiController;
class Piece;
class PieceLayerDef;
struct GoalDefinition;
// Declared without its values, which is enough to name it in a callback. Its underlying type is
// int here, and the full definition has to agree with that.
enum class PreLevelBoosterType;

// What a video offers while a level is played.
enum class RvGameplayType { None, Shooter, Orb };

// What the player asks the level for by the HUD.
struct HudCallbacks {
    std::function<void(bool isPaused)> onSettings;
    std::function<void(bool showShooter)> onBackToGameplay;
    std::function<void(bool livesPurchased)> onRetry;
    std::function<void()> onQuit;
    std::function<void(PreLevelBoosterType)> onRvShooter;
    std::function<void()> onRvOrb;
    std::function<void(bool)> onRvStarted;
};

// By this the level drives everything that is shown around the board: moves, goals, orb, boosters, score, settings.
class HudController {
public:
    using Call = std::function<void()>;
    using BoolCall = std::function<void(bool)>;
    using GoalCall = std::function<void(GoalDefinition&)>;
    using ConvertCall = std::function<void(const Ref<Piece>& piece, const PieceLayerDef& layer)>;

    explicit HudController(LevelsBasedGameplay& gameplay);
    // Defined outside the header, because the unique_ptr members can only destroy their
    // controllers where those types are complete.
    ~HudController();

    // --- its life
    void Init(bool exitActive, float orbMaxTimeToFill, HudCallbacks callbacks);
    void Deinit();
    void Reset();
    void Refresh();
    void Update();

    // --- shown and hidden
    void ShowHud();
    void RealShowHud(bool showShooter);
    void RealHideHud(bool hideShooter);
    void ShowBottomHud(bool show);
    void EnableButtons();
    void DisableButtons();
    void ShowLevelBackgroundOverlay(bool isTutorial);
    void HideLevelBackgroundOverlay();
    void ShowRv(bool active, RvGameplayType type);

    // --- turns and ends
    void UpdateShoot(bool animated);
    // The end sequence calls this after each move it takes, with animation, and closes with 0 and
    // no animation.
    void SetMoves(int moves, bool animated);
    void UpdateMoves();
    void OnLevelEnd();
    void OnLevelWon();

    // --- goals
    void UpdateGoal(GoalDefinition& goal, bool playFeedback);
    void UpdateAllGoals();
    void ResetGoalsUi();
    void MoveToGoal(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone);
    void CreateUiPieceAndMoveToGoal(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone);

    // --- the orb
    void UpdateOrbSlider(float progress);
    void PlayMergeToOrbFeedback(const Vec3& worldPosition, int value, int chainCount, int tierPieceCreated,
                                std::function<void(int)> onFinish);
    void PlayOrbConvertingPieceFeedback(Piece& piece, const PieceLayerDef& layer, ConvertCall onFinish);
    void PlayPresentBoxConvertingPieceFeedback(const Vec3& worldPosition, Piece& piece, const PieceLayerDef& layer,
                                               ConvertCall onFinish);
    void MoveToOrb(Piece& piece, const Vec3& boardCenter, Call onDone);

    // --- the score at the end of a won level
    int GetClearScoreScoreShown() const;
    Vec3 GetClearScoreScorePosition() const;
    void ClearScoreOnEndGameSequenceStart(float timeRequiredToDecrease, int score);
    void ClearScoreShowOnTopOfOverlay(int index);  // 0 the score, 1 the moves
    void ClearScoreHideOnTopOfOverlay(int index);
    // Callers must expect null: the end sequence then creates its power-up in place, without a
    // flight out of the counter.
    SceneObject* GetMovesUITransform() const;  // where moves fly to and from; none without a HUD
    void DEBUG_ClearScoreAddScoreFor3Stars();
    void DEBUG_ResetClearScoreAnims();

    ::Hud* GetHud() const { return _hud.Get(); }
    ::GameplaySettingsController& GameplaySettingsController() const { return *_gameplaySettingsController; }
    ::BoosterBarController& BoosterBarController() const { return *_boosterBarController; }
    ::MovesUiController& MovesUiController() const { return *_movesUiController; }
    // Dereferences the pointer unchecked, like the accessors above it, so call it only while the
    // controller exists.
    GameplayLateralCoinsUiController& GameplayLateralCoinsController() const {
        return *_gameplayLateralCoinsController;
    }

private:
    void InitOffers(HudCallbacks callbacks);
    void UpdateHands();
    void HideHud(bool isRetry);
    bool IsHudVisible() const;
    void CloseScreensAbove();
    void PieceToGoalAnimation(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone);
    void Land(const Ref<Piece>& piece);
    // Takes the list by reference, so the same code can serve both flight lists and change them.
    void CancelFlights(std::vector<Ref<Piece>>& flights);

    Ref<::Hud> _hud;
    Ref<Animator> _animator;
    // A plain reference, which can't be checked or set anew, so the level has to outlive this
    // object.
    LevelsBasedGameplay& _gameplay;
    std::vector<Ref<Piece>> _flyingToGoals, _flyingToOrb;
    // The leading :: is needed, as inside the class the accessor of the same name hides the type.
    std::unique_ptr<::BoosterBarController> _boosterBarController;
    std::unique_ptr<::GameplaySettingsController> _gameplaySettingsController;
    std::unique_ptr<::MovesUiController> _movesUiController;
    std::unique_ptr<GameplayLateralCoinsUiController> _gameplayLateralCoinsController;
};
