#include "features/events/fruit_levels/FruitBuilding.h"

#include "city/CityController.h"
#include "city/buildings/BuildingVisuals.h"
#include "city/grid/CityCamera.h"
#include "core/time/TimeUtils.h"
#include "engine/scene/World.h"
#include "engine/streams/Timers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/balloon_reward/BalloonReward.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/fruit_levels/BonusLevelPopup.h"
#include "services/ads/RvButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(FruitBuildingInteractions);
REGISTER_COMPONENT(FruitBuildingTooltipUI);

// --- the building

void FruitBuildingInteractions::OnEnable() {
    if (!_bonusFruitLevelsFeature->IsEnabled()) return SetEnabled(false);
    if (!_currentTooltip) CreateTooltip();
}

void FruitBuildingInteractions::OnDisable() {
    _changes.Clear();
    if (_currentTooltip) _currentTooltip->Owner().Destroy();
    _currentTooltip = nullptr;
}

void FruitBuildingInteractions::CreateTooltip() {
    const auto* city = World::FindFirst<CityController>();
    if (!city) return;
    _currentTooltip = Instantiate(*_uiTemplate, &UiSystem::Instance()->GetTooltipsCanvas()->Owner());
    _currentTooltip->Setup(city->Camera().Camera());
    _currentTooltip->SetTarget(&Owner());
    _changes += _buildingVisuals->IsInBuildMode().Subscribe([this](bool isInBuildMode) {
        _isInBuildMode = isInBuildMode;
        UpdateVisibility();
    });
    _changes += _bonusFruitLevelsFeature->IsAvailable().Subscribe([this] { UpdateVisibility(); });
    _changes += city->ModeReactive().Subscribe([this](CityMode mode) {
        _cityIdleState = mode == CityMode::Idle;
        UpdateVisibility();
    });
    _changes += city->IsOnLevelUpReactive().Subscribe([this](bool isOnLevelUp) {
        _cityLevelUpState = !isOnLevelUp;
        UpdateVisibility();
    });
}

void FruitBuildingInteractions::UpdateVisibility() {
    if (!_currentTooltip) return;
    const bool isThere = _bonusFruitLevelsFeature->IsAvailable().Get();
    _currentTooltip->Owner().SetActive(isThere && _cityIdleState && _cityLevelUpState && !_isInBuildMode);
}

// --- its sign

void FruitBuildingTooltipUI::OnEnable() {
    _refreshButton->Init([this] { _bonusFruitLevelsFeature->ResetCooldown(); });
    _startLevelButton->Init([this] { BonusLevelPopup::Open(*_bonusFruitLevelsFeature); });
    SetAvailable(_bonusFruitLevelsFeature->IsBonusLevelReady());
    _timerDisposable = Timers::NowAndEvery(1, [this] { Tick(); });
}

void FruitBuildingTooltipUI::OnDisable() {
    _startLevelButton->Deinit();
    _timerDisposable.End();
}

// Balloons that fly past the market are nearer: it lets them be seen and tapped.
void FruitBuildingTooltipUI::LateUpdate() {
    constexpr float kFades = 0.2f;
    UIOverlay::LateUpdate();
    _look->takesTouches = !IsBehindBalloons();
    _look->alpha = MoveTowards(_look->alpha, _look->takesTouches ? 1 : 0, Clock::Delta() / kFades);
}

bool FruitBuildingTooltipUI::IsBehindBalloons() const {
    const Rect area = Interface::ScreenRect(*_area);
    return std::ranges::any_of(std::array{Vec2(0), Vec2(-1, 0), Vec2(1, 0), Vec2(0, -1), Vec2(0, 1)}, [&](Vec2 way) {
        SceneObject* thing = EventSystem::InScene(area.Center() + way * area.Size() / 4.f);
        return thing && dynamic_cast<BalloonReward*>(EventSystem::ReceiverOf(*thing));
    });
}

void FruitBuildingTooltipUI::SetAvailable(bool available) {
    const bool canBeRefreshed = _bonusFruitLevelsFeature->CanCooldownBeRefreshed();
    _readyRoot->SetActive(available);
    _cooldownRootRV->SetActive(!available && canBeRefreshed);
    _cooldownRoot->SetActive(!available && !canBeRefreshed);
}

void FruitBuildingTooltipUI::Tick() {
    const bool isReady = _bonusFruitLevelsFeature->IsBonusLevelReady();
    SetAvailable(isReady);
    if (isReady) return _timerDisposable.End();
    const std::string left = TimeUtils::FormatTime(float(_bonusFruitLevelsFeature->CurrentCooldown()), 2);
    for (const Link<Label>& label : _timerLabels) label->SetText(left);
}
