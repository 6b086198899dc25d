#include "core/services/ServiceLocator.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "engine/assets/Preferences.h"
#include "services/game_server/NakamaServerSystem.h"
#include "services/sdk/StringExtension.h"

namespace DebugPanels {

// Which game server the next start takes, and who the player is there.
class DebugPanelBackendOptions : public OptionContainer {
public:
    DebugPanelBackendOptions() {
        Category("Server Settings");
        Value<EnvironmentType>("CurrentEnviroment", ServerEnvironments::SelectedType);
        Value("EnvironmentType", _environmentType);
        Value<std::string>("CurrentUserID", UserId);
        Button("SetEnviroment", [this] { ServerEnvironments::Select(_environmentType); });
        Button("CopyUserID", [] { StringExtension::CopyToClipboard(UserId()); });
    }

private:
    static std::string UserId() {
        const NakamaServer& server = ServiceLocator::GetService<NakamaServerSystem>()->Server();
        return server.isUserAuthenticated.Get() ? server.UserId() : "Not Authenticated!";
    }

    EnvironmentType _environmentType = EnvironmentType::Local;
};
REGISTER_GAME_OPTIONS(DebugPanelBackendOptions);

}  // namespace DebugPanels
