#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>

#include "core/messages/GlobalGameMessages.h"
#include "core/persistence/PersistentDataHandler.h"
#include "core/services/Logger.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/streams/Broker.h"
#include "tests/ExpectedProblems.h"
#include "tests/FullDisk.h"
#include "tests/TemporaryFolder.h"

namespace {
struct Purse : PersistentBaseData {
    void SetCoins(int coins) { Change(_coins, coins); }
    void InternalReset() override { SetCoins(100); }

    Reactive<int> _coins;
    Reactive<bool> _isOpen;
    Reactive<std::string> _owner;
    std::vector<int> _wins;
    FIELDS(_coins, _isOpen, _owner, _wins)
};

struct Record : JsonComposedPersistentData {
    explicit Record(std::string name = "purse") : JsonComposedPersistentData(std::move(name)) { AddData(_purse); }
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

    Purse _purse;
    FIELDS_OF(JsonComposedPersistentData, _purse)
};

struct PersistenceTest : testing::Test {
    PersistenceTest() { ReadFields(system, *ParseJson(R"({"_firstSaveDealy": 5})")); }

    std::shared_ptr<Record> Load() {
        auto record = std::make_shared<Record>();
        system.AddAndLoadData(record);
        return record;
    }
    void PassSeconds(double seconds) {
        Clock::BeginFrame(seconds);
        system.UpdateSystem();
    }
    std::string FileText(std::string_view name = "_purse_1.2.json") {
        return Files::Read(folder / name).value_or("none");
    }
    void WriteFile(std::string_view text) { Files::Replace(folder / "_purse_1.2.json", text); }

    // Changes the record in every frame, and says on standard output what it held each time the focus was lost.
    void SaveWithoutPause() {
        const auto record = Load();
        PassSeconds(6);
        for (int coins = record->_purse._coins.Get() + 1;; ++coins) {
            record->_purse._wins.assign(2000, coins);
            record->_purse.SetCoins(coins);
            PassSeconds(0.02);
            if (coins % 5) continue;
            system._OnApplicationFocus(false);
            if (write(STDOUT_FILENO, &coins, sizeof coins) < 0) return;
        }
    }

    static std::filesystem::path FolderOr(const std::filesystem::path& own) {
        const char* given = getenv("SAVES");
        return given ? given : own;
    }

    TemporaryFolder folder;
    Engine engine{{.isHeadless = true, .data = FolderOr(folder.path), .seed = 1}};
    PersistenceDataSystem system;
};
}  // namespace

TEST_F(PersistenceTest, WritesWhatChangedOnceTheStartIsOver) {
    auto record = Load();
    system.OnAllSystemsReady();
    PassSeconds(4.9);
    EXPECT_EQ(FileText(), "none");
    PassSeconds(0.2);
    EXPECT_EQ(FileText(), R"({"formatVersion":2,"_purse":{"_coins":{"value":100},"_isOpen":{"value":false},)"
                          R"("_owner":{"value":""},"_wins":[]}})");
    EXPECT_FALSE(record->IsDirty() || record->_purse.IsDirty());

    WriteFile("untouched");
    PassSeconds(1);
    EXPECT_EQ(FileText(), "untouched");

    record->_purse.SetCoins(7);
    EXPECT_TRUE(record->IsDirty());
    PassSeconds(0.02);
    EXPECT_EQ(Load()->_purse._coins.Get(), 7);
}

TEST_F(PersistenceTest, LosingTheFocusWritesAtOnce) {
    Load()->_purse.SetCoins(8);
    system._OnApplicationFocus(true);
    EXPECT_EQ(FileText(), "none");
    system._OnApplicationFocus(false);
    EXPECT_NE(FileText().find(R"("value":8)"), std::string::npos);
}

TEST_F(PersistenceTest, ReadsOlderFormats) {
    struct {
        const char* purse;
        int coins;
        bool isOpen;
        const char* owner;
    } const kCases[] = {
        {R"({"_coins": 12, "_isOpen": true, "_owner": "Ann"})", 12, true, "Ann"},
        {R"({"_coins": "12", "_isOpen": "True", "_owner": 5})", 12, true, "5"},
        {R"({"_coins": {"value": 12}, "_isOpen": {"value": true}, "_owner": {"value": "Ann"}})", 12, true, "Ann"},
        {R"({"_coins": 1.5, "_isOpen": 1, "_owner": null})", 0, false, ""},
        {R"({})", 0, false, ""},
    };
    for (const auto& [purse, coins, isOpen, owner] : kCases) {
        WriteFile(fmt::format(R"({{"_purse": {}}})", purse));
        const auto record = Load();
        EXPECT_EQ(record->_purse._coins.Get(), coins) << purse;
        EXPECT_EQ(record->_purse._isOpen.Get(), isOpen) << purse;
        EXPECT_EQ(record->_purse._owner.Get(), owner) << purse;
    }
}

TEST_F(PersistenceTest, KeepsAndAnnouncesWhatItCantRead) {
    const ExpectedProblems problems;
    std::vector<std::string> announced;
    const auto listening = Broker::On<GlobalGameMessages::BrokenDataMessage>().Subscribe(
        [&](const GlobalGameMessages::BrokenDataMessage& message) { announced.push_back(message.JsonData); });

    const std::string cut = R"({"formatVersion":2,"_purse":{"_coi)";
    WriteFile(cut);
    Load();
    const auto record = Load();  // the same once more
    EXPECT_EQ(record->_purse._coins.Get(), 100);
    EXPECT_FALSE(record->IsDirty());
    system.SaveToFiles();
    EXPECT_EQ(FileText(), cut);

    record->_purse.SetCoins(3);
    system.SaveToFiles();
    EXPECT_NE(FileText().find(R"("value":3)"), std::string::npos);
    EXPECT_EQ(FileText("_purse_1.2.json.broken"), cut);
    EXPECT_EQ(FileText("_purse_1.2.json.broken2"), "none");

    WriteFile("");
    Load();
    EXPECT_EQ(announced, (std::vector<std::string>{cut, cut, "No JSON content found"}));
}

