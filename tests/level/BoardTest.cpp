#include "tests/level/ServicesTest.h"

#include <gtest/gtest.h>

#include <bit>

namespace {
struct BoardTest : ServicesTest {};
}  // namespace

TEST_F(BoardTest, ComesToRestAndStaysThere) {
    for (int seed = 1; seed <= 10; ++seed) {
        Board board(seed);
        board.Fill(95);
        Run(3);
        for (int shot = 0; shot < 5; ++shot) {
            board.Shoot();
            Run(0.4);
        }
        Run(2.6);
        EXPECT_TRUE(board.IsAsleep()) << "3 s after the last shot on board " << seed;
        Run(3);
        EXPECT_TRUE(board.IsAsleep()) << "6 s after the last shot on board " << seed;
        EXPECT_EQ(board.manager.GameplayPieces().size(), 100u);
        for (Piece* piece : board.manager.GameplayPieces()) {
            const Vec3 place = piece->Owner().Position();
            const float radius = piece->PieceScale().x / 2;
            EXPECT_GT(place.y, radius - 0.05f) << "sank into the floor";
            EXPECT_LT(std::abs(place.x), Board::kHalfWidth - radius + 0.05f) << "left the board";
            EXPECT_TRUE(piece->PieceLogic().IsIdle());
            const auto colliders = piece->Owner().GetComponentsWithin<Collider>();
            EXPECT_EQ(colliders.size(), 1u) << piece->Owner().Name() << " is more than one thing to others";
        }
    }
}

namespace {
// All places over ten seconds of shots and removals.
std::uint64_t Play(Board& board, Engine& engine) {
    std::uint64_t hash = 14695981039346656037ull;
    board.random = 7;
    board.Fill(60);
    for (int step = 0; step < 500; ++step) {
        const std::vector<Piece*>& pieces = board.manager.GameplayPieces();
        if (step % 40 == 20) board.Shoot();
        if (step % 50 == 45) board.manager.DestroyPiece(*pieces[step % pieces.size()]);
        engine.Frame(0.02);
        for (const Piece* piece : pieces)
            for (const float x : {piece->Owner().Position().x, piece->Owner().Position().y})
                hash = (hash ^ std::bit_cast<std::uint32_t>(x)) * 1099511628211ull;
    }
    board.manager.ResetGameplayLayout();
    return hash;
}
}  // namespace

TEST_F(BoardTest, PlaysTheSameWhenItIsFilledAgain) {
    std::uint64_t first;
    {
        Board board;
        first = Play(board, services.engine);
        EXPECT_EQ(Play(board, services.engine), first) << "with pieces that were used before";
    }
    Board another;
    EXPECT_EQ(Play(another, services.engine), first);
}
