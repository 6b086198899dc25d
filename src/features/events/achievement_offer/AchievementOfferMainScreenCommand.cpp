#include "features/events/achievement_offer/AchievementOfferMainScreenCommand.h"

#include "core/services/BreadcrumbsLogger.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferFeatureUiController.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/LevelInfo.h"
#include "level/data/PlayerProgressionData.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

using namespace Tracking;

AchievementOfferMainScreenCommand::AchievementOfferMainScreenCommand(AchievementOfferData& data,
                                                                     AchievementOfferFeatureUiController& uiController,
                                                                     int minLevel,
                                                                     const PlayerDataSystem& playerDataSystem)
    : MainScreenCommand("AchievementOfferMain", 3),
      _data(data),
      _uiController(uiController),
      _minLevel(minLevel),
      _playerDataSystem(playerDataSystem) {}

// Only new levels bring tickets, so nobody is told of them who has played every level.
bool AchievementOfferMainScreenCommand::CanExecute() {
    PlayerProgressionData& levels = _playerDataSystem.PlayerData()->PlayerProgressionData();
    if (!MainScreen() || levels.CurrentLevel() < _minLevel) return false;
    return !_data.NeedsToShowOnBoarding() || levels.PlayLevelInfo().source != LevelSource::Random;
}

void AchievementOfferMainScreenCommand::OnExecute() {
    BreadcrumbsLogger::Log("[AchievementOfferMainScreenCommand] OnExecute");
    if (_data.NeedsToShowOnBoarding())
        _uiController.ShowOnBoarding(Then(&AchievementOfferMainScreenCommand::UpdateTickets));
    else
        UpdateTickets();
}

std::function<void()> AchievementOfferMainScreenCommand::Then(Step step) {
    return [command = weak_from_this(), step] {
        const auto self = command.lock();
        if (self && self->MainScreen()) (self.get()->*step)();
    };
}

void AchievementOfferMainScreenCommand::UpdateTickets() {
    if (_data.CanGiveTickets()) return GiveTicket();
    if (auto* tooltip = _uiController.TicketTooltip()) tooltip->UpdateLabel();
    Finish();
}

// They are the player's at once; what he sees follows.
void AchievementOfferMainScreenCommand::GiveTicket() {
    BreadcrumbsLogger::Log("[AchievementOfferMainScreenCommand] GiveTicket");
    HoldMainScreen(true);
    auto* tooltip = _uiController.TicketTooltip();
    if (tooltip) tooltip->ShowTicketAnimation(Then(&AchievementOfferMainScreenCommand::ShowAnimatedPopup));
    _data.GiveTickets();
    if (!_data.OfferUnlocked()) UiSystem::SetTouchesAvailability(true);  // nothing follows that a tap could disturb
    TrackGoldenTicketGranted();
    TrackAchievementOfferUnlocked();
    if (!tooltip) ShowAnimatedPopup();
}

void AchievementOfferMainScreenCommand::ShowAnimatedPopup() {
    UiSystem::SetTouchesAvailability(true);
    _uiController.ShowAnimatedOfferPopup(Then(&AchievementOfferMainScreenCommand::CloseOfferPopup));
}

void AchievementOfferMainScreenCommand::CloseOfferPopup() {
    if (auto* tooltip = _uiController.TicketTooltip()) tooltip->ForceHide();
    HoldMainScreen(false);
    Finish();
}

// Nothing else happens there while tickets fly.
void AchievementOfferMainScreenCommand::HoldMainScreen(bool isHeld) {
    _isHolding = isHeld;
    UiSystem::SetTouchesAvailability(!isHeld);
    MainScreen()->PlayPanel().PauseCommandQueue(isHeld);
}

// Or when the feature is switched off.
void AchievementOfferMainScreenCommand::OnMainScreenUnSet() {
    if (_isHolding && MainScreen()) HoldMainScreen(false);
    if (IsExecuting()) Finish();
}

// --- analytics

void AchievementOfferMainScreenCommand::TrackGoldenTicketGranted() {
    auto* tracking = GameTrackingSystem::Find();
    if (!tracking) return;
    EventProperties parameters = tracking->GetStatusParams();
    parameters["Balance"] = _data.Tickets();
    tracking->TrackEvent(EventId::GoldenTicketGranted, std::move(parameters));
    tracking->TrackingSystem().TrackUAEvent(UaEventId::Token(UaEventId::GoldenTicketGranted));
    tracking->TrackingSystem().TrackFirebaseEvent(FirebaseEventId::GoldenTicketGranted);
}

void AchievementOfferMainScreenCommand::TrackAchievementOfferUnlocked() {
    auto* tracking = GameTrackingSystem::Find();
    if (tracking && _data.OfferUnlocked())
        tracking->TrackEvent("AchievementOfferUnlocked", tracking->GetStatusParams());
}
