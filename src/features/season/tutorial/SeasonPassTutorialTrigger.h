#pragma once
#include "tutorials/triggers/TutorialTrigger.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class SeasonPassSystem;

// Shows a player around in his first season, until he has claimed its first reward.
class SeasonPassTutorialTrigger : public TutorialTrigger {
public:
    bool IsTutorialValid() const;
    void ActivateSequence(std::function<void()> onFinish) override;

    FIELDS_OF(TutorialTrigger, _mainScreenCommandQueue)

protected:
    void SyncState() override;
    void OnDestroy() override;

private:
    void WaitForItsTurn();
    void ForgetCommand();

    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    SeasonPassSystem* _seasonPassSystem = nullptr;
    Subscription _waitForCommandDisposable;
    std::shared_ptr<MainScreenCommand> _command;
};

// The tutorial comes after everything else that a new season shows.
class SeasonPassTutorialCommand : public MainScreenCommand {
public:
    SeasonPassTutorialCommand(SeasonPassTutorialTrigger& tutorialTrigger, const SeasonPassSystem& seasonPassSystem)
        : MainScreenCommand("SeasonPassTutor", -2),
          _tutorialTrigger(tutorialTrigger),
          _seasonPassSystem(seasonPassSystem) {}

    bool CanExecute() override;
    void OnExecute() override;

private:
    Ref<SeasonPassTutorialTrigger> _tutorialTrigger;
    const SeasonPassSystem& _seasonPassSystem;
};
