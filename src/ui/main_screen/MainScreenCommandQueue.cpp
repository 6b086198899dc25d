#include "ui/main_screen/MainScreenCommandQueue.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Assets.h"

REGISTER_ASSET(MainScreenCommandQueue);

void MainScreenCommandQueue::AddCommand(std::shared_ptr<MainScreenCommand> command) {
    BreadcrumbsLogger::Log("[MainScreenCommandQueue] AddCommand command - " + command->Id());
    _commands.push_back(std::move(command));
}

bool MainScreenCommandQueue::Exists(std::string_view commandId) const {
    return std::any_of(_commands.begin(), _commands.end(),
                       [commandId](const auto& command) { return command->Id() == commandId; });
}
