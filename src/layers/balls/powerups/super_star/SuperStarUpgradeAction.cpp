/*
 * Bursts a super star and follows its balls until they are gone. The constructor picks the
 * targets, makes the ball of the merge, sends out one flying ball per target and destroys the jar.
 * Each flying ball first leaves the jar with the explosion, then GoToPiece sends it on, and
 * ActiveTarget triggers the target and removes the ball. A target is reserved from take-off until
 * ActiveTarget or Destroy, in a list shared with other super stars. Update ends the action once no
 * ball is left in the air.
 */
#include "layers/balls/powerups/super_star/SuperStarUpgradeAction.h"

#include "core/util/Layers.h"
#include "core/util/SceneObjectExtensions.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "level/goals/GoalsSystem.h"
#include "presentation/animation/CommonAnimator.h"
#include "presentation/animation/flights/ExplosionTransformAnimation.h"
#include "presentation/animation/flights/TransformAnimator.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

namespace {
constexpr Vec3 kSpin{-1, 0, 0};

// Asked of the active layer, and for a held ball also of the layers it has besides the ice or
// cage.
bool CarriesNumber(PieceLayerTypes kind) {
    using enum PieceLayerTypes;
    return kind == Merge || kind == Dynamite || kind == Firework || kind == Golden || kind == Star;
}

// The Ref is tested first, as the piece may have been destroyed while a ball was on its way.
bool IsLive(const Ref<Piece>& piece) { return piece && !piece->IsDisabled(); }
}  // namespace

// Member order matters here: the search for _affectedPieces runs during initialisation and reads
// _value, so _value has to be declared before it. _reservedTargets is bound only afterwards, which
// is why the search captures the parameter instead.
SuperStarUpgradeAction::SuperStarUpgradeAction(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                                               Piece& superStarPiece, PieceLayerSuperStar& superStarLayer,
                                               PieceList& reservedTargets, const Rect& room)
    : _piecesManager(piecesManager),
      _goalsSystem(goalsSystem),
      _value(superStarLayer.PieceValue()),
      _flight(superStarLayer.Flight()),
      _affectedPieces(piecesManager.PieceFinder().GetPiecesByCondition([this, &reservedTargets](const Piece& piece) {
          const auto isPiece = [&piece](const Ref<Piece>& reserved) { return reserved.Get() == &piece; };
          return std::ranges::none_of(reservedTargets, isPiece) && ValidPieceCondition(piece);
      })),
      _reservedTargets(reservedTargets) {
    // The targets are already chosen at this point, so the new ball cannot become one. The jar is
    // destroyed last, because both steps before it still read its piece and layer.
    CreatePieceFromMerge(superStarPiece, superStarLayer);
    CreatePiecesForUpgrade(superStarLayer, room);
    DestroySuperStar(superStarPiece, superStarLayer);
}

// Also a ball in ice or in a cage, which will feel it as a hit.
bool SuperStarUpgradeAction::ValidPieceCondition(const Piece& piece) const {
    if (piece.IsDisabled() || !piece.PieceLogic().CanAct() || piece.Value() != _value) return false;
    const PieceLayerTypes kind = piece.ActiveLayer()->LayerType();
    const bool isHeld = kind == PieceLayerTypes::Ice || kind == PieceLayerTypes::Cage;
    // The active layer of a frozen ball is the ice, so its number is looked for among all layers:
    // Ice over Merge is a target, Ice without a numbered layer is not.
    return CarriesNumber(kind) ||
           (isHeld && std::ranges::any_of(piece.PieceLayers().Layers(), CarriesNumber, &PieceLayer::LayerType));
}

// --- the jar

void SuperStarUpgradeAction::CreatePieceFromMerge(Piece& superStarPiece, const PieceLayerSuperStar& superStarLayer) {
    if (!superStarLayer.HasToCreateBall()) return;
    // Having targets or an open goal for the next number leads to the first call; only a burst
    // with neither takes the second.
    if (!_affectedPieces.empty() || IsReachGoal(_value + 1))
        _piecesManager.CreateUpgradedAnimatedBallWithDamage(superStarPiece, kSpin);
    else
        _piecesManager.CreateUpgradedAnimatedPieceWithDamage(superStarPiece, kSpin);
}

bool SuperStarUpgradeAction::IsReachGoal(const PieceValue& value) const {
    return std::ranges::any_of(_goalsSystem.CurrentGoals(), [&](const GoalDefinition& goal) {
        // A goal whose amount is down to 0 no longer counts, even if it asks for this very number.
        return goal.Amount() > 0 && goal.GoalType() == GoalType::Reach && goal.PieceDef().PieceValue() == value;
    });
}

void SuperStarUpgradeAction::CreatePiecesForUpgrade(PieceLayerSuperStar& superStarLayer, const Rect& room) {
    SoundsSystem::Play(_affectedPieces.empty() ? SoundIds::BottleUpgrade : SoundIds::BottleActivated);
    ExplosionTransformAnimation explosion(superStarLayer.Position(), *_flight._explosionAnimationData, room);
    for (const Ref<Piece>& target : _affectedPieces) {
        // Reserved before take-off, so another star that bursts while this ball is in the air
        // passes the target over.
        _reservedTargets.push_back(target);
        Piece& ball = CreateFlyingBall(superStarLayer);
        // The callback can run after the action, the target or the ball has gone, so it holds a
        // Ref to each and tests the action before using it. GoToPiece tests the other two.
        explosion.AddElementToAnimate(ball.Owner(), [self = Ref(this), target, ball = Ref(ball)] {
            if (self) self->GoToPiece(target, ball);
        });
    }
    explosion.Start();
}

