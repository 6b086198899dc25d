#include <benchmark/benchmark.h>

#include "../../tests/engine/physics/TestBoard.h"
#include "../SpeedTable.h"
#include "engine/Engine.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Bullet.h"

namespace {
using Clockwork = std::chrono::steady_clock;

// The same board in the physics library as it comes, with its own contacts.
class PlainBoard {
public:
    explicit PlainBoard(const TestBoard& board) {
        _world.setGravity(ToBullet(Physics::Gravity()));
        _world.getSolverInfo().m_numIterations = Physics::SolverIterations();
        AddBox({0, -1, 0}, {6, 1, 2});
        AddBox({-4.5f, 12, 0}, {1, 14, 2});
        AddBox({4.5f, 12, 0}, {1, 14, 2});
        for (RigidBody* piece : board.pieces) AddPiece(*piece);
    }
    ~PlainBoard() {
        for (const auto& body : bodies) _world.removeRigidBody(body.get());
    }

    void Step() { _world.stepSimulation(Clock::kPhysicsStep, 0); }

    std::vector<std::unique_ptr<btRigidBody>> bodies;

private:
    btRigidBody& Add(std::unique_ptr<btCollisionShape> shape, float mass, const Vec3& position) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, shape.get(), inertia));
        btRigidBody& body = *bodies.back();
        body.setWorldTransform(ToBullet(Place{position}));
        body.setInterpolationWorldTransform(body.getWorldTransform());
        body.setFriction(0.3f);
        body.setRestitution(0.3f);
        _world.addRigidBody(&body);
        _shapes.push_back(std::move(shape));
        return body;
    }
    void AddBox(const Vec3& position, const Vec3& half) {
        Add(std::make_unique<btBoxShape>(ToBullet(half)), 0, position);
    }
    void AddPiece(RigidBody& piece) {
        Collider& collider = *piece.Owner().GetComponentWithin<Collider>();
        const float half = collider.BoundingRadius();
        std::unique_ptr<btCollisionShape> shape;
        if (dynamic_cast<BoxCollider*>(&collider))
            shape = std::make_unique<btBoxShape>(btVector3(half, half, half));
        else
            shape = std::make_unique<btSphereShape>(half);
        btRigidBody& body = Add(std::move(shape), piece.Mass(), piece.Owner().Position());
        body.setLinearFactor({1, 1, 0});
        body.setAngularFactor({0, 0, 1});
        body.setDamping(piece.Drag(), piece.AngularDrag());
        body.setActivationState(DISABLE_DEACTIVATION);
    }

    btDefaultCollisionConfiguration _configuration;
    btCollisionDispatcher _dispatcher{&_configuration};
    btDbvtBroadphase _broadphase;
    btSequentialImpulseConstraintSolver _solver;
    btDiscreteDynamicsWorld _world{&_dispatcher, &_broadphase, &_solver, &_configuration};
    std::vector<std::unique_ptr<btCollisionShape>> _shapes;
};

template <class Step>
double TimeOf(Step step) {
    const auto start = Clockwork::now();
    step();
    return std::chrono::duration<double, std::micro>(Clockwork::now() - start).count();
}

double Median(std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}

// Both boards are stirred alike and stepped in turn, so that whatever else the machine does hits both.
double StepAgainstPlain(int pieces) {
    const Engine engine({.isHeadless = true, .seed = 1});
    TestBoard board(3);
    board.Fill(pieces);
    PlainBoard plain(board);
    std::vector<double> ours, theirs;
    for (int step = 0; step < 1500; ++step) {
        for (std::size_t i = 0; i < board.pieces.size(); ++i) {
            const Vec3 push = step % 50 ? Vec3(0) : Vec3(board.Share() * 6 - 3, board.Share() * 6, 0);
            board.pieces[i]->AddForce(push, ForceMode::VelocityChange);
            btRigidBody& twin = *plain.bodies[i + 3];
            twin.setLinearVelocity(twin.getLinearVelocity() + ToBullet(push));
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

PROMISE("step of a moving board of 70 pieces / the same in plain Bullet", 1, StepOf70);
PROMISE("step of a moving board of 100 pieces / the same in plain Bullet", 1, StepOf100);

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
