#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/TamberlabManager.h"
#include "core/remote_config/records/Events.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "game/boot/GameLoadingSystem.h"
#include "tests/ExpectedProblems.h"
#include "tests/StaticHost.h"
#include "tests/TemporaryFolder.h"

using namespace Tamber::Data::Remote::Config::Model;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
std::string Sheet(std::string_view name, std::string_view rows) {
    return fmt::format(R"([{{"name": "{}", "structure": {{}}, "items": [{}]}}])", name, rows);
}

// A game with a configuration of its own.
struct RemoteConfigTest : testing::Test {
    RemoteConfigTest() {
        Package("SpeedUp", R"({"id": "default", "speedValue": 1})");
        Package("Reward", R"({"id": "coins", "type": "Coins", "amount": 10})");
        Package("PredefinedRewards", R"({"id": "day", "predefinedRewards": ["coins"]})");
        WriteAdminData(host.Address() + "/game");
        certificate.Write(folder / "trusted.pem");
        setenv("SSL_CERT_FILE", (folder / "trusted.pem").c_str(), 1);
    }
    ~RemoteConfigTest() override { unsetenv("SSL_CERT_FILE"); }

    void Write(const std::string& asset, std::string_view text) const {
        std::filesystem::create_directories((folder / "assets" / asset).parent_path());
        Files::Replace(folder / "assets" / asset, text);
    }
    void Package(const std::string& sheet, std::string_view rows) const {
        Write("RemoteConfigModel/Data/" + sheet + ".json", Sheet(sheet, rows));
    }
    void WriteAdminData(std::string_view address) const {
        Write("RemoteConfigModel/ConfigAdminData.json",
              fmt::format(R"({{"class": "ConfigAdminData", "S3Path": "{}", "Version": 3, "Sheets": [
                  {{"ID": "SpeedUp", "LoadByDefault": true}}, {{"ID": "PredefinedRewards", "LoadByDefault": true}},
                  {{"ID": "Reward", "LoadByDefault": true}}, {{"ID": "Offer", "LoadByDefault": false}}]}})",
                          address));
    }
    void Publish(const std::string& sheet, std::string_view rows) {
        host.Put(kCloud + sheet + ".json", Sheet(sheet, rows));
    }
    void PublishIndex(std::string_view speedUp) {
        host.Put(kCloud + "index.json",
                 fmt::format(R"({{"SpeedUp": "{}", "Reward": "1", "PredefinedRewards": "1"}})", speedUp));
    }
    void PublishAll() {
        PublishIndex("1");
        Publish("SpeedUp", R"({"id": "default", "speedValue": 2})");
        Publish("Reward", R"({"id": "coins", "type": "Coins", "amount": 20})");
        Publish("PredefinedRewards", R"({"id": "day", "predefinedRewards": ["coins"]})");
    }

    EngineOptions Options() const {
        return {.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .eventLog = {}, .seed = 1};
    }
    // One start of the game, until its configuration is there.
    void Start() {
        Engine engine(Options());
        RemoteConfigModel model;
        int completions = 0;
        model.Init([&] { ++completions; });
        EXPECT_EQ(completions, 0) << "inside the call";
        for (int frame = 0; frame < 600 && !model.Initialised(); ++frame) engine.Frame(1 / 60.);
        ASSERT_EQ(completions, 1) << "the game hangs in its loading screen";
        const auto* speedUp = model.GetConfigModel<RCM_SpeedUp>().Find("default");
        speed = speedUp ? speedUp->SpeedValue() : 0;
        const auto* day = model.GetConfigModel<RCM_PredefinedRewards>().Find("day");
        coins = day && !day->PredefinedRewards().empty() ? day->PredefinedRewards()[0]->Amount() : 0;
    }

    static inline const std::string kCloud = DEBUG_BUILD ? "/game/dev/3/" : "/game/prod/3/";
    TemporaryFolder folder;
    Certificate certificate;
    StaticHost host{&certificate};
    ExpectedProblems problems;
    float speed = 0;
    int coins = 0;
};
}  // namespace

