#include "features/events/duels/DuelsScreenParts.h"

#include "core/time/TimeUtils.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/streams/Timers.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/events/duels/DuelsData.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(DuelsAvatar);
REGISTER_COMPONENT(DuelsEmoji);
REGISTER_COMPONENT(DuelsChallengePanel);
REGISTER_COMPONENT(DuelsScreenAnimatorHandler);
AWAITS_EVENTS(DuelsScreenAnimatorHandler, "ChangeAvatarEvent", "OpponentAvatarEvent", "RevealCompleted", "ChangeTurn",
              "GiveRewardsEvent");
REGISTER_COMPONENT(DuelsWelcomeScreen);

// --- one of the two

void DuelsAvatar::Init(const DuelsData& duelsData, Sprite* sprite, std::string_view name) {
    _duelsData = &duelsData;
    _emoteAnimator->SetActive(false);
    Avatar::Init(sprite, name, /*tick=*/false, /*unselected=*/false, [](Avatar&) {});
}

void DuelsAvatar::ShowTimer(bool active, bool doAnim) {
    constexpr float kFadeTime = 0.5f;
    const float alpha = active ? 1.f : 0.f;
    _fade.Kill();
    if (doAnim)
        _fade = Tween::Between(_timerCanvasGroup->Owner(), _timerCanvasGroup->alpha, alpha, kFadeTime,
                               [this](float now) { _timerCanvasGroup->alpha = now; });
    else
        _timerCanvasGroup->alpha = alpha;
    _disposable.End();
    if (active) _disposable = Timers::NowAndEvery(1, [this] { UpdateCountdown(); });
}

void DuelsAvatar::UpdateCountdown() {
    _countdownLbl->SetText(TimeUtils::FormatTime(float(_duelsData->GetTurnRemainingTime())));
}

void DuelsAvatar::ShowEmoteTooltip(Sprite* emote) {
    SoundsSystem::Play(SoundIds::DuelEmojiSent);
    _emoteSprite->sprite = emote;
    _emoteAnimator->SetActive(true);
}

// --- a face to send

void DuelsEmoji::Init(Sprite* sprite, std::function<void(DuelsEmoji&)> onButton) {
    _image->sprite = sprite;
    _button->RemoveAllListeners();
    _button->AddListener([this, onButton = std::move(onButton)] { onButton(*this); });
}

void DuelsEmoji::DisableButton() { _button->interactable = false; }
Sprite* DuelsEmoji::EmojiSprite() const { return _image->sprite.Get(); }

// --- the goal

void DuelsChallengePanel::Init(bool playerTurn, std::string_view goalText, Sprite* goalSprite, int current, int total) {
    _playerBarSprite->SetActive(playerTurn);
    _opponentBarSprite->SetActive(!playerTurn);
    _challengeImage->sprite = goalSprite;
    SetProgress(current, total);
    _goalTypeLbl->SetText(Terms::Format(goalText, total));
}

void DuelsChallengePanel::SetProgress(int current, int total) {
    current = std::min(current, total);
    _progressBarLbl->SetText(fmt::format("{} / {}", current, total));
    Fill(total > 0 ? float(current) / float(total) : 1);
}

void DuelsChallengePanel::Fill(float share) {
    _progressBar->SetValueSilently(share);
    _progressBar->ShowNow();
}

void DuelsChallengePanel::CompleteAnimation() {
    constexpr float kFrom = 0.75f;
    Fill(kFrom);
    Tween::Between(_progressBar->Owner(), kFrom, 1.f, 0.3f, [this](float share) { Fill(share); }).After(0.5f);
}
