#pragma once
#include "city/people/UIOverlay.h"
#include "engine/streams/Subscription.h"

class BonusFruitLevelsFeature;
class BuildingVisuals;
class CanvasGroup;
class FruitBuildingTooltipUI;
class Label;
class RectTransform;
class UiButton;
namespace UiPackage {
class RvButton;
}

// On the fruit market: keeps a sign over it while the city rests and nobody carries the building about.
class FruitBuildingInteractions : public Component {
public:
    FIELDS(_buildingVisuals, _uiTemplate, _bonusFruitLevelsFeature)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void CreateTooltip();
    void UpdateVisibility();

    Link<BuildingVisuals> _buildingVisuals;
    Link<FruitBuildingTooltipUI> _uiTemplate;
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;

    Ref<FruitBuildingTooltipUI> _currentTooltip;
    bool _cityIdleState = true, _cityLevelUpState = true, _isInBuildMode = false;
    Subscriptions _changes;
};

// The sign: leads into the bonus level that is ready, or counts down to it; a video ends the wait.
class FruitBuildingTooltipUI : public UIOverlay {
public:
    FIELDS_OF(UIOverlay, _timerLabels, _readyRoot, _cooldownRoot, _cooldownRootRV, _refreshButton, _startLevelButton,
              _bonusFruitLevelsFeature, _look, _area)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

private:
    bool IsBehindBalloons() const;
    void SetAvailable(bool available);
    void Tick();

    std::vector<Link<Label>> _timerLabels;
    Link<SceneObject> _readyRoot, _cooldownRoot, _cooldownRootRV;
    Link<UiPackage::RvButton> _refreshButton;
    Link<UiButton> _startLevelButton;
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;
    Link<CanvasGroup> _look;
    Link<RectTransform> _area;  // where it is tapped
    Subscription _timerDisposable;
};
