#pragma once
#include "engine/base/Ref.h"
#include "engine/scene/DataAsset.h"
#include "ui/main_screen/Queue.h"

class MainScreen;
class UiScreen;

// Something that a feature wants to show on the main screen. Most show a screen, and have finished when it has gone:
//     void QuestsCommand::OnExecute() { FinishWith(UiSystem::ShowScreen<QuestsScreen>()); }
class MainScreenCommand : public CommandQueue::Command {
public:
    using Command::Command;

    ::MainScreen* MainScreen() const { return _mainScreen.Get(); }  // none while none is shown

    void SetMainScreen(::MainScreen& mainScreen);
    void UnsetMainScreen();

protected:
    // To listen to what it needs of the main screen.
    virtual void OnMainScreenSet() {}
    virtual void OnMainScreenUnSet() {}

    // Whoever closes the screen, and however. At once when there is none.
    void FinishWith(UiScreen* screen);

private:
    Ref<::MainScreen> _mainScreen;
    Subscription _screenGone;
};

// What waits for the main screen. Commands may come long before there is one.
class MainScreenCommandQueue : public DataAsset {
public:
    void AddCommand(std::shared_ptr<MainScreenCommand> command);
    void RemoveCommand(MainScreenCommand& command);
    bool Exists(std::string_view commandId) const { return _commandQueue.Exists(commandId); }
    bool HasCommands() const { return !_commandQueue.Commands().empty(); }
    bool IsExecuting() const;  // one of them is being shown
    bool IsRunning() const { return _run.IsRunning(); }

    // Shows them on the main screen after a while. Asked for again it begins anew; but what is being shown by then is
    // shown to its end.
    void ExecuteAfter(float delay, std::function<void()> finishCallback);

    // Such a run ends with its owner. Nothing begins while something else stands before the main screen.
    Routine ExecuteCommandsRoutine(Component& owner, std::function<void()> finishCallback);
    Routine ExecuteRandomCommand(Component& owner, std::function<void()> finishCallback);

    virtual void SetMainScreen(MainScreen& mainScreen);
    virtual void UnsetMainScreen();

    FIELDS()

private:
    Routine RunAfter(Component& owner, float delay, std::function<void()> finishCallback);
    void StopRun();
    CommandQueue::Queue::Stage Stage() const;
    MainScreenCommand& CommandAt(std::size_t i) const;

    CommandQueue::Queue _commandQueue;
    Ref<MainScreen> _mainScreen;
    Routine _wait, _run;
    bool _runsAgain = false;
};
