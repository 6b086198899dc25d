#include "features/events/achievement_offer/AchievementOfferTooltip.h"

#include "core/time/TimeUtils.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(AchievementOfferNewTicket);
AWAITS_EVENTS(AchievementOfferNewTicket, "OnAnimationDone");
REGISTER_COMPONENT(AchievementOfferTooltip);
REGISTER_COMPONENT(AchievementOfferTooltipComponent);

// --- the ticket

void AchievementOfferNewTicket::ShowAnimation(const SceneObject& target, std::function<void()> finishCallback) {
    _target = target;
    _finishCallback = std::move(finishCallback);
    _origin->SetActive(true);
    Owner().SetActive(true);
    SoundsSystem::Play("star_hub_appear_01");
}

void AchievementOfferNewTicket::LaunchProjectile() {
    constexpr double kTrailFades = 2;
    auto& projectile = Instantiate(*_projectileTemplate, Owner().Parent());
    projectile.Owner().SetPosition(_origin->Position());
    projectile.GoToDestination(_target ? _target->Position() : _origin->Position(), [ticket = Ref(this), &projectile] {
        projectile.Owner().GetComponent<Picture>()->SetEnabled(false);
        if (ticket) ticket->Finish();
    });
    projectile.Owner().DestroyAfter(kTrailFades);
    _origin->SetActive(false);
}

void AchievementOfferNewTicket::Finish() {
    if (const auto finish = std::exchange(_finishCallback, {})) finish();
}

// --- the bubble

void AchievementOfferTooltip::SetData(AchievementOfferData& data) {
    _data = &data;
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        _newTicket = Instantiate(*_newTicketTemplate, &main->Owner());
}

void AchievementOfferTooltip::OnDestroy() {
    _disposable.End();
    if (_newTicket) _newTicket->Owner().Destroy();
    if (_animationFinishCallback) Timers::NextFrame(std::move(_animationFinishCallback)).Forget();
}

// New tickets count when they arrive; the time passes by itself.
void AchievementOfferTooltip::UpdateLabel() {
    _disposable.End();
    if (_data->OfferUnlocked())
        _disposable = Timers::NowAndEvery(1, [this] { Refresh(); });
    else
        Refresh();
}

void AchievementOfferTooltip::Refresh() {
    if (_data->OfferUnlocked())
        _label->SetText(TimeUtils::FormatTime(float(std::max<std::int64_t>(_data->GetRemainingTime(), 0)), 1));
    else
        _label->SetText(_data->TicketsText());
}

void AchievementOfferTooltip::ShowTicketAnimation(std::function<void()> finishCallback) {
    Routines::StopAll(*this);
    _animationFinishCallback = std::move(finishCallback);
    const auto arrive = [self = Ref(this)] {
        if (self) self->LaunchTicketAnimation();
    };
    if (_newTicket)
        _newTicket->ShowAnimation(_label->Owner(), arrive);
    else
        arrive();
}

Routine AchievementOfferTooltip::LaunchTicketAnimation() {
    SoundsSystem::Play("star_add_to_chest");
    UpdateLabel();
    if (_newTicket) _newTicket->Hide();
    co_await Seconds(1.2);
    if (const auto finish = std::exchange(_animationFinishCallback, {})) finish();
}

// --- when it is shown

void AchievementOfferTooltipComponent::SetOffer(AchievementOfferData& data) {
    _data = &data;
    Follow(data.IsOfferUnlocked());
    CheckTooltipVisibility();
}

bool AchievementOfferTooltipComponent::HasNews() const { return _data && _data->IsNews(); }

void AchievementOfferTooltipComponent::SetDataBeforeShow() {
    if (View()) View()->SetData(*_data);
}

void AchievementOfferTooltipComponent::UpdateLabel() {
    if (View()) View()->UpdateLabel();
}

void AchievementOfferTooltipComponent::ShowTicketAnimation(std::function<void()> finishCallback) {
    StopCheckingVisibility();
    if (!View()) ShowTooltip();
    if (View())
        View()->ShowTicketAnimation(std::move(finishCallback));
    else
        finishCallback();
}

void AchievementOfferTooltipComponent::ForceHide() {
    StopCheckingVisibility();
    ForceHideTooltip();
    HideTooltip(1);
}
