/*
 * Finds a pattern by event or merge step and plays it as a routine, one haptic after another. The
 * player's setting is asked when a pattern starts, not between its steps. Until OnAllSystemsReady
 * has stored the settings, nothing buzzes.
 */
#include "presentation/audio/HapticManager.h"

#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/SettingsData.h"

REGISTER_COMPONENT(HapticManager);

void HapticManager::OnAllSystemsReady() {
    _settingsData = &ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData();
}

bool HapticManager::IsOn() const { return _settingsData && _settingsData->VibrationActive(); }

void HapticManager::ApplyHaptic(HapticDuration event) {
    const auto data = std::ranges::find(_hapticDataList, event, &HapticData::HapticDuration);
    // Running merge patterns count too, so five of them keep an event silent.
    if (data != _hapticDataList.end() && currentRunningHapticsCount < MAX_SIMULTANEOUS_HAPTICS)
        Play(data->HapticTypesDelays);
}

void HapticManager::ApplyHaptic(HapticKind kind) {
    if (IsOn()) Haptics::Play(kind);
}

// However much buzzes already, a merge is always felt.
void HapticManager::AddMerge(int chain) {
    // Chains above 4 share one entry: a chain of 7 is looked up as 4.
    const auto type = ParticlesManager::EMergeType(std::min(chain, 4));
    const auto data = std::ranges::find(_hapticMergeDataList, type, &HapticMergeData::MergeType);
    if (data != _hapticMergeDataList.end()) Play(data->HapticTypesDelays);
}

void HapticManager::Play(const Pattern& pattern) {
    if (IsOn() && !pattern.empty()) Run(pattern);
}

// Taken by value, since the routine outlives the call and AddDebugMerge passes a temporary.
Routine HapticManager::Run(Pattern pattern) {
    ++currentRunningHapticsCount;
    for (const HapticTypeDelay& step : pattern) {
        Haptics::Play(step.HapticType);
        co_await Seconds(_forceDelay ? step.Delay : Haptics::Duration(step.HapticType));
    }
    // The wait after the last step is over by now, so that step holds its place in the count too.
    --currentRunningHapticsCount;
}

void HapticManager::SetHapticDebug(HapticKind type, int index, float delay) {
    if (index >= 0 && index < int(_hapticDebugList.size())) _hapticDebugList[index] = {type, delay};
}

void HapticManager::AddDebugMerge(int chain) {
    // Chain 0 plays one step and chain 2 three; the clamp keeps the end within the list.
    const int count = std::clamp(chain + 1, 0, int(_hapticDebugList.size()));
    Play(Pattern(_hapticDebugList.begin(), _hapticDebugList.begin() + count));
}
