/*
 * Plays a list of tutorial actions one after another: the system starts each, and its completion
 * moves the index on until the sequence is finished.
 */
#include "tutorials/TutorialSequence.h"

#include "tutorials/TutorialSystem.h"

REGISTER_ASSET(TutorialActionDefinition);
REGISTER_ASSET(TutorialActionFade);
REGISTER_ASSET(TutorialActionTouchesBlock);
REGISTER_ASSET(TutorialBoosterActionDefinition);
REGISTER_ASSET(TutorialSequence);

void TutorialSequence::StartTutorial(TutorialSystem& system) {
    _tutorialSystem = &system;
    // Must come first, since ActivateNext starts whatever the index points to.
    ResetSequence();
    ActivateNext();
}

void TutorialSequence::ActivateNext() {
    // An empty list finishes at once.
    if (_currentActionIndex < TotalActions())
        _tutorialSystem->StartTutorialAction(*_actions[_currentActionIndex]);
    else
        _tutorialSystem->FinishSequence(*this, _playOnlyOnce);
}

void TutorialSequence::ActionCompleted(const TutorialActionDefinition& action) {
    // Only the running action can advance the sequence; a late or repeated report is ignored.
    if (_currentActionIndex >= TotalActions() || _actions[_currentActionIndex] != &action) return;
    // Raised before the next start, so that an action completing within that call is already the
    // current one.
    ++_currentActionIndex;
    ActivateNext();
}
