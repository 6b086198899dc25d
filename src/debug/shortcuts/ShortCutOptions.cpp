#include "debug/panel/DebugOptionsPanel.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"

namespace DebugPanels {

// Which keys there are, and what has none.
class ShortCutOptions : public OptionContainer {
public:
    ShortCutOptions() {
        Category("Shortcuts");
        Button("PrintInConsole", [] { Log::Info(ShortCuts::Info()); });
        Button("ShakeCamera", ShortCutActions::ShakeCamera);
        Button("SwitchUiCamera", ShortCutActions::SwitchUiCamera);
    }
};
REGISTER_GAME_OPTIONS(ShortCutOptions);

}  // namespace DebugPanels
