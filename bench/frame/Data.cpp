#include "../SpeedTable.h"
#include "PlayedGame.h"
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/remote_config/ModelProcessor.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Assets.h"
#include "game/player/PlayerDataSystem.h"

namespace {
double MillisecondsForAllSheets() {
    const Engine engine({.isHeadless = true});
    const std::vector<std::string> sheets = Assets::NamesIn("RemoteConfigModel/Data");
    const double seconds = SecondsFor([&] {
        ModelProcessor::InitConfigModelData();
        for (const std::string& sheet : sheets) ModelProcessor::ProcessConfigModelData(Assets::ReadText(sheet));
        ModelProcessor::ValidateModelReferences();
    });
    ModelProcessor::InitConfigModelData();
    return seconds * 1000;
}

// What the frame pays in which the player's record is handed to the disk.
double MillisecondsForASave() {
    PlayedGame game;
    game.Play("run 3\n");
    PlayerData& record = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    JsonComposedPersistentData* const together[] = {&record};
    double longest = 0;
    for (int i = 0; i < 50; ++i) {
        record.SetDirty();
        longest = std::max(longest, SecondsFor([&] { JsonComposedPersistentData::StartSaving(together); }));
        record.FinishSaving();
    }
    return longest * 1000;
}

MEASURED_PROMISE("milliseconds to load all sheets of the remote configuration", 50, MillisecondsForAllSheets);
MEASURED_PROMISE("milliseconds that a save takes from a frame", 2, MillisecondsForASave);
}  // namespace
