/*
 * Connects the running level to its screen: game events come in as calls and go on to the panels
 * or to the sub-controllers for boosters, moves, coins and settings. Init wires everything to a
 * preloaded screen, ShowHud makes it visible and Deinit takes it apart. The screen pointer may be
 * null, so most methods check it and then do nothing or return a neutral value. Pieces on their
 * way to a goal or to the orb are kept in two lists, so that a reset or teardown can call them
 * back.
 */
#include "hud/HudController.h"

#include "boosters/bar/BoosterBarController.h"
#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/ERewardType.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Interface.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/Hud.h"
#include "hud/offers/RvOffers.h"
#include "hud/offers/SwapBallRVUI.h"
#include "hud/panels/GameplayLateralCoinsUiController.h"
#include "hud/panels/GoalsUi.h"
#include "hud/panels/MovesUiController.h"
#include "hud/score/ClearScoreUi.h"
#include "hud/settings/GameplaySettingsController.h"
#include "level/board/Level.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/effects/GoalProjectile.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "services/ads/AdsData.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/NoAdsScreen.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/orb/OrbProjectilesController.h"
#include "shooter/orb/OrbUi.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr AnimatorName kVisible = "visible", kEndLevelSequence = "EndLevelSequence";
}

// The sub-controllers exist from here on, so the methods call them without a null check, but they
// get their panels only in Init.
HudController::HudController(LevelsBasedGameplay& gameplay)
    : _gameplay(gameplay),
      _boosterBarController(std::make_unique<::BoosterBarController>()),
      _gameplaySettingsController(std::make_unique<::GameplaySettingsController>()),
      _movesUiController(std::make_unique<::MovesUiController>()),
      _gameplayLateralCoinsController(std::make_unique<GameplayLateralCoinsUiController>()) {}
HudController::~HudController() = default;

// --- its life
void HudController::Init(bool exitActive, float orbMaxTimeToFill, HudCallbacks callbacks) {
    _hud = UiSystem::PreloadScreen<::Hud>();
    // Without a screen nothing is wired, the sub-controllers included.
    if (!_hud) return;
    _animator = _hud->Owner().GetComponent<Animator>();
    _boosterBarController->Init(*this, _hud->BoosterBarUI(), _gameplay);
    _movesUiController->Init(_hud->MovesUi());
    _gameplayLateralCoinsController->Init(_hud->GameplayLateralCoinsUi(), _gameplay.CameraController());
    const Level* level = _gameplay.CurrentLevel();
    // Four callbacks are moved out of the struct here and the offers take the rest from it
    // afterwards, so InitOffers must not use these four. The last argument is true only on level
    // 1.
    _gameplaySettingsController->Init(exitActive, _hud->SettingsUI(), std::move(callbacks.onSettings),
                                      std::move(callbacks.onBackToGameplay), std::move(callbacks.onRetry),
                                      std::move(callbacks.onQuit), level && level->LevelNumber() == 1);
    InitOffers(std::move(callbacks));
    _hud->OrbUi().SetMaxTimeToFill(orbMaxTimeToFill);
    _hud->GoalsUi().Init(_gameplay.GoalsSystem().CurrentGoals());
    _hud->ClearScoreUi().Init(*this);
    _hud->ClearScoreUi().Show();
    // Comes after the goal panel's Init, which has to know the goals before their state can be
    // drawn.
    UpdateAllGoals();
}

void HudController::InitOffers(HudCallbacks callbacks) {
    _hud->SwapBallRvui().Init(_gameplay.Shooter());
    const PreLevelBoosterType type = ServiceLocator::GetService<PrelevelBoostersSystem>()->GetRvShooterRandomBooster();
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    // Shifts the booster type into the range of reward types: type 0 gives the firework reward and
    // type 2 the one two places after it. This holds only while both enums list the boosters in
    // the same order without gaps.
    const auto reward = ERewardType(int(ERewardType::PreLevelBoosterFirework) + int(type));
    // A function and not a fixed point, so the position is worked out anew at each call, from
    // where the loaded ball and the camera are by then.
    const auto loadedBall = [this] {
        return Interface::FromScene(_gameplay.Shooter().CurrentPiecePosition(), *RigCameraController::GetCamera());
    };
    // onRvStarted is copied and not moved, because the orb offer below needs it as well.
    _hud->RvShooterUi().Init(icons.GetIconByType(reward), type, loadedBall, std::move(callbacks.onRvShooter),
                             callbacks.onRvStarted);
    _hud->RvOrbUi().Init(std::move(callbacks.onRvOrb), callbacks.onRvStarted);
    UpdateHands();
}

