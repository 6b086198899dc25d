#include "city/buildings/choice/BuildingSelectionButton.h"

#include "city/buildings/BuildingDefinition.h"
#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/HapticManager.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(BuildingSelectionButton);

Task<> BuildingSelectionButton::Init(BuildingPlacementInfo info, Callback callback, bool thereIsSomePremium) {
    Owner().SetActive(info.Definition() != nullptr);
    _info.reset();
    if (!info.Definition()) co_return;
    const BuildingDefinition& definition = *info.Definition();
    _hapticManager = ServiceLocator::GetService<HapticManager>();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _info = info;
    _thereIsSomePremium = thereIsSomePremium;
    _background->sprite = GetBgByType(definition.Type());
    _premiumEffect->SetActive(definition.Type() == EBuildingType::Premium);
    _button->Init([callback = std::move(callback), info] { callback(info); });
    ShowReward(info.Reward());
    _buildingImage->SetEnabled(false);  // it still has the picture of an earlier offer
    _spriteHandle = definition.SpriteAsset().LoadAsync();
    _buildingImage->sprite = co_await _spriteHandle.Wait();
    _buildingImage->SetEnabled(true);
}

Sprite* BuildingSelectionButton::GetBgByType(EBuildingType buildingType) const {
    if (buildingType == EBuildingType::Premium) return _premiumBg.Get();
    return buildingType == EBuildingType::Special ? _specialBg.Get() : _defaultBg.Get();
}

void BuildingSelectionButton::ShowReward(const std::optional<RewardDefinition>& reward) {
    const bool hasReward = reward && reward->Type != ERewardType::None;
    _rewardImage->Owner().SetActive(hasReward);
    _rewardAmount->Owner().SetActive(hasReward);
    if (!hasReward) return;
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    icons.ShowOn(*_rewardImage, reward->Type);
    _rewardAmount->SetText(RewardDefinition::IsInfiniteReward(reward->Type)
                               ? TimeUtils::FormatTime(float(reward->Amount))
                               : fmt::format("+{}", reward->Amount));
}

void BuildingSelectionButton::SetSelected(const BuildingDefinition& definition, bool initPanel) {
    if (!_info) return;
    const bool isSelected = definition.ID() == _info->Definition()->ID();
    _selectedCheck->Owner().SetActive(isSelected);
    _unSelected->Owner().SetActive(!isSelected);
    if (!isSelected || initPanel) return;
    _hapticManager->ApplyHaptic(HapticKind::LightImpact);
    _gameTrackingSystem->TrackBuildingSelection(std::to_string(definition.ID()),
                                                std::string(EnumText(definition.Type())), _thereIsSomePremium);
}
