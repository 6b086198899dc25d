/*
 * Builds one JSON object out of records that are already JSON text, adding them one after another
 * to a Dump. The player's record comes first, then those of the enabled features under their asset
 * names, then the season, the challenges, the city and the test group.
 */
#include "game/player/LoadDataSystem.h"

#include "core/persistence/PersistentDataHandler.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Preferences.h"
#include "game/features/FeaturesSystem.h"

REGISTER_COMPONENT(LoadDataSystem);

namespace {
// An object of texts that are JSON already, each on a line of its own. What is missing stands there as {}.
class Dump {
public:
    void Add(std::string_view name, std::string_view json) {
        // The first entry opens the brace and later ones put a comma before them: adding a with 1
        // and b with an empty text gives {"a":1, then on a new line "b":{}. Names and texts go in
        // unescaped, so both must be fit for JSON.
        _text += fmt::format("{}\"{}\":{}", _text.empty() ? "{" : ",\n", name, json.empty() ? "{}" : json);
    }
    void Add(std::string_view name, const JsonComposedPersistentData* data) {
        // A record that doesn't exist is left out altogether, unlike an empty text, which becomes
        // {}.
        if (data) Add(name, data->GetDataFile());
    }
    // Needs at least one entry before it, as the opening brace comes from Add. The city and the
    // test group are added in any case.
    std::string Finish() { return _text + "}"; }

private:
    std::string _text;
};
}  // namespace

void LoadDataSystem::OnAllSystemsReady() { _remoteSettings = ServiceLocator::GetService<RemoteSettingsSystem>(); }

std::string LoadDataSystem::GetPlayerData() const {
    const auto& saved = *ServiceLocator::GetService<PersistenceDataSystem>();
    Dump dump;
    dump.Add(kPlayerData, saved.Find("player_data").get());
    for (const Feature* feature : ServiceLocator::GetService<FeaturesSystem>()->EnabledFeatures())
        if (const PersistentDataHandler* handler = feature->PersistentDataHandler())
            dump.Add(feature->AssetName(), handler->GetData<JsonComposedPersistentData>());
    dump.Add(kSeasonPass, saved.Find("season_pass_data").get());
    dump.Add(kChallenges, saved.Find("challenges_data").get());
    // The city's save lies in the preferences and not in the persistence system.
    dump.Add(kCity, Preferences::GetText(kCitySaveKey));
    dump.Add(kAbtest, ToText(json::object{{kAbtestSuffix, _remoteSettings->CurrentSuffix()}}));
    return dump.Finish();
}
