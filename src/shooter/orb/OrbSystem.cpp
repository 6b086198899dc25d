/*
 * Fills the orb from merges and spends a full one on changing a ball. OnMerge collects points
 * while a chain runs, and the chain's end passes them to AddPoints, directly or by way of a spark.
 * The amount itself lives in the level snapshot, and UpdateUi has to follow each change to show
 * it. Update counts down an idle time that AddPoints restarts; once it has run out and the orb is
 * full, Activate empties the orb and sends its power to a ball. Init must come before Reset, which
 * subscribes to the messages that start and stop filling.
 */
#include "shooter/orb/OrbSystem.h"

#include <cmath>

#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/HudController.h"
#include "level/board/Level.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/orb/Orb2048Checker.h"
#include "shooter/orb/OrbSystemHelper.h"

REGISTER_COMPONENT(OrbSystem);

using namespace GlobalGameMessages::GameplayMessages;
using Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;

namespace {
constexpr std::string_view kChain = "orb";
}

// Defined here, where the helper and the checker are complete types, as their unique_ptr members
// need.
OrbSystem::OrbSystem() = default;
OrbSystem::~OrbSystem() = default;

// --- its life in a level

void OrbSystem::Init(const OrbDefinition& definition, HudController& hudController, float timeInIdleToConvertPiece,
                     PiecesManager& piecesManager, Level& currentLevel) {
    _orbDef = definition;
    _hudController = &hudController;
    _timeInIdleToConvertPiece = timeInIdleToConvertPiece;
    _piecesManager = piecesManager;
    _currentLevel = currentLevel;
    // Gets the member, not the parameter, so _orbDef has to be set before this.
    _orbSystemHelper = std::make_unique<OrbSystemHelper>(piecesManager.PieceFinder(), _orbDef);
    _orb2048Checker = std::make_unique<Orb2048Checker>([this](const Ref<Piece>& piece) { Piece2048Created(piece); });
    _playerProgressionData = &ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    _gameSettings = ServiceLocator::GetService<GameSettings>();
    const auto* tutorials = _remoteSettingsSystem->GetConfigModel<RCM_GameplayTutorials>();
    // Without the config the unlock level is 0, so no level is too low.
    _orbUnlockLevel = tutorials ? tutorials->OrbUnlockLevel() : 0;
}

void OrbSystem::Reset() {
    _levelSnapshot->ResetOrb();
    _orbValueAccumulatedInChain = 0;  // of merges after the last level's end
    _isRoomChanging = false;
    UpdateUi();
    EnableSubscriptions();
}

void OrbSystem::Deinit() {
    _levelSnapshot->ResetOrb();
    UpdateUi();
}

void OrbSystem::OnDestroy() {
    // Its callback holds a bare this, so it must not outlive the system.
    _orb2048Checker.reset();
    _disposable.Clear();
    _chain.End();
}

void OrbSystem::EnableSubscriptions() {
    // Reset can run many times; without this each message would be handled once for every run.
    _disposable.Clear();
    _disposable += Broker::On<LevelStartedMessage>().Subscribe([this] {
        EnableOrbFilling();
        UpdateUi();
    });
    _disposable += Broker::On<LevelFinishedMessage>().Subscribe([this] { DisableOrbFilling(); });
    _disposable += Broker::On<MultiLevelRoomTransitionMessage>().Subscribe(
        [this](const MultiLevelRoomTransitionMessage& message) { _isRoomChanging = message.isStarting; });
    // The chain may not exist yet, so it is followed as soon as it is added; the call below covers
    // one that is already there.
    _disposable += _chainReactions->OnChainAdded().Subscribe([this](const std::string& name) {
        if (name == kChain) FollowChain();
    });
    FollowChain();
}

void OrbSystem::FollowChain() {
    const Reactive<int>* step = _chainReactions->GetChainReactionStep(kChain);
    if (!step) return;
    _chain = step->OnPair([this](int before, int now) {
        // A step falling back to 0 ends the chain, and the value before it is the length: 1, 2, 3,
        // 0 reports 3 merges.
        if (now == 0 && before > 0) SetChainReactionFinished(before);
    });
}

void OrbSystem::DisableOrbFilling() {
    _orbValueAccumulatedInChain = 0;
    _canFillOrb = false;
}

void OrbSystem::UpdateUi() {
    const int most = _orbDef._orbFillDef._maxValue;
    // The slider takes a share: 50 of 200 gives 0.25. A maximum of 0 shows an empty orb and avoids
    // dividing by zero.
    if (_hudController) _hudController->UpdateOrbSlider(most > 0 ? float(_levelSnapshot->OrbValue().Get()) / most : 0);
}

// --- filling

bool OrbSystem::IsUnlocked() const {
    if (!_playerProgressionData) return false;  // no level has begun
    // A level under test counts as unlocked whatever the player's progress.
    return _gameSettings->DebugSettings().testLevelDefinition ||
           _playerProgressionData->CurrentLevel() >= _orbUnlockLevel;
}

void OrbSystem::OnMerge(const Vec3& mergePos, const PieceValue& nextPieceValue) {
    // Each merge overwrites position and tier, so the spark starts at the chain's last merge and
    // takes the colour of its ball.
    _lastMergePos = mergePos;
    _orbValueAccumulatedInChain += GetOrbValueFromChainStep(_chainReactions->GetChainReactionStep("piece")->Get());
    _tierPieceCreated = nextPieceValue.GetTierInScale();
}

