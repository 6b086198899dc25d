#include "ui/main_screen/ReloginResultCommand.h"

#include "game/boot/GameLoadingSystem.h"

bool ReloginResultCommand::CanExecute() { return _gameLoadingSystem.IsReLogin(); }

void ReloginResultCommand::OnExecute() {
    Log::Missing("FBLoginResultPopup");
    _reloginCompleted();
    Finish();
}
