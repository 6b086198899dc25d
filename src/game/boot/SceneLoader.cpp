#include "game/boot/SceneLoader.h"

#include "engine/assets/SceneLoad.h"

REGISTER_COMPONENT(SceneLoader);

namespace {
// Without an owner: the loader's own scene goes away on the way.
Task<> LoadAlone(std::string name) {
    co_await NextFrame();
    if (Scene* loaded = co_await SceneLoad::Single(name).Wait()) Scene::SetActive(*loaded);
}
}  // namespace

void SceneLoader::Start() { LoadAlone(SceneToLoad); }
