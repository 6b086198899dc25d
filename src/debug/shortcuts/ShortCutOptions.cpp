#include <iostream>

#include "debug/panel/DebugOptionsPanel.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"

namespace DebugPanels {

// Which keys there are, and what scripts use of them.
class ShortCutOptions : public OptionContainer {
public:
    ShortCutOptions() {
        Category("Shortcuts");
        Button("PrintInConsole", [] { std::cout << ShortCuts::Info() << std::flush; });
        Button("SaveBoardAsLevel", ShortCutActions::SaveBoardAsLevel);
        Button("ShakeCamera", ShortCutActions::ShakeCamera);
        Button("SwitchUiCamera", ShortCutActions::SwitchUiCamera);
    }
};
REGISTER_GAME_OPTIONS(ShortCutOptions);

}  // namespace DebugPanels