Piece& SuperStarUpgradeAction::CreateFlyingBall(const PieceLayerSuperStar& superStarLayer) {
    // Made as a UI ball, so Return has to give it back with DestroyUiPiece, unlike the jar, which
    // goes through DestroyPiece.
    Piece& ball = _piecesManager.CreateBallForUi(_value, UIType::Gameplay);
    ball.SetLayerOfAll(Layers::PIECE_INT);
    ball.Owner().SetPosition(superStarLayer.Position());
    // This reference into the vector holds only while nothing else is added to _flyingBalls, which
    // is so until the method returns.
    FlyingBall& flying = _flyingBalls.emplace_back();
    flying.ball = ball;
    flying.trail = superStarLayer.PieceLayerSuperStarRenderer().AddTrailToParent(ball.Owner());
    // Tint and emission run at the same time on one renderer, each with its own animator. Both are
    // remembered so that Return can take them off again.
    for (IAnimationData* colors : {_flight._colorTintAnimationData.Get(), _flight._colorEmissionAnimationData.Get()}) {
        auto& animator = ball.Owner().AddComponent<CommonAnimator>();
        animator.StartAnimation(ball.PieceRenderer().PieceLayerRenderer()->Renderer(), colors, EAnimationType::Color);
        flying.animators.emplace_back(animator);
    }
    return ball;
}

void SuperStarUpgradeAction::DestroySuperStar(Piece& superStarPiece, const PieceLayerSuperStar& superStarLayer) {
    constexpr double kShardsSeconds = 2;
    const SceneObject& place = superStarPiece.Owner();
    // The shards are an object of their own and outlast the jar by 2 seconds. They copy its place,
    // so they must be made before the piece is destroyed.
    Instantiate(superStarLayer.BrokenTemplate(), place.Position(), place.Rotation()).DestroyAfter(kShardsSeconds);
    _piecesManager.DestroyPiece(superStarPiece);
}

// --- the balls in the air

void SuperStarUpgradeAction::Update() {
    // Balls destroyed by others are dropped first, or they would keep the action open for good.
    // Their targets stay reserved until Destroy. Without any targets the list is empty from the
    // start, and the first Update finishes the action.
    std::erase_if(_flyingBalls, [](const FlyingBall& flying) { return !flying.ball; });
    if (_flyingBalls.empty()) FinishAction();
}

void SuperStarUpgradeAction::GoToPiece(const Ref<Piece>& target, const Ref<Piece>& ball) {
    if (!ball) return;
    // With the target gone there is nowhere to fly, so the ball is removed at once and its
    // reservation released.
    if (!IsLive(target)) return ActiveTarget(target, ball);
    ball->Owner().GetComponent<TransformAnimator>()->StartAnimationWithDelay(ball->Owner(), target->Owner().Position(),
                                                                             _flight._goToPieceAnimationData.Get(),
                                                                             _delay, [self = Ref(this), target, ball] {
                                                                                 if (self)
                                                                                     self->ActiveTarget(target, ball);
                                                                             });
    // Only balls that set off take a place in the queue. With the default of 0.08 the first leaves
    // after 0, the second after 0.08 and the third after 0.16.
    _delay += _flight._piecesFlyDelay;
}

// One that merged meanwhile is another ball by now.
void SuperStarUpgradeAction::ActiveTarget(const Ref<Piece>& target, const Ref<Piece>& ball) {
    // Released whether or not the target can still be triggered, so the reservation does not
    // outlive the flight.
    std::erase(_reservedTargets, target);
    if (IsLive(target) && target->Value() == _value) target->ReceiveTrigger(TriggerTypes::Active);
    DestroyFlyingBall(ball);
}

void SuperStarUpgradeAction::DestroyFlyingBall(const Ref<Piece>& ball) {
    const auto flying = std::ranges::find(_flyingBalls, ball, &FlyingBall::ball);
    // Not found means that Update or Destroy has already dropped the ball.
    if (flying == _flyingBalls.end()) return;
    // Return works on the element itself, so erasing has to come after it.
    Return(*flying);
    _flyingBalls.erase(flying);
}

// Strips the ball of what CreateFlyingBall and the flight added to it before handing it back:
// trail, colour animators and running movement. Does not touch _flyingBalls, which is left to the
// caller.
void SuperStarUpgradeAction::Return(FlyingBall& flying) {
    if (!flying.ball) return;
    if (flying.trail) flying.trail->Owner().Destroy();
    for (const Ref<CommonAnimator>& animator : flying.animators) {
        // An animator may be gone before its ball, so each is tested on its own.
        if (!animator) continue;
        animator->DeInit();
        animator->Destroy();
    }
    if (auto* flight = flying.ball->Owner().GetComponent<TransformAnimator>()) flight->ClearAllAnimations();
    _piecesManager.DestroyUiPiece(flying.ball);
}

void SuperStarUpgradeAction::Destroy() {
    // The member is emptied before the first ball is returned, so a call that comes back here
    // meanwhile finds no ball to return twice.
    for (FlyingBall& flying : std::exchange(_flyingBalls, {})) Return(flying);
    for (const Ref<Piece>& target : _affectedPieces) std::erase(_reservedTargets, target);
}
