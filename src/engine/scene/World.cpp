/*
 * Runs the callbacks of components and frees what was destroyed, using one static set of lists. A
 * component wakes, is enabled, waits among the newcomers, and enters the three frame lists once
 * StartNew has started it; Pass then walks those lists. Destroyed objects and components stay
 * buried until FreeDestroyed has run their last callbacks. What a callback throws inside Call is
 * logged there, so the others still get their turn.
 */
#include "engine/scene/World.h"

#include "engine/base/Guard.h"
#include "engine/tasks/Routine.h"

namespace {
struct CallLists {
    std::vector<Component*> fixedUpdate, update, lateUpdate;
    std::vector<Component*> newcomers;
    std::vector<SceneObject*> buriedObjects;
    std::vector<Component*> buriedComponents;
};
CallLists& Lists() {
    static CallLists lists;
    return lists;
}
}  // namespace

void World::Call(Component& component, Callback callback, const char* name) {
    try {
        (component.*callback)();
    } catch (...) {
        LogException(fmt::format("{}::{} of {}", TypeNameOf(component), name, component.Owner().Path()),
                     std::current_exception());
    }
}

// --- coming to life

void World::Wake(Component& component) {
    if (component._isAwake || component._isGone || !component.Owner().IsActive()) return;
    // Set before the call, so Awake can't run a second time if it changes the tree. While
    // _isWaking is set, RefreshLive doesn't count the component as live.
    component._isAwake = component._isWaking = true;
    Call(component, &Component::Awake, "Awake");
}

void World::SettleIn(Component& component) {
    component._isWaking = false;
    RefreshLive(component);
}

void World::RefreshLive(Component& component) {
    const bool ownerIsActive = component.Owner().IsActive();
    // Routines end when the object goes inactive; switching off only the component leaves them
    // running.
    if (!ownerIsActive) Routines::StopAll(component);

    const bool isLive = component._isEnabled && ownerIsActive && component._isAwake && !component._isWaking;
    // A gone component gets no OnDisable from here; SayFarewell sees to that.
    if (isLive == component._isLive || component._isGone) return;
    // Set before the callback, so a change made inside it is compared with the new state.
    component._isLive = isLive;
    // Queued once, even if it goes off and on again before StartNew.
    if (isLive && !component._isStarted && !component._waitsForStart) {
        component._waitsForStart = true;
        Lists().newcomers.push_back(&component);
    }
    if (isLive)
        Call(component, &Component::OnEnable, "OnEnable");
    else
        Call(component, &Component::OnDisable, "OnDisable");
}

// Those that come to life while others start are started too.
void World::StartNew() {
    auto& [fixedUpdate, update, lateUpdate, newcomers, objects, components] = Lists();
    if (newcomers.empty()) return;
    for (std::size_t i = 0; i < newcomers.size(); ++i) {
        Component& component = *newcomers[i];
        component._waitsForStart = false;
        // One switched off before its turn is dropped unstarted, and RefreshLive queues it again
        // when it next comes to life.
        if (!component._isLive || component._isGone) continue;
        component._isStarted = true;
        Call(component, &Component::Start, "Start");
        // Goes on all three lists at first; Pass takes it off a list when its flag in _calls is
        // found unset after a call.
        for (auto* list : {&fixedUpdate, &update, &lateUpdate}) list->push_back(&component);
    }
    newcomers.clear();
    // Lower Order runs first. std::sort promises nothing about the sequence of equal ones, and a
    // list already in order is left as it is.
    const auto isOlder = [](const Component* a, const Component* b) { return a->Order() < b->Order(); };
    for (auto* list : {&fixedUpdate, &update, &lateUpdate})
        if (!std::is_sorted(list->begin(), list->end(), isOlder)) std::sort(list->begin(), list->end(), isOlder);
}

// --- each frame

void World::Pass(std::vector<Component*>& list, std::uint8_t flag, Callback callback, const char* name) {
    bool someAreDone = false;
    for (std::size_t i = 0; i < list.size(); ++i) {
        Component& component = *list[i];
        // Those switched off keep their place in the list and are passed over.
        if (!component._isLive || component._isGone) continue;
        Call(component, callback, name);
        someAreDone |= !(component._calls & flag);
    }
    // Removed after the walk, as erasing during it would shift the indices.
    if (someAreDone) std::erase_if(list, [flag](const Component* c) { return !(c->_calls & flag); });
}

