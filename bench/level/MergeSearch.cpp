#include "tests/level/Board.h"
#include "../SpeedTable.h"
#include "../physics/PlainBoard.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/merge/PiecesMergeSystem.h"
#include "shooter/orb/OrbSystem.h"

// What it costs that every awake ball looks for its equal in every step.

namespace {
// Ten numbers in a pattern that keeps equal ones apart, shaken so softly that they stay so.
double SearchAgainstPlain() {
    Services services;
    Board board{3};
    OrbSystem& orb = board.root.AddComponent<OrbSystem>();
    orb.SetEnabled(false);
    for (int i = 0; i < 100; ++i)
        board.Add(1 + (i + i / 6 * 7) % 10, {-3.1f + 1.22f * float(i % 6), 0.7f + 1.2f * float(i / 6), 0});
    std::vector<RigidBody*> bodies;
    for (const Piece* piece : board.manager.GameplayPieces()) bodies.push_back(piece->PiecePhysics().RigidBody());
    PlainBoard plain(bodies, Board::kHalfWidth);
    PiecesMergeSystem merging(board.manager, board.manager.ChainReactions(), orb);

    std::vector<double> ours, theirs;
    for (int step = 0; step < 600; ++step) {
        for (std::size_t i = 0; i < bodies.size(); ++i) {
            const Vec3 push = step % 20 ? Vec3(0) : Vec3(board.Share() - 0.5f, board.Share(), 0);
            bodies[i]->AddForce(push, ForceMode::VelocityChange);
            plain.Push(i, push);
        }
        const double own = TimeOf([&] { merging.FixedUpdate(); });
        const double other = TimeOf([&] { plain.Step(); });
        Physics::Step();
        if (step < 50) continue;
        ours.push_back(own);
        theirs.push_back(other);
    }
    merging.Destroy();
    return Median(ours) / Median(theirs);
}

PROMISE("search for partners among 100 moving balls / a step of their bodies in plain Bullet", 0.1, SearchAgainstPlain);
}  // namespace
