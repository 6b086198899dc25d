#include <benchmark/benchmark.h>

#include "../SpeedTable.h"
#include "PlainBoard.h"
#include "engine/Engine.h"
#include "tests/engine/physics/TestBoard.h"

namespace {
// Both boards are stirred alike and stepped in turn, so that whatever else the machine does hits both.
double StepAgainstPlain(int pieces) {
    const Engine engine({.isHeadless = true, .seed = 1});
    TestBoard board(3);
    board.Fill(pieces);
    PlainBoard plain(board.pieces, 3.5f);
    std::vector<double> ours, theirs;
    for (int step = 0; step < 1500; ++step) {
        for (std::size_t i = 0; i < board.pieces.size(); ++i) {
            const Vec3 push = step % 50 ? Vec3(0) : Vec3(board.Share() * 6 - 3, board.Share() * 6, 0);
            board.pieces[i]->AddForce(push, ForceMode::VelocityChange);
            plain.Push(i, push);
        }
        const double own = TimeOf([] { Physics::Step(); }), other = TimeOf([&] { plain.Step(); });
        if (step < 200) continue;  // still falling
        ours.push_back(own);
        theirs.push_back(other);
    }
    return Median(ours) / Median(theirs);
}

double StepOf70() { return StepAgainstPlain(70); }
double StepOf100() { return StepAgainstPlain(100); }

MEASURED_PROMISE("step of a moving board of 70 pieces / the same in plain Bullet", 1, StepOf70);
MEASURED_PROMISE("step of a moving board of 100 pieces / the same in plain Bullet", 1, StepOf100);

// What the search for partners asks in each step.
struct FullBoard {
    FullBoard() {
        board.Fill(70);
        for (int i = 0; i < 200; ++i) Physics::Step();
    }
    Engine engine{{.isHeadless = true, .seed = 1}};
    TestBoard board{3};
};

void OverlapOnBoard(benchmark::State& state) {
    const FullBoard full;
    std::array<Collider*, 100> found;
    for (auto _ : state) benchmark::DoNotOptimize(Physics::OverlapSphere({0, 3, 0}, 0.8f, found));
}
BENCHMARK(OverlapOnBoard);

void RayOnBoard(benchmark::State& state) {
    const FullBoard full;
    for (auto _ : state) benchmark::DoNotOptimize(Physics::RayCast({{0, 3, 0}, {1, 0.2f, 0}}, 2));
}
BENCHMARK(RayOnBoard);
}  // namespace
