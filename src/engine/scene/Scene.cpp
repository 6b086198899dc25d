/*
 * Keeps the list of scenes and which one is active, in a single static record. The first two
 * entries are made on first need: one for objects that outlast loads, one for templates that stay
 * asleep; scenes created later follow them. Unloading marks a scene and destroys its roots, but
 * the scene stays in the list until World has dealt with the buried objects.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/DataAsset.h"

namespace {
struct SceneList {
    std::vector<std::unique_ptr<Scene>> all;
    Scene* active = nullptr;
    Subject<std::string> loaded;
};
SceneList& Scenes() {
    static SceneList scenes;
    return scenes;
}
}  // namespace

Object* AsObject(DataAsset* asset) { return asset; }

const std::vector<std::unique_ptr<Scene>>& Scene::All() { return Scenes().all; }
Subject<std::string>& Scene::OnLoaded() { return Scenes().loaded; }

Scene& Scene::Kept() {
    // Both are made together, so they take entries 0 and 1 ahead of any created scene.
    if (Scenes().all.empty()) {
        Scenes().all.emplace_back(new Scene("Kept", true));
        Scenes().all.emplace_back(new Scene("Templates", false));
    }
    return *Scenes().all[0];
}

Scene& Scene::Templates() {
    Kept();
    return *Scenes().all[1];
}

Scene& Scene::Create(std::string name) {
    Kept();
    Scenes().all.emplace_back(new Scene(std::move(name), true));
    Scene& scene = *Scenes().all.back();
    // Only while none is active; otherwise the new scene waits for SetActive.
    if (!Scenes().active) Scenes().active = &scene;
    return scene;
}

Scene& Scene::Active() { return Scenes().active ? *Scenes().active : Kept(); }
void Scene::SetActive(Scene& scene) {
    if (!scene._isUnloaded) Scenes().active = &scene;
}

Scene* Scene::Find(std::string_view name) {
    for (const auto& scene : All())
        if (scene->_name == name && !scene->_isUnloaded) return scene.get();
    return nullptr;
}

void Scene::KeepAcrossLoads(SceneObject& object) { object.MoveIntoScene(Kept()); }

void Scene::Unload() {
    if (_isUnloaded) return;
    _isUnloaded = true;
    EndUse();
    // Over a copy, since Destroy takes each root out of _roots.
    for (SceneObject* root : std::vector(_roots)) root->Destroy();
    if (Scenes().active == this) {
        Scenes().active = nullptr;
        // There is no break, so the last live scene in the list wins. If none is left, active
        // stays null and Active() falls back to Kept().
        for (const auto& scene : Scenes().all)
            if (!scene->_isUnloaded && scene->_isLive && scene.get() != &Kept()) Scenes().active = scene.get();
    }
}

// Only when the objects that stood in them are freed.
void Scene::ForgetUnloaded() {
    std::erase_if(Scenes().all, [](const auto& scene) { return scene->_isUnloaded; });
}

void Scene::Reset() {
    Scenes().all.clear();
    Scenes().active = nullptr;
    Scenes().loaded.Clear();
}
