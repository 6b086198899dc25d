#include "services/help_desk/HelpshiftService.h"

#include "core/services/ServiceLocator.h"
#include "engine/base/Log.h"

[[maybe_unused]] static const bool isLast = ServiceLocator::AppendLast(
    []() -> std::unique_ptr<Corvex::IService> { return std::make_unique<HelpshiftService>(); });

void HelpshiftService::OnAllSystemsReady() { Log::Missing("help desk"); }
void HelpshiftService::ShowConversation() { Log::Missing("help desk"); }