// They point only at what the player doesn't know yet.
void HudController::UpdateHands() {
    const AdsData& known = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->AdsData();
    const bool isVideoReady = ServiceLocator::GetService<Corvex::AdsSystem>()->IsRewardedVideoAvailable();
    // A hand shows only if a video is ready and that offer was never used: someone who has used
    // the shooter offer but not the orb offer sees just the orb's hand.
    _hud->RvShooterUi().UpdateShowHand(isVideoReady && !known.RvShooterUsed());
    _hud->RvOrbUi().UpdateShowHand(isVideoReady && !known.RvOrbUsed());
}

void HudController::Deinit() {
    _boosterBarController->Deinit();
    // Flights are cancelled while the panels still exist, before the screen they fly over is taken
    // apart.
    CancelFlights(_flyingToGoals);
    CancelFlights(_flyingToOrb);
    if (_hud) {
        _hud->Deinit();
        HideHud(_gameplay.IsRetry());
        // From here on the methods that check the pointer do nothing, and a second Deinit skips
        // the screen.
        _hud = nullptr;
    }
    _movesUiController->Deinit();
    _gameplayLateralCoinsController->Deinit();
    _gameplaySettingsController->Deinit();
}

void HudController::HideHud(bool isRetry) {
    // A screen that isn't visible needs no closing. On a retry it closes instantly, otherwise in
    // the ordinary way.
    if (!_hud->IsVisible()) return;
    if (isRetry)
        UiSystem::InstantCloseScreen<::Hud>();
    else
        UiSystem::CloseScreen<::Hud>();
}

// Puts the same screen back to its starting state for another go, without wiring the
// sub-controllers again. Flights are cancelled before the goals and the orb are reset, so no piece
// from the old round is still under way to them.
void HudController::Reset() {
    _gameplaySettingsController->EnableInteraction();
    CancelFlights(_flyingToGoals);
    CancelFlights(_flyingToOrb);
    if (!_hud) return;
    _hud->GoalsUi().Reset();
    _hud->OrbUi().Reset();
    _hud->SwapBallRvui().Init(_gameplay.Shooter());
}

// Redraws goals and moves from the game's present state, for when that changed without the usual
// calls.
void HudController::Refresh() {
    UpdateAllGoals();
    _movesUiController->SetRemainingMoves();
}

void HudController::Update() { _boosterBarController->Update(); }

// --- shown and hidden
void HudController::ShowHud() {
    ::Hud* stacked = UiSystem::GetStackedUiScreen<::Hud>();
    // A screen already on the stack is reused. Either way it may not be the one that Init
    // preloaded, so the animator is fetched again below.
    _hud = stacked ? stacked : UiSystem::ShowScreen<::Hud>();
    _animator = _hud ? _hud->Owner().GetComponent<Animator>() : nullptr;
    _gameplaySettingsController->EnableInteraction();
    if (_hud) UpdateHands();
    RealShowHud(true);
}
void HudController::RealShowHud(bool showShooter) {
    // Only sets a flag on the animator; the screen stays where it is on the stack, so hiding and
    // showing this way is cheaper than closing it.
    if (_animator) _animator->SetFlag(kVisible, true);
    if (showShooter) _gameplay.ShowShooter();
}
void HudController::RealHideHud(bool hideShooter) {
    if (_animator) _animator->SetFlag(kVisible, false);
    if (hideShooter) _gameplay.HideShooter({});
}
void HudController::ShowBottomHud(bool show) {
    if (_hud) _hud->BottomPanel().SetActive(show);
}

void HudController::EnableButtons() {
    _boosterBarController->EnableBoosters();
    if (_hud) _hud->EnableButtons();
}
void HudController::DisableButtons() {
    _boosterBarController->DisableBoosters();
    if (_hud) _hud->DisableButtons();
}

void HudController::ShowLevelBackgroundOverlay(bool isTutorial) {
    if (Level* level = _gameplay.CurrentLevel()) level->ShowLevelBackgroundOverlay(isTutorial);
}
void HudController::HideLevelBackgroundOverlay() {
    if (Level* level = _gameplay.CurrentLevel()) level->HideLevelBackgroundOverlay();
}

void HudController::ShowRv(bool active, RvGameplayType type) {
    if (!_hud || !ServiceLocator::GetService<Corvex::AdsSystem>()->CanShowGameplayRVs()) return;
    if (type == RvGameplayType::Shooter) _hud->RvShooterUi().Show(active);
    if (type == RvGameplayType::Orb) _hud->RvOrbUi().Show(active);
}

