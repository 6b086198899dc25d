#pragma once
#include "tutorials/triggers/TutorialTrigger.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class DuelsFeature;

// Leads the player into his first duel, as soon as there are any for him.
class DuelsTutorialTrigger : public TutorialTrigger {
public:
    static constexpr const char* DuelsTutorialId = "DuelsTutorial";

    FIELDS_OF(TutorialTrigger, _mainScreenCommandQueue)

protected:
    void SyncState() override;
    void OnTutorialFinished() override {}
    void OnDestroy() override;

private:
    bool IsTutorialValid() const;
    void ForgetCommand();

    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    DuelsFeature* _feature = nullptr;
    Subscription _waitForCommandDisposable;
    std::shared_ptr<MainScreenCommand> _command;
};

class DuelsTutorialCommand : public MainScreenCommand {
public:
    DuelsTutorialCommand(DuelsTutorialTrigger& tutorialTrigger, DuelsFeature& feature)
        : MainScreenCommand(DuelsTutorialTrigger::DuelsTutorialId, 1),
          _tutorialTrigger(tutorialTrigger),
          _feature(feature) {}

    bool CanExecute() override;
    void OnExecute() override;

private:
    Ref<DuelsTutorialTrigger> _tutorialTrigger;
    DuelsFeature& _feature;
};
