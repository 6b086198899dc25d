#include "game/boot/Game.h"

#include "engine/Engine.h"
#include "engine/assets/SceneLoad.h"
#include "ui/main_screen/play_panel/TooltipComponent.h"

Game::Game(Engine& engine) : _engine(engine) {
    TooltipComponent::BeginSession();
    SceneLoad::Additive({"scenes/Boot"});
}

void Game::Quit() { _engine.TellQuit(); }

// The systems go last: what stands in the scenes may still need them, and what it leaves behind is saved.
Game::~Game() {
    std::vector<Scene*> scenes;
    for (const auto& scene : Scene::All())
        if (scene.get() != &Scene::Kept() && scene.get() != &Scene::Templates()) scenes.push_back(scene.get());
    scenes.push_back(&Scene::Kept());
    for (Scene* scene : scenes)
        while (!scene->Roots().empty()) scene->Roots().back()->DestroyNow();
}