// --- turns and ends
void HudController::UpdateShoot(bool animated) {
    _movesUiController->UpdateMoves(animated);
    // With the last move spent the settings close and stay locked until UpdateMoves, Reset or
    // ShowHud enables them again.
    if (!_gameplay.LevelSnapshot().HasPlayerMoves()) _gameplaySettingsController->CloseAndDisableInteraction();
}
void HudController::SetMoves(int moves, bool animated) { _movesUiController->SetMoves(moves, animated); }
void HudController::UpdateMoves() {
    // Unlocks the settings as well, which undoes the lock that UpdateShoot sets when the moves run
    // out.
    _movesUiController->SetRemainingMoves();
    _gameplaySettingsController->EnableInteraction();
}
void HudController::OnLevelEnd() {
    _gameplaySettingsController->CloseAndDisableInteraction();
    DisableButtons();
    UiSystem::CloseScreen<NoAdsScreen>();
}
void HudController::OnLevelWon() {
    _gameplaySettingsController->CloseAndDisableInteraction();
    DisableButtons();
    // Whatever covers the HUD is closed before the counting and the end sequence start, so that
    // the player sees them.
    CloseScreensAbove();
    if (_hud) _hud->ClearScoreUi().CountAll();
    if (_animator) _animator->SetTrigger(kEndLevelSequence);
}

// A ball in flight may win while the player looks around in the shop.
void HudController::CloseScreensAbove() {
    const auto stack = UiSystem::Instance()->Stack();
    const auto hud = std::ranges::find(stack, _hud, &UiScreenEntry::uiScreen);
    // Walks down from the top and stops at the HUD: with Map, Hud, Shop and Popup on the stack it
    // closes Popup, then Shop. If the HUD isn't on the stack, the search gives the end and nothing
    // is closed.
    for (auto above = stack.end(); above != hud && --above != hud;) UiSystem::CloseScreen((*above)->uiScreenName);
}

// --- goals
void HudController::UpdateGoal(GoalDefinition& goal, bool playFeedback) {
    if (_hud) _hud->GoalsUi().UpdateGoalUi(goal, playFeedback);
}
void HudController::UpdateAllGoals() {
    if (_hud) _hud->GoalsUi().UpdateAllGoalsUi(_gameplay.GoalsSystem().CurrentGoals());
}
// Builds the goal panel anew from the current goals, where UpdateAllGoals only refreshes the
// entries. Flights go first, because they head for entries that are about to disappear.
void HudController::ResetGoalsUi() {
    CancelFlights(_flyingToGoals);
    if (!_hud) return;
    _hud->GoalsUi().Deinit();
    _hud->GoalsUi().Init(_gameplay.GoalsSystem().CurrentGoals());
    _hud->GoalsUi().Show();
}

// Sends the piece itself, turned into a UI piece, so the caller must not go on treating it as one
// on the board.
void HudController::MoveToGoal(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone) {
    _gameplay.PiecesManager().ChangePieceToUI(piece);
    PieceToGoalAnimation(piece, goal, std::move(onAnimationDone));
}

void HudController::CreateUiPieceAndMoveToGoal(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone) {
    // The copy looks like the goal's piece unless the active layer asks for the piece's own look.
    // The original stays untouched, and its removal is left to the caller.
    const bool fliesAsItself = piece.HasActiveLayer() && piece.ActiveLayer()->UsePieceDefWhenBeingaGoalProjectile();
    Piece& copy = _gameplay.PiecesManager().CreatePieceForUi(fliesAsItself ? piece.PieceDefinition() : goal.PieceDef(),
                                                             UIType::Gameplay);
    copy.Owner().SetLocalRotation(piece.Owner().LocalRotation());
    copy.Owner().SetPosition(piece.PiecePhysics().Position());
    PieceToGoalAnimation(copy, goal, std::move(onAnimationDone));
}

void HudController::PieceToGoalAnimation(Piece& piece, GoalDefinition& goal, GoalCall onAnimationDone) {
    const Ref<Piece> flying = piece;
    // The goal is captured by reference and has to outlive the flight. Landing comes before the
    // callback, so by then the piece is off the list and given back, and the callback may start or
    // cancel other flights.
    const auto arrive = [this, flying, &goal, done = std::move(onAnimationDone)] {
        Land(flying);
        if (done) done(goal);
    };
    // Listed before the animation starts, because arrival can follow at once and Land has to find
    // the entry.
    _flyingToGoals.push_back(flying);
    // Without a screen the piece arrives immediately, so the goal's callback still runs.
    if (!_hud) return arrive();
    _hud->GoalsUi().PieceToGoalAnimation(piece, goal, _gameplay.CameraController(), arrive);
}