TEST_F(RemoteConfigTest, FetchesWhatChangedAndNothingElse) {
    PublishAll();
    Start();
    EXPECT_EQ(speed, 2);
    EXPECT_EQ(coins, 20);
    EXPECT_THAT(host.TakeRequests(), ElementsAre(kCloud + "PredefinedRewards.json", kCloud + "Reward.json",
                                                 kCloud + "SpeedUp.json", kCloud + "index.json"));
    Start();
    EXPECT_EQ(speed, 2);
    EXPECT_THAT(host.TakeRequests(), ElementsAre(kCloud + "index.json"));

    PublishIndex("2");
    Publish("SpeedUp", R"({"id": "default", "speedValue": 3})");
    Start();
    EXPECT_EQ(speed, 3);
    EXPECT_THAT(host.TakeRequests(), ElementsAre(kCloud + "SpeedUp.json", kCloud + "index.json"));
}

TEST_F(RemoteConfigTest, BelievesOnlyAHostWithATrustedCertificateForItsName) {
    PublishAll();
    unsetenv("SSL_CERT_FILE");
    Start();
    EXPECT_EQ(speed, 1) << "nobody vouches for the host";

    setenv("SSL_CERT_FILE", (folder / "trusted.pem").c_str(), 1);
    std::string otherName = host.Address() + "/game";
    otherName.replace(otherName.find("localhost"), std::strlen("localhost"), "127.0.0.1");
    WriteAdminData(otherName);
    Start();
    EXPECT_EQ(speed, 1) << "the certificate is another host's";
    EXPECT_THAT(host.TakeRequests(), IsEmpty()) << "nothing is said to a host that isn't believed";

    WriteAdminData(host.Address() + "/game");
    Start();
    EXPECT_EQ(speed, 2);
}

TEST_F(RemoteConfigTest, ASheetThatFailsToArriveIsFetchedAgain) {
    PublishAll();
    host.Remove(kCloud + "SpeedUp.json");
    Start();
    EXPECT_EQ(speed, 1);
    EXPECT_EQ(coins, 20);

    Publish("SpeedUp", "this isn't JSON");
    Start();
    EXPECT_EQ(speed, 1);

    PublishAll();
    host.TakeRequests();
    Start();
    EXPECT_EQ(speed, 2);
    EXPECT_THAT(host.TakeRequests(), ElementsAre(kCloud + "SpeedUp.json", kCloud + "index.json"));
}

TEST_F(RemoteConfigTest, ASheetThatWasDamagedOnTheDeviceIsFetchedAgain) {
    PublishAll();
    Start();
    for (const std::string& damaged : {std::string("[{"), std::string("[]"), Sheet("Reward", "")}) {
        SCOPED_TRACE(damaged);
        Files::Replace(folder / "data/RemoteConfigModel/Cache/3/SpeedUp.json", damaged);
        host.Remove(kCloud + "index.json");
        Start();
        EXPECT_EQ(speed, 1) << "without a net the packaged one counts";
        EXPECT_EQ(coins, 20) << "and the others stay as they were";
        PublishIndex("1");
        Start();
        EXPECT_EQ(speed, 2);
    }
}

TEST_F(RemoteConfigTest, ABadSheetNeverStopsTheStart) {
    PublishAll();
    Publish("SpeedUp", R"({"id": "default", "speedValue": 5}, {"id": "default", "speedValue": 6})");
    Start();
    EXPECT_EQ(speed, 1) << "as it was packaged";
    EXPECT_EQ(coins, 20) << "the others are as new as they can be";

    std::filesystem::remove_all(folder / "data");
    Package("SpeedUp", R"({"id": "default", "speedValue": "fast"})");
    Start();
    EXPECT_EQ(speed, 0) << "left out";
    EXPECT_EQ(coins, 20);
}

