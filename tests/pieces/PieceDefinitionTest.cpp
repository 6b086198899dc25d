/*
 * Pins the plain data of a piece: its number, the stack of layer definitions it carries and the
 * factory that makes those layers. Made feeds each kind through the factory into a fresh piece,
 * and the tests then read the result back as a name, an equality or a validity check. The later
 * tests go below the piece, to the factory, the name lookup and the cloning that definitions
 * depend on.
 */
#include "pieces/PieceDefinition.h"

#include <gtest/gtest.h>

#include "layers/balls/BallDefs.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/eaters/BallEaterDefs.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

namespace {
PieceDefinition Made(std::initializer_list<PieceLayerTypes> kinds, const PieceValue& value = {}) {
    PieceDefinition piece(1, value);
    for (const PieceLayerTypes kind : kinds) piece.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(kind));
    return piece;
}
}  // namespace

TEST(PieceValueTest, NumbersAndTheirPlaces) {
    // The tier is the power of two plus ten for each scale above the first: {4, 12} gives 2 + 11 *
    // 10 = 112. Scales from 13 on take two letters, AA to AZ for 13 to 38 and BA from 39, until
    // AAA begins at 689.
    const struct {
        const char* label;
        PieceValue value;
        int tier;
    } cases[] = {{"2", {2, 1}, 1},      {"2048", {2048, 1}, 11}, {"4K", {4, 2}, 12},      {"2048K", {2048, 2}, 21},
                 {"4M", {4, 3}, 22},    {"4D", {4, 12}, 112},    {"4AA", {4, 13}, 122},   {"4AZ", {4, 38}, 372},
                 {"4BA", {4, 39}, 382}, {"4ZZ", {4, 688}, 6872}, {"8AAA", {8, 689}, 6883}};
    for (const auto& [label, value, tier] : cases) {
        EXPECT_EQ(value.PieceValueString(), label);
        EXPECT_EQ(value.GetTierGlobal(), tier);
        EXPECT_EQ(PieceValue::CreatePieceValueFromGlobalTier(tier), value);
        EXPECT_EQ(PieceValue::GetNext(value), value + 1);
        EXPECT_LT(value, value + 1);
        // Tier 1 is left out because nothing lies below it; stepping down from there stays put, as
        // the check after the loop shows.
        if (tier > 1) EXPECT_EQ(value + 1 - 2, value - 1);
    }
    EXPECT_EQ(PieceValue() - 1, PieceValue());
    // A negative scale has no tier, and -1 reports that.
    EXPECT_EQ(PieceValue(2, -1).GetTierGlobal(), -1);
}

TEST(PieceDefinitionTest, NamesListItsLayersFromOutside) {
    using enum PieceLayerTypes;
    // Layers are added from the inside out, so the last one, Ice, comes first in the name.
    PieceDefinition piece = Made({Merge, Ice}, {64, 2});
    static_cast<PieceLayerIceDef*>(piece.GetLayerDefByType(Ice))->SetHealth(3);
    EXPECT_EQ(piece.GetName(), "Ice_3_Merge_64K");
    // The tracking name leaves out health and number, so pieces that differ only in these are
    // tracked as one.
    EXPECT_EQ(piece.GetNameForTracking(), "IceMerge");
    EXPECT_EQ(Made({}).GetName(), "2");

    PieceLayerBoxMetalDef metal;
    metal.SetHalf(true);
    EXPECT_EQ(metal.GetName(), "BoxMetal_Half_");
    EXPECT_EQ(Made({Chain}).GetName(), "Chain_02");
}

