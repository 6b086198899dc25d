#include "tutorials/observers/PlainObservers.h"

#include "core/messages/GameplayMessages.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "engine/ui/controls/Button.h"
#include "hud/Hud.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/input/GameplayInput.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/orb/OrbSystem.h"
#include "tutorials/overlay/TutorialOverlay.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(TutorialActionObserverButtonClick);
REGISTER_COMPONENT(TutorialActionObserverCreateUiTemplateUntilButtonClicked);
REGISTER_COMPONENT(ButtonClickObserverWithBlockedOrb);
REGISTER_COMPONENT(TutorialActionObserverScreenClick);
REGISTER_COMPONENT(TutorialActionObserverTimer);
REGISTER_COMPONENT(TutorialActionObserverTimerBlockInput);
REGISTER_COMPONENT(TutorialActionObserverWaitForAnimationEnd);
REGISTER_COMPONENT(LevelStartedActionObserver);
REGISTER_COMPONENT(LevelFinishedActionObserver);
REGISTER_COMPONENT(OrbFilledActionObserver);

using namespace GlobalGameMessages::GameplayMessages;

// --- buttons and fingers

void TutorialActionObserverButtonClick::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _disposable += targetButton->Clicked().Subscribe([this] { ButtonClicked(); });
}

void TutorialActionObserverCreateUiTemplateUntilButtonClicked::OnActionStarted() {
    TutorialActionObserverButtonClick::OnActionStarted();
    HideTemplates();
    for (const auto& reference : _uiTemplates)
        _activeUITemplates.emplace_back(TutorialTemplate::Show(reference, &Owner()));
}

void TutorialActionObserverCreateUiTemplateUntilButtonClicked::OnActionCancelled() {
    TutorialActionObserverButtonClick::OnActionCancelled();
    HideTemplates();
}

void TutorialActionObserverCreateUiTemplateUntilButtonClicked::ButtonClicked() {
    OnActionCompleted();
    HideTemplates();
}

void TutorialActionObserverCreateUiTemplateUntilButtonClicked::HideTemplates() {
    for (const Ref<SceneObject>& instance : std::exchange(_activeUITemplates, {}))
        TutorialTemplate::HideAndRelease(instance);
}

void ButtonClickObserverWithBlockedOrb::OnActionStarted() {
    gameplay = World::FindFirst<LevelsBasedGameplay>();
    BlockShooter(true);
    TutorialActionObserverButtonClick::OnActionStarted();
}

void ButtonClickObserverWithBlockedOrb::OnActionCancelled() {
    BlockShooter(false);
    TutorialActionObserverButtonClick::OnActionCancelled();
}

void ButtonClickObserverWithBlockedOrb::ButtonClicked() {
    CallAfter(*this, 1, [] { SoundsSystem::Play("powerball_unlock"); });
    BlockShooter(false);
    OnActionCompleted();
}

void ButtonClickObserverWithBlockedOrb::BlockShooter(bool isBlocked) {
    if (gameplay) gameplay->Shooter().ActionsBlocked = isBlocked;
}

void TutorialActionObserverScreenClick::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _disposable += Timers::EveryFrame([this] {
        if (Input::WasPointerPressed()) OnActionCompleted();
    });
}

// --- time

void TutorialActionObserverTimer::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _disposable += Timers::After(delay, [this] { OnActionCompleted(); });
}

void TutorialActionObserverTimerBlockInput::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _gameplay = World::FindFirst<LevelsBasedGameplay>();
    if (!_gameplay) return;
    _gameplay->GameplayInput().SetIsBlocked(true);
    _disposable += Timers::After(delay, [this] {
        Unblock();
        OnActionCompleted();
    });
}

void TutorialActionObserverTimerBlockInput::OnActionCancelled() {
    Unblock();
    TutorialActionObserver::OnActionCancelled();
}

void TutorialActionObserverTimerBlockInput::OnDisable() {
    Unblock();
    TutorialActionObserver::OnDisable();
}

void TutorialActionObserverTimerBlockInput::Unblock() {
    if (_gameplay) _gameplay->GameplayInput().SetIsBlocked(false);
    _gameplay = nullptr;
}

// --- the level

void LevelStartedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _disposable += UiSystem::OnScreenActivated().Subscribe([this](const UiScreen* screen) {
        if (dynamic_cast<const Hud*>(screen)) OnActionCompleted();
    });
}

void LevelFinishedActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _disposable += Broker::On<LevelFinishedMessage>().Subscribe([this](const LevelFinishedMessage& message) {
        if (message.isWin) OnActionCompleted();
    });
}

void OrbFilledActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    OrbSystem* orb = _orbSystem ? _orbSystem.Get() : World::FindFirst<OrbSystem>();
    if (orb) _disposable += orb->OrbActivated.Subscribe([this] { OnActionCompleted(); });
}