// --- flights: each ends once, here or cancelled, and its piece goes back to where pieces come from
void HudController::Land(const Ref<Piece>& piece) {
    // Serves both kinds of flight; erasing from the list that doesn't hold the piece changes
    // nothing.
    std::erase(_flyingToGoals, piece);
    std::erase(_flyingToOrb, piece);
    _gameplay.PiecesManager().DestroyUiPiece(piece);
}
void HudController::CancelFlights(std::vector<Ref<Piece>>& flights) {
    // The list is emptied before the loop, so code called from inside it finds no half-cancelled
    // flights. The callbacks of cancelled flights aren't called from here.
    for (const Ref<Piece>& piece : std::exchange(flights, {})) {
        // The reference is empty if the piece was destroyed in the meantime.
        if (!piece) continue;
        // Looked up while the piece still hangs below its carrier. The carrier is destroyed only
        // after the piece has been given back, so that it doesn't take the piece with it.
        const Ref<GoalProjectile> carrier = piece->Owner().GetComponentInParents<GoalProjectile>();
        _gameplay.PiecesManager().DestroyUiPiece(piece);
        if (carrier) carrier->Owner().Destroy();
    }
}

// --- the orb
bool HudController::IsHudVisible() const { return _hud && _hud->IsVisible(); }

void HudController::UpdateOrbSlider(float progress) {
    if (_hud) _hud->OrbUi().UpdateOrbSlider(progress);
}
void HudController::PlayMergeToOrbFeedback(const Vec3& worldPosition, int value, int chainCount, int tierPieceCreated,
                                           std::function<void(int)> onFinish) {
    // With the HUD hidden nothing plays and onFinish is dropped without a call, so a caller must
    // not depend on it. The two converting effects below behave the same way.
    if (!IsHudVisible()) return;
    _hud->OrbProjectilesController().PlayMergeToOrbFeedback(worldPosition, _gameplay.CameraController(), value,
                                                            chainCount, tierPieceCreated, std::move(onFinish));
}
void HudController::PlayOrbConvertingPieceFeedback(Piece& piece, const PieceLayerDef& layer, ConvertCall onFinish) {
    if (!IsHudVisible()) return;
    _hud->OrbProjectilesController().PlayOrbConvertingPieceFeedback(piece, layer, _gameplay.CameraController(),
                                                                    std::move(onFinish));
}
void HudController::PlayPresentBoxConvertingPieceFeedback(const Vec3& worldPosition, Piece& piece,
                                                          const PieceLayerDef& layer, ConvertCall onFinish) {
    if (!IsHudVisible()) return;
    _hud->OrbProjectilesController().PlayPresentBoxConvertingPieceFeedback(
        worldPosition, piece, layer, _gameplay.CameraController(), std::move(onFinish));
}

void HudController::MoveToOrb(Piece& piece, const Vec3& boardCenter, Call onDone) {
    PiecesManager& pieces = _gameplay.PiecesManager();
    Piece& copy = pieces.CreatePieceForUi(piece.PieceDefinition(), UIType::Gameplay);
    copy.Owner().SetRotation(piece.PiecePhysics().Rotation());
    copy.Owner().SetPosition(piece.PiecePhysics().Position());
    // The copy has taken over the definition, rotation and position by now; the original must not
    // be used after this.
    pieces.DestroyPiece(piece);

    const Ref<Piece> flying = copy;
    _flyingToOrb.push_back(flying);
    const auto arrive = [this, flying, done = std::move(onDone)] {
        Land(flying);
        if (done) done();
    };
    // As with goals, a missing screen means immediate arrival, so onDone runs either way unless
    // the flight is cancelled.
    if (_hud) return _hud->OrbUi().PieceToOrbAnimation(copy, boardCenter, _gameplay.CameraController(), arrive);
    arrive();
}

// --- the score at the end of a won level
int HudController::GetClearScoreScoreShown() const { return _hud ? _hud->ClearScoreUi().ScoreShown() : 0; }
// Without a screen the position is the origin, just as the score shown is 0, so a caller needs no
// check of its own.
Vec3 HudController::GetClearScoreScorePosition() const { return _hud ? _hud->ClearScoreUi().TextPosition() : Vec3(0); }
void HudController::ClearScoreOnEndGameSequenceStart(float timeRequiredToDecrease, int score) {
    if (_hud) _hud->ClearScoreUi().OnEndGameSequenceStart(timeRequiredToDecrease, score);
}
void HudController::ClearScoreShowOnTopOfOverlay(int index) {
    if (_hud) _hud->ClearScoreShowOnTopOfOverlay(index);
}
void HudController::ClearScoreHideOnTopOfOverlay(int index) {
    if (_hud) _hud->RestoreScoreShowOnTopOfOverlay(index);
}
// Asks the moves controller and not the screen, so the null check used around it doesn't apply
// here.
SceneObject* HudController::GetMovesUITransform() const { return _movesUiController->TextTransform(); }
void HudController::DEBUG_ClearScoreAddScoreFor3Stars() {
    if (_hud) _hud->ClearScoreUi().DEBUG_AddScoreFor3Stars();
}
void HudController::DEBUG_ResetClearScoreAnims() {
    if (_hud) _hud->DEBUG_ResetClearScoreAnims();
}
