#include "shooter/launcher/ShooterData.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "engine/base/Random.h"
#include "tests/ExpectedProblems.h"

namespace {
LevelShooterData LevelWith(int startTier, std::vector<int> weights, std::vector<int> custom = {}) {
    LevelShooterData level(startTier, std::move(weights));
    ReadFields(level, json::object{{"_customSpawnPieces", json::value_from(custom)}});
    return level;
}

// The tiers that come out of the bag in so many draws.
std::set<int> Draw(ShooterData& data, int draws = 2000) {
    std::set<int> tiers;
    for (int i = 0; i < draws; ++i) tiers.insert(data.GetNextShooterPieceValue(1000).GetTierGlobal());
    return tiers;
}
}  // namespace

TEST(ShooterDataTest, GivesTheLevelsOwnBallsFirst) {
    ShooterData data(LevelWith(5, {1}, {3, 3, 1}));
    EXPECT_EQ(data.GetShooterPieceData().GetTierGlobal(), 5) << "before the first draw";
    for (const auto& [move, tier] : {std::pair(0, 3), {1, 3}, {2, 1}, {3, 5}})
        EXPECT_EQ(data.GetNextShooterPieceValue(move).GetTierGlobal(), tier) << "move " << move;
}

TEST(ShooterDataTest, DrawsByWeight) {
    Random::Seed(1);
    ShooterData data(LevelWith(1, {0, -2, 4}));  // that is 1, 1, 4
    std::vector<int> counts(4);
    for (int i = 0; i < 6000; ++i) ++counts[data.GetNextShooterPieceValue(i).GetTierGlobal()];
    EXPECT_NEAR(counts[1], 1000, 150);
    EXPECT_NEAR(counts[2], 1000, 150);
    EXPECT_NEAR(counts[3], 4000, 150);
}

TEST(ShooterDataTest, PlaysOnWithoutWeights) {
    ExpectedProblems problems;
    ShooterData data(LevelWith(4, {}));
    EXPECT_EQ(Draw(data, 20), std::set<int>{4});
    data.UpdateBag(5, 9, {2, 4});
    EXPECT_EQ(Draw(data), (std::set<int>{5, 6, 7, 8}));
}

TEST(ShooterDataTest, GrowsWithTheBoard) {
    struct Case {
        std::vector<Vec2Int> boards;  // lowest and highest tier, one after the other
        std::set<int> bag;
        const char* what;
    };
    for (const Case& c : std::vector<Case>{
             {{{1, 5}}, {1, 2, 3}, "not enough yet"},
             {{{1, 6}}, {1, 2, 3, 4, 5}, "grown by two"},
             {{{1, 7}}, {1, 2, 3, 4, 5, 6}, "the last that counts as growth"},
             {{{1, 8}}, {1, 2, 3}, "a jump"},
             {{{1, 6}, {1, 7}}, {1, 2, 3, 4, 5}, "too little since the last time"},
             {{{1, 6}, {3, 8}}, {3, 4, 5, 6, 7}, "its lowest numbers are gone"},
             {{{3, 8}, {1, 9}}, {3, 4, 5, 6, 7}, "never down again"},
         }) {
        Random::Seed(1);
        ShooterData data(LevelWith(1, {5, 3, 1}));
        for (const Vec2Int& board : c.boards) data.UpdateBag(board.x, board.y, {2, 4});
        EXPECT_EQ(Draw(data), c.bag) << c.what;
        EXPECT_EQ(data.MaxTier(), *c.bag.rbegin() + 1) << c.what;
        data.Reset();
        EXPECT_EQ(Draw(data), (std::set<int>{1, 2, 3})) << c.what;
    }
}

TEST(ShooterDataTest, SharesMovesOutByWeight) {
    const auto amounts = ShooterData::GetAmountOfPiecesAccordingToWeightsAndMoves;
    EXPECT_EQ(amounts({}, 10), std::vector<int>{});
    EXPECT_EQ(amounts({5, 3, 2}, 20), (std::vector<int>{10, 6, 4}));
    EXPECT_EQ(amounts({1, 1, 1}, 10), (std::vector<int>{4, 3, 3})) << "the rest goes to the first";
    EXPECT_EQ(amounts({1, 1}, 5), (std::vector<int>{3, 2})) << "halves become even";
    const std::vector<int> few = amounts({1, 2, 3, 4}, 3);
    EXPECT_EQ(std::accumulate(few.begin(), few.end(), 0), 3);
}
