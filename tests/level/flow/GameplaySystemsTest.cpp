#include <gtest/gtest.h>

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "level/board/ObjectManager.h"
#include "level/flow/systems/GameplaySystems.h"
#include "level/flow/systems/TurnDoneNotifierSystem.h"
#include "tests/level/ServicesTest.h"

namespace {
using Notes = std::vector<std::string>;

struct NotedAction : PieceSystemAction {
    NotedAction(Notes& notes, std::string name, int updates) : notes(notes), name(std::move(name)), updates(updates) {}
    void Update() override {
        notes.push_back(name);
        if (--updates == 0) FinishAction();
    }
    void Destroy() override { notes.push_back("end " + name); }
    Notes& notes;
    std::string name;
    int updates;
};

// Acts on every turn in both ways.
struct NotedSystem : GamePlaySystem, ITurnBased {
    NotedSystem(PiecesManager& pieces, Notes& notes, std::string name)
        : GamePlaySystem(pieces), notes(notes), name(std::move(name)) {}
    void OnTurnDone() override { notes.push_back(name + " turn"); }
    void OnBoardTranstionStart() override { notes.push_back(name + " leaves"); }
    void OnUpdate() override { notes.push_back(name); }
    void OnDestroy() override { notes.push_back("end " + name); }
    using GamePlaySystem::AddAction;
    Notes& notes;
    std::string name;
};

struct GameplaySystemsTest : ServicesTest {
    Notes Take() { return std::exchange(notes, {}); }
    Board board;
    GameplaySystems systems;
    Notes notes;
};
}  // namespace

TEST_F(GameplaySystemsTest, ActionsRunFromTheLastAndEndWithTheirSystem) {
    NotedSystem& first = systems.Add<NotedSystem>(board.manager, notes, "A");
    systems.Add<NotedSystem>(board.manager, notes, "B");
    first.AddAction<NotedAction>(notes, "long", 9);
    first.AddAction<NotedAction>(notes, "short", 1);
    first.AddAction<NotedAction>(notes, "longer", 9);
    systems.Update();
    EXPECT_EQ(Take(), (Notes{"longer", "short", "long", "A", "B"}));
    systems.Update();
    EXPECT_EQ(Take(), (Notes{"longer", "long", "A", "B"}));
    systems.Destroy();
    EXPECT_EQ(Take(), (Notes{"end longer", "end long", "end A", "end B"}));
    systems.Update();
    EXPECT_EQ(Take(), Notes{});
}

TEST_F(GameplaySystemsTest, ATurnReachesSystemsThenObjectsThenPieces) {
    ObjectManager objects;
    systems.Add<NotedSystem>(board.manager, notes, "A");
    systems.Add<TurnDoneNotifierSystem>(systems, board.manager, objects);
    systems.OnTurnDone();
    EXPECT_EQ(Take(), (Notes{"A turn", "A turn"}));

    const auto listening =
        Broker::On<GlobalGameMessages::GameplayMessages::MultiLevelRoomTransitionMessage>().Subscribe(
            [this](const auto& message) { notes.push_back(message.isStarting ? "starts" : "ends"); });
    systems.OnBoardTransitionStart();
    systems.OnBoardTransitionEnd();
    EXPECT_EQ(Take(), (Notes{"A leaves", "starts", "ends"}));
    systems.Destroy();
}
