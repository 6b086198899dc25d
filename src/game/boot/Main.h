#pragma once
#include "engine/scene/SceneObject.h"

class GameLoadingSystem;
namespace SceneFSM {
class Fsm;
}

// Stands in the main scene and sets the game going there.
class Main : public Component {
public:
    // The words for days, hours, minutes and seconds, in the player's language.
    static void SetupTimeUtilsLanguage();

    FIELDS(_fsm, _loadingSystem)

protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnApplicationFocus(bool hasFocus) override;
    void OnApplicationPause(bool isPaused) override;
    void OnApplicationQuit() override;

private:
    void OnLowMemory();

    Link<SceneFSM::Fsm> _fsm;
    Link<GameLoadingSystem> _loadingSystem;
    Subscription _lowMemory;
};
