#include "ui/main_screen/MainScreenCommandQueue.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Assets.h"

REGISTER_ASSET(MainScreenCommandQueue);

void MainScreenCommandQueue::AddCommand(std::shared_ptr<MainScreenCommand> command) {
    BreadcrumbsLogger::Log("[MainScreenCommandQueue] AddCommand command - " + command->Id());
    _commandQueue.AddCommand(std::move(command));
}
