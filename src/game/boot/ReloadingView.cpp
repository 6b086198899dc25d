/*
 * Drives the one loading view through static calls that reach it by _instance and do nothing while
 * there is none. Show stores which parts it turned on, and Hide reads and clears that, so a second
 * Hide finds nothing left to hide. The bar moves by two sources, UpdateTexts on its own at the
 * start and UpdateProgress with the real figure, and both pass through Advance, which keeps it
 * from going back.
 */
#include "game/boot/ReloadingView.h"

#include "core/util/ListExtensions.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/boot/Application.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "ui/main_screen/SpriteAssetLoader.h"

REGISTER_COMPONENT(ReloadingView);

void ReloadingView::Awake() {
    _instance = this;
    // The view has to outlive the scene it stands in, since it covers the change from one scene to
    // the next.
    Scene::KeepAcrossLoads(Owner());
    _loadingBarRoot->SetActive(false);
}

void ReloadingView::OnDestroy() {
    // A newer view may have taken the place already, and its pointer must stay.
    if (_instance == this) _instance = nullptr;
}

void ReloadingView::Start() {
    for (const auto& loader : _spritesToLoad) loader->LoadSprite();
    ShowBarWhenSpritesAreLoaded();
}

Routine ReloadingView::ShowBarWhenSpritesAreLoaded() {
    // With no loaders in the list the condition holds at once and the bar is shown.
    co_await Until([this] {
        return std::all_of(_spritesToLoad.begin(), _spritesToLoad.end(),
                           [](const auto& loader) { return loader->IsLoaded(); });
    });
    _loadingBarRoot->SetActive(true);
}

// --- show and hide

void ReloadingView::Show(Callback onFinished, bool animated, bool showSpinner, bool showLoadingBar) {
    // Without a view onFinished is never called, so nothing essential may hang on it alone.
    if (!_instance) return;
    // Loading gets high priority while the view is up; HideLater lowers it again.
    Application::backgroundLoadingPriority = Application::LoadingPriority::High;
    ReloadingView& view = *_instance;
    view._lastStateSpinner = showSpinner;
    view._lastStateBar = showLoadingBar;

    view._loadingSpinner->SetActive(showSpinner);
    if (showSpinner) view.ShowSpinner(onFinished, animated);

    view._loadingBar->SetActive(showLoadingBar);
    view.SetAmount(0);
    if (showLoadingBar) view.ShowBar(onFinished);
}

void ReloadingView::ShowSpinner(const Callback& onFinished, bool animated) {
    // A spinner that is already in place has no move to wait for, so the callback comes at once.
    if (!_reloadSpinner->IsInEndState()) {
        if (animated) {
            // Subscribed before the move starts, so that an event raised within SetEndState isn't
            // missed.
            _whenSpinnerArrives = _reloadSpinner->OnEndStateSetEvent().Subscribe([onFinished] {
                if (onFinished) onFinished();
            });
            return _reloadSpinner->SetEndState(0);
        }
        _reloadSpinner->SetEndStateImmediately();
    }
    if (onFinished) onFinished();
}

void ReloadingView::ShowBar(const Callback& onFinished) {
    ShowNextTip();
    // A second Show without a Hide would otherwise leave two loops running, both changing tips and
    // moving the bar.
    _updateTextCoroutine.Stop();
    _updateTextCoroutine = UpdateTexts();
    if (onFinished) onFinished();
}

void ReloadingView::Hide(Callback onFinished, bool animated, float delay) {
    if (_instance) _instance->HideLater(std::move(onFinished), animated, delay);
}

Routine ReloadingView::HideLater(Callback onFinished, bool animated, float delay) {
    if (delay > 0) co_await Seconds(delay);
    Application::backgroundLoadingPriority = Application::LoadingPriority::BelowNormal;
    // The flags are read after the delay, so what counts is the last Show up to that moment.
    if (std::exchange(_lastStateSpinner, false)) HideSpinner(onFinished, animated);
    if (std::exchange(_lastStateBar, false)) {
        HideBar(onFinished);
        _loadingSpinner->SetActive(true);  // ready for the next time
    }
}

