#include "ui/screens/UiSystem.h"

#include "core/services/BreadcrumbsLogger.h"

REGISTER_COMPONENT(UiSystem);

void UiSystem::RemoveAllScreens() { BreadcrumbsLogger::Log("UiSystem:RemoveAllScreens"); }
