#include "tutorials/overlay/TutorialOverlay.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(TutorialOverlay);
REGISTER_COMPONENT(TutorialUIElement);
REGISTER_COMPONENT(TutorialTemplate);
REGISTER_COMPONENT(TutorialPanel);

void TutorialOverlay::Awake() { _tutorialSystem->RegisterOverlay(*this); }
void TutorialOverlay::OnDestroy() { _tutorialSystem->UnregisterOverlay(*this); }

// --- a step

void TutorialOverlay::SetupTutorialAction(const TutorialActionDefinition& action) {
    CheckCommonActionTypes(action);
    std::vector<Ref<SceneObject>>& shown = activeTemplates[action.ActionID()];
    for (const auto& reference : action.UiTemplates())
        shown.emplace_back(TutorialTemplate::Show(reference, UiSystem::Instance()->TutorialUIRoot()));
    for (const auto& reference : action.GameplayTemplates())
        shown.emplace_back(TutorialTemplate::Show(reference, nullptr));
}

void TutorialOverlay::CheckCommonActionTypes(const TutorialActionDefinition& action) {
    if (const auto* fade = dynamic_cast<const TutorialActionFade*>(&action)) SetFadeVisibility(fade->IsFadeVisible());
    if (const auto* block = dynamic_cast<const TutorialActionTouchesBlock*>(&action))
        SetTouchesAvailability(block->IsTouchesAvailable());
}

void TutorialOverlay::TutorialActionFinished(const TutorialActionDefinition& action, bool forced) {
    const auto found = activeTemplates.find(action.ActionID());
    if (found == activeTemplates.end()) return;
    for (const Ref<SceneObject>& instance : std::exchange(found->second, {}))
        if (!forced)
            TutorialTemplate::HideAndRelease(instance);
        else if (instance)
            instance->Destroy();
}

// --- the screen behind it

void TutorialOverlay::SetFadeVisibility(bool visible) {
    _isDark = visible;
    if (UiSystem::Instance()) UiSystem::Instance()->SetTutorialFadeVisibility(visible);
}

void TutorialOverlay::SetTouchesAvailability(bool available) {
    _isBlocked = !available;
    UiSystem::SetTouchesAvailability(available);
}

void TutorialOverlay::FreeScreen() {
    if (_isDark) SetFadeVisibility(false);
    if (_isBlocked) SetTouchesAvailability(true);
}

// --- what the player is to touch

void TutorialUIElement::OnEnable() { _tutorialSystem->RegisterElement(actionDefinitions, *this); }
void TutorialUIElement::OnDisable() { _tutorialSystem->UnregisterElement(actionDefinitions, *this); }

void TutorialUIElement::ActivateElement() {
    constexpr int kAboveVeil = 10;
    isActivated = true;
    Canvas* canvas = Owner().GetComponent<Canvas>();
    _overlayCanvas = canvas ? *canvas : Owner().AddComponent<Canvas>();
    _overlayCanvas->overridesSorting = true;
    _overlayCanvas->sortingOrder = kAboveVeil;
    _overlayCanvas->takesTouches = true;
    _overlayCanvas->SetEnabled(true);
}

void TutorialUIElement::DeactivateElement() {
    isActivated = false;
    Timers::NextFrame([self = Ref(this)] {
        if (self && !self->isActivated && self->_overlayCanvas) self->_overlayCanvas->Destroy();
    }).Forget();
}

// --- hands and texts

SceneObject* TutorialTemplate::Show(const AssetReference<Template>& reference, SceneObject* parent) {
    const Template* original = reference.Load();
    if (!original) return nullptr;
    SceneObject& instance = original->Instantiate(parent);
    if (auto* shown = instance.GetComponent<TutorialTemplate>()) shown->ShowTemplate();
    return &instance;
}

void TutorialTemplate::HideAndRelease(const Ref<SceneObject>& instance) {
    if (!instance) return;
    const auto release = [instance] {
        if (instance) instance->Destroy();
    };
    auto* shown = instance->GetComponent<TutorialTemplate>();
    if (!shown) return release();
    shown->HideTemplate(release);
}

void TutorialTemplate::ShowTemplate() {
    if (useAnimator)
        animator->SetFlag(Visible, true);
    else if (showAnimation)
        showAnimation->SetEndState(0);
    if (playSounds) PlaySound(overrideOpenSound, "window_open", delayOpenSound);
}

void TutorialTemplate::HideTemplate(std::function<void()> onCompleted) {
    _onHidden = std::move(onCompleted);
    if (playSounds) PlaySound(overrideCloseSound, "window_close", delayCloseSound);
    if (!IsLive()) return Complete();
    if (useAnimator) {
        animator->SetFlag(Visible, false);
        AwaitHidden();
    } else if (showAnimation) {
        _hidden = showAnimation->OnBeginStateSetEvent().Subscribe([this] { Complete(); });
        showAnimation->SetBeginState(0);
    } else {
        Complete();
    }
}

Routine TutorialTemplate::AwaitHidden() {
    co_await NextFrame();
    co_await Until([this] { return animator->CurrentState().Is("Hidden"); });
    Complete();
}

void TutorialTemplate::Complete() {
    if (const auto onHidden = std::exchange(_onHidden, {})) onHidden();
}

void TutorialTemplate::PlaySound(const std::string& sound, const char* otherwise, float delay) {
    const std::string name = sound.empty() ? otherwise : sound;
    if (delay > 0)
        CallAfter(*this, delay, [name] { SoundsSystem::Play(name); });
    else
        SoundsSystem::Play(name);
}

// --- a guide

void TutorialPanel::Show(int step) {
    _templateHandles.resize(_tutorialStep.size());
    _templateHandles.at(step) = Ref<SceneObject>(TutorialTemplate::Show(_tutorialStep[step], _parents[step].Get()));
}

void TutorialPanel::Hide(int step) {
    if (step < int(_templateHandles.size())) TutorialTemplate::HideAndRelease(_templateHandles[step]);
}

void TutorialPanel::HideAll() {
    for (const auto& shown : _templateHandles) TutorialTemplate::HideAndRelease(shown);
}
