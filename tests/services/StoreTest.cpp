#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "services/sdk/Tamberkit.h"
#include "services/sdk/store/PurchaseDelivery.h"
#include "tests/ExpectedProblems.h"
#include "tests/FullDisk.h"
#include "tests/TemporaryFolder.h"

using testing::ElementsAre;

namespace {
struct Purse : JsonComposedPersistentData {
    Purse() : JsonComposedPersistentData("purse") {}
    const FieldTable& SavedFields() override { return FieldsOf(*this); }
    int coins = 0;
    FIELDS_OF(JsonComposedPersistentData, coins)
};

// A run of a small game that sells one coin at a time.
struct Shop : IPurchaseDelegate {
    explicit Shop(const std::filesystem::path& data) : engine({.isHeadless = true, .data = data, .seed = 1}) {
        SceneObject& object = SceneObject::Create("locator");
        object.SetActive(false);
        const ReadStyle style{.findObject = [&](std::string_view) { return &object; }, .findAsset = Assets::Find};
        ReadFields(object.AddComponent<AssetServices>(),
                   *ParseJson(R"({"_assetSystems": ["systems/PersistenceDataSystem"]})"), style);
        ReadFields(object.AddComponent<ServiceLocator>(), *ParseJson(R"({"_systemHolders": ["."]})"), style);
        object.SetActive(true);
        ServiceLocator::GetService<PersistenceDataSystem>()->AddAndLoadData(purse);
        Tamberkit::RegisterPurchaseDelegate(*this);
    }
    ~Shop() override { Tamberkit::UnregisterPurchaseDelegate(*this); }

    Shop& Start() {
        engine.Frame(0.02);
        return *this;
    }
    void Buy(const char* product = "mergeball.coins_1000") {
        Tamberkit::Purchase(product);
        engine.Frame(0.02);
    }

    void OnInitializeSuccess() override { told.push_back("ready"); }
    void OnInitializeFailure(const std::string&) override {}
    void OnPurchaseComplete(const StoreProduct& product) override {
        told.push_back(product.id);
        if (!isKnown) return;
        PurchaseDelivery::Deliver(product, [&] {
            ++purse->coins;
            purse->SetDirty();
        });
    }
    void OnPurchaseFailure(const std::string&, TamberPurchaseFailureReason reason, const std::string&) override {
        told.emplace_back(EnumText(reason));
    }

    Engine engine;
    std::shared_ptr<Purse> purse = std::make_shared<Purse>();
    std::vector<std::string> told;
    bool isKnown = true;  // whether the shop has the product that was bought
};

struct StoreTest : testing::Test {
    TemporaryFolder folder;
};
}  // namespace

TEST_F(StoreTest, ResultsComeLaterAndOneByOne) {
    Shop shop(folder.path);
    shop.Start();
    Tamberkit::Purchase("mergeball.coins_1000");
    Tamberkit::Purchase("mergeball.coins_3000");
    EXPECT_THAT(shop.told, ElementsAre("ready"));
    shop.engine.Frame(0.02);
    EXPECT_THAT(shop.told, ElementsAre("ready", "mergeball.coins_1000", "ExistingPurchasePending"));

    shop.told.clear();
    shop.Buy("mergeball.castle");
    LocalStore::Find()->nextFailure = TamberPurchaseFailureReason::UserCancelled;
    shop.Buy();
    shop.Buy();
    EXPECT_THAT(shop.told, ElementsAre("ProductUnavailable", "UserCancelled", "mergeball.coins_1000"));
    EXPECT_EQ(shop.purse->coins, 2);
    EXPECT_EQ(Tamberkit::GetLocalizedProductPrice("mergeball.coins_1000"), "$1.99");
}

TEST_F(StoreTest, ReceiptsCountOnceAndOnlyAsTheyWereWritten) {
    const Engine engine({.isHeadless = true, .seed = 1});
    const StoreReceipt good = StoreReceipt::Write("coins", "t1");
    StoreReceipt forged = good;
    forged.content.replace(forged.content.find("t1"), 2, "t2");
    using enum TamberPurchaseFailureReason;
    EXPECT_EQ(ReceiptValidator::Check(good, "coins"), std::nullopt);
    EXPECT_EQ(ReceiptValidator::Check(forged, "coins"), SignatureInvalid);
    EXPECT_EQ(ReceiptValidator::Check(good, "castle"), SignatureInvalid);
    EXPECT_EQ(ReceiptValidator::Check({}, "coins"), IAPValidationAbortedEmptyReceipt);
    StoreBook::Open().Close("t1");
    EXPECT_EQ(ReceiptValidator::Check(good, "coins"), DuplicateTransaction);
}

TEST_F(StoreTest, WhatWasPaidComesOnceHoweverOftenTheGameIsKilled) {
    // On a busy machine it takes more of them until the first one buys anything.
    const auto isAnyBought = [&] { return std::filesystem::exists(folder / "_purse_1.2.json"); };
    for (int round = 0; round < 25 || !isAnyBought(); ++round) {
        const pid_t run = fork();
        if (run == 0)
            [&]() noexcept {
                Shop shop(folder.path);
                ualarm(useconds_t(300 + 1'371 * round), 0);  // nobody catches it: the run ends like a killed one
                while (true) shop.Buy();
            }();
        int end = 0;
        waitpid(run, &end, 0);
        ASSERT_EQ(WTERMSIG(end), SIGALRM);
    }
    Shop shop(folder.path);
    shop.Start();
    EXPECT_GT(shop.purse->coins, 0);
    EXPECT_EQ(shop.purse->coins, StoreBook::Open().Count());
    EXPECT_TRUE(StoreBook::Open().OpenReceipts().empty());
}

TEST_F(StoreTest, APurchaseStaysOpenUntilItIsKnownAndSaved) {
    {
        Shop shop(folder.path);
        shop.isKnown = false;
        shop.Buy();
    }
    const ExpectedProblems problems;
    {
        Shop shop(folder.path);
        shop.Start();
        EXPECT_THAT(shop.told, ElementsAre("ready", "mergeball.coins_1000"));
        EXPECT_EQ(shop.purse->coins, 1);

        const FullDisk fullDisk;
        shop.Buy();
        EXPECT_EQ(shop.told.back(), "PurchasingUnavailable") << "the store can't note that it was paid";
    }
    EXPECT_EQ(Shop(folder.path).Start().purse->coins, 1);
}
