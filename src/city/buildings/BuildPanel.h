#pragma once
#include <functional>
#include <vector>

#include "city/buildings/BuildingPlacementInfo.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

class BuildingSelectionButton;
class FrictionLessMetaBuildButton;
class TweenAnimation;
class UiButton;
namespace UiPackage {
class RvButton;
}

// What the player needs while a building is placed: the buildings to choose from, and the button that puts one down.
class BuildPanel : public Component {
public:
    using Choices = std::vector<BuildingPlacementInfo>;

    void Init(std::function<void()> buildButtonCallback, bool isFLMEnabled);  // whether won buildings may wait
    void Deinit();

    // --- the button
    void SetBuildingIcon(bool enabledRv);  // whether a video stands before the building
    void PlayBuildAnimation(bool active, bool tutorial);
    void SetNotificationNumber(int notificationNumber);

    // --- the choices. A single one goes without saying.
    Task<> InitBuildingChoices(Choices choices, std::function<void(const BuildingPlacementInfo&)> action);
    void SelectBuilding(const BuildingDefinition& selectedBuilding, bool initPanel);  // not by the player, at first
    void HideBuildingButtons();
    void DeInitBuildingButtons();

    FIELDS(_buildButton, _rvButton, _buildAnimations, _buildModeBuildNotification, _flmBuildAnimations,
           _buildingButtons)

private:
    using Animations = std::vector<Link<TweenAnimation>>;
    static void Play(const Animations& animations, bool active);

    Link<UiButton> _buildButton;
    Link<UiPackage::RvButton> _rvButton;
    Animations _buildAnimations;  // forward hides
    Link<SceneObject> _buildModeBuildNotification;
    Animations _flmBuildAnimations;
    std::vector<Link<BuildingSelectionButton>> _buildingButtons;
    bool _flmEnabled = false;
    std::vector<Link<FrictionLessMetaBuildButton>> _flmBuildButtons;
};
