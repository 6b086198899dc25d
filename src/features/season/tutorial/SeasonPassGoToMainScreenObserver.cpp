#include "features/season/tutorial/SeasonPassGoToMainScreenObserver.h"

#include "tutorials/TutorialSequence.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SeasonPassGoToMainScreenObserver);

void SeasonPassGoToMainScreenObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    if (dynamic_cast<MainScreen*>(UiSystem::GetTopScreen())) return OnActionCompleted();
    _disposable += UiSystem::WhenActivated<MainScreen>([this](MainScreen&) { OnActionCompleted(); });
}
