#include "features/season/tutorial/SeasonPassTutorialTrigger.h"

#include "core/services/ServiceLocator.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "tutorials/TutorialSequence.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SeasonPassTutorialTrigger);

void SeasonPassTutorialTrigger::SyncState() {
    TutorialTrigger::SyncState();
    if (_isTutorialCompleted) return;
    _seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    if (IsTutorialValid()) return WaitForItsTurn();
    FinishTutorial();
    Owner().Destroy();
}

bool SeasonPassTutorialTrigger::IsTutorialValid() const {
    return !IsTutorialFinished() && !_seasonPassSystem->Data().IsClaimedMilestoneReward(0, /*premium=*/false);
}

void SeasonPassTutorialTrigger::WaitForItsTurn() {
    _waitForCommandDisposable =
        _seasonPassSystem->GetState().Subscribe([this](SeasonPassSystem::SeasonPassState state) {
            if (state != SeasonPassSystem::SeasonPassState::AVAILABLE || !IsTutorialValid()) return;
            ForgetCommand();
            _command = std::make_shared<SeasonPassTutorialCommand>(*this, *_seasonPassSystem);
            _mainScreenCommandQueue->AddCommand(_command);
        });
}

// The veil would cover a pop-up that comes by itself, such as the question which of two accounts is kept. The lesson
// comes again with the next visit to the city.
void SeasonPassTutorialTrigger::ActivateSequence(std::function<void()> onFinish) {
    TutorialTrigger::ActivateSequence(std::move(onFinish));
    _sequenceDisposable += UiSystem::OnScreenActivated().Subscribe([this](const UiScreen* screen) {
        if (!screen->UsesBlackAlphaBackground()) return;
        ForgetCommand();
        Cancel();
    });
}

void SeasonPassTutorialTrigger::ForgetCommand() {
    if (const auto command = std::exchange(_command, {})) _mainScreenCommandQueue->RemoveCommand(*command);
}

void SeasonPassTutorialTrigger::OnDestroy() {
    TutorialTrigger::OnDestroy();
    _waitForCommandDisposable.End();
    ForgetCommand();
}

// The player may have found the gift by himself meanwhile; and the season's screen must stay open for the lesson.
bool SeasonPassTutorialCommand::CanExecute() {
    return _tutorialTrigger && _tutorialTrigger->IsTutorialValid() && _seasonPassSystem.IsSeasonPassAvailable() &&
           !_seasonPassSystem.Data().Expired();
}
void SeasonPassTutorialCommand::OnExecute() {
    _tutorialTrigger->ActivateSequence([this] { Finish(); });
}