TEST_F(RemoteConfigTest, TheLastSheetsThatFittedStayUntilAllNewOnesDo) {
    PublishAll();
    Start();
    EXPECT_EQ(coins, 20);

    Publish("SpeedUp", R"({"id": "default", "speedValue": 3})");
    host.Put(kCloud + "index.json", R"({"SpeedUp": "2", "Reward": "1", "PredefinedRewards": "2"})");
    Publish("PredefinedRewards", R"({"id": "day", "predefinedRewards": ["gems"]})");
    for (int start = 0; start < 2; ++start) {
        Start();
        EXPECT_EQ(coins, 20);
        EXPECT_EQ(speed, 2);
    }
    Publish("PredefinedRewards", R"({"id": "day", "predefinedRewards": ["coins"]})");
    Start();
    EXPECT_EQ(speed, 3);
}

TEST_F(RemoteConfigTest, AHostsOwnPageIsNoSheet) {
    PublishAll();
    for (const char* page : {R"({"error": "busy"})", "[]", R"([{"message": "busy"}])", "<html>Log in</html>"}) {
        host.Put(kCloud + "SpeedUp.json", page);
        Start();
        EXPECT_EQ(speed, 1) << page;
        EXPECT_EQ(coins, 20);
    }
    host.Put(kCloud + "index.json", R"({"error": "busy"})");
    Start();
    PublishAll();
    Start();
    EXPECT_EQ(speed, 2) << "it is still fetched";
}

TEST_F(RemoteConfigTest, StartsWithoutANet) {
    WriteAdminData("http://127.0.0.1:1/nobody");
    Start();
    EXPECT_EQ(coins, 10);

    std::filesystem::remove(folder / "data/RemoteConfigModel/Cache/3/SpeedUp.json");
    Package("SpeedUp", R"({"id": "default", "speedValue": 4})");
    Package("Reward", R"({"id": "coins", "type": "Coins", "amount": 11})");
    Start();
    EXPECT_EQ(speed, 4) << "an update of the game brought a sheet that the cache lacks";
    EXPECT_EQ(coins, 10);

    WriteAdminData("");
    Start();
    EXPECT_EQ(coins, 11) << "without a host nothing is kept that could be old";
}

// --- sheets

TEST(ModelProcessorTest, TakesCellsAsPeopleWriteThem) {
    const auto process = [](std::string_view sheet, std::string_view rows) {
        ModelProcessor::InitConfigModelData();
        EXPECT_EQ(ModelProcessor::ProcessConfigModelData(Sheet(sheet, rows)), "");
        ModelProcessor::ValidateModelReferences();
    };
    const auto amount = [&](std::string_view cell) {
        process("Reward", fmt::format(R"({{"id": "x", "amount": {}}})", cell));
        return ModelProcessor::GetConfigModel<RCM_Reward>().Find("x")->Amount();
    };
    EXPECT_EQ(amount("2.5"), 2);
    EXPECT_EQ(amount("3.5"), 4);
    EXPECT_EQ(amount(R"("-12")"), -12);
    EXPECT_EQ(amount("null"), 0);
    for (const char* cell : {"3000000000", R"("12 coins")", "[1]", "true"})
        EXPECT_THROW(amount(cell), std::runtime_error);

    process("ClearScore", R"({"id": "#a", "mergePoints": "?"}, {"id": "", "mergePoints": 1},
                             {"id": 7, "isAvailable": "TRUE", "comboPoints": 7, "goalsThatScore": [1, "Goal"], "more": 1})");
    const auto scores = ModelProcessor::GetConfigModel<RCM_ClearScore>();
    ASSERT_EQ(scores.All().size(), 1u);
    const RCM_ClearScore& score = *scores.Find("7");
    EXPECT_TRUE(score.IsAvailable());
    EXPECT_THAT(score.ComboPoints(), ElementsAre(7));
    EXPECT_THAT(score.GoalsThatScore(), ElementsAre("1", "Goal"));
    EXPECT_THAT(score.BlockersToIgnoreInScore(), IsEmpty());
    EXPECT_EQ(score.MergePoints(), 0);
}

