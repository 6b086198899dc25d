/*
 * Predicts paths by stepping copies of game objects in a separate physics world. Subscribing
 * clones an object, silences the clone, moves it into the simulation scene and pairs its collider
 * with the original's. Each frame empties the old paths, puts the copies back where the originals
 * are, and only then steps the world, adding a position to each path after each step. Without the
 * middle step a prediction would go on from where the last one ended.
 */
#include "shooter/simulator/PhysicsSimulator.h"

#include "core/util/Layers.h"
#include "engine/render/Drawable.h"
#include "engine/scene/Scene.h"
#include "shooter/simulator/PhysicsSimulatorObject.h"
#include "shooter/simulator/PhysicsSimulatorTrajectoryObject.h"

REGISTER_COMPONENT(PhysicsSimulator);

void PhysicsSimulator::CreateSimulatePhysicsScene() {
    // Scene and world must both exist before the first subscription, since AddCollider uses them
    // at once.
    _simulatePhysicsScene = Scene::Create("SimulatePhysics");
    _world = std::make_unique<PhysicsWorld>();
}

void PhysicsSimulator::OnDestroy() {
    // The copies go first, while the scene and the world that hold them still exist.
    for (PhysicsSimulatorHelper& object : _simulatedObjects) object.Destroy();
    if (_simulatePhysicsScene) _simulatePhysicsScene->Unload();
}

// --- who takes part

// It is switched off before its first frame, so that it doesn't ask for a copy of its own.
template <class T>
T& PhysicsSimulator::MakeCopy(T& original) {
    SceneObject& copy = Instantiate(original.Owner(), original.Owner().Position(), original.Owner().Rotation());
    T& component = *copy.GetComponent<T>();
    component.SetEnabled(false);
    for (Drawable* drawable : copy.GetComponentsWithin<Drawable>(SceneObject::Inactive)) drawable->SetEnabled(false);
    // Both colliders are dereferenced here, so an object may subscribe only if it has one.
    AddCollider(*original.Collider(), *component.Collider());
    return component;
}

void PhysicsSimulator::AddCollider(Collider& reference, Collider& simulated) {
    SceneObject& copy = simulated.Owner();
    copy.MoveIntoScene(*_simulatePhysicsScene);
    copy.SetLayer(Layers::SIMULATE_INT);
    _world->TakeIn(copy);
    _simulatedObjects.emplace_back(reference, simulated);
}

// The result points into the vector, so it holds only until the next copy is added or removed.
PhysicsSimulatorHelper* PhysicsSimulator::HelperOf(const Collider* reference) {
    const auto found = std::ranges::find(_simulatedObjects, reference, &PhysicsSimulatorHelper::Reference);
    return found == _simulatedObjects.end() ? nullptr : &*found;
}

void PhysicsSimulator::RemoveCollider(const Collider* reference) {
    PhysicsSimulatorHelper* object = HelperOf(reference);
    if (!object) return;
    // Erasing the entry alone would leave the copy in the world as an obstacle.
    object->Destroy();
    _simulatedObjects.erase(_simulatedObjects.begin() + (object - _simulatedObjects.data()));
}

void PhysicsSimulator::SubscribePhysicsObject(PhysicsSimulatorObject& object) { MakeCopy(object); }
void PhysicsSimulator::UnsubscribePhysicsObject(PhysicsSimulatorObject& object) { RemoveCollider(object.Collider()); }

void PhysicsSimulator::SubscribeTrajectorySimulator(PhysicsSimulatorTrajectoryObject& object) {
    _subscribedTrajectoryObjects.push_back(&object);
    // The original is the one listed, because it stores the path; the copy is the one made to fly.
    MakeCopy(object).SimulateTrajectory();
}

void PhysicsSimulator::UnsubscribeTrajectorySimulator(PhysicsSimulatorTrajectoryObject& object) {
    // SimulatePhysics expects a helper for each listed object, so the list entry and the copy must
    // go together.
    std::erase(_subscribedTrajectoryObjects, &object);
    RemoveCollider(object.Collider());
}

// --- each frame

void PhysicsSimulator::Update() {
    ClearTrajectories();
    UpdateSimulatedObjects();
    SimulatePhysics();
}

void PhysicsSimulator::ClearTrajectories() {
    for (PhysicsSimulatorTrajectoryObject* object : _subscribedTrajectoryObjects) object->Clear();
}

void PhysicsSimulator::UpdateSimulatedObjects() {
    for (PhysicsSimulatorHelper& object : _simulatedObjects) object.Update();
}

void PhysicsSimulator::SimulatePhysics() {
    // Guards the division below.
    if (_fixedStep <= 0) return;
    // Rounds up so that the whole time is covered: 2 seconds in steps of 0.3 give 7 steps. The
    // small subtraction keeps a quotient a hair above 20, from rounding, from becoming 21; a time
    // of 0 gives no steps.
    const int steps = int(std::ceil(_simulationTime / _fixedStep - 1e-3f));
    for (int i = 0; i < steps; ++i) {
        _world->Step(_fixedStep);
        for (PhysicsSimulatorTrajectoryObject* object : _subscribedTrajectoryObjects)
            object->UpdateSimulatedPhysics(HelperOf(object->Collider())->SimulatedPosition());
    }
}
