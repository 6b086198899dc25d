/*
 * Switches the pet screens on and off, draws the pet at random, and lends the prelevel boosters
 * another unlock level while the levels have pets.
 */
#include "features/events/pets/PetsFeature.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "features/events/pets/PetsScreenSetter.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/screens/ScreenFactorySystem.h"

REGISTER_ASSET(PetsFeature);

PetsFeature::PetsFeature() = default;
// Defined here, where PetsScreenSetter is a complete type: the unique_ptr in the header can't
// delete a class that is only declared.
PetsFeature::~PetsFeature() = default;

EPet PetsFeature::CurrentPet() const { return _screenSetter ? _screenSetter->CurrentPet : EPet::Cat; }

void PetsFeature::GetRandomPet() {
    // The bound is the number of names, 2 for Cat and Dog, so the values of EPet have to run from
    // 0 without gaps.
    if (_screenSetter) _screenSetter->CurrentPet = EPet(Random::Range(0, int(std::size(EnumNames<EPet>::kAll))));
}

void PetsFeature::Enable() {
    _settings = _remoteSystem->GetConfigModel<Tamber::Data::Remote::Config::Model::RCM_PetsSettings>();
    // Thrown before anything has been replaced, so there is nothing to undo.
    if (!_settings) throw std::runtime_error("the pets aren't configured");
    _preLevelBoosterSystem = ServiceLocator::GetService<PrelevelBoostersSystem>();
    _screenSetter = std::make_unique<PetsScreenSetter>(*_screenFactorySystem);
    _screenSetter->SetScreens(_settings->GameplayObjective());
    // The old level, say 12, is kept for Disable. Each Enable needs its Disable before the next
    // one, or the 0 would be kept instead.
    if (_settings->GameplayObjective())
        _originalPreLevelUnlockLevel = std::exchange(_preLevelBoosterSystem->PopUpUnlockLevel, 0);
    GetRandomPet();
}

void PetsFeature::Disable() {
    if (_settings->GameplayObjective()) _preLevelBoosterSystem->PopUpUnlockLevel = _originalPreLevelUnlockLevel;
    _screenSetter->RemoveScreens(_settings->GameplayObjective());
}
