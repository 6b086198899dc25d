#include "features/events/achievement_offer/AchievementOfferScreens.h"

#include "core/time/TimeUtils.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(AchievementOfferEventsButton);
REGISTER_COMPONENT(AchievementOfferTicketProgressScreen);
REGISTER_COMPONENT(AchievementOfferOnBoardingPopup);

// --- among the events

void AchievementOfferEventsButton::Init(AchievementOfferData& data, std::function<void()> onOpen) {
    _data = &data;
    CommonInit(std::move(onOpen));
    UpdateTimer();
}

void AchievementOfferEventsButton::UpdateTimer() {
    const bool isUnlocked = _data->OfferUnlocked();
    _readyToBuyRoot->SetActive(isUnlocked);
    _barFill->Owner().SetActive(!isUnlocked);
    if (isUnlocked)
        RefreshTime();
    else
        SetTickets();
}

void AchievementOfferEventsButton::RefreshTime() {
    _timeLabel->SetText(TimeUtils::FormatTime(float(std::max<std::int64_t>(_data->GetRemainingTime(), 0)), 2));
}

void AchievementOfferEventsButton::SetTickets() {
    _ticketslabel->SetText(_data->TicketsText());
    _barFill->SetValue(_data->TicketsShare());
}

// --- how far the player has come

void AchievementOfferTicketProgressScreen::Init(const AchievementOfferData& data) {
    _okButton->Init(Close);
    _closeButton->Init(Close);
    _progress->SetText(data.TicketsText());
    _progressBar->SetValue(data.TicketsShare());
}

void AchievementOfferTicketProgressScreen::Close() { UiSystem::CloseScreen<AchievementOfferTicketProgressScreen>(); }

// --- what they are good for

void AchievementOfferOnBoardingPopup::Init(std::function<void()> closePopup) {
    _okButton->Init(closePopup);
    _closeButton->Init(std::move(closePopup));
}
