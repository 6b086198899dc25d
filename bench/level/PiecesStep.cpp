#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "../physics/PlainBoard.h"
#include "engine/scene/World.h"
#include "layers/chains/ChainLink.h"
#include "layers/chains/PieceChainSystem.h"
#include "layers/fixtures/portals/PortalsSystem.h"
#include "level/board/ObjectManager.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/source/AuthoredLevel.h"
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

// Also what a level places beside its pieces: water up to half of them, portals in the walls, chains of both kinds.
struct BoardWithFixtures : FullBoard {
    BoardWithFixtures() : FullBoard(100) {
        const LevelLayout& layout = level->LevelData().LevelLayout();
        board.manager.CreateGameplayLayout(layout.Pieces());
        objects.Create(layout.Templates(), board.root, board.manager);
        chains.Init();
        portals.Init();
        for (const ChainLink* link : World::FindAll<ChainLink>()) bodies.push_back(&link->RigidBody());
    }
    ~BoardWithFixtures() { objects.Deinit(); }

    static constexpr const char* kFixtures = R"(moves 20
balls 2
goal reach 2048
water 0 0 7.4 8 1
portals -3.7 3 -90 3.7 3 90
portals -3.7 6 -90 3.7 6 90
at -2.6 0.5 4
at 2.6 0.5 4
at -0.9 0.5 16
at 0.9 0.5 16
chain -3.4 4 -2.6 0.5 0.1
chain 3.4 4 2.6 0.5 0.1
goldchain -0.9 0.5 -0.9 5 0.1 Any
goldchain 0.9 0.5 0.9 5 0.1 All
)";
    std::shared_ptr<LevelDefinition> level =
        LevelDefinition::Deserialize(AuthoredLevel::Read(kFixtures).file, "fixtures");
    ObjectManager objects;
    PieceChainSystem chains{board.manager};
    PortalsSystem portals{board.manager, objects, ServiceLocator::GetService<GameSettings>()->GameData().PortalsData()};
};

// The plain board has no water to carry its balls: there it begins each step as the full one does.
enum class PlainBalls { GoTheirWay, Follow };

// Stepped in turn, so that whatever else the machine does hits both, and three times alike: of each step the time
// counts in which it was disturbed least.
template <class MakeBoard>
double StepAgainstPlain(MakeBoard makeBoard, PlainBalls plainBalls) {
    constexpr int kSteps = 1300, kStepsToFall = 200, kRuns = 3;
    std::vector<double> ours(kSteps, 1), theirs(kSteps, 1);
    for (int run = 0; run < kRuns; ++run) {
        auto full = makeBoard();
        PlainBoard plain(full->bodies, Board::kHalfWidth);
        PieceMergeSelector selector(full->board.manager);
        for (int step = -kStepsToFall; step < kSteps; ++step) {
            for (std::size_t i = 0; i < full->bodies.size(); ++i) {
                const Vec3 push = step % 50 ? Vec3(0) : Vec3(full->board.Share() * 6 - 3, full->board.Share() * 6, 0);
                full->bodies[i]->AddForce(push, ForceMode::VelocityChange);
                plain.Push(i, push);
            }
            if (plainBalls == PlainBalls::Follow) plain.Follow(full->bodies);
            const double own = TimeOf([&] {
                World::FixedUpdate();
                FindPartners(selector, full->board.manager.GameplayPieces());
                Physics::Step();
                World::Update();
            });
            const double other = TimeOf([&] { plain.Step(); });
            if (step < 0) continue;
            ours[step] = std::min(ours[step], own);
            theirs[step] = std::min(theirs[step], other);
        }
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

double StepOf(int pieces) {
    return StepAgainstPlain([=] { return std::make_unique<FullBoard>(pieces); }, PlainBalls::GoTheirWay);
}
double StepOf70Pieces() { return StepOf(70); }
double StepOf100Pieces() { return StepOf(100); }
double StepWithFixtures() { return StepAgainstPlain(std::make_unique<BoardWithFixtures>, PlainBalls::Follow); }

MEASURED_PROMISE("step of 70 moving pieces, each looking for its equal / their bodies in plain Bullet", 1,
                 StepOf70Pieces);
MEASURED_PROMISE("step of 100 moving pieces, each looking for its equal / their bodies in plain Bullet", 1,
                 StepOf100Pieces);
MEASURED_PROMISE("step with water, chains, portals and 100 pieces / their bodies and joints in plain Bullet", 1.3,
                 StepWithFixtures);
PROMISE("allocations in 60 frames of 100 resting pieces", 0, AllocationsOfRest);
}  // namespace
