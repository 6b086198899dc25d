/*
 * Follows pieces through the manager from creation over removal to reuse, and checks what it
 * announces on the way. The fixture writes messages down in the order they arrive, so tests can
 * compare whole sequences. Disabling a layer only marks a piece, and the next engine frame removes
 * it, whereas DestroyPiece acts and reports at once. Removed pieces and layers are taken up again
 * by later ones, so old references must notice the change. The finder is asked about the same
 * pieces, by id, by place and for readiness.
 */
#include "pieces/making/PiecesManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "tests/level/ServicesTest.h"

using namespace GlobalGameMessages::GameplayMessages;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct PiecesManagerTest : ServicesTest {
    Board board;
    PiecesManager& manager = board.manager;
    std::vector<std::string> told;
    // Declared last so that it is destroyed first, before told, which its handlers write to.
    Subscriptions listening;

    PiecesManagerTest() {
        listening += Broker::On<PieceCreatedMessage>().Subscribe([this] { told.push_back("created"); });
        listening += Broker::On<PieceRemovedMessage>().Subscribe([this] { told.push_back("removed"); });
        listening += Broker::On<PieceLayerRemovedMessage>().Subscribe([this](const PieceLayerRemovedMessage& message) {
            told.push_back("no " + std::string(EnumText(message.layer->LayerType())));
        });
    }
};
}  // namespace

TEST_F(PiecesManagerTest, KeepsNumbersOfTheLevelThatAreUnique) {
    // An id that is already taken, or none at all, is replaced by 1000 plus the place in the list:
    // the second ball gets 1001 and the fourth 1003, while 5 and 7 are kept.
    manager.CreateGameplayLayout({Board::Ball(1, 5), Board::Ball(1, 5), Board::Ball(1, 7), Board::Ball(1)});
    std::vector<int> ids;
    for (const Piece* piece : manager.GameplayPieces()) ids.push_back(piece->PieceLogic().PieceId());
    EXPECT_THAT(ids, ElementsAre(5, 1001, 7, 1003));
    EXPECT_EQ(manager.PieceFinder().GetPieceById(7), manager.GameplayPieces()[2]);
}

TEST_F(PiecesManagerTest, ClearsAwayWhatIsDisabledAndSaysSo) {
    Piece& ball = board.Add(3, {0, 2, 0});
    board.Add(3, {2, 2, 0});
    const Ref<Piece> held = ball;
    ball.ActiveLayer()->DisableLayer();
    // Nothing is removed until the next frame, so the reference still holds.
    EXPECT_TRUE(held);
    services.engine.Frame(0.02);
    // The layer is reported before its piece. No "created" shows up, because pieces put on the
    // board by the test's own Add aren't announced.
    EXPECT_THAT(told, ElementsAre("no Merge", "removed"));
    EXPECT_FALSE(held);
    EXPECT_EQ(manager.GameplayPieces().size(), 1u);

    Piece& next = board.Add(4, {0, 2, 0});
    // The address is the same, so a Ref has to tell a piece from its successor by more than its
    // address.
    EXPECT_EQ(&next, &ball) << "is used again";
    EXPECT_FALSE(held) << "yet is never taken for the one before";
    EXPECT_EQ(next.Owner().Position(), Vec3(0, 2, 0));

    told.clear();
    manager.DestroyPiece(next);
    EXPECT_THAT(told, ElementsAre("no Merge", "removed"));
    manager.ResetGameplayLayout();
    EXPECT_EQ(told.size(), 2u) << "a new layout removes the old one without a word";
}

TEST_F(PiecesManagerTest, SurvivesListenersThatEmptyTheBoard) {
    for (int i = 0; i < 5; ++i) board.Add(1, {float(i) - 2, 2, 0});
    // The first removal empties the whole board while the manager is still working through the
    // other four disabled pieces, so its pass must cope with the list vanishing under it.
    const Subscription emptying =
        Broker::On<PieceRemovedMessage>().Subscribe([this] { manager.ResetGameplayLayout(); });
    // Disabling leaves the list as it is, which is why it can be walked here.
    for (Piece* piece : manager.GameplayPieces()) piece->ActiveLayer()->DisableLayer();
    services.engine.Frame(0.02);
    EXPECT_THAT(manager.GameplayPieces(), IsEmpty());
}

