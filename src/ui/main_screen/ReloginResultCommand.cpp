#include "ui/main_screen/ReloginResultCommand.h"

#include "game/boot/GameLoadingSystem.h"
#include "services/game_server/screens/LoginPopups.h"
#include "ui/screens/UiSystem.h"

bool ReloginResultCommand::CanExecute() { return _gameLoadingSystem.IsReLogin(); }

void ReloginResultCommand::OnExecute() {
    FinishWith(UiSystem::ShowScreen<FBLoginResultPopup>(
        [this](FBLoginResultPopup& popup) { popup.SetState(true, _reloginCompleted); }));
}
