/*
 * Spends the moves left after a win as power-ups and reports when the board has settled. Sequence
 * is a coroutine that throws one power-up per move up to a limit, counts the rest down, sets the
 * power-ups off in rounds and waits for rest within a time limit. Beside it, Update watches for a
 * tap and raises the clock's scale; the two meet in playingSequence and skipFast. Both the full
 * run and a level that disables it end in OnFinished, which undoes the speed-up before calling
 * back. Init must come before StartSequence.
 */
#include "hud/level_end/EndLevelSequenceSystem.h"

#include "core/services/ServiceLocator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "hud/HudController.h"
#include "hud/level_end/EndLevelSequenceSettings.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "level/board/Level.h"
#include "level/board/LevelsManager.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelData.h"
#include "level/flow/LevelSnapshot.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/orb/OrbDefinition.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(EndLevelSequenceSystem);
REGISTER_COMPONENT(TapToSkipEndSequencePopup);
REGISTER_ASSET(EndLevelSequencePowerups);

namespace {
constexpr int kEndlessMoves = 200;  // from here on they aren't counted down one by one
// Start and end of a flight share this local z, so the particle keeps its distance from the
// counter.
constexpr float kOverCounter = -150;
}  // namespace

// Made at construction so that Powerups() has an object to dereference, and made here because the
// header only declares its type.
EndLevelSequencePowerups::EndLevelSequencePowerups() : powerups(std::make_unique<OrbSpawnDefinition>()) {}
EndLevelSequencePowerups::~EndLevelSequencePowerups() = default;

void EndLevelSequenceSystem::Init(PiecesManager& piecesManager, RigCameraController& cameraController,
                                  HudController& hudController, LevelsManager& levelsManager) {
    _piecesManager = piecesManager;
    _rigCameraController = cameraController;
    _hud = &hudController;
    _levelsManager = levelsManager;
    // Points into the game data instead of copying it, so that data has to stay alive as long as
    // this system uses it.
    _endLevelSequenceSettings = &ServiceLocator::GetService<GameSettings>()->GameData().EndLevelSequenceSettings();
}

void EndLevelSequenceSystem::StartSequence(LevelSnapshot& snapshot, std::function<void()> onFinished) {
    // All state is set before Sequence starts, because a level that disables it reaches OnFinished
    // without a wait, and that needs the callback and clears playingSequence.
    currentLevelSnapshot = snapshot;
    _onFinished = std::move(onFinished);
    playingSequence = true;
    Sequence();
}

Routine EndLevelSequenceSystem::Sequence() {
    if (currentLevelSnapshot->LevelData()->DisableEndLevelSequence()) {
        OnFinished();
        co_return;
    }
    co_await Seconds(0.5);
    // Taken once, as the number left falls while the loop runs. Compared with the falling number,
    // 8 moves would give only 4 power-ups.
    const int count = currentLevelSnapshot->RemainingMoves();
    // A tap during the half second above has already set skipFast, and then there is nothing left
    // to invite to.
    if (count > 0 && !skipFast) _tapToSkipEndSequencePopup = UiSystem::ShowScreen<TapToSkipEndSequencePopup>();

    for (int i = 0; i < count && i < _endLevelSequenceSettings->maxPowerupsToSpawn; ++i) {
        currentLevelSnapshot->MovePerformed();
        _hud->SetMoves(currentLevelSnapshot->RemainingMoves(), true);
        ThrowPowerUp(i);
        co_await Seconds(_endLevelSequenceSettings->GetDelayTimeForParticle(i));
    }
    // With 14 moves and a limit of 10, the last 4 are counted down here in about 0.2 seconds. From
    // kEndlessMoves on the loop is skipped.
    while (currentLevelSnapshot->HasPlayerMoves() && currentLevelSnapshot->RemainingMoves() < kEndlessMoves) {
        currentLevelSnapshot->MovePerformed();
        _hud->SetMoves(currentLevelSnapshot->RemainingMoves(), true);
        co_await Seconds(0.05);
    }
    // Brings the display to zero even where the countdown was skipped.
    _hud->SetMoves(0, false);
    // ThrowPowerUp doesn't wait for its particle, so the last ones may still be flying.
    co_await Seconds(2);

    // Some are set off by others, and some make new ones.
    for (int round = 0; round <= 10 && !_piecesManager->PieceFinder().GetPowerups().empty(); ++round) {
        // At most 11 rounds are played, so a power-up that stays on the board can't hold up the
        // end forever.
        SetOffPowerUps();
        co_await Seconds(1);
    }
    for (int check = 0; check < _endLevelSequenceSettings->waitToEndSequenceToFinishTime && !IsBoardAtRest(); ++check)
        co_await Seconds(1);
    OnFinished();
}

// --- the rain

