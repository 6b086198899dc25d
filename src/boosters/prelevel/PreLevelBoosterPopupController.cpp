#include "boosters/prelevel/PreLevelBoosterPopupController.h"

#include "engine/base/Log.h"

void PreLevelBoosterPopupController::Show(bool, const Callback& playAction, const Callback&) {
    Log::Missing("PreLevelBoostersPopup");
    if (playAction) playAction();
}
