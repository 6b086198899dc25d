#pragma once
#include <functional>
#include <optional>

#include "city/buildings/BuildingPlacementInfo.h"
#include "engine/assets/LoadHandle.h"
#include "engine/render/Sprite.h"

class GameTrackingSystem;
class HapticManager;
class Label;
class Picture;
class UiButton;
enum class EBuildingType;

// One of the buildings that the player may choose, with what it brings.
class BuildingSelectionButton : public Component {
public:
    using Callback = std::function<void(const BuildingPlacementInfo&)>;

    Task<> Init(BuildingPlacementInfo info, Callback callback, bool thereIsSomePremium);  // until its icon is there
    void Deinit() { _spriteHandle.Release(); }
    void SetSelected(const BuildingDefinition& definition, bool initPanel);

    FIELDS(_defaultBg, _specialBg, _premiumBg, _button, _background, _buildingImage, _selectedCheck, _premiumEffect,
           _unSelected, _rewardImage, _rewardAmount)

private:
    Sprite* GetBgByType(EBuildingType buildingType) const;
    void ShowReward(const std::optional<RewardDefinition>& reward);

    Link<Sprite> _defaultBg, _specialBg, _premiumBg;
    Link<UiButton> _button;
    Link<Picture> _background, _buildingImage, _selectedCheck;
    Link<SceneObject> _premiumEffect;
    Link<Picture> _unSelected, _rewardImage;
    Link<Label> _rewardAmount;

    std::optional<BuildingPlacementInfo> _info;
    LoadHandle<Sprite> _spriteHandle;
    HapticManager* _hapticManager = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    bool _thereIsSomePremium = false;  // among all that are offered with it
};
