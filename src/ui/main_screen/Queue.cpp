#include "ui/main_screen/Queue.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/base/Guard.h"
#include "engine/base/Random.h"

namespace CommandQueue {

namespace {
constexpr double kSuspiciouslyLong = 60;
constexpr double kPatience = 10;  // with a command that shows nothing
}  // namespace

void Queue::AddCommand(std::shared_ptr<Command> command) {
    if (command) _commands.push_back(std::move(command));
}

void Queue::RemoveCommand(const Command& command) {
    const auto found = std::ranges::find(_commands, &command, &std::shared_ptr<Command>::get);
    if (found == _commands.end()) return;
    if ((*found)->IsExecuting()) (*found)->Finish();  // nobody waits for what has gone
    _commands.erase(found);
}

bool Queue::Exists(std::string_view commandId) const {
    return std::ranges::any_of(_commands, [commandId](const auto& command) { return command->Id() == commandId; });
}

Routine Queue::ProcessCommandsRoutine(Component& owner, std::function<void()> finishCallback, Stage isFree) {
    auto commands = _commands;
    std::ranges::sort(commands, std::greater(), [](const auto& command) { return command->Priority(); });
    // Who was taken out meanwhile may have lost what it shows.
    const auto canRun = [this](const auto& command) {
        return std::ranges::count(_commands, command) > 0 && command->CanExecute();
    };
    for (const auto& command : commands) {
        if (!canRun(command)) continue;
        if (isFree && !isFree()) {
            co_await Until(isFree);
            if (!canRun(command)) continue;
        }
        BreadcrumbsLogger::Log("[CommandQueue] Execute command - " + command->Id());
        co_await Run(owner, command, isFree);
    }
    if (finishCallback) finishCallback();
}

Routine Queue::ProcessRandomCommandRoutine(Component& owner, std::function<void()> finishCallback, Stage isFree) {
    if (isFree && !isFree()) co_await Until(isFree);
    auto commands = _commands;
    std::erase_if(commands, [](const auto& command) { return !command->CanExecute(); });
    if (!commands.empty()) co_await Run(owner, commands[std::size_t(Random::Range(0, int(commands.size())))], isFree);
    if (finishCallback) finishCallback();
}

Routine Queue::Run(Component&, std::shared_ptr<Command> command, Stage isFree) {
    bool hasStarted = false;
    Guard("command " + command->Id(), [&] {
        command->Execute();
        hasStarted = true;
    });
    if (!hasStarted) command->Finish();  // nobody else will

    const double start = Clock::UnscaledNow();
    double freeSince = start;
    for (bool isReported = false; !command->HasFinished();) {
        co_await NextFrame();
        if (command->HasFinished()) break;
        const double now = Clock::UnscaledNow();
        if (!isFree || !isFree() || command->WaitsForPlayer()) freeSince = now;
        if (now - freeSince > kPatience) {
            Log::Warning(fmt::format("[CommandQueue] {} shows nothing and hasn't finished: it is lost", command->Id()));
            command->Finish();
        } else if (!isReported && now - start >= kSuspiciouslyLong) {
            isReported = true;
            Log::Warning(
                fmt::format("[CommandQueue] {} hasn't finished for a minute and holds its queue", command->Id()));
        }
    }
    if (command->ShouldDestroyAfterExecution()) {
        BreadcrumbsLogger::Log("[CommandQueue] Removing command - " + command->Id());
        RemoveCommand(*command);
    }
    co_await NextFrame();
}

}  // namespace CommandQueue
