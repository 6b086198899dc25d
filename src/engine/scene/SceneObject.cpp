/*
 * Keeps the tree of objects with their places, components and lifetimes. A new parent, scene or
 * switch leads to RefreshActive, which hands the components concerned to World for their
 * callbacks. A change of place leads to MarkMoved, which drops cached matrices downwards until
 * LocalToWorld is asked again. Destroying marks and detaches, and World frees the memory later.
 * Copies are built asleep in the templates scene and then moved to where they belong.
 */
#include "engine/scene/SceneObject.h"

#include "engine/base/TakeOut.h"
#include "engine/scene/Follower.h"
#include "engine/scene/Scene.h"
#include "engine/scene/World.h"
#include "engine/streams/Timers.h"
#include "engine/tasks/Routine.h"

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    // The object has neither parent nor scene yet, so SetParent treats it as not placed and goes
    // on even when parent is null.
    object->SetParent(parent, Keep::Local);
    return *object;
}

// Frees the whole branch. Whatever was destroyed on its own before has already left these lists
// and is freed by World instead.
SceneObject::~SceneObject() {
    for (Component* component : _components) delete component;
    for (SceneObject* child : _children) delete child;
}

void SceneObject::SetLayer(int layer) {
    if (layer == _layer) return;
    if (layer < 0 || layer > 31) throw std::out_of_range(fmt::format("{} can't be on layer {}", _name, layer));
    _layer = layer;
    TellFollowers();
}

void SceneObject::TellFollowers() const {
    for (Follower* follower = _followers; follower; follower = follower->_next) follower->Note();
}

// --- active

void SceneObject::SetActive(bool active) {
    if (_isActiveSelf == active) return;
    _isActiveSelf = active;
    RefreshActive();
}

// Sets the new state and gathers the components of objects whose state really changes, parent
// first. Where the state stays the same the descent ends, as everything below depends on it: a
// child switched off under a waking parent keeps its whole branch out of the list.
void SceneObject::CollectChanges(bool parentIsActive, std::vector<Component*>& changed) {
    const bool isActive = parentIsActive && _isActiveSelf;
    if (isActive == _isActive) return;
    _isActive = isActive;
    changed.insert(changed.end(), _components.begin(), _components.end());
    for (SceneObject* child : _children) child->CollectChanges(isActive, changed);
}

// Callbacks may change the tree again, so who is concerned is settled first, and each one's state is looked at when its
// turn comes. All wake before the first is enabled.
void SceneObject::RefreshActive() {
    static std::vector<Component*> changed;  // nested calls use what lies behind their start
    const std::size_t start = changed.size();
    // A root is active only in a live scene, which is why nothing among the templates wakes.
    CollectChanges(_parent ? _parent->_isActive : _scene && _scene->_isLive, changed);
    const std::size_t end = changed.size();
    // By index, since a nested call may grow the vector and move its storage. With entries 0 to 4
    // in hand here, a nested call starts at 5 and cuts back to 5 before it returns.
    for (std::size_t i = start; i < end; ++i) World::Wake(*changed[i]);
    for (std::size_t i = start; i < end; ++i) World::SettleIn(*changed[i]);
    changed.resize(start);
}

// --- the tree

std::vector<SceneObject*>& SceneObject::Siblings() const { return _parent ? _parent->_children : _scene->_roots; }

// Only a root holds its scene; MoveTo clears _scene for an object that has a parent.
Scene& SceneObject::GetScene() const {
    const SceneObject* root = this;
    while (root->_parent) root = root->_parent;
    return *root->_scene;
}

