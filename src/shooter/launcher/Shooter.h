#pragma once
#include <functional>
#include <memory>

#include "engine/animation/AnimationCurve.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Routine.h"
#include "pieces/PieceValue.h"

class AimingLine;
class GameData;
class LevelSnapshot;
class Piece;
class PiecesManager;
class PrelevelBoostersSystem;
class ShooterData;
class TubeShooterAnimationHandler;
enum class PreLevelBoosterType;

// The launcher above the board: the loaded ball, those that come next, and the shot.
class Shooter : public Component {
public:
    Shooter();
    ~Shooter() override;

    // --- its life in a level
    void Init(PiecesManager& piecesManager);
    void Init(PiecesManager& piecesManager, const Vec3& position);
    void EnableAfterPresentation();  // brings the first ball
    void Unfold();                   // in the room that it has come to
    void EnableShooter();
    void Reset();
    void ResetPosition();
    void Regenerate();  // with new balls; power-ups come again
    void Regenerate(const Vec3& position);
    void DeInit();
    void DestroyAllPiecesInShooter();

    // --- for the player
    bool Shoot();
    void Move(const Vec3& movement);
    void HandleSwipe(const Vec2& swipe) {}
    void Hide(std::function<void()> callback = {});
    void Show();
    void ForceHideAimingLine();
    void SetShooterLayer(int layer);  // 5 lifts it over the interface, with all its balls; 0 puts it back

    bool ShootBlocked = false;    // by a tutorial
    bool ActionsBlocked = false;  // while the game is paused
    bool CanDoAction() const;
    bool IsFirstPieceInPlace() const;
    bool IsRefilling() const;  // after a shot, and the next ball will be there in a moment
    Vec3 CurrentPiecePosition() const;
    const std::vector<Ref<Piece>>& CurrentPieces() const { return _currentPieces; }  // the loaded one first
    Bounds GetBounds() const;
    TubeShooterAnimationHandler* TubeAnimator() const { return _tubeAnimatorHandler.Get(); }

    // --- other balls
    void ModifyCurrentShooterPiece(PreLevelBoosterType type);
    int GetTierOfPieceInShooter(int index) const;  // -1 past the end
    void ChangePieceInShooter(int tier);
    void ChangePieceInQueue(int tier);
    void ChangePieceInShooterRandom();

    Subject<> BallSpawned, BallsSwapped;
    Subject<Ref<Piece>> BallFused;

    FIELDS(_aimingLine, _moveTransform, _spawnPoint, _queueInitialPos, _tubeAnimatorHandler, _levelSnapshot,
           _animationDelayAfterShoot, _setPositionTime, _setPositionCurve, _mainBallSetPositionTime,
           _mainBallSetPositionCurve, _shooterQueue, _queueSizes, _cup, _parts)

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    // A ball on its way to its place in the launcher, which itself may move meanwhile.
    struct BallMove {
        Ref<Piece> piece;
        Tween tween;
    };

    // --- new balls
    Piece& CreateNewPiece(const PieceValue& value);
    PieceValue NextValue();
    void AddPiece();
    void CreateInitialPiece();
    void FinishFirstPieceCreation();
    void UpdateShooterData();

    // --- the refill after a shot
    bool PerformShoot();
    void BlockInteractionsAfterAction();
    void FillQueue();
    bool IsQueueFull() const;
    Routine PositionPieces();

    // --- places
    void SetLayerOfLook(Piece& piece) const;
    Vec3 PlaceOf(int index) const;
    Vec3 ScaleOf(int index) const;
    float RadiusOf(int index) const;
    void KeepQueueInPlace();
    void SetPieceInPlace(int index, bool animated);
    void AnimatePieceTo(int index, bool isFirstOfLevel, std::function<void()> onArrival);
    Tween StartMove(Piece& piece, float seconds, const AnimationCurve& curve);
    void LoadFirstPiece();
    bool IsMoving(const Ref<Piece>& piece) const;
    void StopCurrentPieceAnimation();
    void PerformMove();
    void ApplyMovement();
    float GetCurrentColliderExtents() const;

    // --- other balls
    bool TakeBackPowerUp(int index);  // if that ball is one: it comes again with another
    void DestroyCurrentPieceInShooter(int index);
    void SetNewPieceInShooter(const PieceValue& value);

    Link<AimingLine> _aimingLine;
    Link<SceneObject> _moveTransform, _spawnPoint, _queueInitialPos;
    Link<TubeShooterAnimationHandler> _tubeAnimatorHandler;
    Link<LevelSnapshot> _levelSnapshot;
    float _animationDelayAfterShoot = 0.3f, _setPositionTime = 0.5f, _mainBallSetPositionTime = 0.2f;
    AnimationCurve _setPositionCurve{Ease::OutCubic}, _mainBallSetPositionCurve{Ease::OutCubic};
    Link<SceneObject> _shooterQueue;
    std::vector<float> _queueSizes{1};  // of the next ball, the one after it, and so on; those beyond don't show yet

    Link<SceneObject> _cup;
    std::vector<Link<SceneObject>> _parts;  // that grow one after the other when it unfolds

    Ref<PiecesManager> _piecesManager;
    const GameData* _gameData = nullptr;
    PrelevelBoostersSystem* _preLevelBoostersSystem = nullptr;
    std::unique_ptr<ShooterData> _shooterData;

    std::vector<Ref<Piece>> _currentPieces;
    int ballsInQueue = 1;
    bool _canShoot = false, _isShowing = true, _isFirstPieceAnimationCompleted = false;
    bool _missedRefill = false;  // it fell due while the launcher was hidden
    bool _isOverInterface = false;
    Vec3 _movementDir{0};

    std::vector<BallMove> _activeAnimations;
    Tween _mainBallAnimation;
    Routine _positioning;
    Subscription _fillQueueTimer;

    PreLevelBoosterType _rvShooterType;
    bool _rvShooterAction = false;  // the next new ball gets that power-up
};
