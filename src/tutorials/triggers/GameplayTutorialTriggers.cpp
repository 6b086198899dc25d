#include "tutorials/triggers/GameplayTutorialTriggers.h"

#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "boosters/aiming/BoosterSelectedUI.h"
#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/Hud.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/GameplayStateVariable.h"
#include "pieces/layers/definitions/PieceLayerTypes.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(OrbTutorialTrigger);
REGISTER_COMPONENT(BoostersTutorialTrigger);
REGISTER_COMPONENT(PowerupsTutorialTrigger);

using GlobalGameMessages::GameplayMessages::LevelFinishedMessage;

namespace {
int CurrentLevel() {
    return ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().CurrentLevel();
}

// Each time one of the player's own levels begins.
Subscription OnLevelBegins(const GameplayStateVariable& state, std::function<void()> call) {
    return state.State.OnPair([call = std::move(call)](GameplayState previous, GameplayState current) {
        if (previous != GameplayState::ShowingPreLevelBoosters || current != GameplayState::Playing) return;
        const auto* fruits = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<BonusFruitLevelsFeature>();
        if (!fruits || !fruits->ReSkinEnabled()) call();
    });
}

// What ends a lesson before its time: a level's end, or a pop-up, which the veil would cover.
Subscriptions OnInterruption(bool alsoByWin, const std::function<void()>& call) {
    Subscriptions subscriptions;
    subscriptions += Broker::On<LevelFinishedMessage>().Subscribe([=](const LevelFinishedMessage& message) {
        if (alsoByWin || !message.isWin) call();
    });
    subscriptions += UiSystem::OnScreenActivated().Subscribe([=](const UiScreen* screen) {
        if (screen->UsesBlackAlphaBackground()) call();
    });
    return subscriptions;
}

template <class E>
std::optional<E> FromName(std::string_view text) {
    for (const auto& [name, value] : EnumNames<E>::kAll)
        if (std::ranges::equal(name, text, {}, ::tolower, ::tolower)) return value;
    return std::nullopt;
}
}  // namespace

// --- the orb

void OrbTutorialTrigger::SyncState() {
    const auto* tutorials =
        _remoteSettingsSystem->GetConfigModel<Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials>();
    if (!tutorials) return;
    if (CurrentLevel() > tutorials->OrbUnlockLevel() && !IsTutorialFinished()) {
        FinishTutorial();
        return Owner().Destroy();
    }
    _disposable += OnLevelBegins(*_gameplayState, [this, unlockLevel = tutorials->OrbUnlockLevel()] {
        if (CurrentLevel() == unlockLevel) _checkStartSequence = true;
    });
}

void OrbTutorialTrigger::Update() {
    if (!_checkStartSequence || _gameplayState->State.Get() != GameplayState::Playing) return;
    const auto* hud = dynamic_cast<const Hud*>(UiSystem::GetTopScreen());
    if (!hud || !hud->IsVisible() || !UiSystem::Instance()->IsAtRest()) return;
    _checkStartSequence = false;
    ActivateSequence({});
}

// Broken off it comes again as soon as it can: the orb stays shut without it.
void OrbTutorialTrigger::ActivateSequence(std::function<void()> onFinish) {
    TutorialTrigger::ActivateSequence(std::move(onFinish));
    _interruptions = OnInterruption(/*alsoByWin=*/false, [this] {
        _checkStartSequence |= IsRunning();
        Cancel();
    });
}

// --- what unlocks one after the other

void GameplayTutorialTrigger::SyncState() {
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _gameplayTutorials = _remoteSettingsSystem->GetConfigModel<RCM_GameplayTutorials>();
    if (!_gameplayTutorials) return;
    _stateChangeDisposable = OnLevelBegins(*_gameplayState, [this] { CheckTutorialActivation(); });
    DestroyIfAllCompleted();
}