TEST_F(PersistenceTest, KeepsWhatItReadsOnlyInPart) {
    const ExpectedProblems problems;
    const char* const kTexts[] = {
        R"({"formatVersion":2,"_purse":{"_coins":{"value":7},"_owner":{"value":5}}})",
        R"({"formatVersion":2,"_purse":{"_coins":{"value":7},"_wins":[1,"two"]}})",
        R"({"formatVersion":3,"_purse":{"_coins":{"value":7},"_rubies":9}})",
    };
    for (std::size_t i = 0; i < std::size(kTexts); ++i) {
        WriteFile(kTexts[i]);
        const auto record = Load();
        EXPECT_EQ(record->_purse._coins.Get(), 7);
        record->_purse.SetCoins(8);
        system.SaveToFiles();
        EXPECT_EQ(FileText("_purse_1.2.json.broken" + (i ? std::to_string(i + 1) : "")), kTexts[i]);
    }

    // Members that are gone from the game are no loss; neither is a letter cut in half.
    WriteFile(
        "{\"formatVersion\":2,\"_purse\":{\"_coins\":{\"value\":7},\"_old\":1,\"_owner\":{\"value\":\"An\xC3\"}}}");
    const auto record = Load();
    EXPECT_EQ(record->_purse._owner.Get(), "An\xC3");
    EXPECT_EQ(FileText("_purse_1.2.json.broken4"), "none");
}

TEST_F(PersistenceTest, SavesNothingOverWhatItCanNeitherReadNorKeep) {
    const ExpectedProblems problems;
    const std::string name(240, 'x'), file = "_" + name + "_1.2.json";  // too long to end in ".broken"
    Files::Replace(folder / file, "{damaged");
    const auto record = std::make_shared<Record>(name), other = Load();
    system.AddAndLoadData(record);
    record->_purse.SetCoins(1);
    other->_purse.SetCoins(1);
    EXPECT_FALSE(system.SaveToFiles());
    EXPECT_EQ(FileText(file), "{damaged");
    EXPECT_EQ(FileText(), "none") << "it wouldn't fit to the record that stayed";
}

TEST_F(PersistenceTest, AFullDiskLosesNothing) {
    auto record = Load();
    system.OnAllSystemsReady();
    PassSeconds(6);
    const std::string before = FileText();

    const ExpectedProblems problems;
    record->_purse.SetCoins(55);
    {
        const FullDisk fullDisk;
        for (int frame = 0; frame < 150; ++frame) PassSeconds(0.02);
        EXPECT_EQ(FileText(), before);
        const std::size_t errors = problems.lines.size();
        EXPECT_TRUE(errors == 2 || errors == 3) << errors;  // one a second, not one a frame

        // The game loads its scenes anew: a second record of the same file takes over what the first couldn't write.
        record = Load();
        EXPECT_EQ(record->_purse._coins.Get(), 55);
    }
    PassSeconds(1.1);
    EXPECT_EQ(Load()->_purse._coins.Get(), 55);
}

TEST_F(PersistenceTest, ASecondRecordOfAFileFollowsTheFirst) {
    const auto first = Load();
    first->_purse.SetCoins(5);
    const auto second = Load();
    EXPECT_EQ(second->_purse._coins.Get(), 5);

    second->_purse.SetCoins(6);
    first->_purse.SetCoins(1);
    system.SaveToFiles();
    EXPECT_EQ(Load()->_purse._coins.Get(), 6);
}

// It runs itself once more, in a process that it can kill.
TEST_F(PersistenceTest, SurvivesAKillAtAnyMoment) {
    if (getenv("SAVES")) return SaveWithoutPause();
    const TemporaryFolder saves;
    int held = 0;
    for (int round = 0; round < 10; ++round) {
        int output[2];
        ASSERT_EQ(pipe(output), 0);
        const pid_t child = fork();
        if (child == 0) {
            dup2(output[1], STDOUT_FILENO);
            setenv("SAVES", saves.path.c_str(), 1);
            for (const char* shard : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"})
                unsetenv(shard);  // it runs this test alone
            execl("/proc/self/exe", "tests", "--gtest_filter=*SurvivesAKillAtAnyMoment", "--gtest_brief=1", nullptr);
            _exit(1);
        }
        close(output[1]);
        std::string said;
        char buffer[4096];
        const auto read = [&] { return ::read(output[0], buffer, sizeof buffer); };
        for (ssize_t count = read(); count > 0; count = read()) {
            said.append(buffer, std::size_t(count));
            usleep(useconds_t(137 * round));
            kill(child, SIGKILL);
        }
        close(output[0]);
        waitpid(child, nullptr, 0);

        ASSERT_GE(said.size(), sizeof held);
        std::memcpy(&held, said.data() + said.size() - sizeof held, sizeof held);
        Record record;
        ASSERT_TRUE(ReadFields(record, ParseJson(Files::Read(saves / "_purse_1.2.json").value()).value()));
        EXPECT_GE(record._purse._coins.Get(), held);
        EXPECT_EQ(record._purse._wins, std::vector<int>(2000, record._purse._coins.Get()));
    }
    EXPECT_GT(held, 0);
}