int OrbSystem::GetOrbValueFromChainStep(int step) const {
    const OrbFillDefinition& fill = _orbDef._orbFillDef;
    const std::vector<float>& factors = fill._scoreFactorRelatedToChain;
    if (!IsUnlocked() || fill._baseScore <= 0 || fill._maxValue <= 0 || factors.empty()) return 0;
    // Steps count from 1 and later ones reuse the last factor: with three factors, step 7 uses
    // index 2. A factor of 1.5 on a base score of 5 gives 7.5, rounded up to 8.
    const int index = std::clamp(step, 1, int(factors.size())) - 1;
    return int(std::ceil(factors[index] * float(fill._baseScore)));
}

// A single merge fills the orb at once, a longer chain sends a spark there.
void OrbSystem::SetChainReactionFinished(int merges) {
    if (!_canFillOrb) return;
    // Taken and cleared together, so the next chain starts from zero on every path below.
    const int points = std::exchange(_orbValueAccumulatedInChain, 0);
    if (merges < _limitChainCountStartHavingParticles) return AddPoints(points);
    if (points < 1) return;
    // The difference starts at 0 for the shortest chain that gets a spark: with a limit of 2, a
    // chain of 4 passes 2.
    _hudController->PlayMergeToOrbFeedback(_lastMergePos, points, merges - _limitChainCountStartHavingParticles,
                                           _tierPieceCreated, [self = Ref(this)](int value) {
                                               if (self) self->AddPoints(value);
                                           });
}

void OrbSystem::AddPoints(int points) {
    // Any addition restarts the wait, even one of 0 points, so a full orb holds back while short
    // chains keep ending.
    _timerInIdle = _timeInIdleToConvertPiece;
    _levelSnapshot->AddToOrb(points, std::max(_orbDef._orbFillDef._maxValue, 0));
    UpdateUi();
}

// Adds a whole maximum, which is enough to fill the orb from any amount.
void OrbSystem::ForceFill() { AddPoints(_orbDef._orbFillDef._maxValue); }

void OrbSystem::Piece2048Created(const Ref<Piece>& piece) {
    if (!piece || !_currentLevel) return;
    const Vec3 boardCenter = _currentLevel->GetBoardCurrentBounds(0).center + Vec3(0, 0, -1);
    _hudController->MoveToOrb(*piece, boardCenter, [self = Ref(this)] {
        if (self) self->ForceFill();
    });
}

// --- what a full one does

// An orb that can hold nothing is never full.
bool OrbSystem::IsFull() const {
    const int most = _orbDef._orbFillDef._maxValue;
    return most > 0 && _levelSnapshot->OrbValue().Get() >= most;
}

// On the way to another room it waits: balls that stay behind are gone there.
void OrbSystem::Update() {
    // The idle time stands still too while the game isn't playing or the room changes.
    if (_gameplayState->State.Get() != GameplayState::Playing || _isRoomChanging) return;
    _timerInIdle -= Clock::Delta();
    if (_timerInIdle < 0 && IsFull()) Activate();
}

void OrbSystem::Activate() {
    const PieceLayerDef* layer = nullptr;
    Piece* piece = GetPieceToTransformAccordingToOrbSpawnDef(layer);
    // Nothing has been spent yet and the timer stays below zero, so the next Update tries again
    // with a new draw.
    if (!piece || !layer) return;
    SoundsSystem::Play("powerball_ready");
    // Emptied before the flight, so Update can't fire the same filling twice; points that come in
    // meanwhile count towards the next one.
    _levelSnapshot->ResetOrb();
    UpdateUi();
    _hudController->PlayOrbConvertingPieceFeedback(
        *piece, *layer, [self = Ref(this)](const Ref<Piece>& converted, const PieceLayerDef& newLayer) {
            if (!self) return;
            self->OnConvertPieceFeedbackFinishes(converted, newLayer);
            // The wait starts afresh on arrival, so an orb refilled during the flight doesn't fire
            // at once.
            self->_timerInIdle = self->_timeInIdleToConvertPiece;
        });
    // Sent when the spark sets off, not when the ball has changed.
    OrbActivated.Emit();
}

Piece* OrbSystem::GetPieceToTransformAccordingToOrbSpawnDef(const PieceLayerDef*& layer) {
    // The layer is drawn first, because the helper looks for a ball to suit it.
    layer = _orbDef._orbSpawnDef.GetRandomPieceLayer();
    return layer ? _orbSystemHelper->GetPieceToTransform(layer) : nullptr;
}

void OrbSystem::OnConvertPieceFeedbackFinishes(const Ref<Piece>& piece, const PieceLayerDef& layer) {
    // The ball may have gone during the flight; the power is then lost, since the orb is already
    // empty.
    if (piece && !piece->IsDisabled()) ConvertPiece(*piece, layer);
}

// It keeps its number.
void OrbSystem::ConvertPiece(Piece& piece, const PieceLayerDef& layer) {
    PieceDefinition definition(-1, piece.PieceDefinition());
    // The copy brings the old ball's layers along, so they are removed to leave the new one alone.
    definition.RemoveAllLayerDefs();
    definition.AddLayerDef(layer.Clone());
    // The new ball takes its place from the old one, so it has to be made before that is
    // destroyed.
    _piecesManager->CreateAnimatedNoNotifiedPiece(definition, piece.Owner().Position());
    _piecesManager->DestroyPiece(piece);
    SoundsSystem::Play("powerball_use");
}
