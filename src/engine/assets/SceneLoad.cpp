#include "engine/assets/SceneLoad.h"

SceneLoad SceneLoad::Additive(const AssetReference<Template>& scene, int priority) {
    return SceneLoad({.asset = scene.name, .priority = priority});
}

SceneLoad SceneLoad::Single(std::string_view name) {
    return SceneLoad({.asset = fmt::format("scenes/{}", name), .replacesOthers = true});
}

SceneLoad::SceneLoad(State state) : _state(std::make_shared<State>(std::move(state))) {
    Timers::NextFrame([state = _state] {
        if (!state->isDone) Finish(*state);
    }).Forget();
}

void SceneLoad::Finish(State& state) {
    state.isDone = true;
    const Template* authored = Assets::Get<Template>(state.asset);
    if (!authored) return;

    if (state.replacesOthers) {
        std::vector<Scene*> old;
        for (const auto& scene : Scene::All())
            if (scene.get() != &Scene::Kept() && scene.get() != &Scene::Templates()) old.push_back(scene.get());
        for (Scene* scene : old) scene->Unload();
    }
    Scene& scene = Scene::Create(authored->AssetName());
    state.scene = scene;

    // Copied whole, so that its objects know each other, then put up one by one.
    SceneObject& nest = SceneObject::CreateAsleep(authored->AssetName());
    const SceneObject& copy = authored->Instantiate(&nest);
    while (!copy.Children().empty()) copy.Children().front()->MoveIntoScene(scene);
    nest.Destroy();
    const std::string name = scene.Name();
    Scene::OnLoaded().Emit(name);
}

void SceneLoad::Unload() {
    if (!_state) return;
    _state->isDone = true;
    if (Scene* scene = _state->scene.Get()) scene->Unload();
    _state->scene = nullptr;
}

Task<Scene*> SceneLoad::WaitFor(std::shared_ptr<State> state) {
    if (!state) co_return nullptr;
    while (!state->isDone) co_await NextFrame();
    co_return state->scene.Get();
}
