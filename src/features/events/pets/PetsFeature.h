#pragma once
#include <memory>

#include "game/features/Feature.h"

class PetsScreenSetter;
class PrelevelBoostersSystem;
class RemoteSettingsSystem;
class ScreenFactorySystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_PetsSettings;
}

// As the people of the city are saved: the first two of them.
enum class EPet { Cat, Dog };
ENUM_NAMES(EPet, Cat, Dog)

// A cat or a dog accompanies the player: in the city, with the thief and, if the configuration wants it, through his
// levels.
class PetsFeature : public Feature {
public:
    PetsFeature();
    ~PetsFeature() override;

    EPet CurrentPet() const;
    void GetRandomPet();  // it may be the same one

    void Enable() override;
    void Disable() override;

    FIELDS_OF(Feature, _screenFactorySystem, _remoteSystem)

private:
    Link<ScreenFactorySystem> _screenFactorySystem;
    Link<RemoteSettingsSystem> _remoteSystem;

    const Tamber::Data::Remote::Config::Model::RCM_PetsSettings* _settings = nullptr;
    std::unique_ptr<PetsScreenSetter> _screenSetter;
    PrelevelBoostersSystem* _preLevelBoosterSystem = nullptr;
    int _originalPreLevelUnlockLevel = 0;
};
