#include "features/events/achievement_offer/AchievementOfferTicketCounter.h"

#include "core/time/TimeUtils.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "features/events/achievement_offer/AchievementOfferTooltip.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(AchievementOfferTicketCounter);
AWAITS_EVENTS(AchievementOfferTicketCounter, "OnTicketAnimationDone");

void AchievementOfferTicketCounter::Init(AchievementOfferData& data, SceneObject& root, Callback buttonAction) {
    _data = &data;
    _button->Init(std::move(buttonAction));
    _newTicket = Instantiate(*_newTicketTemplate, &root);
    _newTicket->Hide();
    UpdateLabel();
    Hide();
}

void AchievementOfferTicketCounter::OnDestroy() {
    if (_newTicket) _newTicket->Owner().Destroy();
}

void AchievementOfferTicketCounter::UpdateLabel() {
    Owner().SetActive(true);
    _time.Stop();
    if (_data->HasExpirationDate())
        _time = ShowTime();
    else
        SetTicketsLabel();
}

Routine AchievementOfferTicketCounter::ShowTime() {
    constexpr int kHour = 3600;
    _progressBar->SetValue(1);
    while (_data->HasExpirationDate()) {
        const std::int64_t left = std::max<std::int64_t>(_data->GetRemainingTime(), 0);
        _label->SetText(TimeUtils::FormatTime(float(left), 1));
        co_await Seconds(left < kHour ? 1 : 60);
    }
}

void AchievementOfferTicketCounter::SetTicketsLabel() {
    _label->SetText(_data->TicketsText());
    _progressBar->SetValue(_data->TicketsShare());
}

// --- a new ticket; nothing covers the counter until it is there

void AchievementOfferTicketCounter::ShowTicketAnimation(Callback finishCallback) {
    _animationFinishCallback = std::move(finishCallback);
    _canvas->overridesSorting = true;
    _canvas->sortingOrder = 4;
    _newTicket->ShowAnimation(_button->Owner(), [self = Ref(this)] {
        if (self) self->LaunchTicketAnimation();
    });
}

void AchievementOfferTicketCounter::LaunchTicketAnimation() {
    UpdateLabel();
    _animator->SetTrigger("NewTicket");
}

void AchievementOfferTicketCounter::OnTicketAnimationDone() {
    _newTicket->Hide();
    _canvas->sortingOrder = 0;
    _canvas->overridesSorting = false;
    if (const Callback finish = std::exchange(_animationFinishCallback, {})) finish();
}
