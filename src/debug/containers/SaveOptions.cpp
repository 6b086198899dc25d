#include "city/CityController.h"
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "engine/assets/Files.h"
#include "engine/assets/Preferences.h"
#include "engine/scene/World.h"
#include "game/boot/Application.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/LoadDataSystem.h"
#include "services/sdk/StringExtension.h"

namespace DebugPanels {

// Takes everything that is saved of a player as one text, and makes such a text this player's.
class DebugPanelLoadSaveData : public OptionContainer {
public:
    DebugPanelLoadSaveData() {
        Category("LoadSave Data");
        Value("Data", _data);
        Value("AbTestSuffix", _abTestSuffix);
        Button("SavePlayerDataInClipboard", [this] {
            _data = ServiceLocator::GetService<LoadDataSystem>()->GetPlayerData();
            StringExtension::CopyToClipboard(_data);
        });
        Button("LoadPlayerData", [this] { LoadPlayerData(); });
    }

private:
    static constexpr std::string_view kEmpty = "Error: data is empty";

    // Nothing is touched before the whole text makes sense. The game ends with it: the next start shows the new player.
    void LoadPlayerData() {
        if (_data.empty() || _data == kEmpty) {
            _data = kEmpty;
            return;
        }
        std::string problem;
        const auto dump = ParseJson(_data, &problem);
        if (!dump || !dump->is_object()) {
            _data = "Error: " + (dump ? "this is no player's data" : problem);
            return;
        }
        Player().Reset();
        for (const auto& [key, member] : dump->get_object()) LoadMember(key, member);
        ServiceLocator::GetService<RemoteSettingsSystem>()->DEBUG().SetAbTest(_abTestSuffix,
                                                                              [](bool) { Application::Quit(); });
    }

    void LoadMember(std::string_view key, const json::value& member) {
        const auto& saved = *ServiceLocator::GetService<PersistenceDataSystem>();
        if (key == LoadDataSystem::kPlayerData) return Load(saved.Find("player_data").get(), member);
        if (key == LoadDataSystem::kSeasonPass) return Load(saved.Find("season_pass_data").get(), member);
        if (key == LoadDataSystem::kChallenges) return Load(saved.Find("challenges_data").get(), member);
        if (key == LoadDataSystem::kCity) {
            Preferences::SetText(LoadDataSystem::kCitySaveKey, ToText(member));
            if (auto* city = World::FindFirst<CityController>()) city->ReloadState();  // or it would save its own again
            return;
        }
        if (key == LoadDataSystem::kAbtest) {
            const json::value* suffix = FindMember(member, LoadDataSystem::kAbtestSuffix);
            if (suffix && suffix->is_string()) _abTestSuffix = suffix->get_string();
            return;
        }
        if (key.find("Feature") != std::string_view::npos) LoadFeature(key, member);
    }

    static void LoadFeature(std::string_view name, const json::value& member) {
        auto& features = *ServiceLocator::GetService<FeaturesSystem>();
        Feature* feature = features.GetFeature(name);
        if (!feature) return;
        if (!feature->PersistentDataHandler()) features.EnableFeature(*feature, 0);
        Load(feature->PersistentDataHandler()->GetData<JsonComposedPersistentData>(), member);
    }

    static void Load(JsonComposedPersistentData* record, const json::value& member) {
        if (!record || record->FilePath().empty()) return;
        Files::Replace(record->FilePath(), ToText(member));
        record->LoadFromFile();
    }

    std::string _data, _abTestSuffix = ServiceLocator::GetService<RemoteSettingsSystem>()->CurrentSuffix();
};
REGISTER_GAME_OPTIONS(DebugPanelLoadSaveData);

}  // namespace DebugPanels
