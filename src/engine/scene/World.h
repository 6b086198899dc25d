#pragma once
#include <vector>

#include "engine/scene/Scene.h"

// All objects of all scenes, and the calls that their components get in each frame.
class World {
public:
    // The first or all components of a class in the loaded scenes, active ones unless said otherwise.
    template <class T>
    static T* FindFirst(SceneObject::Which which = SceneObject::OnlyActive) {
        for (const auto& scene : Scene::All())
            for (const SceneObject* root : scene->Roots())
                if (T* found = scene->_isLive ? root->GetComponentWithin<T>(which) : nullptr) return found;
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindAll(SceneObject::Which which = SceneObject::OnlyActive) {
        std::vector<T*> found;
        for (const auto& scene : Scene::All())
            for (const SceneObject* root : scene->Roots())
                if (scene->_isLive) root->CollectWithin(found, which);
        return found;
    }

    // --- for the frame loop
    static void FixedUpdate();
    static void StartNew();
    static void Update();
    static void LateUpdate();
    static void FreeDestroyed();
    static void TellFocus(bool hasFocus);
    static void TellPause(bool isPaused);
    static void TellQuit();
    static void Reset();  // destroys everything

private:
    friend class SceneObject;
    friend class Component;

    using Callback = void (Component::*)();
    static void Wake(Component& component);
    static void SettleIn(Component& component);  // when all that woke with it are awake
    static void RefreshLive(Component& component);
    static void Bury(SceneObject& object);
    static void Bury(Component& component);
    static bool SayFarewell(SceneObject& object);  // whether there was anything left to say
    static bool SayFarewell(Component& component);
    static void Call(Component& component, Callback callback, const char* name);
    static void Pass(std::vector<Component*>& list, std::uint8_t flag, Callback callback, const char* name);
    template <class Tell>
    static void TellAll(Tell tell);
};