// Leaves _parent and _scene as they are: MoveTo overwrites them, and after Destroy they still
// serve Path() in the last callbacks.
void SceneObject::Detach() {
    if (_parent || _scene) TakeOut(Siblings(), this);
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    const bool isPlaced = _parent || _scene;
    // A root given a null parent also stops here and stays in its scene.
    if (_isGone || (isPlaced && parent == _parent)) return;
    // IsWithin counts the object itself, so it can't become its own parent either.
    if (parent && parent->IsWithin(*this)) throw std::logic_error(_name + " can't become its own descendant");

    const bool keepWorld = keep == Keep::World && isPlaced;
    // Read before the move, while the old parents still apply.
    const Vec3 position = keepWorld ? Position() : Vec3(0), scale = keepWorld ? WorldScale() : Vec3(1);
    const Quat rotation = keepWorld ? Rotation() : kNoRotation;

    // Taken from its parent without getting another, it becomes a root of the scene it was in; a
    // new object goes to the active scene.
    MoveTo(parent, parent ? nullptr : isPlaced ? &GetScene() : &Scene::Active());
    if (keepWorld) {
        // Scale comes last, because what the parents contribute along each axis depends on the
        // rotation set here.
        SetPlace(position, rotation);
        SetWorldScale(scale);
    }
    // Last of all, so that callbacks find the object at its final place.
    RefreshActive();
}

