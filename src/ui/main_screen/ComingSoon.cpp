#include "ui/main_screen/ComingSoon.h"

#include "core/services/ServiceLocator.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ComingSoon);

void ComingSoon::Init(Callback playCallback, Callback closeCallback) {
    _playBtn->Init([playCallback = std::move(playCallback)] {
        ServiceLocator::GetService<GameTrackingSystem>()->PlayRandomLevel();
        playCallback();
    });
    _closeBtn->Init([closeCallback = std::move(closeCallback)] { UiSystem::CloseScreen<ComingSoon>(closeCallback); });
    ServiceLocator::GetService<GameTrackingSystem>()->AllLevelsCompleted();
}
