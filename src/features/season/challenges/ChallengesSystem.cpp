#include "features/season/challenges/ChallengesSystem.h"

#include "city/buildings/BuildingDefinition.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "features/season/challenges/ChallengeIconsSettings.h"

REGISTER_ASSET(ChallengesSystem);

using Tamber::Data::Remote::Config::Model::RCM_ChallengeDef;
using Tamber::Data::Remote::Config::Model::RCM_Challenges;

namespace {
std::unique_ptr<ChallengeBase> MakeChallenge(const std::string& type) {
    auto challenge = Registry<ChallengeBase>::Create(type + "Challenge");
    if (!challenge) Log::Error(fmt::format("Nobody counts challenges of the kind \"{}\"", type));
    return challenge;
}
}  // namespace

// --- a run

void ChallengesSystem::Init(OnSystemInit onSystemInit) {
    _data = std::make_shared<ChallengesSystemData>();
    _persistenceDataSystem->AddAndLoadData(_data);
    OnInit(onSystemInit);
    for (const auto& data : _data->Challenges()) CreateChallenge(*data);
}

void ChallengesSystem::OnAllSystemsReady() { _settings = _remoteSettingsSystem->GetConfigModel<RCM_Challenges>(); }

void ChallengesSystem::OnGameDestroy() {
    for (const auto& challenge : _challenges) challenge->OnGameDestroy();
}

// --- challenges

ChallengeBase* ChallengesSystem::CreateChallenge(const std::string& type, int goal, const std::string& iconName,
                                                 const std::vector<int>& extraParamInt,
                                                 const std::vector<std::string>& extraParamString) {
    if (!MakeChallenge(type)) return nullptr;
    return CreateChallenge(_data->AddChallenge(type, goal, iconName, extraParamInt, extraParamString));
}

ChallengeBase* ChallengesSystem::CreateChallenge(const RCM_ChallengeDef& definition) {
    return CreateChallenge(definition.Type(), definition.Goal(), definition.IconName(), definition.ExtraParamInt(),
                           definition.ExtraParamString());
}

ChallengeBase* ChallengesSystem::CreateChallenge(ChallengeData& data) {
    auto challenge = MakeChallenge(data.Type());
    if (!challenge) return nullptr;
    challenge->Init(data, *_iconSettings, /*subscribe=*/true);
    return _challenges.emplace_back(std::move(challenge)).get();
}

ChallengeBase* ChallengesSystem::GetChallengeByID(int id) const {
    for (const auto& challenge : _challenges)
        if (challenge->IsKept() && challenge->ChallengeID() == id) return challenge.get();
    return nullptr;
}

void ChallengesSystem::RemoveChallenge(const ChallengeBase& challenge) {
    _data->RemoveChallenge(challenge.ChallengeID());
    std::erase_if(_challenges, [&](const auto& live) { return live.get() == &challenge; });
}

ChallengesSystem::VisualInfo ChallengesSystem::GetChallengeVisualInfo(const std::string& type,
                                                                      const std::vector<int>& extraParamInt,
                                                                      const std::vector<std::string>& extraParamString,
                                                                      const std::string& iconName) const {
    const auto challenge = MakeChallenge(type);
    if (!challenge) return {};
    ChallengeData data(type, -1, 0, iconName, extraParamInt, extraParamString);
    challenge->Init(data, *_iconSettings, /*subscribe=*/false);
    return {challenge->GetGoalText(), challenge->GetGoalSprite()};
}

EBuildingType ChallengesSystem::GetBuildingTypeFromName(std::string_view name) {
    return EnumFromText<EBuildingType>(name).value_or(EBuildingType::Basic);
}

// --- for testers

void ChallengesSystem::PlayModeAddAllChallenges() {
    if (!_settings) return Log::Error("There is no configuration of challenges");
    for (const RCM_ChallengeDef* definition : _settings->Challenges()) CreateChallenge(*definition);
}

void ChallengesSystem::ResetDataAndChallenges() {
    _challenges.clear();
    _data->Reset();
}
