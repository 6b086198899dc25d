#include "services/help_desk/HelpshiftService.h"

#include "engine/base/Log.h"

void HelpshiftService::OnAllSystemsReady() { Log::Missing("help desk"); }
void HelpshiftService::ShowConversation() { Log::Missing("help desk"); }