void GameplayTutorialTrigger::DestroyIfAllCompleted(const Records& records) {
    _isTutorialCompleted = std::ranges::all_of(records, [this](const RCM_BoostersTutorials* record) {
        return _tutorialSystem->IsTutorialFinished("Tutorial_" + record->Id());
    });
    if (_isTutorialCompleted) Owner().Destroy();
}

void GameplayTutorialTrigger::CheckTutorialActivation() {
    const int level = CurrentLevel();
    bool isAnyToCome = false;
    for (const RCM_BoostersTutorials* record : GetRecords()) {
        const std::string id = "Tutorial_" + record->Id();
        if (IsRunning()) return;
        _tutorialSequence->SetTutorialID(id);
        if (_tutorialSystem->IsTutorialFinished(id)) continue;
        if (record->UnlockLevel() < level) {
            _tutorialSystem->FinishTutorial(id);
        } else {
            if (record->UnlockLevel() == level && Teach(*record)) return;
            isAnyToCome = true;
        }
    }
    if (!isAnyToCome) Owner().Destroy();
}

// A level that ends takes it along: it comes again with the next try.
void GameplayTutorialTrigger::ActivateSequence(std::function<void()> onFinish) {
    Dispose();
    TutorialTrigger::ActivateSequence(std::move(onFinish));
    _interruptions = OnInterruption(/*alsoByWin=*/true, [this] { Cancel(); });
}

void GameplayTutorialTrigger::OnDestroy() {
    TutorialTrigger::OnDestroy();
    _stateChangeDisposable.End();
}

// --- boosters

const GameplayTutorialTrigger::Records& BoostersTutorialTrigger::GetRecords() const {
    return _gameplayTutorials->Boosters();
}

void BoostersTutorialTrigger::CheckTutorialActivation() {
    if (!ServiceLocator::GetService<GameSettings>()->DebugSettings().testLevelDefinition)
        GameplayTutorialTrigger::CheckTutorialActivation();
}

bool BoostersTutorialTrigger::Teach(const RCM_BoostersTutorials& record) {
    const auto reward = FromName<ERewardType>(record.Id());
    if (!reward) return false;
    SeedIfNone(*reward, record.SeedingAmount());
    for (const auto& action : _boosterTutorialsActions) action->LevelPieceName = record.PieceInBoard();
    ActivateSequence({});
    return true;
}

void BoostersTutorialTrigger::SeedIfNone(ERewardType reward, int amount) {
    if (_playerData->BoosterInventory().HasEnoughBoosters(Boosters::BoostersSystem::GetBoosterType(reward))) return;
    _rewardsSystem->AddReward(RewardDefinition(reward, amount),
                              {.location = TransactionLocation::Seeding,
                               .placement = Tracking::TransactionPlacement::initial_seeding,
                               .subPlacement = Tracking::TransactionSubPlacement::from_meta});
}

// Whoever puts the booster away, by the back key, has ended the lesson.
void BoostersTutorialTrigger::ActivateSequence(std::function<void()> onFinish) {
    GameplayTutorialTrigger::ActivateSequence(std::move(onFinish));
    _sequenceDisposable += UiSystem::OnScreenClosed().Subscribe([this](const UiScreen* screen) {
        if (dynamic_cast<const BoosterSelectedUI*>(screen)) Cancel();
    });
}

// --- power-ups

const GameplayTutorialTrigger::Records& PowerupsTutorialTrigger::GetRecords() const {
    return _gameplayTutorials->Preboosters();
}

bool PowerupsTutorialTrigger::Teach(const RCM_BoostersTutorials& record) {
    const auto kind = FromName<PieceLayerTypes>(record.Id());
    const auto popup = std::ranges::find(_powerupsPopupTemplates, kind, &PowerupsTemplates::type);
    if (popup == _powerupsPopupTemplates.end()) return false;
    _showPopupAction->SetUiTemplates({popup->templateRef});
    ActivateSequence({});
    return true;
}
