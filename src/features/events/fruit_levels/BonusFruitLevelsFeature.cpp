#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"

#include "city/CityController.h"
#include "city/buildings/BuildingDefinition.h"
#include "core/messages/GameplayMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "economy/rewards/RewardsSystem.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelWonScreens.h"
#include "features/events/fruit_levels/BonusFruitLevelsData.h"
#include "features/events/fruit_levels/BonusFruitsFeatureDebug.h"
#include "features/events/fruit_levels/BonusLevelPopup.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/GameplayStateVariable.h"
#include "ui/screens/DefaultScreensCreator.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(BonusFruitLevelsFeature);

namespace {
std::int64_t SecondsSince(std::int64_t date) { return GameTime::CurrentGameTimeTimestamp() - date; }
}  // namespace

std::shared_ptr<JsonComposedPersistentData> BonusFruitLevelsFeature::CreateData() const {
    return std::make_shared<BonusFruitLevelsData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> BonusFruitLevelsFeature::CreateDebug() {
    return std::make_unique<DebugPanels::BonusFruitsFeatureDebug>(*this);
}

BonusFruitLevelsData& BonusFruitLevelsFeature::Data() const {
    return *PersistentDataHandler()->GetData<BonusFruitLevelsData>();
}

// --- on and off

void BonusFruitLevelsFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_BonusFruitLevels>();
    if (!_settings) throw std::runtime_error("the bonus levels aren't configured");
    SetBonusLevelIndex(Data().CurrentLevelIndex());
    Disposables += _gameplayState->State.Subscribe([this](GameplayState state) {
        if (state == GameplayState::None) LeaveBonusLevel();
    });
    _available.Set(true);
    Disposables += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
}

void BonusFruitLevelsFeature::Disable() {
    _available.Set(false);
    BonusLevelPopup::Close();
    SetBonusLevelsActive(false);
}

void BonusFruitLevelsFeature::Update() { Data().KeepOutOfFuture(); }

// --- when

std::int64_t BonusFruitLevelsFeature::Cooldown() const { return IsDebugModeOn ? 60 : _settings->Cooldown(); }
std::int64_t BonusFruitLevelsFeature::CurrentCooldown() const {
    return Cooldown() - SecondsSince(Data().LastUseDate());
}
bool BonusFruitLevelsFeature::IsBonusLevelReady() const { return CurrentCooldown() < 0; }

std::int64_t BonusFruitLevelsFeature::RefreshCooldown() const {
    return IsDebugModeOn ? 300 : _settings->RefreshCooldown();
}
bool BonusFruitLevelsFeature::CanCooldownBeRefreshed() const {
    return SecondsSince(Data().LastRefreshTimerDate()) > RefreshCooldown();
}

void BonusFruitLevelsFeature::StartCooldown() { Data().StartCooldown(); }
void BonusFruitLevelsFeature::ResetCooldown() { Data().ResetCooldown(); }

// --- the level

void BonusFruitLevelsFeature::SetBonusLevelIndex(int index) {
    const int count = int(_fruitLevels.size());
    _currentBonusLevelIndex = count > 0 ? (index % count + count) % count : index;
}

std::shared_ptr<LevelDefinition> BonusFruitLevelsFeature::GetCurrentBonusLevel() const {
    const auto index = std::size_t(_currentBonusLevelIndex);
    if (index >= _fruitLevels.size()) {
        Log::Error(fmt::format("there is no bonus level {}", _currentBonusLevelIndex));
        return nullptr;
    }
    const std::string& file = _fruitLevels[index].name;
    return LevelDefinition::Deserialize(Assets::ReadText(file), file.substr(file.rfind('/') + 1));
}

void BonusFruitLevelsFeature::SetBonusLevelsActive(bool active) {
    using Creator = ScreenFactorySystem::LevelWonScreenCreator;
    _reskinEnabled = active;
    _screenFactorySystem->RemoveDelegate<Creator>(BONUS_LEVEL_WIN_SCREEN_DELEGATE_ID);
    if (active)
        _screenFactorySystem->AddDelegate<Creator>(
            [this](const auto&... details) { return BonusLevelWinScreen(details...); },
            BONUS_LEVEL_WIN_SCREEN_DELEGATE_ID, DefaultScreensCreator::BonusLevel);
}

// Won, lost or given up: the next time there is another one.
void BonusFruitLevelsFeature::LeaveBonusLevel() {
    if (_reskinEnabled) {
        Data().SetNextLevel(int(_fruitLevels.size()));
        SetBonusLevelIndex(Data().CurrentLevelIndex());
    }
    SetBonusLevelsActive(false);
}

// --- its end

LevelWonScreen* BonusFruitLevelsFeature::BonusLevelWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber,
                                                             int starsCount,
                                                             const std::function<void(bool)>& closeCallback) {
    Broker::Publish(GlobalGameMessages::GameplayMessages::FruitLevelFinishedMessage{});
    return UiSystem::ShowScreen<ClearScoreBonusFruitLevelWonScreen>([&](ClearScoreBonusFruitLevelWonScreen& screen) {
        screen.Init(goals, levelNumber, starsCount, closeCallback);
    });
}

void BonusFruitLevelsFeature::AddBonusLevelRewards() { Data().SetRewardDue(true); }

// Whoever is here plays none, also when the level couldn't be loaded.
void BonusFruitLevelsFeature::OnCityLoaded(CityController&) {
    LeaveBonusLevel();
    if (!Data().IsRewardDue()) return;
    Data().SetRewardDue(false);
    ServiceLocator::GetService<RewardsSystem>()->AddRewards(
        {{ERewardType::Coins, _settings->Reward()}},
        {TransactionLocation::BonusLevels, Tracking::TransactionPlacement::level_end,
         Tracking::TransactionSubPlacement::from_level});
}
