#include "level/flow/LevelsBasedGameplay.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/features/ABTestUtils.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/HudController.h"
#include "hud/level_end/EndLevelSequenceSystem.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "level/board/Level.h"
#include "level/board/LevelsManager.h"
#include "level/board/MultipleRoomLevelSystem.h"
#include "level/board/ObjectManager.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/ELevelEndReason.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LoseLevelChecker.h"
#include "level/flow/OutOfBoardChecker.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "level/merge/MergePieceData.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "presentation/effects/ParticlesManager.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsData.h"
#include "services/tracking/GameTrackingSystem.h"
#include "shooter/input/GameplayInput.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/launcher/ShooterPieceData.h"
#include "shooter/orb/OrbGameData.h"
#include "shooter/orb/OrbSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(LevelsBasedGameplay);

LevelsBasedGameplay::LevelsBasedGameplay() = default;
LevelsBasedGameplay::~LevelsBasedGameplay() = default;

void LevelsBasedGameplay::Awake() {
    BreadcrumbsLogger::Log("LevelsBasedGameplay::Awake");
    _cameraController->Init(false);
    _hudController = std::make_unique<::HudController>(*this);
    _gameScoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    _gameSettings = ServiceLocator::GetService<GameSettings>();
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _particlesManager = ServiceLocator::GetService<ParticlesManager>();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _clearScoreSystem = ServiceLocator::GetService<ClearScoreSystem>();
    _clearScoreSystem->SetHudController(_hudController.get());
    _gameplayInput = std::make_unique<::GameplayInput>();
    _gameplaySystems = std::make_unique<GameplaySystems>();

    const GameData& data = _gameSettings->GameData();
    _isBonusFruitLevel = _bonusFruitLevelsFeature && _bonusFruitLevelsFeature->ReSkinEnabled();
    _piecesManager->Init(_isBonusFruitLevel ? data.PiecesSkinDataFruits() : data.PiecesSkinData());
    _loseLevelChecker = std::make_unique<LoseLevelChecker>();
    _objectsManager = std::make_unique<::ObjectManager>();
    _multipleRoomLevelSystem =
        std::make_unique<::MultipleRoomLevelSystem>(*_hudController, *_cameraController, *_piecesManager, *_playerData);
    _levelsManager->Init(*_piecesManager, *_objectsManager,
                         [this] { _multipleRoomLevelSystem->OnLongLevelBoardCompleted(); });
}

// The scenes may be loaded again in the middle of a level.
void LevelsBasedGameplay::OnDestroy() {
    _gameplayStateChangedSubscription.End();
    if (_clearScoreSystem->HudController() == _hudController.get()) _clearScoreSystem->SetHudController(nullptr);
    _state->State.Set(GameplayState::None);
    EndShows();
}

Level* LevelsBasedGameplay::CurrentLevel() const { return _levelsManager->GetCurrentLevel(); }
int LevelsBasedGameplay::CurrentLevelNumber() const { return CurrentLevel() ? CurrentLevel()->LevelNumber() : 0; }

// --- a level is made

bool LevelsBasedGameplay::Init() {
    Owner().SetActive(true);
    _loseLevelChecker->Reset();
    const int levelNumber = _playerData->PlayerProgressionData().PlayLevelInfo().level;
    BreadcrumbsLogger::Log(fmt::format("LevelsBasedGameplay::Init - Going to load level {}", levelNumber));
    if (!_levelsManager->LoadLevelForGameplay(levelNumber) || !InitSystemsForLevel()) return false;

    _outOfBoardChecker = std::make_unique<OutOfBoardChecker>(*CurrentLevel(), *_piecesManager);
    _hudController->Init(levelNumber != 1, _orbSystem->TimeInIdleToConvertPiece(), HudCallbacks());
    _gameplayStateChangedSubscription = _state->State.OnPair(
        [this](GameplayState previous, GameplayState current) { GameplayStateChanged(previous, current); });
    _rvUsedInLevel = false;
    return true;
}

