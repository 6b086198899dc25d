/*
 * Describes buzzing as data: a pattern is a list of haptics with a wait after each, found by event
 * in one list and by merge type in another. Callers name an event, a kind or a chain length, and
 * the manager turns it into a pattern or a single haptic. OnAllSystemsReady must run first, since
 * it supplies the settings that decide whether anything is played.
 */
#pragma once
#include <vector>

#include "core/services/System.h"
#include "engine/haptics/Haptics.h"
#include "engine/tasks/Routine.h"
#include "presentation/effects/ParticlesManager.h"

class SettingsData;

// Lets the phone buzz in small patterns: one for each event, one for each step of a merge chain.
class HapticManager : public Corvex::System {
public:
    // Checked before an event's pattern starts; merges, debug patterns and single kinds pass it
    // by.
    static constexpr int MAX_SIMULTANEOUS_HAPTICS = 5;
    enum class HapticDuration : int {
        CollisionEnter,
        Merge,
        BoosterApplied,
        PlacingBuilding,
        PlacingBuildingTileChange,
        TownLevelUp,
        HumanSpawned,
        HumanCounterUI,
        SpecialBuildingUnlocked,
        ChestReadyToOpen,
        PlayButton,
        UICounter
    };
    struct HapticTypeDelay {
        HapticKind HapticType = HapticKind::LightImpact;
        // Used only while _forceDelay is set; otherwise Haptics::Duration gives the wait.
        float Delay = 0.05f;  // seconds until the next one
        FIELDS(HapticType, Delay)
    };
    struct HapticData {
        // The type is qualified because the field has the same name and hides it within the
        // struct.
        HapticManager::HapticDuration HapticDuration{};
        std::vector<HapticTypeDelay> HapticTypesDelays;
        FIELDS(HapticDuration, HapticTypesDelays)
    };
    struct HapticMergeData {
        ParticlesManager::EMergeType MergeType{};
        std::vector<HapticTypeDelay> HapticTypesDelays;
        FIELDS(MergeType, HapticTypesDelays)
    };

    void ApplyHaptic(HapticDuration event);
    // Plays one haptic at once, neither counted nor limited.
    void ApplyHaptic(HapticKind kind);
    void AddBoosterApplied() { ApplyHaptic(HapticDuration::BoosterApplied); }
    void AddCollisionEnter() { ApplyHaptic(HapticDuration::CollisionEnter); }
    void AddMerge(int chain);

    // --- for the debug panel: a pattern to try things out
    const std::vector<HapticTypeDelay>& HapticDebugList() const { return _hapticDebugList; }
    // An index outside the debug list is ignored; the list doesn't grow.
    void SetHapticDebug(HapticKind type, int index, float delay);
    void AddDebugMerge(int chain);
    bool ForceDelay() const { return _forceDelay; }
    void SetForceDelay(bool force) { _forceDelay = force; }

    void OnAllSystemsReady() override;

    FIELDS(_hapticDataList, _hapticMergeDataList, _forceDelay, _hapticDebugList)

private:
    using Pattern = std::vector<HapticTypeDelay>;
    bool IsOn() const;
    void Play(const Pattern& pattern);
    Routine Run(Pattern pattern);

    std::vector<HapticData> _hapticDataList;
    std::vector<HapticMergeData> _hapticMergeDataList;
    bool _forceDelay = true;  // else the next one comes when the one before has ended
    Pattern _hapticDebugList;
    // Null until OnAllSystemsReady, which IsOn reads as off.
    SettingsData* _settingsData = nullptr;
    // Only Run changes it, so it counts the patterns in progress.
    int currentRunningHapticsCount = 0;
};
ENUM_NAMES(HapticManager::HapticDuration, CollisionEnter, Merge, BoosterApplied, PlacingBuilding,
           PlacingBuildingTileChange, TownLevelUp, HumanSpawned, HumanCounterUI, SpecialBuildingUnlocked,
           ChestReadyToOpen, PlayButton, UICounter)
