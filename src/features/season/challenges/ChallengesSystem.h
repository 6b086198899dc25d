#pragma once
#include "core/services/AssetSystem.h"
#include "features/season/challenges/ChallengeBase.h"

class PersistenceDataSystem;
class RemoteSettingsSystem;
enum class EBuildingType;
namespace Tamber::Data::Remote::Config::Model {
class RCM_ChallengeDef;
class RCM_Challenges;
}  // namespace Tamber::Data::Remote::Config::Model

// Hands out the counted goals of quests and duels, keeps them over restarts, and lets them count on from the start of
// the game. Whoever asked for one finds it again by its number.
//     _challenge = challenges.CreateChallenge(*definition);
//     _challenge->SetActionOnComplete([this] { … });
class ChallengesSystem : public AssetSystem {
public:
    // None when nobody counts that kind.
    ChallengeBase* CreateChallenge(const std::string& type, int goal, const std::string& iconName,
                                   const std::vector<int>& extraParamInt,
                                   const std::vector<std::string>& extraParamString);
    ChallengeBase* CreateChallenge(const Tamber::Data::Remote::Config::Model::RCM_ChallengeDef& definition);
    ChallengeBase* GetChallengeByID(int id) const;  // none when there is none
    void RemoveChallenge(const ChallengeBase& challenge);

    // How one of that kind would be shown, without giving it to anybody.
    struct VisualInfo {
        std::string goalText;  // or a term that awaits the goal
        Sprite* goalSprite = nullptr;
    };
    VisualInfo GetChallengeVisualInfo(const std::string& type, const std::vector<int>& extraParamInt,
                                      const std::vector<std::string>& extraParamString,
                                      const std::string& iconName) const;

    const ChallengesSystemData& Data() const { return *_data; }

    // Buildings by the names that configuration uses; a name that nobody bears means Basic.
    static EBuildingType GetBuildingTypeFromName(std::string_view name);

    // --- for testers
    void PlayModeAddAllChallenges();  // one of each that the configuration names
    void ResetDataAndChallenges();

    void Init(OnSystemInit onSystemInit) override;
    void OnAllSystemsReady() override;
    void OnGameDestroy() override;

    FIELDS(_remoteSettingsSystem, _persistenceDataSystem, _iconSettings)

private:
    ChallengeBase* CreateChallenge(ChallengeData& data);

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PersistenceDataSystem> _persistenceDataSystem;
    Link<ChallengeIconsSettings> _iconSettings;

    std::shared_ptr<ChallengesSystemData> _data;
    std::vector<std::unique_ptr<ChallengeBase>> _challenges;
    const Tamber::Data::Remote::Config::Model::RCM_Challenges* _settings = nullptr;
};