bool LevelsBasedGameplay::InitSystemsForLevel() {
    Level* level = _multipleRoomLevelSystem->Init(*CurrentLevel(), *_levelsManager);
    if (!level) return false;
    _chainReactions->Reset();
    const GameData& data = _gameSettings->GameData();
    const LevelOrbData& levelOrb = _levelSnapshot->LevelData()->LevelOrbData();
    _shooter = level->Shooter();
    _shooter->Init(*_piecesManager);
    _orbSystem->Init(levelOrb._orbOverriden ? levelOrb._orbDef : data.OrbGameData().OrbDef(), *_hudController,
                     data.MergeData().maxTimeChainReaction, *_piecesManager, *level);
    _goalsSystem->Init(*_hudController, _levelSnapshot->GoalsData(), *_levelSnapshot);
    if (_endLevelSequenceSystem)
        _endLevelSequenceSystem->Init(*_piecesManager, *_cameraController, *_hudController, *_levelsManager);
    InitGameplaySystems();
    _multipleRoomLevelSystem->SetDependencies(*_shooter, *_goalsSystem, *_gameplaySystems);
    return true;
}

void LevelsBasedGameplay::InitGameplaySystems() {
    GameplaySystemKinds::MakeAll(*_gameplaySystems, *this);
    _gameplaySystems->Init();
    _gameScoreSystem->Reset();
    _orbSystem->Reset();
}

HudCallbacks LevelsBasedGameplay::HudCallbacks() {
    // A level may end while the menu is still closing: what was chosen there comes too late then.
    const auto whilePlaying = [this](auto call) {
        return [this, call](auto... choice) {
            if (IsPlaying()) call(choice...);
        };
    };
    return {.onSettings = [this](bool paused) { PauseGame(paused); },
            .onBackToGameplay = whilePlaying([this](bool showShooter) { ShowShooter(showShooter); }),
            .onRetry = whilePlaying([this](bool livesPurchased) { FailAndRetryLevel(livesPurchased); }),
            .onQuit = whilePlaying([this] { QuitLevel(); }),
            .onRvShooter = [this](PreLevelBoosterType type) { OnRvShooterClicked(type); },
            .onRvOrb = [this] { OnRvOrbClicked(); },
            .onRvStarted = [this](bool active) { PauseGame(active); }};
}

void LevelsBasedGameplay::OnGoalPresentationRemoved() {
    if (!_multipleRoomLevelSystem->OnGoalPresentationRemoved()) _shooter->EnableAfterPresentation();
}

// --- each frame

void LevelsBasedGameplay::Update() {
    if (_state->State.Get() == GameplayState::None) return;
    if (IsPlaying()) {
        _gameplayInput->UpdateInput();
        UpdateShooter();
        UpdatePlayingState();
    }
    _hudController->Update();
    _gameplaySystems->Update();
    if (_outOfBoardChecker) _outOfBoardChecker->ChekPieces();
}

void LevelsBasedGameplay::FixedUpdate() { _gameplaySystems->FixedUpdate(); }
void LevelsBasedGameplay::UpdateSystems() { _gameplaySystems->Update(); }

void LevelsBasedGameplay::UpdateShooter() {
    if (UpdateShooterShot()) return;
    UpdateShooterSwipe();
    UpdateShooterMovement();
}

// A tap that comes while the next ball is on its way is kept until it is there; any other is over with this.
bool LevelsBasedGameplay::UpdateShooterShot() {
    const bool isWanted = _gameplayInput->ConsumeShoot();
    const bool isAutomatic = DEBUG_BUILD && _gameSettings->DebugSettings().automaticShooter;
    if (!isWanted && !isAutomatic) return false;
    if (!_shooter->Shoot()) {
        if (isWanted && _shooter->IsRefilling()) _gameplayInput->AddFakeInput();
        return false;
    }
    _hudController->UpdateShoot(true);
    _gameplaySystems->OnTurnDone();
    return true;
}

