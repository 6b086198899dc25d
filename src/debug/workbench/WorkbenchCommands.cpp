#include "debug/workbench/Workbench.h"
#include "driver/Driver.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/World.h"

// How a script plays on the workbench.

namespace {
Workbench& FindWorkbench() {
    Workbench* workbench = World::FindFirst<Workbench>();
    if (!workbench) throw ScriptError("there is no board");
    return *workbench;
}

void ShootBall(Driver& driver, const ScriptLine& line) {
    Input::Press(0, FindWorkbench().LauncherPoint(float(line.Number(1))));
    driver.PassFrame();
    Input::Release(0);
    driver.PassFrame();
}

bool IsAtRest(const std::string&) {
    const auto bodies = World::FindAll<RigidBody>();
    return std::ranges::all_of(bodies, [](const RigidBody* body) { return body->IsSleeping(); });
}

json::value DescribeBoard() {
    const Workbench& workbench = FindWorkbench();
    json::array pieces;
    for (const auto& ball : workbench.Balls()) {
        if (!ball) continue;
        const Vec3 place = ball->Owner().Position();
        pieces.push_back({{"value", workbench.NumberOf(*ball)},
                          {"x", std::round(double(place.x) * 100) / 100},
                          {"y", std::round(double(place.y) * 100) / 100},
                          {"sleeps", ball->IsSleeping()}});
    }
    return {{"pieces", std::move(pieces)}};
}

COMMAND("shoot", "X", ShootBall);
UNTIL("rest", IsAtRest);
SHOW("board", DescribeBoard);
}  // namespace
