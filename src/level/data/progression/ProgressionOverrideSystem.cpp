/*
 * Lets remote settings replace the moves and the label of a level, looked up by its name. Without
 * the settings service, or without a tweak for that name, the level keeps its own values.
 */
#include "level/data/progression/ProgressionOverrideSystem.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "level/data/format/LevelDefinition.h"

using Tamber::Data::Remote::Config::Model::RCM_LevelTweaks;

REGISTER_ASSET(ProgressionOverrideSystem);

void ProgressionOverrideSystem::OnAllSystemsReady() {
    _remoteSettings = ServiceLocator::GetService<RemoteSettingsSystem>();
}

void ProgressionOverrideSystem::CheckOverrides(LevelDefinition& definition) const {
    const auto* tweak = _remoteSettings ? _remoteSettings->GetConfigModel<RCM_LevelTweaks>(definition.Name()) : nullptr;
    if (tweak) definition.LevelData().OverrideMoves(tweak->Moves());
}

LevelLabelingType ProgressionOverrideSystem::GetLevelLabelingType(const std::string& levelName,
                                                                  LevelLabelingType labeling) const {
    // The progression gives an empty name for levels beyond its end, and those aren't looked up.
    const bool isAsked = _remoteSettings && !levelName.empty();
    const auto* tweak = isAsked ? _remoteSettings->GetConfigModel<RCM_LevelTweaks>(levelName) : nullptr;
    const auto tweaked = tweak ? LevelLabelingType(tweak->LevelLabeling()) : LevelLabelingType::None;
    // The cast accepts numbers that are no label; EnumText is empty for them, so the given label
    // stays.
    const bool isUsable = tweaked != LevelLabelingType::None && !EnumText(tweaked).empty();
    return isUsable ? tweaked : labeling;
}
