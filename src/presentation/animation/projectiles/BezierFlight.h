#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

// A small thing that flies in one bow to a point and then says so: what the feedbacks of points, rewards and boosters
// have in common.
class BezierFlight : public Component {
public:
    using Call = std::function<void()>;

    FIELDS(_timeToReachDestination)

protected:
    struct Way {
        Vec3 start{0}, control{0}, end{0};
        bool isLocal = false;
        const AnimationCurve* curve = nullptr;  // of the time; none is even
        Ref<ParticleSystem> fx;                 // plays on the way
    };
    void ChangeTime(float time) {
        if (time > 0) _timeToReachDestination = time;
    }
    void MoveUnder(SceneObject& parent, bool keepsLocalScale);  // stays where it is, on the parent's plane
    void Fly(Way way, Call onArrival) { FlyRoutine(std::move(way), std::move(onArrival)); }

private:
    Routine FlyRoutine(Way way, Call onArrival);
    void Place(const Way& way, const Vec3& position);

    float _timeToReachDestination = 0.6f;
};