TEST(PieceDefinitionTest, EqualsLooksAtValueAndKinds) {
    using enum PieceLayerTypes;
    EXPECT_TRUE(Made({Merge, Ice}).Equals(Made({Ice, Merge})));
    // The order of the operands matters: two Merge layers match Merge with Ice, but the next line
    // turns the pair round and gets false.
    EXPECT_TRUE(Made({Merge, Merge}).Equals(Made({Merge, Ice})));
    EXPECT_FALSE(Made({Merge, Ice}).Equals(Made({Merge, Merge})));
    EXPECT_FALSE(Made({Merge}).Equals(Made({Merge}, {4, 1})));

    EXPECT_TRUE(Made({Box}).EqualsForGoalsUi(Made({Box}, {4, 1}))) << "only a ball's number counts";
    EXPECT_FALSE(Made({Merge}).EqualsForGoalsUi(Made({Merge}, {4, 1})));
    EXPECT_FALSE(Made({Merge}).EqualsForGoalsUi(Made({Merge, Ice})));
}

TEST(PieceDefinitionTest, ABallKeepsItsNumberOnlyInIceOrACage) {
    using enum PieceLayerTypes;
    // The number beside each piece is how many layers must remain. A Box around a Merge costs it
    // one layer, while a piece without a Merge, or with two of them, keeps what it had.
    const std::pair<PieceDefinition, int> cases[] = {{Made({Merge, Ice}), 2}, {Made({Merge, Cage}), 2},
                                                     {Made({Merge, Box}), 1}, {Made({Merge, Goal, Ice}), 2},
                                                     {Made({Box}), 1},        {Made({Merge, Merge}), 2}};
    // Each piece is taken by value because FIX_MERGE_LAYER changes it and the table is const.
    for (auto [piece, left] : cases) {
        piece.FIX_MERGE_LAYER();
        EXPECT_EQ(piece.GetAmountOfLayers(), left) << piece.GetName();
    }
}

TEST(PieceDefinitionTest, ACopyIsItsOwn) {
    using enum PieceLayerTypes;
    const PieceDefinition piece = Made({Merge, Ice});
    const PieceDefinition copy(-1, piece);
    // Health 0 makes the copy invalid. Were the layers shared between the two, the original would
    // fail its IsOK check below as well. Equals still holds, since it ignores both health and id.
    static_cast<PieceLayerIceDef*>(copy.GetLayerDefByType(Ice))->SetHealth(0);
    EXPECT_TRUE(copy.Equals(piece));
    EXPECT_EQ(copy.Id(), -1);
    EXPECT_FALSE(copy.IsOK());
    EXPECT_TRUE(piece.IsOK());
    EXPECT_FALSE(Made({}).IsOK());
}

TEST(LayerKindsTest, EachIsFoundByItsNumberAndItsName) {
    using enum PieceLayerTypes;
    // This count has to change together with the factory whenever a kind is added or removed.
    EXPECT_EQ(PieceLayerDefsFactory::Kinds().size(), 37);
    for (const auto& [name, kind] : EnumNames<PieceLayerTypes>::kAll) {
        EXPECT_EQ(PieceLayerDefsFactory::CreatePieceLayerDef(kind)->LayerType(), kind) << name;
        EXPECT_EQ(PieceLayerType::GetPieceLayerTypeFromName(name), kind);
    }
    // An unknown number throws instead of giving back a null definition.
    EXPECT_THROW(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes(2006)), std::out_of_range);
    // Names are case sensitive, and one that isn't known becomes Goal instead of being dropped.
    // Order and duplicates survive, so the result lines up with the input index by index.
    EXPECT_EQ(PieceLayerType::GetPieceLayerTypesFromName({"Box", "box", "", "Box"}),
              (std::vector{Box, Goal, Goal, Box}));
}

TEST(LayerKindsTest, ACloneHasWhatTheFileNeverHolds) {
    PieceLayerGoldenDef golden;
    golden.SetCoins(5, 9);
    const auto copy = golden.Clone();
    // The cast to a reference throws if the clone comes back as another type, so this checks the
    // type as well as the coins.
    EXPECT_EQ(dynamic_cast<PieceLayerGoldenDef&>(*copy).MaxCoins(), 9);

    PieceLayerBallEaterDef lock;
    lock.SetAsRoomLock(true);
    lock.BallsToEat().emplace_back(8, 1);
    EXPECT_TRUE(dynamic_cast<PieceLayerBallEaterDef&>(*lock.Clone()).RoomLock());
    EXPECT_TRUE(lock.Clone()->IsOK());
}
