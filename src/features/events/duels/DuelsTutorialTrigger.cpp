#include "features/events/duels/DuelsTutorialTrigger.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "tutorials/TutorialSystem.h"

REGISTER_COMPONENT(DuelsTutorialTrigger);

void DuelsTutorialTrigger::SyncState() {
    TutorialTrigger::SyncState();
    if (_isTutorialCompleted) return;
    _feature = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<DuelsFeature>();
    if (!_feature || !_feature->IsEnabled()) return Owner().Destroy();
    if (!IsTutorialValid()) {
        FinishTutorial();
        return Owner().Destroy();
    }
    _waitForCommandDisposable = _feature->IsAvailable().Subscribe([this](bool isAvailable) {
        if (!isAvailable) Cancel();  // there is nothing to tap any more
        ForgetCommand();
        if (!isAvailable || !IsTutorialValid()) return;
        _command = std::make_shared<DuelsTutorialCommand>(*this, *_feature);
        _mainScreenCommandQueue->AddCommand(_command);
    });
}

bool DuelsTutorialTrigger::IsTutorialValid() const {
    return _feature->Data().DuelEventIndex() <= 0 && !IsTutorialFinished();
}

void DuelsTutorialTrigger::ForgetCommand() {
    if (const auto command = std::exchange(_command, {})) _mainScreenCommandQueue->RemoveCommand(*command);
}

void DuelsTutorialTrigger::OnDestroy() {
    TutorialTrigger::OnDestroy();
    _waitForCommandDisposable.End();
    ForgetCommand();
}

bool DuelsTutorialCommand::CanExecute() { return _tutorialTrigger && _feature.IsAvailable().Get(); }

void DuelsTutorialCommand::OnExecute() {
    BreadcrumbsLogger::Log("DuelsTutorialCommand ON Execute ");
    _feature.CreateFirstDuel();
    _tutorialTrigger->ActivateSequence([this] { Finish(); });
}