TEST(ModelProcessorTest, SaysWhatIsWrongWithASheet) {
    const std::pair<std::string, const char*> cases[] = {
        {"", "No data to process"},
        {"null", "Data to process empty or invalid"},
        {"[1]", "ConfigModelItem is not Dictionary<string, object>"},
        {R"([{"name": "Reward", "items": []}])", "ConfigModelItemDictionary does not contain name, structure or items"},
        {R"([{"name": "", "structure": {}, "items": []}])", "ConfigModelItemName is null or empty"},
        {R"([{"name": "Reward", "structure": [], "items": []}])",
         "ConfigModelItemDictionary structure or items are not right type"},
        {Sheet("Gems", ""), "Tamber.Data.Remote.Config.Model.RCM_Gems class is missing"},
        {Sheet("Reward", R"({"id": "#"}, null)"), " missing data in Reward, row 0"},
        {Sheet("Reward", R"({"id": "a"}, {"id": "a"})"), " duplicated item a"},
    };
    for (const auto& [text, error] : cases) EXPECT_EQ(ModelProcessor::ProcessConfigModelData(text), error);
    for (const auto& text : {std::string("{}"), std::string("["), Sheet("Reward", R"({"amount": 1})")})
        EXPECT_THROW(ModelProcessor::ProcessConfigModelData(text), std::runtime_error);
}

TEST(ModelProcessorTest, LinksRecordsWhateverTheOrderOfTheSheets) {
    ModelProcessor::InitConfigModelData();
    ModelProcessor::ProcessConfigModelData(Sheet("Product", R"({"id": "bag", "rewards": ["coins", "gems"]},
                                                               {"id": "box", "rewards": "coins"})"));
    ModelProcessor::ProcessConfigModelData(
        Sheet("CatchTheThief", R"({"id": "a", "normalPackage": "coins"}, {"id": "b"})"));
    ModelProcessor::ProcessConfigModelData(Sheet("Reward", R"({"id": "coins", "amount": 5})"));
    EXPECT_EQ(ModelProcessor::ValidateModelReferences(),
              R"(Missing reference "gems" in Sheet: Product Column: rewards Entry: bag)");

    const RCM_Reward* coins = ModelProcessor::GetConfigModel<RCM_Reward>().Find("coins");
    EXPECT_THAT(ModelProcessor::GetConfigModel<RCM_Product>().Find("box")->Rewards(), ElementsAre(coins));
    const auto thieves = ModelProcessor::GetConfigModel<RCM_CatchTheThief>();
    EXPECT_EQ(thieves.Find("a")->NormalPackage(), coins);
    EXPECT_EQ(thieves.Find("b")->NormalPackage(), nullptr);

    ModelProcessor::InitConfigModelData();
    ModelProcessor::ProcessConfigModelData(Sheet("CatchTheThief", R"({"id": "a", "normalPackage": ""})"));
    EXPECT_THAT(ModelProcessor::ValidateModelReferences(),
                HasSubstr(R"(Missing reference "" in Sheet: CatchTheThief)"));
}

// --- test cohorts

namespace {
struct NeverReady : Corvex::System {
    void Init(OnSystemInit) override {}
};
struct SettingsHolder : Corvex::ServiceHolder {
    std::vector<Corvex::IService*> GetServices() const override {
        return {Assets::Get<GameLoadingSystem>("GameLoadingSystem"),
                Assets::Get<RemoteSettingsSystem>("RemoteSettingsSystem"), &Owner().AddComponent<NeverReady>()};
    }
};
}  // namespace
REGISTER_COMPONENT(NeverReady);
REGISTER_COMPONENT(SettingsHolder);

namespace {
// A game that has other records for players of a test cohort.
struct TestCohortTest : RemoteConfigTest {
    TestCohortTest() {
        Package("SpeedUp", R"({"id": "default", "speedValue": 1}, {"id": "default_fast", "speedValue": 9})");
        Package("ABTestSuffix", kCohorts);
        Write("RemoteConfigModel/ConfigAdminData.json", R"({"class": "ConfigAdminData", "Version": 1, "Sheets": [
            {"ID": "SpeedUp", "LoadByDefault": true}, {"ID": "ABTestSuffix", "LoadByDefault": true}]})");
        Write(
            "settings/TamberlabManager.json",
            R"({"class": "TamberlabManager", "_secondsToStart": 0.5, "_cohorts": ["same"], "_cohortOfNewPlayers": "cohort"})");
        Write("GameLoadingSystem.json", R"({"class": "GameLoadingSystem"})");
        Write("RemoteSettingsSystem.json", R"({"class": "RemoteSettingsSystem"})");
        engine.emplace(Options());
        settings = Assets::Get<RemoteSettingsSystem>("RemoteSettingsSystem");
    }
    void Boot() {
        SceneObject& boot = SceneObject::Create("boot");
        boot.SetActive(false);
        auto& holder = boot.AddComponent<SettingsHolder>();
        ReadFields(boot.AddComponent<ServiceLocator>(), json::object{{"_systemHolders", json::array{"."}}},
                   {.findObject = [&](std::string_view) { return &holder.Owner(); }});
        boot.SetActive(true);
    }
    void PassFrames(int count) {
        for (int frame = 0; frame < count; ++frame) engine->Frame(0.02);
    }
    float Speed() const { return settings->GetConfigModel<RCM_SpeedUp>()->SpeedValue(); }
    static bool NeedsReload() {
        bool isNeeded = true;
        ServiceLocator::GetService<GameLoadingSystem>()->ReloadGameIfNeeded(EInitialState::City,
                                                                            [&] { isNeeded = false; });
        return isNeeded;
    }

    static constexpr std::string_view kCohorts =
        R"({"id": "cohort", "suffix": "_fast"}, {"id": "same", "suffix": "_fast"})";
    std::optional<Engine> engine;
    RemoteSettingsSystem* settings;
};
}  // namespace

TEST_F(TestCohortTest, ItsPlayersGetItsRecords) {
    const auto broken =
        settings->OnRemoteSettingsUpdated().Subscribe([] { throw std::runtime_error("it must not stop the start"); });
    Boot();
    PassFrames(5);
    EXPECT_TRUE(settings->IsReady());
    EXPECT_EQ(Speed(), 1);
    EXPECT_FALSE(NeedsReload());

    PassFrames(30);
    EXPECT_EQ(settings->CurrentSuffix(), "_fast");
    EXPECT_EQ(Speed(), 9);
    EXPECT_TRUE(NeedsReload());
    EXPECT_EQ(settings->GetConfigModel<RCM_SpeedUp>("nothing"), nullptr);

    bool hasJoined = true;
    settings->DEBUG().SetAbTest("", [&](bool joined) { hasJoined = joined; });
    PassFrames(1);
    EXPECT_TRUE(hasJoined);
    EXPECT_EQ(Speed(), 1) << "out of all cohorts";
}

TEST_F(TestCohortTest, WhoIsInOneAlreadyStartsAtOnce) {
    TamberlabManager::JoinCluster("same", [](bool) {});
    PassFrames(1);
    Boot();
    ModelProcessor::ProcessConfigModelData(Sheet("ABTestSuffix", kCohorts));  // others are still on their way
    settings->RefreshAbTest();
    PassFrames(35);
    EXPECT_EQ(Speed(), 9);
    EXPECT_FALSE(NeedsReload());
}