void World::FixedUpdate() {
    Pass(Lists().fixedUpdate, Component::kFixedUpdate, &Component::FixedUpdate, "FixedUpdate");
}
void World::Update() { Pass(Lists().update, Component::kUpdate, &Component::Update, "Update"); }
void World::LateUpdate() { Pass(Lists().lateUpdate, Component::kLateUpdate, &Component::LateUpdate, "LateUpdate"); }

template <class Tell>
void World::TellAll(Tell tell) {
    // A list of its own, since callbacks may add or destroy components; those destroyed on the way
    // are skipped by their mark.
    std::vector<Component*> all = FindAll<Component>();
    std::ranges::sort(all, {}, &Component::Order);
    for (Component* component : all) {
        if (component->_isGone || !component->_isLive) continue;
        Guard(TypeNameOf(*component), [&] { tell(*component); });
    }
}

void World::TellFocus(bool hasFocus) {
    TellAll([hasFocus](Component& component) { component.OnApplicationFocus(hasFocus); });
}
void World::TellPause(bool isPaused) {
    TellAll([isPaused](Component& component) { component.OnApplicationPause(isPaused); });
}
void World::TellQuit() {
    TellAll([](Component& component) { component.OnApplicationQuit(); });
}

// --- the end

void World::Bury(SceneObject& object) { Lists().buriedObjects.push_back(&object); }
void World::Bury(Component& component) { Lists().buriedComponents.push_back(&component); }

bool World::SayFarewell(Component& component) {
    // The answer says whether this was the first farewell, which makes FreeDestroyed go round
    // again. OnDisable runs only if it was live, OnDestroy only if it ever woke.
    if (std::exchange(component._saidFarewell, true)) return false;
    if (std::exchange(component._isLive, false)) Call(component, &Component::OnDisable, "OnDisable");
    if (component._isAwake) Call(component, &Component::OnDestroy, "OnDestroy");
    return true;
}

// Something may have been put below it or added to it since it was destroyed: that ends with it.
bool World::SayFarewell(SceneObject& object) {
    if (!object._isGone) object.MarkGone();
    bool hasSpoken = false;
    // The size is asked each time, as callbacks may add more components.
    for (std::size_t i = 0; i < object._components.size(); ++i) {
        Component& component = *object._components[i];
        if (!component._isGone) component.MarkGone();
        hasSpoken |= SayFarewell(component);
    }
    for (std::size_t i = 0; i < object._children.size(); ++i) hasSpoken |= SayFarewell(*object._children[i]);
    return hasSpoken;
}

// Callbacks may destroy more, and so may what ends with a routine; nothing is freed while there is anything left to
// say.
void World::FreeDestroyed() {
    auto& [fixedUpdate, update, lateUpdate, newcomers, objects, components] = Lists();
    // An unloaded scene that held no objects leaves nothing buried and still has to be forgotten.
    if (objects.empty() && components.empty()) return Scene::ForgetUnloaded();
    // Ends after a round in which no farewell was left. If a buried component's OnDestroy destroys
    // an object with components, that object joins a list already walked: the second round reaches
    // it, and the third finds nothing new.
    for (bool hasSpoken = true; std::exchange(hasSpoken, false);) {
        Routines::FreeEnded();
        for (std::size_t i = 0; i < objects.size(); ++i) hasSpoken |= SayFarewell(*objects[i]);
        for (std::size_t i = 0; i < components.size(); ++i) hasSpoken |= SayFarewell(*components[i]);
    }
    // Before the deletes, since these lists hold plain pointers and the marks must still be
    // readable.
    for (auto* list : {&fixedUpdate, &update, &lateUpdate, &newcomers})
        std::erase_if(*list, [](const Component* component) { return component->_isGone; });
    // These were taken from their owners' lists when destroyed, so the objects' destructors don't
    // delete them again.
    for (Component* component : std::exchange(components, {})) delete component;
    for (SceneObject* object : std::exchange(objects, {})) delete object;
    Scene::ForgetUnloaded();
}

// What ends may leave something new behind.
void World::Reset() {
    // A limit, because an OnDestroy that makes a new object each time would keep this going
    // forever.
    constexpr int kMostRounds = 10;
    const auto isEmpty = [](const auto& scene) { return scene->_roots.empty(); };
    for (int round = 0; round < kMostRounds && !std::ranges::all_of(Scene::All(), isEmpty); ++round) {
        for (const auto& scene : Scene::All())
            while (!scene->_roots.empty()) scene->_roots.back()->Destroy();
        FreeDestroyed();
    }
    // Also covers what was destroyed before the reset when no roots are left and the loop never
    // runs.
    FreeDestroyed();
    Scene::Reset();
    Lists() = {};
}
