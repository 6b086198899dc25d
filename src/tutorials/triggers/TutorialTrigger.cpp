#include "tutorials/triggers/TutorialTrigger.h"

#include "core/services/ServiceLocator.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tutorials/TutorialSystem.h"

REGISTER_COMPONENT(FirstFlowTrigger);

// A level may begin within two frames of its loading: whoever can know of it at once must.
void TutorialTrigger::Start() {
    if (ServiceLocator::IsReady()) return SyncState();
    _waitServiceLocatorDisposable = Timers::EveryFrame([this] {
        if (!ServiceLocator::IsReady()) return;
        _waitServiceLocatorDisposable.End();
        SyncState();
    });
}

void TutorialTrigger::SyncState() {
    if (!IsTutorialFinished()) return;
    _isTutorialCompleted = true;
    Owner().Destroy();
}

void TutorialTrigger::ActivateSequence(std::function<void()> onFinish) {
    _tutorialSystem->StartTutorialSequence(*_tutorialSequence, std::move(onFinish));
    _sequenceDisposable += _tutorialSystem->ActiveTutorialSequence().OnPair(
        [this](const TutorialSequence* previous, const TutorialSequence*) {
            if (_tutorialSequence == previous) OnTutorialFinished();
        });
}

void TutorialTrigger::OnDestroy() {
    Dispose();
    Cancel();
}

void TutorialTrigger::Dispose() {
    _waitServiceLocatorDisposable.End();
    _sequenceDisposable.Clear();
}

void TutorialTrigger::OnTutorialCanceled() {
    Dispose();
    _tutorialSystem->CancelSequence(*_tutorialSequence);
}

void TutorialTrigger::FinishTutorial() { _tutorialSystem->FinishTutorial(_tutorialSequence->TutorialID()); }

bool TutorialTrigger::IsTutorialFinished() const {
    return _tutorialSystem->IsTutorialFinished(_tutorialSequence->TutorialID());
}

bool TutorialTrigger::IsRunning() const {
    return _tutorialSequence && _tutorialSequence == _tutorialSystem->ActiveTutorialSequence().Get();
}

void FirstFlowTrigger::SyncState() {
    TutorialTrigger::SyncState();
    if (_isTutorialCompleted) return;
    constexpr int kSecondLevel = 2;
    const PlayerData& player = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    if (player.PlayerProgressionData().CurrentLevel() < kSecondLevel) return ActivateSequence({});
    FinishTutorial();
    Owner().Destroy();
}
