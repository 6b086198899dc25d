#pragma once
#include "engine/assets/Template.h"
#include "engine/scene/Scene.h"

// A scene on its way or standing. Its file is a template whose topmost children stand in the new scene as its roots;
// the scene bears the file's name. It always comes on a later frame, awake. Copies are the same load.
class SceneLoad {
public:
    SceneLoad() = default;

    static SceneLoad Additive(const AssetReference<Template>& scene, int priority = 100);  // beside those that stand
    static SceneLoad Single(std::string_view name);  // in place of them: "City" is assets/scenes/City.json

    bool IsValid() const { return _state && (!_state->isDone || _state->scene); }  // until it is unloaded or has failed
    bool IsDone() const { return _state && _state->isDone; }
    float Progress() const { return IsDone() ? 1.f : 0.f; }
    int Priority() const { return _state ? _state->priority : 0; }
    Scene* GetScene() const { return _state ? _state->scene.Get() : nullptr; }
    void Unload();

    Task<Scene*> Wait() const { return WaitFor(_state); }

private:
    struct State {
        std::string asset;
        int priority = 0;
        bool replacesOthers = false, isDone = false;
        Ref<Scene> scene;
    };
    explicit SceneLoad(State state);
    static void Finish(State& state);
    static Task<Scene*> WaitFor(std::shared_ptr<State> state);

    std::shared_ptr<State> _state;
};
