#include <gtest/gtest.h>

#include "core/util/pools/AssetComponentPool.h"
#include "core/util/pools/ListPool.h"
#include "core/util/pools/ObjectPoolsContainer.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

namespace {
struct Spark : Component {
    FIELDS()
};
REGISTER_COMPONENT(Spark);

struct PoolsTest : testing::Test {
    PoolsTest() {
        Files::Replace(folder / "assets/Spark.json",
                       fmt::format(R"({{"name": "Spark", "components": [{{"type": "{}"}}]}})", TypeName<Spark>()));
        engine.emplace(
            EngineOptions{.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .seed = 1});
        parent = SceneObject::Create("parent");
    }
    Ref<SceneObject> Spawn() {
        const auto task = pools.SpawnSceneObject("Spark", Vec3(1));
        Frames(3);
        return task.Result();
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) engine->Frame(0.1);
    }

    TemporaryFolder folder;
    std::optional<Engine> engine;
    Ref<SceneObject> parent;
    ObjectPoolsContainer pools;
};
}  // namespace

TEST_F(PoolsTest, ComponentsComeBackLastInFirstOut) {
    AssetComponentPool<Spark> pool({"Spark"}, parent.Get(), true);
    Spark& first = pool.GetObject(*parent);
    Spark& second = pool.GetObject(*parent);
    const Ref<Spark> held = first;
    pool.ReleaseObject(second);
    pool.ReleaseObject(first);
    pool.ReleaseObject(first);  // twice
    EXPECT_FALSE(held);
    EXPECT_FALSE(first.Owner().IsActive());
    EXPECT_EQ(&pool.GetObject(*parent), &first);
    EXPECT_EQ(&pool.GetObject(*parent), &second);
    EXPECT_NE(&pool.GetObject(*parent), &first);

    ComponentPool<Spark> unpooled(*pool.Template(), 5, parent.Get(), false);
    const Ref<Spark> single = unpooled.GetObject(*parent);
    unpooled.ReleaseObject(*single);
    EXPECT_FALSE(single);
    pool.Release();
    EXPECT_EQ(pool.Template(), nullptr);
}

TEST_F(PoolsTest, ObjectsComeBackAtOnceLaterOrAllTogether) {
    pools.CreateObjectPool({"Spark"}, 3, *parent);
    const Ref<SceneObject> spark = Spawn();
    SceneObject& pool = *spark->Parent();
    EXPECT_EQ(pool.Name(), "PoolOfSpark");
    EXPECT_EQ(pool.Children().size(), 3u);
    EXPECT_EQ(spark->Position(), Vec3(1));

    pools.ReleaseSceneObject(spark, 1.5f);
    Frames(10);
    EXPECT_TRUE(spark && spark->IsActive());
    Frames(10);
    EXPECT_FALSE(spark);

    const Ref<SceneObject> delayed = Spawn();
    pools.ReleaseSceneObject(delayed, 1.5f);
    const Ref<SceneObject> late = Spawn();
    SceneObject& lateObject = *late;
    pools.ReleaseAllIntances();
    EXPECT_FALSE(delayed || late);

    // Whoever gives back late, when all had been taken back, doesn't take it from its next user.
    pools.ReleaseSceneObject(lateObject);
    const Ref<SceneObject> next = Spawn(), other = Spawn();
    EXPECT_NE(next, other);
    pools.ReleaseSceneObject(late);
    Frames(20);
    EXPECT_TRUE(next && other);
}

TEST_F(PoolsTest, WhatNoPoolKnowsIsAnError) {
    const ExpectedProblems problems;
    EXPECT_THROW(Spawn(), std::out_of_range);
    EXPECT_THROW(pools.ReleaseSceneObject(parent), std::out_of_range);
    pools.CreateObjectPool({"Nothing"}, 1, *parent);
    const auto task = pools.SpawnSceneObject("Nothing", Vec3(0));
    Frames(3);
    EXPECT_THROW(task.Result(), std::runtime_error);
}

TEST_F(PoolsTest, ListsStayUntilTheyAreTakenBack) {
    ListPool<int> lists;
    std::vector<int>& first = lists.GetQueryResultList();
    first = {1, 2};
    EXPECT_NE(&lists.GetQueryResultList(), &first);
    lists.UpdateResultSizeAndClear();
    EXPECT_EQ(first.size(), 2u);
    EXPECT_EQ(&lists.GetQueryResultList(), &first);
    EXPECT_TRUE(first.empty());
}
