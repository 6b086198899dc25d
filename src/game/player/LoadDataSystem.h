#pragma once
#include "core/services/System.h"

class RemoteSettingsSystem;

// Gathers all that is saved of a player into one text, for the help desk and for testers.
class LoadDataSystem : public Corvex::System {
public:
    static constexpr std::string_view kPlayerData = "playerData", kSeasonPass = "seasonPass", kCity = "city",
                                      kAbtest = "abtest", kAbtestSuffix = "suffix", kChallenges = "challenges",
                                      kCitySaveKey = "CITY_SAVE";

    std::string GetPlayerData() const;

    void OnAllSystemsReady() override;

private:
    Link<RemoteSettingsSystem> _remoteSettings;
};
