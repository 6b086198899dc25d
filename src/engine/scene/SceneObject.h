#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class Follower;
class Scene;

// What stays the same when an object gets another parent: its place in the world, or its place within its parent.
enum class Keep { World, Local };

// One thing in a scene: a place in a tree, and the components that make it do something.
class SceneObject : public Object {
public:
    // Without a parent it stands in the active scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }  // 0 to 31
    void SetLayer(int layer);

    // --- active: by its own switch, and with all its parents
    bool IsActiveSelf() const { return _isActiveSelf; }
    bool IsActive() const { return _isActive; }
    void SetActive(bool active);

    // --- the tree
    SceneObject* Parent() const { return _parent; }
    void SetParent(SceneObject* parent, Keep keep = Keep::World);
    const std::vector<SceneObject*>& Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    SceneObject* Find(
        std::string_view path) const;  // "Card/Title", from its children down; none if there is no such child
    std::string Path() const;          // for logs
    Scene& GetScene() const;
    bool IsWithin(const SceneObject& ancestor) const;

    // --- place
    const Vec3& LocalPosition() const { return _localPosition; }
    const Quat& LocalRotation() const { return _localRotation; }
    const Vec3& LocalScale() const { return _localScale; }
    void SetLocalPosition(const Vec3& position);
    void SetLocalRotation(const Quat& rotation);
    void SetLocalScale(const Vec3& scale);

    Vec3 Position() const { return Vec3(LocalToWorld()[3]); }
    Quat Rotation() const;
    Vec3 WorldScale() const;  // along its own axes; negative where it is mirrored itself
    void SetWorldScale(const Vec3& scale);
    void SetPosition(const Vec3& position);
    void SetRotation(const Quat& rotation);
    void SetPlace(const Vec3& position, const Quat& rotation);

    const Mat4& LocalToWorld() const;
    Mat4 WorldToLocal() const { return glm::inverse(LocalToWorld()); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }

    // Raised whenever its place in the world may have changed.
    std::uint32_t Moves() const { return _moves; }

    // --- components
    template <std::derived_from<Component> T>
    T& AddComponent() {
        auto* component = new T;
        Attach(component);
        return *component;
    }
    Component& AddComponent(const ComponentType& type);
    const std::vector<Component*>& Components() const { return _components; }

    // By class, base class or interface; none if there is none. "Within" looks at the object itself, then at its
    // descendants, parent first; without Inactive only at active ones.
    template <class T>
    T* GetComponent() const {
        for (Component* component : _components)
            if (T* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    template <class T>
    T* GetComponentInParents() const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (T* found = object->GetComponent<T>()) return found;
        return nullptr;
    }
    enum Which { OnlyActive, Inactive };
    template <class T>
    T* GetComponentWithin(Which which = OnlyActive) const {
        if (which == OnlyActive && !_isActiveSelf) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const SceneObject* child : _children)
            if (T* found = child->GetComponentWithin<T>(which)) return found;
        return nullptr;
    }
    template <class T>
    void CollectWithin(std::vector<T*>& found, Which which = OnlyActive) const {
        if (which == OnlyActive && !_isActiveSelf) return;
        for (Component* component : _components)
            if (T* one = dynamic_cast<T*>(component)) found.push_back(one);
        for (const SceneObject* child : _children) child->CollectWithin(found, which);
    }
    template <class T>
    std::vector<T*> GetComponentsWithin(Which which = OnlyActive) const {
        std::vector<T*> found;
        CollectWithin(found, which);
        return found;
    }

    // --- end. Refs read as none at once; its callbacks run and it is freed at the end of the frame.
    void Destroy();
    void DestroyAfter(double seconds);       // of scaled time
    void DestroyNow();                       // its callbacks run inside the call
    bool IsGone() const { return _isGone; }  // drawn and asked no more, though its callbacks are still to come

    // A pool calls this when the object comes back: every Ref to it and its parts reads as none.
    void EndUseWithin();

    // --- for those who build trees: made among the templates, where nothing wakes, then put in its place
    static SceneObject& CreateAsleep(std::string name);
    void PutInPlace(SceneObject* parent, Keep keep);  // without a parent into the active scene
    void MoveIntoScene(Scene& scene);

private:
    friend class Component;
    friend class DrawnPlaces;
    friend class Follower;
    friend class Scene;
    friend class World;

    explicit SceneObject(std::string name) : _name(std::move(name)) {}
    ~SceneObject() override;

    void Attach(Component* component);
    void Detach();  // from its parent or scene
    void MoveTo(SceneObject* parent, Scene* scene);
    Vec3 WorldToLocalPoint(const Vec3& point) const;
    void RefreshActive();
    void CollectChanges(bool parentIsActive, std::vector<Component*>& changed);
    void MarkMoved() const;
    void TellFollowers() const;
    void MarkGone();
    std::vector<SceneObject*>& Siblings() const;

    std::string _name, _tag = "Untagged";
    SceneObject* _parent = nullptr;
    Scene* _scene = nullptr;  // of a root
    std::vector<SceneObject*> _children;
    std::vector<Component*> _components;
    Follower* _followers = nullptr;  // the first of them

    Vec3 _localPosition{0}, _localScale{1};
    Quat _localRotation = kNoRotation;
    mutable Mat4 _localToWorld{1};
    mutable std::uint32_t _moves = 1;
    mutable bool _isPlaceKnown = false;

    int _layer = 0;
    bool _isActiveSelf = true, _isActive = false, _isGone = false;
};

// Copies an object with everything below it; references inside the original become references inside the copy. It is
// awake when the call returns, if it is active there. A component is copied with its object, and the answer is its
// copy.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr, Keep keep = Keep::Local);
SceneObject& Instantiate(const SceneObject& original, const Vec3& position, const Quat& rotation,
                         SceneObject* parent = nullptr);
Component& InstantiateComponent(const Component& original, SceneObject* parent, Keep keep);
template <std::derived_from<Component> T>
T& Instantiate(const T& original, SceneObject* parent = nullptr, Keep keep = Keep::Local) {
    return static_cast<T&>(InstantiateComponent(original, parent, keep));
}

#include "engine/scene/LinkCodec.inl"
