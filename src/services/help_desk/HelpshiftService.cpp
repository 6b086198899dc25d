/*
 * Connects the help desk with the game's account and progress. Once all systems are ready it
 * creates the desk from its settings and follows the server's authentication, logging the user in
 * and out of the desk accordingly. Opening a conversation gathers a fresh snapshot of the player's
 * data to go with the question. Without settings there is no desk, and the public calls do
 * nothing.
 */
#include "services/help_desk/HelpshiftService.h"

#include "core/services/ServiceLocator.h"
#include "engine/assets/Assets.h"
#include "game/player/LoadDataSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServer.h"
#include "services/help_desk/HelpDesk.h"
#include "services/sdk/analytics/AnalyticsChannels.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingData.h"

REGISTER_ASSET(HelpDeskSettings);

[[maybe_unused]] static const bool isLast = ServiceLocator::AppendLast(
    []() -> std::unique_ptr<Corvex::IService> { return std::make_unique<HelpshiftService>(); });

namespace {
constexpr std::string_view Undefined = "undefined", Type = "type", Value = "value";
constexpr std::string_view SingleLineField = "sl", MultiLineField = "ml", NumberField = "n";

// Values are text even for numbers: level 12 becomes {"type": "n", "value": "12"}.
json::object IssueField(std::string_view type, std::string_view value) { return {{Type, type}, {Value, value}}; }
}  // namespace

HelpshiftService::HelpshiftService() = default;
// Defined here, where HelpDesk is a complete type; the header only declares it, and unique_ptr
// needs the full type to delete it.
HelpshiftService::~HelpshiftService() = default;

void HelpshiftService::OnAllSystemsReady() {
    const auto* settings = Assets::Get<HelpDeskSettings>("settings/HelpDesk");
    if (!settings) return;
    _helpshiftX = std::make_unique<HelpDesk>();
    _helpshiftX->Install(settings->AndroidID, settings->DomainName, GetInstallConfig());
    _nakama = settings->server.Get();
    // Subscribed last, because OnAuthenticated uses both _helpshiftX and _nakama without a check.
    _authentication =
        _nakama->isUserAuthenticated.Subscribe([this](bool isAuthenticated) { OnAuthenticated(isAuthenticated); });
}

void HelpshiftService::OnGameDestroy() {
    // The desk is missing if the settings weren't found.
    if (_helpshiftX) _helpshiftX->Logout();
}

json::object HelpshiftService::GetInstallConfig() { return {{"enableLogging", bool(DEBUG_BUILD)}}; }

void HelpshiftService::OnAuthenticated(bool isAuthenticated) {
    if (isAuthenticated)
        _helpshiftX->Login({{"userId", _nakama->UserId()}, {"userName", _nakama->UserName()}});
    else
        _helpshiftX->Logout();
}

void HelpshiftService::ShowConversation() {
    if (_helpshiftX) _helpshiftX->ShowConversation(GetConversationConfig());
}

json::object HelpshiftService::GetConversationConfig() const {
    return {{"customIssueFields", GetCifs()}, {"enableFullPrivacy", "yes"}};
}

// Relies on _nakama, which is set together with the desk; ShowConversation therefore checks for
// the desk before it comes here.
json::object HelpshiftService::GetCifs() const {
    const auto& status = ServiceLocator::GetService<GameTrackingSystem>()->TrackingData()._trackingStatusData;
    const int level =
        ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().CurrentLevel();
    const bool isAuthenticated = _nakama->isUserAuthenticated.Get();
    // The fields are read anew at each call, so they show the state at the opening of the
    // conversation. Without a login the account id is sent as "undefined" and the field itself
    // stays in place.
    return {
        {"memoryplayerdata0",
         IssueField(MultiLineField, ServiceLocator::GetService<LoadDataSystem>()->GetPlayerData())},
        {"nakamaid", IssueField(SingleLineField, isAuthenticated ? std::string_view(_nakama->UserId()) : Undefined)},
        {"tamberkitid", IssueField(SingleLineField, AnalyticsUserIdHelper::GetUserId())},
        {"purchasesMade", IssueField(NumberField, std::to_string(status.Purchases().size()))},
        {"level", IssueField(NumberField, std::to_string(level))},
    };
}
