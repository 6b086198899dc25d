#include "boosters/prelevel/PreLevelBoosterPopupController.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "boosters/prelevel/popup/PreLevelBoosterSlot.h"
#include "boosters/prelevel/popup/PreLevelBoostersPopup.h"
#include "core/messages/GameplayMessages.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "level/data/PlayerProgressionData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "pieces/PieceDefinition.h"
#include "tests/RunningGame.h"
#include "ui/screens/UiSystem.h"

namespace {
using enum PreLevelBoosterType;

struct PreLevelBoostersTest : testing::Test {
    PreLevelBoostersTest() {
        game.Player().PlayerProgressionData().SetLevel(22);
        game.PassSeconds(3);  // the launcher of the running level has what it needs
    }

    void Open(bool isRetry = false) {
        controller.Show(
            isRetry, [this] { ++plays; }, [this] { ++closes; });
        game.PassSeconds(0.5);
    }
    void Click(const char* name) {
        EXPECT_EQ(Interface::Click(name), "");
        game.PassSeconds(0.6);
    }
    int Owned(PreLevelBoosterType type) {
        return game.Player().PreLevelBoostersInventory().GetBoosterAmountOfType(type);
    }
    void Own(PreLevelBoosterType type, int amount, bool isInfinite = false) {
        game.Player().PreLevelBoostersInventory().AddPreLevelBooster(type, amount, isInfinite,
                                                                     {.location = TransactionLocation::Cheat});
    }
    // What the launcher makes of its next balls: power-ups first.
    int PowerUpsToCome() {
        int count = 0;
        for (PieceDefinition ball(-1); boosters.ModifyPieceAndConsumePreLevelBooster(ball); ball = PieceDefinition(-1))
            ++count;
        return count;
    }

    TemporaryFolder folder;
    RunningGame game{folder.path};
    PrelevelBoostersSystem& boosters = *ServiceLocator::GetService<PrelevelBoostersSystem>();
    PreLevelBoosterPopupController controller;
    int plays = 0, closes = 0;
};
}  // namespace

TEST_F(PreLevelBoostersTest, WhatIsTakenAlongIsPaidOnceAndFlownOnce) {
    Own(Dynamite, 300, true);
    const int fireworks = Owned(Firework), dynamites = Owned(Dynamite), stars = Owned(Star);
    Open();
    Click("Dynamite");  // endless: it comes along anyway
    Click("Firework");
    Click("Star");
    Click("Star");  // and left here after all
    EXPECT_EQ(Interface::Click("Play"), "");
    EXPECT_EQ(Interface::Click("Play"), "");
    game.PassSeconds(1);
    EXPECT_EQ(plays, 1);
    EXPECT_EQ(closes, 0);
    EXPECT_EQ(Owned(Firework), fireworks - 1);
    EXPECT_EQ(Owned(Dynamite), dynamites);
    EXPECT_EQ(Owned(Star), stars);
    EXPECT_EQ(PowerUpsToCome(), 2);
}

TEST_F(PreLevelBoostersTest, WhoeverLeavesPaysNothing) {
    const int fireworks = Owned(Firework);
    Open();
    Click("Firework");
    Click("CloseButton");
    EXPECT_EQ(closes, 1);
    EXPECT_FALSE(boosters.AreSelectedBoosters());

    Open();  // a tutorial needs the screen
    Click("Firework");
    Broker::Publish(GlobalGameMessages::GameplayMessages::StartTutorial{"another"});
    game.PassSeconds(0.5);
    EXPECT_EQ(closes, 2);
    EXPECT_EQ(Owned(Firework), fireworks);

    boosters.ActivatePreLevelBooster(Star, 1);  // still waits for its ball in the running level
    Open(true);
    Click("Firework");
    Click("CloseButton");
    EXPECT_EQ(PowerUpsToCome(), 1);
    EXPECT_EQ(plays, 0);
}

TEST_F(PreLevelBoostersTest, WhatIsMissingIsBoughtAndTakenAlong) {
    auto& inventory = game.Player().PreLevelBoostersInventory();
    inventory.GetBoosterData(Firework).SetAmount(0);
    const int price = int(boosters.GetPreLevelBoosterDefByType(Firework)->ProductDefinition()->Price());
    CoinsData& coins = game.Player().CoinsData();
    coins.AddCoins(price, {.location = TransactionLocation::Cheat});
    const int before = coins.Coins();
    Open();
    Click("Firework");
    Click("Buy");
    game.PassSeconds(1);
    EXPECT_EQ(coins.Coins(), before - price);
    EXPECT_EQ(Owned(Firework), 3);
    Click("Play");
    EXPECT_EQ(Owned(Firework), 2);
    EXPECT_EQ(PowerUpsToCome(), 1);
}

// Like the life, it is lost with the first shot.
TEST_F(PreLevelBoostersTest, WhatWasTakenComesBackOnceIfNothingWasShot) {
    auto& inventory = game.Player().PreLevelBoostersInventory();
    inventory.GetBoosterData(Firework).SetAmount(2);
    Own(Dynamite, 300, true);
    const int dynamites = Owned(Dynamite);
    const auto takeAlong = [&](bool isRetry) {
        Open(isRetry);
        Click("Firework");
        Click("Play");
    };
    takeAlong(false);
    Broker::Publish(GlobalGameMessages::GameplayMessages::ShootPerformedMessage{});
    takeAlong(true);
    EXPECT_EQ(Owned(Firework), 0);
    takeAlong(true);  // the same one again
    EXPECT_EQ(Owned(Firework), 0);
    EXPECT_EQ(PowerUpsToCome(), 2);

    PreLevelBoostersInventory ofNextRun(nullptr);  // if the game is killed now
    ReadFields(ofNextRun, WriteFields(inventory));
    ofNextRun.Loaded();
    EXPECT_EQ(ofNextRun.GetBoosterAmountOfType(Firework), 1);

    World::FindFirst<LevelsBasedGameplay>()->QuitLevel();
    boosters.GiveBackUntried();
    EXPECT_EQ(Owned(Firework), 1);
    EXPECT_EQ(Owned(Dynamite), dynamites);
}

// Its time may run out while the player thinks.
TEST_F(PreLevelBoostersTest, AnEndlessOneThatRanOutIsntOwed) {
    game.Player().PreLevelBoostersInventory().GetBoosterData(SuperStar).SetAmount(0);
    Own(SuperStar, 60, true);
    Own(SuperStar, 60, true);
    EXPECT_EQ(game.Player().PreLevelBoostersInventory().GetInfinitePreBoosterDurationSeconds(SuperStar), 120);
    Own(Firework, 60, true);
    const int fireworks = Owned(Firework);
    Open();
    game.SkipSeconds(121);
    game.PassSeconds(0.1);
    for (const auto* slot : UiSystem::GetTopScreen()->Owner().GetComponentsWithin<PreLevelBoosterSlot>()) {
        const bool isTicked = slot->Owner().Find("Tick")->IsActive();
        EXPECT_EQ(isTicked, slot->BoosterType() == Firework) << EnumText(slot->BoosterType());
    }
    Click("Play");
    EXPECT_EQ(Owned(Firework), fireworks - 1);
    EXPECT_EQ(Owned(SuperStar), 0);
    EXPECT_EQ(PowerUpsToCome(), 1);
}

TEST_F(PreLevelBoostersTest, BeginnersPlayAtOnce) {
    game.Player().PlayerProgressionData().SetLevel(9);
    boosters.ActivatePreLevelBooster(Star, 1);
    Open();
    EXPECT_EQ(plays, 1);
    EXPECT_FALSE(boosters.AreSelectedBoosters());
}
