#pragma once
#include "engine/scene/SceneObject.h"

// Makes a sound when its object appears, and whenever an animation asks it to.
class PlaySoundComponent : public Component {
public:
    void PlaySound(std::string soundId);

    FIELDS(_soundOnStartStr)
    METHODS(PlaySound)

protected:
    void OnEnable() override { PlaySound(_soundOnStartStr); }

private:
    std::string _soundOnStartStr;  // none if empty
};
