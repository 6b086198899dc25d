#include "../SpeedTable.h"
#include "../physics/PlainBoard.h"
#include "engine/Engine.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/streams/Broker.h"
#include "engine/tasks/Routine.h"

// What happens to the 2,000 objects of a full city, against 500 of them. What costs the same for each takes four times
// as long, up to ten times where memory gets farther; what looks at everybody for each takes sixteen times.

namespace {
template <class Run>
double Growth(Run run) {
    constexpr int kFew = 500, kMany = 4 * kFew;
    std::vector<double> few, many;
    for (int i = 0; i < 9; ++i) {
        few.push_back(run(kFew));
        many.push_back(run(kMany));
    }
    return *std::ranges::min_element(many) / *std::ranges::min_element(few);
}

// Boxes side by side, each with a body or without.
std::vector<SceneObject*> AddBoxes(int count, bool haveBodies, float distance) {
    std::vector<SceneObject*> boxes;
    for (int i = 0; i < count; ++i) {
        SceneObject& box = SceneObject::Create("Box");
        box.SetPosition({float(i % 50) * distance, 0, float(i / 50) * distance});
        if (haveBodies) box.AddComponent<RigidBody>().SetUsesGravity(false);
        box.AddComponent<BoxCollider>();
        boxes.push_back(&box);
    }
    return boxes;
}

double RaysAfterMoves(int count) {
    const Engine engine({.isHeadless = true});
    const auto boxes = AddBoxes(count, false, 3);
    Physics::Step();
    return SecondsFor([&] {
        for (SceneObject* box : boxes) {
            box->SetPosition(box->Position() + Vec3(0.1f, 0, 0));
            Physics::RayCast({box->Position() + Vec3(0, 5, 0), {0, -1, 0}}, 10);
        }
    });
}

double TakingPilesApart(int count) {
    const Engine engine({.isHeadless = true});
    const auto boxes = AddBoxes(count, true, 0.99f);
    Physics::Step();
    return SecondsFor([&] {
        for (SceneObject* box : boxes) box->SetActive(false);
    });
}

struct SomethingHappened {};

double Subscribing(int count) {
    const Engine engine({.isHeadless = true});
    std::vector<Subscription> all(count);
    return SecondsFor([&] {
        for (Subscription& one : all) one = Broker::On<SomethingHappened>().Subscribe([] {});
    });
}

struct Waiter : Component {
    Routine Wait() { co_await Seconds(1000); }
};

double SwitchingRoutinesOff(int count) {
    const Engine engine({.isHeadless = true});
    SceneObject& parent = SceneObject::Create("Parent");
    for (int i = 0; i < count; ++i) SceneObject::Create("Child", &parent).AddComponent<Waiter>().Wait();
    return SecondsFor([&] { parent.SetActive(false); });
}

double GrowthOfRays() { return Growth(RaysAfterMoves); }
double GrowthOfPiles() { return Growth(TakingPilesApart); }
double GrowthOfSubscribing() { return Growth(Subscribing); }
double GrowthOfRoutines() { return Growth(SwitchingRoutinesOff); }

MEASURED_PROMISE("4 times as many rays after moves / the time of a fourth", 10, GrowthOfRays);
MEASURED_PROMISE("4 times as many bodies taken out of a pile / the time of a fourth", 13, GrowthOfPiles);
MEASURED_PROMISE("4 times as many subscribers to one message / the time of a fourth", 10, GrowthOfSubscribing);
MEASURED_PROMISE("4 times as many routines switched off with their parent / the time of a fourth", 10,
                 GrowthOfRoutines);
}  // namespace