TEST_F(PiecesManagerTest, LeavesNothingBehind) {
    manager.CreateGameplayLayout({Board::Ball(1), Board::Definition(2, {PieceLayerTypes::Merge, PieceLayerTypes::Ice}),
                                  Board::Definition(2, {PieceLayerTypes::Box})});
    // Inactive layers are counted too, so those waiting to be used again show up.
    const auto layers = [this] { return board.root.GetComponentsWithin<PieceLayer>(SceneObject::Inactive).size(); };
    const std::size_t before = layers();
    // One for the ball, two for the iced ball and one for the box; more are allowed.
    EXPECT_GE(before, 4u);
    manager.ResetGameplayLayout();
    manager.CreateGameplayLayout({Board::Definition(2, {PieceLayerTypes::Merge, PieceLayerTypes::Ice})});
    // The second layout needs only two layers and finds them among those set aside, so the total
    // must not grow.
    EXPECT_EQ(layers(), before) << "layers are used again";
    manager.DeInit();
    services.engine.Frame(0.02);
    EXPECT_EQ(layers(), 0u);
}

TEST_F(PiecesManagerTest, TheNextNumberIsAPlainBall) {
    Piece& top = board.Add(11, {0, 2, 0});
    // Tier 11 is 2048, so the next is tier 12, shown as 4K. Unlike Add on the board, this call
    // announces the new piece, and the old one is not reported as removed.
    Piece& next = manager.CreateUpgradedAnimatedBallWithDamage(top, {0, 0, 1});
    EXPECT_EQ(next.Value().PieceValueString(), "4K");
    EXPECT_TRUE(next.IsBall());
    EXPECT_NE(next.PieceLogic().PieceId(), top.PieceLogic().PieceId());
    EXPECT_THAT(told, ElementsAre("created"));
}

TEST_F(PiecesManagerTest, WaitsForWhatFliesToTheInterface) {
    board.Add(1, {0, 2, 0});
    const PieceFinder& finder = manager.PieceFinder();
    EXPECT_TRUE(finder.AreAllPiecesReadyToCompleteLevel());
    const Ref<Piece> flying = manager.CreateBallForUi(PieceValue(8, 1), UIType::Goal);
    EXPECT_FALSE(finder.AreAllPiecesReadyToCompleteLevel());
    manager.DestroyUiPiece(flying);
    // The piece is already gone by now, so the repeated call must change nothing.
    manager.DestroyUiPiece(flying);
    EXPECT_TRUE(finder.AreAllPiecesReadyToCompleteLevel());

    // Destroyed behind the manager's back, without DestroyUiPiece, so the finder must notice by
    // itself that the piece no longer exists.
    manager.CreateBallForUi(PieceValue(8, 1), UIType::Goal).Owner().Destroy();
    EXPECT_TRUE(finder.AreAllPiecesReadyToCompleteLevel()) << "one that others destroyed isn't waited for";
}

TEST_F(PiecesManagerTest, FindsPiecesWhereTheyLie) {
    Piece &left = board.Add(1, {-1, 2, 0}), &right = board.Add(1, {1, 2, 0});
    PieceFinder& finder = manager.PieceFinder();
    // The balls lie two units apart, so a radius of 0.5 around the left one can't reach the other.
    EXPECT_THAT(finder.GetPiecesOverlapSphere({-1, 2, 0}, 0.5f), ElementsAre(Ref<Piece>(left)));
    EXPECT_THAT(finder.GetPiecesOverlapCapsule({-2, 2, 0}, {2, 2, 0}, 0.1f),
                ElementsAre(Ref<Piece>(left), Ref<Piece>(right)));
    EXPECT_FALSE(left.HavePieceAbove());
    // Four units higher in the left column and two to the side of the right ball, so only the left
    // one has it above.
    board.Add(1, {-1, 6, 0});
    EXPECT_TRUE(left.HavePieceAbove());
    EXPECT_FALSE(right.HavePieceAbove());
}
