/*
 * Sets the clock's speed from the remote settings when switched on, and puts the earlier one back
 * when switched off.
 */
#include "features/events/SpeedUpFeature.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "game/player/PlayerDataSystem.h"

REGISTER_ASSET(SpeedUpFeature);

// A speed that would stop the game is none.
void SpeedUpFeature::Enable() {
    // Kept before anything changes it, and also when no usable setting follows, as Disable
    // restores it either way.
    _originalTimeScale = Clock::Scale();
    const auto* settings = _remoteSettingsSystem->GetConfigModel<Tamber::Data::Remote::Config::Model::RCM_SpeedUp>();
    if (settings && std::isfinite(settings->SpeedValue()) && settings->SpeedValue() > 0)
        Clock::SetScale(settings->SpeedValue());
}

void SpeedUpFeature::Disable() { Clock::SetScale(_originalTimeScale); }
