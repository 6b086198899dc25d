#include "boosters/bar/BoosterBarController.h"

#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "boosters/aiming/BoosterSelectedController.h"
#include "boosters/bar/BoosterButton.h"
#include "boosters/bar/BuyBoosterController.h"
#include "boosters/kinds/BoosterData.h"
#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "hud/HudController.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "services/tracking/GameTrackingSystem.h"

using Boosters::BoostersSystem;

BoosterBarController::BoosterBarController()
    : _boosterSelectedController(std::make_unique<BoosterSelectedController>()),
      _buyBoosterController(std::make_unique<BuyBoosterController>()) {}
BoosterBarController::~BoosterBarController() = default;

void BoosterBarController::Init(HudController& hudController, BoosterBarUI& boosterBarUI,
                                LevelsBasedGameplay& gameplay) {
    _gameplay = &gameplay;
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _isEnabled = true;
    CreateButtons(boosterBarUI);
    const bool isTest = bool(ServiceLocator::GetService<GameSettings>()->DebugSettings().testLevelDefinition);
    const int unlockLevel = ServiceLocator::GetService<BoostersSystem>()->GetBoosterBarUnlockedLevel();
    const bool isShown = isTest || _playerData->PlayerProgressionData().CurrentLevel() >= unlockLevel;
    boosterBarUI.Owner().SetActive(isShown);
    hudController.ShowBottomHud(isShown);
    _boosterSelectedController->Init(hudController, gameplay,
                                     [this](Boosters::BoosterTypes type) { OnTriggerBooster(type); });
}

void BoosterBarController::CreateButtons(const BoosterBarUI& boosterBarUI) {
    using Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;
    const auto* tutorials = ServiceLocator::GetService<RemoteSettingsSystem>()->GetConfigModel<RCM_GameplayTutorials>();
    const auto* system = ServiceLocator::GetService<BoostersSystem>();
    const std::vector<Boosters::BoosterTypes>& offered = system->GetAvailableBoosters();
    const auto& slots = boosterBarUI.BoosterSlots();
    if (offered.size() > slots.size())
        Log::Error(fmt::format("{} boosters are offered, but the bar has {} places", offered.size(), slots.size()));
    for (std::size_t i = 0; i < std::min(offered.size(), slots.size()); ++i) {
        SceneObject& slot = *slots[i];
        BoosterButton& button = slot.Children().empty() ? Instantiate(boosterBarUI.BoosterButtonTemplate(), &slot)
                                                        : *slot.Children().front()->GetComponent<BoosterButton>();
        Boosters::BoosterData& booster = *system->GetBoosterOfType(offered[i]);
        button.Init(*_playerData, booster, tutorials, [this, &booster] { OnBoosterButtonClicked(booster); });
        _boosterButtons.push_back(button);
    }
    RefreshButtons();
}

void BoosterBarController::Deinit() {
    for (const Ref<BoosterButton>& button : std::exchange(_boosterButtons, {}))
        if (button) button->Deinit();
    _buyBoosterController->Deinit();
    _boosterSelectedController->Deinit();
}

void BoosterBarController::Update() { _boosterSelectedController->Update(); }
void BoosterBarController::UpdateBoosterUIPosition(const Vec2& point) {
    _boosterSelectedController->UpdateBoosterUIPosition(point);
}

// --- a tap

// Before a level is played a lesson may be about to begin, and would cover the aim.
void BoosterBarController::OnBoosterButtonClicked(Boosters::BoosterData& booster) {
    if (_isInUse || !_isEnabled || !_gameplay->IsPlaying()) return;
    _selectedBooster = &booster;
    SetInUse(true);
    if (_playerData->BoosterInventory().HasEnoughBoosters(booster.Type()))
        _boosterSelectedController->SelectBooster(booster, [this] { OnBoosterSelectionFinished(); });
    else
        _buyBoosterController->Init(booster, [this](bool isBought) { OnBuyPopupClosed(isBought); });
}

void BoosterBarController::OnBoosterSelectionFinished() { SetInUse(false); }

void BoosterBarController::OnBuyPopupClosed(bool isBought) {
    SetInUse(false);
    if (isBought) OnBoosterButtonClicked(*_selectedBooster);
}

// Paid for before it strikes, so that nobody gets one for nothing by closing the game.
void BoosterBarController::OnTriggerBooster(Boosters::BoosterTypes type) {
    Broker::Publish(GlobalGameMessages::GameplayMessages::BoosterUsedMessage{type});
    _gameTrackingSystem->TrackBoosterUsed(_playerData->PlayerProgressionData().CurrentLevel(), type);
    _playerData->BoosterInventory().ConsumeBooster(type, 1);
}

// --- by the level

void BoosterBarController::DisableBoosters() {
    _isEnabled = false;
    RefreshButtons();
    _boosterSelectedController->RemoveBoosterSelectedScreen();
    _buyBoosterController->CloseScreen();
}
void BoosterBarController::EnableBoosters() {
    _isEnabled = true;
    RefreshButtons();
}

void BoosterBarController::SetInUse(bool inUse) {
    _isInUse = inUse;
    _gameplay->PauseGame(inUse);
    RefreshButtons();
}

void BoosterBarController::RefreshButtons() {
    for (const Ref<BoosterButton>& button : _boosterButtons)
        if (button) button->Enable(_isEnabled && !_isInUse);
}
