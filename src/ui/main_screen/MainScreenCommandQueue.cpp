#include "ui/main_screen/MainScreenCommandQueue.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Assets.h"
#include "ui/main_screen/MainScreen.h"

REGISTER_ASSET(MainScreenCommandQueue);

// --- a command

void MainScreenCommand::SetMainScreen(::MainScreen& mainScreen) {
    _mainScreen = mainScreen;
    OnMainScreenSet();
}

void MainScreenCommand::UnsetMainScreen() {
    OnMainScreenUnSet();
    _mainScreen = nullptr;
}

void MainScreenCommand::FinishWith(UiScreen* screen) {
    if (!screen) return Finish();
    _screenGone = screen->RegisterOnDestroyListener([this](UiScreen&) { Finish(); });
}

// --- the queue

void MainScreenCommandQueue::AddCommand(std::shared_ptr<MainScreenCommand> command) {
    BreadcrumbsLogger::Log("[MainScreenCommandQueue] AddCommand command - " + command->Id());
    if (_mainScreen) command->SetMainScreen(*_mainScreen);
    _commandQueue.AddCommand(std::move(command));
}

void MainScreenCommandQueue::RemoveCommand(MainScreenCommand& command) {
    BreadcrumbsLogger::Log("[MainScreenCommandQueue] RemoveCommand command - " + command.Id());
    command.UnsetMainScreen();
    _commandQueue.RemoveCommand(command);
}

MainScreenCommand& MainScreenCommandQueue::CommandAt(std::size_t i) const {
    return static_cast<MainScreenCommand&>(*_commandQueue.Commands()[i]);
}

bool MainScreenCommandQueue::IsExecuting() const {
    return std::ranges::any_of(_commandQueue.Commands(), [](const auto& command) { return command->IsExecuting(); });
}

// Without a main screen nothing can stand before it.
CommandQueue::Queue::Stage MainScreenCommandQueue::Stage() const {
    return [this] { return !_mainScreen || _mainScreen->IsFreeFor(*this); };
}

Routine MainScreenCommandQueue::ExecuteCommandsRoutine(Component& owner, std::function<void()> finishCallback) {
    return _commandQueue.ProcessCommandsRoutine(owner, std::move(finishCallback), Stage());
}

Routine MainScreenCommandQueue::ExecuteRandomCommand(Component& owner, std::function<void()> finishCallback) {
    return _commandQueue.ProcessRandomCommandRoutine(owner, std::move(finishCallback), Stage());
}

void MainScreenCommandQueue::ExecuteAfter(float delay, std::function<void()> finishCallback) {
    _runsAgain = IsExecuting();
    if (_runsAgain || !_mainScreen) return;
    StopRun();
    _wait = RunAfter(*_mainScreen, delay, std::move(finishCallback));
}

Routine MainScreenCommandQueue::RunAfter(Component& owner, float delay, std::function<void()> finishCallback) {
    do {
        _runsAgain = false;
        co_await Seconds(delay);
        co_await (_run = ExecuteCommandsRoutine(owner, finishCallback));
    } while (_runsAgain);
}

void MainScreenCommandQueue::StopRun() {
    _wait.Stop();
    _run.Stop();
}

void MainScreenCommandQueue::SetMainScreen(::MainScreen& mainScreen) {
    _mainScreen = mainScreen;
    for (std::size_t i = 0; i < _commandQueue.Commands().size(); ++i) CommandAt(i).SetMainScreen(mainScreen);
}

// What is being shown goes with the main screen; where it stays queued, the next one shows it again.
void MainScreenCommandQueue::UnsetMainScreen() {
    StopRun();
    _mainScreen = nullptr;
    for (std::size_t i = 0; i < _commandQueue.Commands().size(); ++i) {
        MainScreenCommand& command = CommandAt(i);
        command.UnsetMainScreen();
        if (command.IsExecuting()) command.Finish();
    }
}
