/*
 * Turns time away from the game into extra moves. A time stamp is written when the game loses
 * focus or quits; when it is enabled or regains focus, the time since then, less a delay, is
 * divided by the price of one move. The result waits in MovesToGive until the command in the city
 * calls GiveExtraMoves, which puts it into the capped bank that the levels draw on. Enable and
 * Disable also add and remove the two commands that show all this.
 */
#include "features/events/resting_bonus/RestingBonusFeature.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "features/events/EventsDebug.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/resting_bonus/RestingBonusCommands.h"
#include "features/events/resting_bonus/RestingBonusParts.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "ui/main_screen/GameplayCommandQueue.h"
#include "ui/screens/UiSystem.h"

using Tamber::Data::Remote::Config::Model::RCM_RestingBonus;

namespace RestingBonus {

REGISTER_ASSET(RestingBonusFeature);

void RestingBonusData::RestingBonusPartialData::InternalReset() {
    // Starts from now and not from 0, or the whole span since the clock's zero would count as time
    // away.
    _lastActiveTimeStamp = GameTime::CurrentGameTimeTimestamp();
    _extraMoves = _movesToGive = 0;
}

std::shared_ptr<JsonComposedPersistentData> RestingBonusFeature::CreateData() const {
    return std::make_shared<RestingBonusData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> RestingBonusFeature::CreateDebug() {
    return std::make_unique<DebugPanels::RestingBonusDebug>(*this);
}

// --- on and off

void RestingBonusFeature::Enable() {
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_RestingBonus>();
    BreadcrumbsLogger::Log("[RestingBonus] AddPresentationCommand");
    _showWelcomePopupCommand = std::make_shared<ShowRestingBonusPresentationPopupCommand>(*this);
    _mainScreenCommandQueue->AddCommand(_showWelcomePopupCommand);
    BreadcrumbsLogger::Log("[RestingBonus] AddGameplayCommand");
    _showExtraMovesCommand =
        std::make_shared<ShowExtraMovesCommand>(*this, *_gameplayIndicatorTemplate, *_bonusFruitLevelsFeature);
    _gameplayCommandQueue->AddCommand(_showExtraMovesCommand);
    // Time that passed while the game was closed is counted here, without waiting for a change of
    // focus.
    ProcessFeature();
}

void RestingBonusFeature::Disable() {
    // Makes a second Disable harmless: the settings are null from the first one on.
    if (!_settings) return;
    _settings = nullptr;
    BreadcrumbsLogger::Log("[RestingBonus] RemovePresentationCommand");
    _mainScreenCommandQueue->RemoveCommand(*_showWelcomePopupCommand);
    BreadcrumbsLogger::Log("[RestingBonus] RemoveGameplayCommand");
    _gameplayCommandQueue->RemoveCommand(*_showExtraMovesCommand);
    UiSystem::CloseScreen<RestingBonusWelcomePopup>();
}

void RestingBonusFeature::_OnApplicationFocus(bool hasFocus) {
    if (hasFocus)
        ProcessFeature();
    else
        UpdateLastActiveTime();
}

bool RestingBonusFeature::HasRequiredLevel() const {
    BreadcrumbsLogger::Log("[RestingBonus] HasRequiredLevel");
    // Stands before the uses of _settings in the earning code and in both commands, since the
    // settings are null while the feature is off.
    return _settings && _playerDataSystem->PlayerData() && IsRightLevel();
}

// --- earning

void RestingBonusFeature::ProcessFeature() {
    if (HasRequiredLevel()) CalculateMovesToGive();
}

void RestingBonusFeature::CalculateMovesToGive() {
    // An absence shorter than the delay, or a stamp that lies in the future, gives 0 and not a
    // negative time.
    const std::int64_t away = std::max<std::int64_t>(
        GameTime::CurrentGameTimeTimestamp() - Data().LastActiveTime() - _settings->TimeCountDelay(), 0);
    // Whole moves only. With a delay of 600 and 1800 for a move, 4500 away leaves 3900, which
    // earns 2; the remaining 300 are lost, as the stamp is renewed below. A price of 0 or less
    // earns nothing and avoids a division by zero.
    const std::int64_t earned = _settings->TimeforMove() > 0 ? away / _settings->TimeforMove() : 0;
    // Adds to moves that still wait to be handed over. The maximum isn't applied here but in
    // GiveExtraMoves.
    Data().SetMovesToGive(Data().MovesToGive() + int(earned));
    UpdateLastActiveTime();
}

// A clock that was set back earns nothing a second time, but lets nobody wait for longer than a day.
void RestingBonusFeature::UpdateLastActiveTime() {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    // With now at 1000, a stamp of 900 becomes 1000, one of 5000 stays, and one of 200000 is cut
    // to 87400.
    Data().SetLastActiveTime(std::clamp(Data().LastActiveTime(), now, now + TimeUtils::SecondsInADay));
}

void RestingBonusFeature::GiveExtraMoves() {
    BreadcrumbsLogger::Log("[RestingBonus] GiveExtraMoves");
    // With 2 in the bank, 3 to give and a maximum of 4, the bank becomes 4 and the last move is
    // dropped. Needs the settings, so call it only after HasRequiredLevel has said yes.
    Data().SetExtraMoves(std::min(ExtraMoves() + Data().MovesToGive(), _settings->MaxMoves()));
    Data().SetMovesToGive(0);
}

}  // namespace RestingBonus