void ReloadingView::HideSpinner(const Callback& onFinished, bool animated) {
    if (!_reloadSpinner->IsInBeginState()) {
        if (animated) {
            _reloadSpinner->SetBeginState(0);
            _whenSpinnerArrives = _reloadSpinner->OnBeginStateSetEvent().Subscribe([onFinished] {
                if (onFinished) onFinished();
            });
            return;
        }
        _reloadSpinner->SetBeginStateImmediately();
    }
    if (onFinished) onFinished();
}

// Takes the callback by value: this routine goes on after HideLater has ended, and a reference
// would then point to nothing.
Routine ReloadingView::HideBar(Callback onFinished) {
    SetAmount(1);
    _lastAmount = 1;
    _updateTextCoroutine.Stop();
    constexpr float kFade = 0.2f;
    auto* bar = _loadingBar->GetComponent<CanvasGroup>();
    Tween::Between(*_loadingBar, 1.f, 0.f, kFade, [bar](float alpha) { bar->alpha = alpha; }).With(Ease::InQuad);
    // Waits as long as the fade runs, 0.2 seconds, before the bar is switched off.
    co_await Seconds(kFade);
    _loadingBar->SetActive(false);
    // Made opaque again while it is hidden, or the next Show would bring up an invisible bar.
    bar->alpha = 1;
    LetGoOfPicture();
    if (onFinished) onFinished();
}

void ReloadingView::LetGoOfPicture() {
    if (!_loadingImage) return;
    // The texture is reached through the sprite, so it is released before the sprite is dropped.
    // Clearing _loadingImage at the end makes later calls return early.
    if (const Sprite* sprite = _loadingImage->sprite.Get()) sprite->GetTexture().Release();
    _loadingImage->sprite = nullptr;
    _loadingImage->SetEnabled(false);
    _loadingImage = nullptr;
}

void ReloadingView::ShowFailure() {
    if (!_instance) return;
    Show({}, false, false, true);
    // Must follow Show, which starts the tips again; left running, they would write over the
    // failure text.
    _instance->_updateTextCoroutine.Stop();
    _instance->_progressBar->Owner().SetActive(false);
    _instance->_loadingLbl->SetText("ID_LOADING_FAILED");
}

// --- the bar

void ReloadingView::UpdateProgress(float progress) {
    if (_instance) _instance->Advance(progress);
}

void ReloadingView::Advance(float progress) {
    // _lastAmount begins at -1, so that even a progress of 0 counts as a step forward.
    if (!_loadingBar->IsActive() || progress <= _lastAmount) return;
    _lastAmount = Clamp01(progress);
    SetAmount(_lastAmount);
}

void ReloadingView::SetAmount(float amount) {
    _progressBar->SetValue(amount);
    // The cast cuts off the fraction: 0.257 shows as 25% and 0.999 as 99%.
    const std::string percentage = fmt::format("{}%", int(amount * 100));
    for (const auto& label : _loadingPercentageLbl) label->SetText(percentage);
}

Routine ReloadingView::UpdateTexts() {
    for (;; co_await NextFrame()) {
        _time += Clock::Delta();
        // Adds 1 to 3 points a frame while below 0.2, so the last step can go a little past it, as
        // from 0.19 to 0.22. The first step, from -1, is clamped to 0.
        if (_lastAmount < _maxFakePercentage) Advance(_lastAmount + Random::Range(0.01f, 0.03f));
        // In this loop continue still goes through the wait for the next frame.
        if (_time <= _changeTextTime) continue;
        _time = 0;
        ShowNextTip();
    }
}

void ReloadingView::ShowNextTip() {
    if (_currentTipMessages.empty()) {
        _currentTipMessages = _tipMessages;
        ListExtensions::Shuffle(_currentTipMessages);
    }
    // Still empty after the refill means that no tips are authored, and the label keeps its text.
    if (_currentTipMessages.empty()) return;
    _loadingLbl->SetText(_currentTipMessages.front());
    _currentTipMessages.erase(_currentTipMessages.begin());
}
