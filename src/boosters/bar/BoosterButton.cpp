#include "boosters/bar/BoosterButton.h"

#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "boosters/kinds/BoosterData.h"
#include "core/remote_config/records/Gameplay.h"
#include "economy/rewards/ERewardType.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/player/PlayerData.h"
#include "level/data/PlayerProgressionData.h"
#include "tutorials/observers/TutorialActionObserver.h"
#include "tutorials/overlay/TutorialOverlay.h"

REGISTER_COMPONENT(BoosterButton);
REGISTER_COMPONENT(BoosterBarUI);

void BoosterButton::Init(PlayerData& playerData, const Boosters::BoosterData& boosterData,
                         const RCM_GameplayTutorials* tutorials, std::function<void()> onClicked) {
    _playerData = &playerData;
    _boosterType = boosterData.Type();
    _gameplayTutorials = tutorials;
    _icon->sprite = boosterData.ButtonIcon();
    Owner().SetName(fmt::format("Button_{}", EnumText(_boosterType)));
    _clicked = _button->Clicked().Subscribe(std::move(onClicked));
    _disposable = playerData.BoosterInventory().Subscribe(_boosterType, [this](int count) { RefreshQuantity(count); });
}

void BoosterButton::Deinit() {
    _disposable.End();
    _clicked.End();
}

void BoosterButton::Enable(bool interactable) { _button->interactable = interactable; }

void BoosterButton::RefreshQuantity(int count) {
    const int level = _playerData->PlayerProgressionData().CurrentLevel(), unlockLevel = GetBoosterUnlockLevel(count);
    const bool isAvailable = level >= unlockLevel;
    _amount->SetText(fmt::to_string(count));
    _icon->SetEnabled(isAvailable);
    _locker->SetActive(!isAvailable);
    _amountBg->Owner().SetActive(isAvailable && count > 0);
    _plus->SetActive(isAvailable && count <= 0);
    _amountBg->sizeDelta.x = count < 10 ? _smallBgSize : _bigBgSize;
    if (level == unlockLevel) EnableTutorial();
}

// Those that aren't taught come with the last ones, or with the first gift of them.
int BoosterButton::GetBoosterUnlockLevel(int count) const {
    if (!_gameplayTutorials) return 1;
    const std::string_view reward = EnumText(Boosters::BoostersSystem::GetRewardType(_boosterType));
    for (const auto* booster : _gameplayTutorials->Boosters())
        if (booster->Id() == reward) return booster->UnlockLevel();
    return count <= 0 ? _gameplayTutorials->UnlockAllBoostersLevel() : 1;
}

void BoosterButton::EnableTutorial() {
    _tutorialUIElement->SetEnabled(true);
    _tutorialActionObserverTemplateUi->SetEnabled(true);
}
