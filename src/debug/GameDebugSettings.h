#pragma once
#include <memory>

#include "engine/assets/Preferences.h"
#include "engine/data/FieldTable.h"

class LevelDefinition;

// What testers and scripts change about the game while it runs.
struct GameDebugSettings {
    // One that stays over restarts.
    class KeptFlag {
    public:
        explicit KeptFlag(std::string_view key) : _key(key) {}
        void Init() { _isOn = Preferences::GetText(_key) == "True"; }
        bool Get() const { return _isOn; }
        void Set(bool isOn) {
            _isOn = isOn;
            Preferences::SetText(_key, isOn ? "True" : "False");
        }

    private:
        std::string_view _key;
        bool _isOn = false;
    };

    // What is written on each piece of the board, beside the number that it has anyway.
    enum class ShowState { NUMBER, ID, LOGIC_STATE, HEALTH };

    std::shared_ptr<LevelDefinition> testLevelDefinition;  // played in place of the player's level
    bool automaticShooter = false;                         // shoots whenever it can
    bool physicsSleepAlert = false;                        // tells which pieces keep the board from coming to rest
    ShowState DebugShowState = ShowState::NUMBER;
    bool mergeAllowed = true, hideGameplayCheatPanel = false;
    KeptFlag EnableAdsFlow{"db_adsflow"}, TestAdsCase{"db_adsFsTestCase"}, EnablePiggyBank{"db_piggybank"};
    std::string GitCommandShortHash = "not set";

    void Init() {
        for (KeptFlag* flag : {&EnableAdsFlow, &TestAdsCase, &EnablePiggyBank}) flag->Init();
    }

    FIELDS(automaticShooter, physicsSleepAlert, DebugShowState, mergeAllowed, hideGameplayCheatPanel,
           GitCommandShortHash)
};
ENUM_NAMES(GameDebugSettings::ShowState, NUMBER, ID, LOGIC_STATE, HEALTH)
