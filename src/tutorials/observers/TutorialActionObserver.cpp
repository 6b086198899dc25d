#include "tutorials/observers/TutorialActionObserver.h"

#include "core/services/ServiceLocator.h"
#include "engine/streams/Timers.h"
#include "tutorials/TutorialSystem.h"

void TutorialActionObserver::OnEnable() {
    _disposableAction = Timers::EveryFrame([this] {
        if (ServiceLocator::IsReady()) WatchAction();
    });
}

void TutorialActionObserver::WatchAction() {
    _tutorialSystem = ServiceLocator::GetService<TutorialSystem>();
    _disposableAction = _tutorialSystem->ActiveTutorialAction().OnChange(
        [this](const TutorialActionDefinition* action) { OnActiveAction(action); });
    OnActiveAction(_tutorialSystem->ActiveTutorialAction().Get());
}

void TutorialActionObserver::OnActiveAction(const TutorialActionDefinition* action) {
    if (action && _definition == action) {
        isActive = true;
        OnActionStarted();
    } else if (isActive) {
        OnActionCancelled();
    }
}

void TutorialActionObserver::OnDisable() {
    _disposableAction.End();
    Dispose();
}

void TutorialActionObserver::OnActionCancelled() {
    isActive = false;
    Dispose();
}

void TutorialActionObserver::OnActionCompleted() {
    if (!std::exchange(isActive, false)) return;
    Dispose();
    _tutorialSystem->FinishTutorialAction(*_definition);
}
