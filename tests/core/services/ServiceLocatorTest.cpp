#include "core/services/ServiceLocator.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "tests/ExpectedProblems.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
std::vector<std::string> systemCalls;

template <int N>
struct FakeSystem : AssetSystem {
    void Init(OnSystemInit onSystemInit) override {
        systemCalls.push_back(fmt::format("init {}", N));
        if (finishesLater)
            finish = [this, onSystemInit] { OnInit(onSystemInit); };
        else
            OnInit(onSystemInit);
    }
    void OnAllSystemsReady() override { Call("ready"); }
    void UpdateSystem() override { Call("update"); }
    void _OnApplicationFocus(bool hasFocus) override { Call(hasFocus ? "focus" : "unfocus"); }
    void OnGameDestroy() override { Call("destroy"); }
    void OnReloadingGame() override { Call("reload"); }
    void Call(std::string_view what) {
        systemCalls.push_back(fmt::format("{} {}", what, N));
        if (fails) throw std::runtime_error("broken");
    }

    bool finishesLater = false, fails = false;
    std::function<void()> finish;
};

struct FakeHolder : Corvex::ServiceHolder {
    std::vector<Corvex::IService*> services;
    std::vector<Corvex::IService*> GetServices() const override { return services; }
};

struct ServiceLocatorTest : testing::Test {
    ServiceLocatorTest() {
        systemCalls.clear();
        second.finishesLater = true;
    }
    ~ServiceLocatorTest() override {
        if (root) root->DestroyNow();
    }
    void Boot() {
        SceneObject& object = SceneObject::Create("Locator");
        object.SetActive(false);
        auto& locator = object.AddComponent<ServiceLocator>();
        object.AddComponent<FakeHolder>().services = {&first, &second, &third};
        const ReadStyle style{.findObject = [&object](std::string_view) { return &object; }};
        ReadFields(locator, json::object{{"_systemHolders", json::array{"."}}}, style);
        object.SetActive(true);
        root = object;
    }
    std::vector<std::string> CallsOf(const std::function<void()>& action) {
        systemCalls.clear();
        action();
        return systemCalls;
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    FakeSystem<1> first;
    FakeSystem<2> second;
    FakeSystem<3> third;
    Ref<SceneObject> root;
};
}  // namespace

TEST_F(ServiceLocatorTest, WaitsForTheLastSystemThenTellsAllInOrder) {
    const ExpectedProblems problems;
    Boot();
    EXPECT_THAT(systemCalls, ElementsAre("init 1", "init 2", "init 3"));
    EXPECT_THAT(CallsOf([&] {
                    engine.Frame(0.02);
                    engine.TellFocus(false);
                }),
                IsEmpty());
    EXPECT_FALSE(ServiceLocator::IsReady());
    EXPECT_THAT(CallsOf(ServiceLocator::ReloadGame), ElementsAre("reload 1", "reload 2", "reload 3"));

    EXPECT_THAT(CallsOf(second.finish), ElementsAre("ready 1", "ready 2", "ready 3"));
    EXPECT_TRUE(ServiceLocator::IsReady());
    EXPECT_THAT(CallsOf([&] { engine.Frame(0.02); }), ElementsAre("update 1", "update 2", "update 3"));

    EXPECT_EQ(ServiceLocator::GetService<FakeSystem<2>>(), &second);
    EXPECT_EQ(ServiceLocator::GetService<AssetSystem>(), nullptr);  // only exact classes
}

TEST_F(ServiceLocatorTest, OneFailingSystemKeepsNobodyElseFromTheirCalls) {
    const ExpectedProblems problems;
    Boot();
    first.fails = true;
    EXPECT_THAT(CallsOf(second.finish), ElementsAre("ready 1", "ready 2", "ready 3"));
    EXPECT_THAT(CallsOf([&] { engine.Frame(0.02); }), ElementsAre("update 1", "update 2", "update 3"));
    EXPECT_THAT(CallsOf([&] { engine.TellFocus(false); }), ElementsAre("unfocus 1", "unfocus 2", "unfocus 3"));
    EXPECT_THAT(CallsOf([&] { root->DestroyNow(); }), ElementsAre("destroy 1", "destroy 2", "destroy 3"));
    EXPECT_FALSE(ServiceLocator::IsReady());
}

TEST_F(ServiceLocatorTest, SaysNothingToSystemsWhenItEndsBeforeTheyAreReady) {
    Boot();
    EXPECT_THAT(CallsOf([&] { root->DestroyNow(); }), IsEmpty());
    EXPECT_THAT(CallsOf(second.finish), IsEmpty());  // an answer that comes too late
}
