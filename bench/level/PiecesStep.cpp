#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "../physics/PlainBoard.h"
#include "engine/scene/World.h"
#include "level/merge/PieceMergeSelector.h"
#include "tests/level/Board.h"

// What the pieces of a level add to their bodies: contacts that they hear of, their part of every frame, and that each
// ball looks for its equal in every step. None of them merges here, so that there is as much to find in the last step
// as in the first.

namespace {
constexpr int kNumbers = 10;  // as in a level that is far on

void FindPartners(PieceMergeSelector& selector, const std::vector<Piece*>& pieces) {
    selector.LookAround();
    for (Piece* piece : pieces)
        if (PieceMergeSelector::IsMergeable(*piece) && !piece->PiecePhysics().IsSleeping())
            selector.SelectPieceToMerge(*piece, piece->ActiveLayer()->PiecePropertyMerge().MagnetRadius());
}

struct FullBoard {
    explicit FullBoard(int pieces) {
        board.Fill(pieces, kNumbers);
        for (const Piece* piece : board.manager.GameplayPieces()) bodies.push_back(piece->PiecePhysics().RigidBody());
    }
    Services services;
    Board board{3};
    std::vector<RigidBody*> bodies;
};

// Stepped in turn, so that whatever else the machine does hits both.
double StepAgainstPlain(int pieces) {
    FullBoard full(pieces);
    PlainBoard plain(full.bodies, Board::kHalfWidth);
    PieceMergeSelector selector(full.board.manager);
    std::vector<double> ours, theirs;
    for (int step = 0; step < 1500; ++step) {
        for (std::size_t i = 0; i < full.bodies.size(); ++i) {
            const Vec3 push = step % 50 ? Vec3(0) : Vec3(full.board.Share() * 6 - 3, full.board.Share() * 6, 0);
            full.bodies[i]->AddForce(push, ForceMode::VelocityChange);
            plain.Push(i, push);
        }
        const double own = TimeOf([&] {
            World::FixedUpdate();
            FindPartners(selector, full.board.manager.GameplayPieces());
            Physics::Step();
            World::Update();
        });
        const double other = TimeOf([&] { plain.Step(); });
        if (step < 200) continue;  // still falling
        ours.push_back(own);
        theirs.push_back(other);
    }
    return Median(ours) / Median(theirs);
}

double AllocationsOfRest() {
    FullBoard full(100);
    for (int i = 0; i < 400; ++i) full.services.engine.Frame(0.02);
    const std::int64_t before = AllocationCount::Now();
    for (int i = 0; i < 60; ++i) full.services.engine.Frame(0.02);
    return double(AllocationCount::Now() - before);
}

double StepOf70Pieces() { return StepAgainstPlain(70); }
double StepOf100Pieces() { return StepAgainstPlain(100); }

PROMISE("step of 70 moving pieces, each looking for its equal / their bodies in plain Bullet", 1, StepOf70Pieces);
PROMISE("step of 100 moving pieces, each looking for its equal / their bodies in plain Bullet", 1, StepOf100Pieces);
PROMISE("allocations in 60 frames of 100 resting pieces", 0, AllocationsOfRest);
}  // namespace