void LevelsBasedGameplay::UpdateShooterSwipe() {
    if (_gameplayInput->IsSwipe()) _shooter->HandleSwipe(_gameplayInput->ConsumeSwipe());
}

// The finger moves it by as much as itself, whatever the distance of the camera.
void LevelsBasedGameplay::UpdateShooterMovement() {
    const Vec2 movement = _gameplayInput->ConsumeMovement();
    if (movement == Vec2(0)) return _shooter->Move(Vec3(0));
    const float distance = glm::distance(_shooter->Owner().Position(), _cameraController->GetCameraPos());
    const float width = _cameraController->GetFrustumWidth(distance);
    _shooter->Move({movement.x * width / _gameSettings->GameData().ShooterData().swipeScreenRelation, 0, 0});
}

// The last move may still win, or open the next room, where the balls that fall may yet do it. Nothing ends on the way.
void LevelsBasedGameplay::UpdatePlayingState() {
    if (_multipleRoomLevelSystem->IsBoardTransitioning()) return;
    if (_goalsSystem->HaveWon()) {
        Broker::Publish(GlobalGameMessages::GameplayMessages::AllLevelGoalsCompletedMessage{});
        return SetLevelAsWon();
    }
    if (_multipleRoomLevelSystem->IsRoomAboutToOpen()) return;
    _state->State.Set(
        _loseLevelChecker->GoingToCheckLose(_state->State.Get(), *_levelSnapshot, *_goalsSystem, *_piecesManager));
}

// --- won

void LevelsBasedGameplay::SetLevelAsWon() {
    BreadcrumbsLogger::Log(fmt::format("LevelsBasedGameplay::SetLevelAsWon - LevelId: {}", CurrentLevelNumber()));
    _gameplaySystems->OnLevelWon();
    _hudController->OnLevelWon();
    if (!_isBonusFruitLevel) _playerData->PlayerProgressionData().SetNextLevel();
    _state->State.Set(GameplayState::WinCelebration);
    ShowShooter(false);
    _shooter->ForceHideAimingLine();
    _livesSystem->RestoreLive();
    if (!_isBonusFruitLevel) _gameTrackingSystem->TrackLevelWon(CurrentLevelNumber());
}

void LevelsBasedGameplay::GameplayStateChanged(GameplayState previous, GameplayState current) {
    if (current == GameplayState::EndLevelSequence) {
        _hudController->DisableButtons();
        _state->State.Set(GameplayState::Win);
        if (!_isBonusFruitLevel) _gameTrackingSystem->TrackLevelWonScore();
    } else if (previous == GameplayState::ShowingPreLevelBoosters && current == GameplayState::Playing) {
        if (_isBonusFruitLevel)
            _gameTrackingSystem->TrackBonusLevelStarted(CurrentLevel()->LevelDefinition().Name());
        else
            _gameTrackingSystem->TrackStartLevel(CurrentLevelNumber(), _levelsManager->IsRandomLevel());
    } else if (current == GameplayState::Lose) {
        _hudController->OnLevelEnd();
        ShowShooter(false);
    }
}

// --- tried again, left, or gone on with

bool LevelsBasedGameplay::IsPlaying() const { return _state->State.Get() == GameplayState::Playing; }
bool LevelsBasedGameplay::IsRetry() const { return _state->State.Get() == GameplayState::Retry; }

void LevelsBasedGameplay::FailAndRetryLevel(bool livesPurchased) {
    _hudController->OnLevelEnd();
    RetryLevel(livesPurchased);
}

