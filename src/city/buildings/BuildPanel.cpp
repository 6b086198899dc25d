#include "city/buildings/BuildPanel.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/choice/BuildingSelectionButton.h"
#include "city/buildings/pending/FrictionLessMetaBuildButton.h"
#include "engine/animation/tweens/TweenAnimation.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(BuildPanel);

void BuildPanel::Init(std::function<void()> buildButtonCallback, bool isFLMEnabled) {
    _flmEnabled = isFLMEnabled;
    _buildButton->Init(buildButtonCallback);
    _rvButton->Init(buildButtonCallback);
    SetBuildingIcon(false);
    _flmBuildButtons = {_buildButton->Owner().GetComponent<FrictionLessMetaBuildButton>(),
                        _rvButton->Owner().GetComponent<FrictionLessMetaBuildButton>()};
    _buildModeBuildNotification->SetActive(isFLMEnabled);
    PlayBuildAnimation(false, false);
    HideBuildingButtons();
}

void BuildPanel::Deinit() { _buildButton->Deinit(); }

// --- the button

void BuildPanel::SetBuildingIcon(bool enabledRv) {
    _rvButton->Owner().SetActive(enabledRv);
    _buildButton->Owner().SetActive(!enabledRv);
}

void BuildPanel::PlayBuildAnimation(bool active, bool tutorial) {
    Play(_buildAnimations, active);
    if (!_flmEnabled) return;
    if (tutorial)
        SetNotificationNumber(1);
    else
        Play(_flmBuildAnimations, active);
}

void BuildPanel::Play(const Animations& animations, bool active) {
    for (const auto& animation : animations) {
        animation->Owner().SetActive(active);
        if (active)
            animation->PlayBackward();
        else
            animation->Restart();
    }
}

void BuildPanel::SetNotificationNumber(int notificationNumber) {
    for (const auto& button : _flmBuildButtons)
        if (button) button->SetNotificationNumber(notificationNumber);
}

// --- the choices

Task<> BuildPanel::InitBuildingChoices(Choices choices, std::function<void(const BuildingPlacementInfo&)> action) {
    if (choices.size() == 1 || choices.size() != _buildingButtons.size()) co_return;
    const bool thereIsSomePremium = std::ranges::any_of(choices, [](const BuildingPlacementInfo& choice) {
        return choice.Definition() && choice.Definition()->IsSpecialBuilding();
    });
    std::vector<Task<>> cards;
    for (std::size_t i = 0; i < choices.size(); ++i)
        cards.push_back(_buildingButtons[i]->Init(choices[i], action, thereIsSomePremium));
    co_await WhenAll(std::move(cards));
}

void BuildPanel::SelectBuilding(const BuildingDefinition& selectedBuilding, bool initPanel) {
    for (const auto& button : _buildingButtons) button->SetSelected(selectedBuilding, initPanel);
}

void BuildPanel::HideBuildingButtons() {
    for (const auto& button : _buildingButtons) button->Owner().SetActive(false);
}

void BuildPanel::DeInitBuildingButtons() {
    for (const auto& button : _buildingButtons) button->Deinit();
    HideBuildingButtons();
}
