#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/remote_config/RemoteConfigModel.h"
#include "core/remote_config/records/Challenges.h"
#include "core/remote_config/records/SeasonPass.h"
#include "engine/Engine.h"
#include "engine/assets/Terms.h"
#include "services/sdk/Tamberkit.h"
#include "tests/ExpectedProblems.h"

// The sheets that are packaged with the game.

using namespace Tamber::Data::Remote::Config::Model;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
struct GameSheetsTest : testing::Test {
    GameSheetsTest() {
        model.Init({});
        for (int frame = 0; frame < 5; ++frame) engine.Frame(0.02);
    }
    ~GameSheetsTest() override { EXPECT_THAT(problems.lines, IsEmpty()); }

    Engine engine{{.isHeadless = true, .seed = 1}};
    ExpectedProblems problems;
    RemoteConfigModel model;
};
}  // namespace

TEST_F(GameSheetsTest, AllLoadAndAreValid) {
    ASSERT_TRUE(model.Initialised());
    EXPECT_EQ(RecordClass::All().size(), 51u);
    const auto& admin = *Assets::Get<ConfigAdminData>("RemoteConfigModel/ConfigAdminData");
    EXPECT_EQ(admin.GetDefaultSheets().size(), RecordClass::All().size());
    EXPECT_EQ(admin.GetValidator()->ValidateModel(model), Validator::EverythingIsOkMsg);

    for (const std::string& sheet : admin.GetDefaultSheets()) {  // a misspelt column would be passed over in silence
        const RecordClass* records = RecordClass::Find("Tamber.Data.Remote.Config.Model.RCM_" + sheet);
        ASSERT_TRUE(records) << sheet;
        const json::value file = *Assets::ReadJson("RemoteConfigModel/Data/" + sheet);
        for (const json::value& row : file.at(0).at("items").as_array())
            for (const auto& cell : row.as_object())
                EXPECT_TRUE(std::ranges::count(records->columns, std::string_view(cell.key()), &ConfigColumn::name))
                    << sheet << " " << cell.key();
    }
}

TEST_F(GameSheetsTest, NameWhatTheStoreAndTheTextsKnow) {
    for (const RCM_Product* product : model.GetConfigModel<RCM_Product>().All()) {
        EXPECT_TRUE(Terms::Has(product->Name()) && Terms::Has(product->Description())) << product->Id();
        if (product->ProductId().empty()) continue;
        const auto sold = Tamberkit::GetProduct(product->ProductId());
        ASSERT_TRUE(sold) << product->Id();
        EXPECT_FLOAT_EQ(float(sold->localizedPrice), product->Price()) << product->Id();
    }
    for (const RCM_Offer* offer : model.GetConfigModel<RCM_Offer>().All())
        EXPECT_TRUE(Tamberkit::GetProduct(offer->ProductId())) << offer->Id();

    const auto expectTexts = [](const auto& notifications) {
        for (const auto* notification : notifications.All())
            EXPECT_TRUE(Terms::Has(notification->Type())) << notification->Id();
    };
    expectTexts(model.GetConfigModel<RCM_SeasonPassLocalNotifications>());
    expectTexts(model.GetConfigModel<RCM_QuestsLocalNotifications>());
    expectTexts(model.GetConfigModel<RCM_DuelsLocalNotifications>());

    // Coin products have no store id, by which the shop's lists are looked up: all would become the same one.
    for (const RCM_Product* product : model.GetConfigModel<RCM_ProductsSettings>().Find("default")->DefaultShop())
        EXPECT_FALSE(product->ProductId().empty()) << product->Id();
}

// A tier that isn't a chest gives its first reward alone, and one with a special building gives nothing else.
TEST_F(GameSheetsTest, PromiseNoMoreThanTheSeasonPassGives) {
    const auto expectGiven = [](const std::string& tier, const auto& rewards, const std::string& chest, bool isFirst) {
        for (const RCM_SeasonPassReward* reward : rewards) {
            if (reward->Type() != "SpecialBuilding") continue;
            EXPECT_EQ(rewards.size(), 1u) << tier;
            EXPECT_FALSE(reward->SpecialId().empty()) << reward->Id();
        }
        EXPECT_TRUE(rewards.size() == 1 || isFirst || !chest.empty()) << tier;
    };
    const auto* config = model.GetConfigModel<RCM_SeasonPassConfig>().Find("default");
    for (const RCM_SeasonPass* season : config->SeasonPassList()) {
        for (const RCM_SeasonPassRewards* tier : season->Rewards()) {
            const bool isFirst = tier == season->Rewards().front();
            expectGiven(tier->Id(), tier->FreeRewards(), tier->FreeChestType(), isFirst);
            expectGiven(tier->Id(), tier->PremiumRewards(), tier->PremiumChestType(), isFirst);
        }
    }
    for (const RCM_DisabledSeasonPassRewards* bar : config->PreseasonPassRewards())
        expectGiven(bar->Id(), bar->Rewards(), bar->FreeChestType(), false);

    for (const RCM_Product* lastCall : {config->LastCallBankProduct(), config->LastCallNoBankProduct()})
        EXPECT_THAT(lastCall->Name(), HasSubstr("LastCall")) << "by which analytics tells it from the season pass";
}