void LevelsBasedGameplay::RetryLevel(bool livesPurchased) {
    _rvUsedInLevel = false;
    _rvType = RvGameplayType::None;
    _state->State.Set(GameplayState::Retry);
    RestoreLiveIfNeeded(livesPurchased);
    if (!_isBonusFruitLevel) {
        const bool hasDoneAnyMove = _levelSnapshot->HasDoneAnyMove();
        _gameTrackingSystem->TrackRetryLevel(CurrentLevelNumber(), hasDoneAnyMove);
        if (hasDoneAnyMove && _levelSnapshot->RemainingMoves() > 0)
            _gameTrackingSystem->TrackLevelFailed(CurrentLevelNumber(), ELevelEndReason::Retry, false);
    }
    _livesSystem->SpendLive();
}

// An attempt without a move costs nothing.
void LevelsBasedGameplay::RestoreLiveIfNeeded(bool livesPurchased) {
    if (!_levelSnapshot->HasDoneAnyMove() || livesPurchased) _livesSystem->RestoreLive();
    _livesSystem->ResetPlayingLive();
}

// Analytics hear of it first: the score goes as soon as the level is over.
void LevelsBasedGameplay::QuitLevel() {
    if (!_isBonusFruitLevel) _gameTrackingSystem->TrackLevelFailed(CurrentLevelNumber(), ELevelEndReason::Quit, false);
    _state->State.Set(GameplayState::QuitLevel);
    BreadcrumbsLogger::Log(fmt::format("LevelsBasedGameplay::QuitLevel - LevelId: {}", CurrentLevelNumber()));
    RestoreLiveIfNeeded(false);
    ServiceLocator::GetService<PrelevelBoostersSystem>()->GiveBackUntried();
    _hudController->OnLevelEnd();
    if (_livesSystem->Lives() == 0) _gameTrackingSystem->TrackOutOfLives();
    CloseLoseScreen();
}

void LevelsBasedGameplay::CloseLoseScreen() {
    if (!_isBonusFruitLevel) _playerData->PlayerProgressionData().UpdateRandomLevel();
}

void LevelsBasedGameplay::ContinueLevel(bool paidWithCoins) {
    _hudController->EnableButtons();
    _hudController->RealShowHud(false);
    _loseLevelChecker->Reset();
    _levelSnapshot->DoEGP(paidWithCoins);
    SetMoves(_levelSnapshot->MovesAvailableInLevel().Get());
    _shooter->EnableAfterPresentation();
}

void LevelsBasedGameplay::RestartGameplay() {
    BreadcrumbsLogger::Log("LevelsBasedGameplay::RestartGameplay");
    _levelSnapshot->Reset();
    _loseLevelChecker->Reset();
    _hudController->Reset();
    _shooter->Reset();
    _goalsSystem->Reset();
    _particlesManager->ReleasePoolParticles();
    _cameraController->Reset();
    DeInitGameplaySystems();
    AutoDestroyGameplaySceneObjects::Instance().DestroyAll();
    _levelsManager->ReloadCurrentLevel();
    _outOfBoardChecker->SetLevel(*CurrentLevel());
    _multipleRoomLevelSystem->Restart();
    _hudController->Refresh();
    _hudController->EnableButtons();
    InitGameplaySystems();
}

// --- a level is taken down

void LevelsBasedGameplay::DeInit() {
    _gameplayStateChangedSubscription.End();
    _hudController->Deinit();
    DeInitSystemsFromLevel();
    UnloadLevel();
    _loseLevelChecker->Reset();
    _piecesManager->DeInit();
    _particlesManager->ReleasePoolParticles();
    _cameraController->DeInit();
    EndShows();
}

// Some stand over the interface, whose camera was lifted for them.
void LevelsBasedGameplay::EndShows() {
    AutoDestroyGameplaySceneObjects::Instance().DestroyAll();
    if (UiSystem* interface = UiSystem::Instance()) interface->ResetCameraDepth();
}

void LevelsBasedGameplay::DeInitSystemsFromLevel() {
    BreadcrumbsLogger::Log("LevelsBasedGameplay::DeInitSystemsFromLevel");
    if (_shooter) _shooter->DeInit();
    _orbSystem->Deinit();
    _goalsSystem->Deinit();
    _multipleRoomLevelSystem->DeInit();
    _chainReactions->Reset();
    DeInitGameplaySystems();
}

