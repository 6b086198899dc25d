#include "features/events/achievement_offer/AchievementOfferFeature.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/ServiceLocator.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferDebug.h"
#include "features/events/achievement_offer/AchievementOfferFeatureUiController.h"
#include "features/events/achievement_offer/AchievementOfferMainScreenCommand.h"
#include "game/features/ABTestUtils.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/LevelInfo.h"
#include "level/data/PlayerProgressionData.h"
#include "ui/main_screen/MainScreen.h"

using Tamber::Data::Remote::Config::Model::RCM_AchievementOffer;

REGISTER_ASSET(AchievementOfferFeature);

AchievementOfferFeature::AchievementOfferFeature() = default;
AchievementOfferFeature::~AchievementOfferFeature() = default;

std::shared_ptr<JsonComposedPersistentData> AchievementOfferFeature::CreateData() const {
    return std::make_shared<AchievementOfferData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> AchievementOfferFeature::CreateDebug() {
    const auto showNews = [this] { ExecuteMainCommand(); };
    return std::make_unique<DebugPanels::AchievementOfferDebug>(*this, showNews, showNews);
}

AchievementOfferData& AchievementOfferFeature::Data() const {
    return *PersistentDataHandler()->GetData<AchievementOfferData>();
}

// --- on and off

void AchievementOfferFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_AchievementOffer>();
    if (!_settings || !_settings->OfferPackage()) throw std::runtime_error("the golden tickets aren't configured");
    Data().SetSettings(_settings->TiketsToBuy(), _settings->ExpirationTime());
    Data().KeepExpirationDate();

    const auto productOf = [this](const auto* row) {
        return row ? _promotionsSystem->GetProductByPackageId(row->PackageId()) : nullptr;
    };
    const SharedProduct offer = productOf(_settings->OfferPackage());
    _uiController = std::make_unique<AchievementOfferFeatureUiController>(
        Data(), *_tooltipData, *_achievementOfferEventsTemplate.Load(), productOf(_settings->NormalPAckage()), offer);
    _mainCommand =
        std::make_shared<AchievementOfferMainScreenCommand>(Data(), *_uiController, LevelCap(), *_playerDataSystem);
    _mainScreenCommandQueue->AddCommand(_mainCommand);

    Disposables += _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevelReactive().OnChange(
        [this](int level) { OnNextLevel(level); });
    // In the frame in which it is paid: whatever happens to the game, one round of tickets buys one of them.
    Disposables += ServiceLocator::GetService<Purchases::PurchaseSystem>()->ProductPurchased().Subscribe(
        [this, offer](const SharedProduct& bought) {
            if (offer && bought->PackageId() == offer->PackageId()) _uiController->ResetData();
        });
}

void AchievementOfferFeature::Disable() {
    _mainScreenCommandQueue->RemoveCommand(*_mainCommand);
    _mainCommand = nullptr;
    _uiController->Dispose();
}

// --- tickets

// The record has changed before the level to play has: its number alone says how hard it is.
void AchievementOfferFeature::OnNextLevel(int level) {
    const std::vector<int>& tickets = _settings->TicketsByLabel();
    if (Data().OfferUnlocked() || tickets.empty()) return;
    const int labeling = std::clamp(int(ABTestUtils::GetLevelLabeling(level)), 0, int(tickets.size()) - 1);
    Data().SetTicketsToGive(tickets[std::size_t(labeling)]);
}

void AchievementOfferFeature::ExecuteMainCommand() {
    const MainScreen* main = _mainCommand ? _mainCommand->MainScreen() : nullptr;
    if (main && main->IsPlayerFree()) _mainCommand->Execute();  // else it has its turn later
}

void AchievementOfferFeature::Update() {
    if (!Data().OfferUnlocked()) return;
    Data().KeepExpirationDate();
    if (!Data().Expired()) return;
    _uiController->ResetData();
    if (auto* tooltip = _uiController->TicketTooltip()) tooltip->ForceHide();
}
