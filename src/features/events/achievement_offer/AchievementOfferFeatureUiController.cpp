#include "features/events/achievement_offer/AchievementOfferFeatureUiController.h"

#include "core/services/BreadcrumbsLogger.h"
#include "features/events/achievement_offer/AchievementOfferBuyScreen.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferScreens.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr const char* kBadge = "achievementoffer";
}

AchievementOfferFeatureUiController::AchievementOfferFeatureUiController(AchievementOfferData& data,
                                                                         TooltipData& tooltipData,
                                                                         const Template& eventsButton,
                                                                         SharedProduct normalProduct,
                                                                         SharedProduct offerProduct)
    : _data(data),
      _tooltipData(tooltipData),
      _achievementOfferEventsButtonTemplate(eventsButton),
      _normalProduct(std::move(normalProduct)),
      _offerProduct(std::move(offerProduct)) {
    _disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { OnMainScreen(mainScreen); });
    _disposables += UiSystem::WhenActivated<EventsScreen>([this](EventsScreen& events) { OnEventsScreen(events); });
}

void AchievementOfferFeatureUiController::Dispose() {
    _disposables.Clear();
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowEventsNotificationBadge(false, kBadge);
    if (_tooltip) _tooltip->Destroy();
    if (_achievementOfferEventsButton) _achievementOfferEventsButton->Owner().Destroy();
    for (const auto close :
         {UiSystem::CloseScreen<AchievementOfferBuyScreen>, UiSystem::CloseScreen<AchievementOfferOnBoardingPopup>,
          UiSystem::CloseScreen<AchievementOfferTicketProgressScreen>})
        close({});
}

void AchievementOfferFeatureUiController::ResetData() {
    _data.Reset();
    _data.OfferUnlocked();  // its listeners hear that it has gone
}

// --- where the player is; before he was told of the tickets there is nothing to see

void AchievementOfferFeatureUiController::OnMainScreen(MainScreen& mainScreen) {
    if (_data.NeedsToShowOnBoarding()) return;
    CreateTooltip(mainScreen);
    ShowBadge(true);
}

void AchievementOfferFeatureUiController::OnEventsScreen(EventsScreen& events) {
    if (_data.NeedsToShowOnBoarding()) return;
    if (!_achievementOfferEventsButton) {
        SceneObject& button = events.AddButton(_achievementOfferEventsButtonTemplate.Original());
        _achievementOfferEventsButton = button.GetComponent<AchievementOfferEventsButton>();
        _achievementOfferEventsButton->Init(_data, [this] { OnShowOfferTicket(); });
    }
    _achievementOfferEventsButton->UpdateBadge(_data.IsNews());
}

void AchievementOfferFeatureUiController::CreateTooltip(MainScreen& mainScreen) {
    if (_tooltip) return;
    _tooltip = mainScreen.PlayPanel().AddTooltip<AchievementOfferTooltipComponent>(
        PlayPanel::PlayStates::Events, _tooltipData, [this] { OnAchievementOfferButtonFromTooltip(); });
    _tooltip->SetOffer(_data);
}

void AchievementOfferFeatureUiController::OnAchievementOfferButtonFromTooltip() {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->OpenEvents([this] { OnShowOfferTicket(); });
}

void AchievementOfferFeatureUiController::ShowBadge(bool active) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->ShowEventsNotificationBadge(active && _data.IsNews(), kBadge);
}

// --- what there is to collect

void AchievementOfferFeatureUiController::ShowOnBoarding(Callback closeCallback) {
    _data.SetShowBadgeIfNeeded(true);
    _data.SetShowBadgeIf30min(true);
    const auto close = [self = Ref(this), closeCallback] {
        if (self) self->CloseOnBoardingPopup(closeCallback);
    };
    const auto* popup = UiSystem::ShowScreen<AchievementOfferOnBoardingPopup>(
        [&](AchievementOfferOnBoardingPopup& shown) { shown.Init(close); });
    if (!popup) closeCallback();
}

void AchievementOfferFeatureUiController::CloseOnBoardingPopup(const Callback& closeCallback) {
    _data.SetNeedsToShowOnBoarding(false);
    UiSystem::CloseScreen<AchievementOfferOnBoardingPopup>([self = Ref(this), closeCallback] {
        auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
        if (self && main) self->CreateTooltip(*main);
        closeCallback();
    });
}

// --- the offer

void AchievementOfferFeatureUiController::ShowAnimatedOfferPopup(Callback closeOfferPopup) {
    BreadcrumbsLogger::Log("[AchievementOfferFeature] ShowAnimatedOfferPopup");
    if (!_data.OfferUnlocked()) return closeOfferPopup();
    ShowBuyScreen(/*animated=*/true, std::move(closeOfferPopup));
}

void AchievementOfferFeatureUiController::OnShowOfferTicket() {
    BreadcrumbsLogger::Log("[AchievementOfferFeature] OnShowOfferTicket");
    if (!_data.OfferUnlocked()) {
        UiSystem::ShowScreen<AchievementOfferTicketProgressScreen>(
            [this](AchievementOfferTicketProgressScreen& screen) { screen.Init(_data); });
        return;
    }
    _data.SetShowBadgeIfNeeded(false);
    if (_data.IsInLastHalfHour()) _data.SetShowBadgeIf30min(false);
    ShowBuyScreen(/*animated=*/false, {});
}

void AchievementOfferFeatureUiController::ShowBuyScreen(bool animated, Callback onClose) {
    const auto close = [self = Ref(this), onClose] {
        if (self) self->CloseBuyPopup();
        if (onClose) onClose();
    };
    const AchievementOfferBuyScreen* screen = nullptr;
    if (_offerProduct)
        screen = UiSystem::ShowScreen<AchievementOfferBuyScreen>([&](AchievementOfferBuyScreen& shown) {
            shown.Init(_data, _normalProduct, _offerProduct, animated, close);
        });
    if (!screen) close();
}

void AchievementOfferFeatureUiController::CloseBuyPopup() {
    ShowBadge(false);
    if (_achievementOfferEventsButton) _achievementOfferEventsButton->UpdateBadge(false);
}