void LevelsBasedGameplay::DeInitGameplaySystems() {
    BreadcrumbsLogger::Log("LevelsBasedGameplay::DeInitGameplaySystems");
    _gameplaySystems->Destroy();
}

void LevelsBasedGameplay::UnloadLevel() {
    BreadcrumbsLogger::Log(fmt::format("LevelsBasedGameplay::UnloadLevel - levelId: {}", CurrentLevelNumber()));
    _outOfBoardChecker.reset();
    _levelsManager->UnloadLevelForGameplay(CurrentLevel());
}

// --- moves

void LevelsBasedGameplay::SetMoves(int totalMoves) {
    _levelSnapshot->SetMovesAvailableInLevel(totalMoves);
    _shooter->Regenerate();
    _hudController->UpdateMoves();
}

void LevelsBasedGameplay::AddExtraMoves(int additionalMoves) {
    _levelSnapshot->AdditionalMoves = additionalMoves;
    SetMoves(_levelSnapshot->OriginalMoves + additionalMoves);
}

void LevelsBasedGameplay::ForceMoves(int moves) {
    if (!DEBUG_BUILD) return;
    _levelSnapshot->ForceMoves(moves);
    _hudController->UpdateMoves();
}

void LevelsBasedGameplay::ForceLoseGame() {
    if (DEBUG_BUILD) _state->State.Set(GameplayState::Lose);
}

// --- pausing, and what is shown

void LevelsBasedGameplay::PauseGame(bool paused) {
    BreadcrumbsLogger::Log(paused ? "LevelsBasedGameplay::PauseGame - pausing? True"
                                  : "LevelsBasedGameplay::PauseGame - pausing? False");
    _gameplayInput->SetIsBlocked(paused);
    _shooter->ActionsBlocked = paused;
}

void LevelsBasedGameplay::ShowShooter(bool showShooter) {
    if (showShooter) {
        _shooter->Show();
        _hudController->EnableButtons();
    } else {
        _shooter->Hide();
        _hudController->DisableButtons();
    }
    ShowRvType(showShooter, _rvType);
}

void LevelsBasedGameplay::ShowShooter() { _shooter->Show(); }
void LevelsBasedGameplay::HideShooter(std::function<void()> callback) { _shooter->Hide(std::move(callback)); }
void LevelsBasedGameplay::ShowHUD() { _hudController->ShowHud(); }
void LevelsBasedGameplay::DeinitHUD() { _hudController->Deinit(); }

// --- a video in the middle of a level: one for each attempt

void LevelsBasedGameplay::ShowRvType(bool active, RvGameplayType type) {
    using Type = RvGameplayType;
    if (_rvUsedInLevel) return;
    const bool isOffered = type == Type::Orb       ? ABTestUtils::IsRvAvailable(RvType::GetFillOrb)
                           : type == Type::Shooter ? ABTestUtils::IsRvAvailable(RvType::GetShooterBooster)
                                                   : false;
    _rvType = isOffered ? type : Type::None;
    _hudController->ShowRv(active, type);
}

// Play goes on after any video, also when it may not help any more.
bool LevelsBasedGameplay::CanUseRv() {
    PauseGame(false);
    return !std::exchange(_rvUsedInLevel, true);
}

void LevelsBasedGameplay::OnRvShooterClicked(PreLevelBoosterType type) {
    if (!CanUseRv()) return;
    _shooter->ModifyCurrentShooterPiece(type);
    _playerData->AdsData().SetRvShooterUsed(true);
}

void LevelsBasedGameplay::OnRvOrbClicked() {
    if (!CanUseRv()) return;
    _orbSystem->ForceFill();
    _playerData->AdsData().SetRvOrbUsed(true);
}