void SceneObject::MoveTo(SceneObject* parent, Scene* scene) {
    Detach();
    _parent = parent;
    // An unloaded scene takes no new roots; they go to the active one.
    _scene = scene && scene->_isUnloaded ? &Scene::Active() : scene;
    // Siblings() now means the new list, as _parent and _scene are set; Detach above needed the
    // old one.
    Siblings().push_back(this);
    MarkMoved();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (_isGone) return;
    auto& siblings = Siblings();
    TakeOut(siblings, this);
    // Clamped after the object is taken out: with 4 siblings, an index of 4 or more becomes 3,
    // which is the last place.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

void SceneObject::SetAsLastSibling() { SetSiblingIndex(int(Siblings().size())); }

SceneObject* SceneObject::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : _children) {
        if (child->_name != first) continue;
        if (slash == std::string_view::npos) return child;
        // If the rest of the path isn't found here, the next child of the same name gets its turn.
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

std::string SceneObject::Path() const { return _parent ? _parent->Path() + "/" + _name : _name; }

bool SceneObject::IsWithin(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

// --- place

// Once marked, nobody has looked since, and all below are marked as well.
void SceneObject::MarkMoved() const {
    if (!_isPlaceKnown) return;
    _isPlaceKnown = false;
    // Several changes between two looks raise this once, since the early return skips the later
    // ones.
    ++_moves;
    TellFollowers();
    for (const SceneObject* child : _children) child->MarkMoved();
}

// A child asks its parents first, so a known place means that all above are known too. MarkMoved
// relies on this when it stops at an unknown one.
const Mat4& SceneObject::LocalToWorld() const {
    if (!_isPlaceKnown) {
        // An object lying exactly on its parent takes over the parent's matrix and saves the
        // multiplication.
        const bool isAtParent =
            _parent && _localPosition == Vec3(0) && _localRotation == kNoRotation && _localScale == Vec3(1);
        const Mat4 local = isAtParent ? Mat4(1) : Placement(_localPosition, _localRotation, _localScale);
        _localToWorld = isAtParent ? _parent->LocalToWorld() : _parent ? _parent->LocalToWorld() * local : local;
        _isPlaceKnown = true;
    }
    return _localToWorld;
}

void SceneObject::SetLocalPosition(const Vec3& position) {
    // An unchanged value drops no matrices and tells no followers.
    if (position == _localPosition) return;
    _localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(const Quat& rotation) {
    if (rotation == _localRotation) return;
    _localRotation = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(const Vec3& scale) {
    if (scale == _localScale) return;
    _localScale = scale;
    MarkMoved();
}

// Built from the quaternions alone, so the scales of the parents play no part in it.
Quat SceneObject::Rotation() const { return _parent ? _parent->Rotation() * _localRotation : _localRotation; }

// Column lengths give the size but lose the sign, which is put back from the object's own scale.
// Under an unrotated parent of scale 2, a local (-3, 1, 1) gives (-6, 2, 2); a mirrored parent
// doesn't show.
Vec3 SceneObject::WorldScale() const {
    if (!_parent) return _localScale;
    const Mat4& m = LocalToWorld();
    const Vec3 lengths(glm::length(Vec3(m[0])), glm::length(Vec3(m[1])), glm::length(Vec3(m[2])));
    return {std::copysign(lengths.x, _localScale.x), std::copysign(lengths.y, _localScale.y),
            std::copysign(lengths.z, _localScale.z)};
}

// A size may be zero, as when something grows from nothing; then there is no way back, and the middle stands for it.
Vec3 SceneObject::WorldToLocalPoint(const Vec3& point) const {
    // Goes from the topmost parent down, undoing position, rotation and scale in that order. For
    // an unrotated root at (10, 0, 0) with scale 2, the world point (14, 0, 0) becomes (2, 0, 0).
    const Vec3 turned =
        glm::inverse(_localRotation) * ((_parent ? _parent->WorldToLocalPoint(point) : point) - _localPosition);
    Vec3 local(0);
    for (int i = 0; i < 3; ++i)
        if (_localScale[i] != 0) local[i] = turned[i] / _localScale[i];
    return local;
}

void SceneObject::SetPosition(const Vec3& position) {
    SetLocalPosition(_parent ? _parent->WorldToLocalPoint(position) : position);
}

void SceneObject::SetWorldScale(const Vec3& scale) {
    // With its own scale at 1, WorldScale tells what the parents contribute. Under a parent of
    // scale 2, a wanted 6 becomes 3; where the parents contribute 0, the wanted value is kept
    // undivided.
    SetLocalScale(Vec3(1));
    const Vec3 outer = WorldScale();
    Vec3 local = scale;
    for (int i = 0; i < 3; ++i)
        if (outer[i] != 0) local[i] /= outer[i];
    SetLocalScale(local);
}

void SceneObject::SetRotation(const Quat& rotation) {
    // World rotation is the parent's times the local one, so the inverse goes on the left.
    SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

void SceneObject::SetPlace(const Vec3& position, const Quat& rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

// --- components

void SceneObject::Attach(Component* component) {
    component->_owner = this;
    _components.push_back(component);
    // On an active object, Awake and, if enabled, OnEnable run before this returns; otherwise
    // RefreshActive sees to them later.
    if (!_isActive) return;
    World::Wake(*component);
    World::SettleIn(*component);
}

Component& SceneObject::AddComponent(const ComponentType& type) {
    Component* component = type.make();
    Attach(component);
    return *component;
}

Component::~Component() { Routines::StopAll(*this); }  // it may have started some in its last callbacks

void Component::SetEnabled(bool enabled) {
    if (_isEnabled == enabled) return;
    _isEnabled = enabled;
    // Without an owner only the flag is kept, and it counts once the component is attached.
    if (_owner) World::RefreshLive(*this);
}

void Component::MarkGone() {
    _isGone = true;
    EndUse();
    Routines::StopAll(*this);
}

void Component::Destroy() {
    if (_isGone) return;
    MarkGone();
    // Out of the list at once, so GetComponent no longer finds it, while _owner stays set for the
    // last callbacks.
    TakeOut(_owner->_components, this);
    World::Bury(*this);
}

// --- end

void SceneObject::EndUseWithin() {
    // Unlike MarkGone this leaves _isGone alone, so the objects can be used again.
    EndUse();
    for (Component* component : _components) {
        component->EndUse();
        Routines::StopAll(*component);
    }
    for (SceneObject* child : _children) child->EndUseWithin();
}

void SceneObject::MarkGone() {
    _isGone = true;
    // Told after the mark is set, so a follower that looks finds it.
    TellFollowers();
    EndUse();
    for (Component* component : _components) component->MarkGone();
    for (SceneObject* child : _children) child->MarkGone();
}

void SceneObject::Destroy() {
    if (_isGone) return;
    MarkGone();
    if (_parent && _parent->_isGone) return;  // it came below one that is destroyed, and is freed with it
    Detach();
    World::Bury(*this);
}

void SceneObject::DestroyAfter(double seconds) {
    // A Ref and not a plain pointer: if the object is destroyed or goes back into use through a
    // pool before the time is up, the timer does nothing.
    Timers::After(seconds, [self = Ref<SceneObject>(this)] {
        if (self) self->Destroy();
    }).Forget();
}

void SceneObject::DestroyNow() {
    Destroy();
    // The memory still waits for FreeDestroyed, which won't repeat these callbacks because each
    // component remembers its farewell.
    World::SayFarewell(*this);
}

// --- copies

namespace {
// Works in two passes. CopyParts makes all objects and components and notes which copy belongs to
// which original; CopyFields runs after that, because a field may refer to something that comes
// later in the tree.
struct TreeCopy {
    struct Pair {
        const Component& from;
        Component& to;
        const ComponentType& type;
    };
    CopyMap copies;
    std::vector<Pair> components;

    void CopyParts(const SceneObject& from, SceneObject& to) {
        copies.emplace(&from, &to);
        to.SetTag(from.Tag());
        to.SetLayer(from.Layer());
        to.SetLocalPosition(from.LocalPosition());
        to.SetLocalRotation(from.LocalRotation());
        to.SetLocalScale(from.LocalScale());
        for (const Component* component : from.Components()) {
            const ComponentType* type = ComponentTypes::Of(*component);
            if (!type) throw std::logic_error(TypeNameOf(*component) + " isn't registered and can't be copied");
            Component& copy = to.AddComponent(*type);
            // Calls nothing here, as the owner is asleep.
            copy.SetEnabled(component->IsEnabled());
            copies.emplace(component, &copy);
            components.push_back({*component, copy, *type});
        }
        for (const SceneObject* child : from.Children()) CopyParts(*child, SceneObject::Create(child->Name(), &to));
        to.SetActive(from.IsActiveSelf());
    }

    void CopyFields() const {
        for (const Pair& pair : components) pair.type.fields().Copy(&pair.to, &pair.from, copies);
    }
};

// Built among the templates, where nothing wakes, and only then put in its place.
template <class Place>
SceneObject& Copy(const SceneObject& original, CopyMap& copies, Place place) {
    SceneObject& copy = SceneObject::CreateAsleep(original.Name());
    TreeCopy tree;
    try {
        tree.CopyParts(original, copy);
        tree.CopyFields();
    } catch (...) {
        // A half-built copy would otherwise stay among the templates.
        copy.Destroy();
        throw;
    }
    copies = std::move(tree.copies);
    place(copy);
    return copy;
}
}  // namespace

SceneObject& SceneObject::CreateAsleep(std::string name) {
    auto* object = new SceneObject(std::move(name));
    object->MoveTo(nullptr, &Scene::Templates());
    return *object;
}

void SceneObject::MoveIntoScene(Scene& scene) {
    if (_isGone) return;
    // The local place is kept, and for a root that is its place in the world.
    MoveTo(nullptr, &scene);
    RefreshActive();
}

void SceneObject::PutInPlace(SceneObject* parent, Keep keep) {
    // SetParent with null would do nothing for a copy among the templates, as it is a root
    // already; it has to be moved by scene.
    parent ? SetParent(parent, keep) : MoveIntoScene(Scene::Active());
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent, Keep keep) {
    CopyMap copies;
    return Copy(original, copies, [&](SceneObject& copy) { copy.PutInPlace(parent, keep); });
}

SceneObject& Instantiate(const SceneObject& original, const Vec3& position, const Quat& rotation, SceneObject* parent) {
    CopyMap copies;
    return Copy(original, copies, [&](SceneObject& copy) {
        // Set while the copy is still a root, where local and world are the same; Keep::World then
        // holds that place under the parent.
        copy.SetPlace(position, rotation);
        copy.PutInPlace(parent, Keep::World);
    });
}

Component& InstantiateComponent(const Component& original, SceneObject* parent, Keep keep) {
    CopyMap copies;
    Copy(original.Owner(), copies, [&](SceneObject& copy) { copy.PutInPlace(parent, keep); });
    // CopyParts noted each component's copy under its original, so the entry is there and the cast
    // holds.
    return static_cast<Component&>(*copies.at(&original));
}