// Out of the counter of moves, to where the power-up will appear.
void EndLevelSequenceSystem::ThrowPowerUp(int i) {
    constexpr float kBelowLauncher = 0.7f;
    const float height = _levelsManager->GetCurrentLevel()->Shooter().Owner().Position().y - kBelowLauncher;
    // With the launcher at y -4 the height is -4.7, and the default rectangle spreads the targets
    // over y -5.1 to -4.3 and x -2.6 to 2.6.
    const Vec3 target(Random::Range(spawnRect.x, spawnRect.x + spawnRect.width),
                      height + Random::Range(spawnRect.y, spawnRect.y + spawnRect.height), 0);
    SceneObject* counter = _hud->GetMovesUITransform();
    if (!counter) return CreatePowerUp(target);
    Vec3 place = UiSystem::ScreenToUi(_rigCameraController->GetWorldToScreenPoint(target));
    place.z = 0;
    BezierPathProjectile& particle = Instantiate(*createBoosterFx);
    AutoDestroyGameplaySceneObjects::Instance().Add(particle.Owner());
    // The particle is first put at its destination and attached with its world position kept. Its
    // local position then gives the destination in the counter's space, and only after that is it
    // moved to the counter's origin to start.
    particle.Owner().SetPosition(place);
    particle.Owner().SetParent(counter, Keep::World);
    Vec3 destination = particle.Owner().LocalPosition();
    destination.z = kOverCounter;
    particle.Owner().SetLocalPosition({0, 0, kOverCounter});
    SoundsSystem::Play(SoundIds::BonusLaunch);
    particle.GoToDestination(
        destination, *counter,
        [this, target, particle = Ref(particle)] {
            // Uses the board position, not the interface one the particle flew to. The particle
            // may be gone by now, hence the check.
            CreatePowerUp(target);
            if (particle) particle->Owner().DestroyAfter(1);
        },
        _endLevelSequenceSettings->GetFlyTimeForParticle(i));
}

void EndLevelSequenceSystem::CreatePowerUp(const Vec3& position) {
    const PieceLayerDef* layer = _endLevelSequenceSettings->powerupsSettings->Powerups().GetRandomPieceLayer();
    if (!layer) return;
    PieceDefinition definition(-1, PieceValue::CreatePieceValueFromGlobalTier(Random::Range(1, 4)));
    // The layer belongs to the shared settings, so the piece gets a clone of its own.
    definition.AddLayerDef(layer->Clone());
    Piece& piece = _piecesManager->CreateAnimatedNoNotifiedPiece(definition, position);
    if (RigidBody* body = piece.PiecePhysics().RigidBody()) body->AddTorque({0, 0, float(Random::Range(-10, 10))});
}

void EndLevelSequenceSystem::SetOffPowerUps() {
    const PieceList powerUps = _piecesManager->PieceFinder().GetPowerups();  // a copy: the first may change the rest
    // Skips pieces that an earlier trigger has destroyed and those already going off.
    for (const Ref<Piece>& piece : powerUps)
        if (piece && piece->HasActiveLayer() && !piece->ActiveLayer()->IsActing())
            piece->ReceiveTrigger(PieceLayerTrigger::TriggerTypes::Active);
}

bool EndLevelSequenceSystem::IsBoardAtRest() const {
    const PieceFinder& finder = _piecesManager->PieceFinder();
    return finder.AreAllPiecesReadyToCompleteLevel() && finder.AreAllPiecesSleeping();
}

// --- its speed

void EndLevelSequenceSystem::Update() {
    if (!playingSequence) return;
    if (!skipFast) {
        if (Input::WasPointerReleased()) SpeedUp();
        return;
    }
    fastSkipElapsedTime += Clock::Delta();
    // Starts from the current scale each frame, with a growing share. From 1 towards 3, an elapsed
    // time of 0.5 gives a share of 0.25 and a step to 1.5; at 2 the share is 1 and the target is
    // reached.
    Clock::SetScale(Lerp(Clock::Scale(), targetTimeScale, Clamp01(fastSkipElapsedTime * 0.5f)));
}

void EndLevelSequenceSystem::SpeedUp() {
    CloseOverlay();
    skipFast = true;
    fastSkipElapsedTime = 0;
    // Has to be read before Update changes the scale, or RestoreSpeed would bring back a wrong
    // one.
    originalTimeScale = Clock::Scale();
    targetTimeScale = originalTimeScale * _endLevelSequenceSettings->maxSpeed;
}

void EndLevelSequenceSystem::RestoreSpeed() {
    // The exchange restores the scale once per speed-up. Without a tap, or on a second call from
    // OnDisable, the clock is left alone.
    if (std::exchange(skipFast, false)) Clock::SetScale(originalTimeScale);
}

void EndLevelSequenceSystem::CloseOverlay() {
    if (std::exchange(_tapToSkipEndSequencePopup, nullptr)) UiSystem::CloseScreen<TapToSkipEndSequencePopup>();
}

void EndLevelSequenceSystem::OnFinished() {
    RestoreSpeed();
    CloseOverlay();
    playingSequence = false;
    // The callback is taken out before it is called, so it may start a new sequence without its
    // own callback being wiped, and a second call finds nothing to run.
    if (const auto onFinished = std::exchange(_onFinished, {})) onFinished();
}
