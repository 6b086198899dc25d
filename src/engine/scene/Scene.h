#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

// A set of objects that come and go together. Several are loaded side by side; objects made without a parent stand in
// the active one.
class Scene : public Object {
public:
    const std::string& Name() const { return _name; }
    const std::vector<SceneObject*>& Roots() const { return _roots; }

    static Scene& Create(std::string name);
    static Scene& Active();
    static void SetActive(Scene& scene);
    static Scene* Find(std::string_view name);
    static const std::vector<std::unique_ptr<Scene>>& All();

    // Holds what survives every load, and what is only there to be copied and never wakes.
    static Scene& Kept();
    static Scene& Templates();
    static void KeepAcrossLoads(SceneObject& object);

    // Destroys its objects at the end of the frame.
    void Unload();

    static Subject<std::string>& OnLoaded();  // with the scene's name

private:
    friend class SceneObject;
    friend class World;

    Scene(std::string name, bool isLive) : _name(std::move(name)), _isLive(isLive) {}

    std::string _name;
    static void ForgetUnloaded();
    static void Reset();

    std::vector<SceneObject*> _roots;
    bool _isLive, _isUnloaded = false;
};
