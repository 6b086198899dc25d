#pragma once
#include <cstdint>

#include "engine/base/Clock.h"
#include "engine/base/Ref.h"
#include "engine/data/FieldTable.h"
#include "engine/scene/ComponentTypes.h"

class SceneObject;
struct Contact;
struct HostedRoutine;
class Collider;

// What a scene object can do. A component is made with its object or added to it, wakes when the object first becomes
// active, and ends with it. Components are called in the order in which they were created.
class Component : public Object {
public:
    Component() = default;
    ~Component() override;

    SceneObject& Owner() const { return *_owner; }

    // Its own switch; calls come only while the object is active as well.
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool enabled);
    bool IsLive() const { return _isLive; }  // enabled on an active object

    // Removes this component alone; its object stays.
    void Destroy();
    bool IsGone() const { return _isGone; }  // destroyed, though its last callbacks may be to come

    // Its number in the order of making, which is the order of everything that happens to several components.
    std::uint32_t Order() const { return _order; }

    FIELDS()
    METHODS()

protected:
    virtual void Awake() {}      // once, inside the call that first activates the object
    virtual void OnEnable() {}   // when it becomes live; everything that wakes with it is awake by then
    virtual void Start() {}      // once, before the first Update
    virtual void OnDisable() {}  // when it ceases to be live
    virtual void OnDestroy() {}

    // A class that doesn't override one of these isn't called again for it.
    virtual void FixedUpdate() { _calls &= ~kFixedUpdate; }  // before each physics step
    virtual void Update() { _calls &= ~kUpdate; }            // once a frame
    virtual void LateUpdate() { _calls &= ~kLateUpdate; }    // once a frame, after animators

    // Told to every live component of the object whose body or collider it concerns.
    virtual void OnContactEnter(const Contact&) {}
    virtual void OnContactStay(const Contact&) { _calls &= ~kContactStay; }  // one who doesn't override it: once
    virtual void OnContactExit(const Contact&) {}
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}

    virtual void OnApplicationFocus(bool hasFocus) {}
    virtual void OnApplicationPause(bool isPaused) {}
    virtual void OnApplicationQuit() {}

private:
    friend class SceneObject;
    friend class World;
    friend class Physics;
    friend class Routines;
    friend struct HostedRoutine;

    void MarkGone();

    enum Calls : std::uint8_t { kFixedUpdate = 1, kUpdate = 2, kLateUpdate = 4, kContactStay = 8 };

    SceneObject* _owner = nullptr;
    std::uint8_t _calls = kFixedUpdate | kUpdate | kLateUpdate | kContactStay;
    bool _isEnabled = true, _isLive = false, _isAwake = false, _isGone = false;
    bool _isWaking = false;  // between its Awake and those of all that wake with it
    bool _isStarted = false, _waitsForStart = false, _saidFarewell = false;
    HostedRoutine* _routines = nullptr;  // the first of them
    std::uint32_t _order = _nextOrder++;
    static inline std::uint32_t _nextOrder = 1;
};
