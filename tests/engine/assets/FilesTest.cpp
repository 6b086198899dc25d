#include <sys/stat.h>
#include <sys/wait.h>

#include <csignal>
#include <fstream>

#include "engine/assets/Preferences.h"
#include "tests/FullDisk.h"
#include "tests/engine/assets/AssetFolder.h"

namespace {
using FilesTest = AssetFolder;

std::string ReadRaw(const std::filesystem::path& file) { return Files::Read(file).value_or("none"); }
}  // namespace

TEST_F(FilesTest, AKillLeavesTheOldTextOrTheNewOne) {
    const auto file = folder / "save.json";
    const std::string texts[] = {std::string(300'000, 'a'), std::string(200'000, 'b')};
    Files::Replace(file, texts[0]);
    for (int round = 0; round < 40; ++round) {
        const pid_t writer = fork();
        if (writer == 0)
            [&]() noexcept {
                for (int i = 0;; ++i) Files::Replace(file, texts[i % 2]);
            }();
        usleep(500 + round * 211);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        const std::string found = ReadRaw(file);
        ASSERT_TRUE(found == texts[0] || found == texts[1]) << found.size();
    }
}

TEST_F(FilesTest, AKillLeavesFilesThatBelongTogetherAlike) {
    Files::Open(folder / "data");
    const auto textsAt = [&](int time) {
        std::vector<Files::NewText> texts;
        for (const char* name : {"purse", "city", "season"})
            texts.push_back({folder / "data" / name, std::string(20'000, char('a' + time % 26))});
        return texts;
    };
    Files::ReplaceTogether(textsAt(0));
    for (int round = 0; round < 40; ++round) {
        const pid_t writer = fork();
        if (writer == 0)
            [&]() noexcept {
                for (int i = round;; ++i) Files::ReplaceTogether(textsAt(i));
            }();
        usleep(500 + round * 211);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        Files::Open(folder / "data");
        const std::string purse = ReadRaw(folder / "data/purse");
        ASSERT_EQ(purse.size(), 20'000u);
        for (const char* other : {"city", "season"}) ASSERT_EQ(ReadRaw(folder / "data" / other), purse);
    }
}

// A disk may refuse to put files that belong together in place, and then take a newer text of one of them.
TEST_F(FilesTest, NoOlderTextComesOverANewerOne) {
    Files::Replace(folder / "data/ready.txt", "city\n");
    Files::Replace(folder / "data/city.ready", "older");
    Files::Replace(folder / "data/city", "newer");
    Files::Open(folder / "data");
    EXPECT_EQ(ReadRaw(folder / "data/city"), "newer");
}

TEST_F(FilesTest, AFullDiskLeavesTheOldTextAndIsReported) {
    const auto file = folder / "save.json";
    Files::Replace(file, "old");
    bool isReported = false;
    try {
        const FullDisk fullDisk;
        Files::Replace(file, std::string(100, 'x'));
    } catch (const std::system_error&) {
        isReported = true;
    }
    EXPECT_TRUE(isReported);
    EXPECT_EQ(ReadRaw(file), "old");
}

TEST_F(FilesTest, TwoGamesCantShareTheirData) {
    Begin({{"a.json", "{}"}});
    const pid_t second = fork();
    if (second == 0) {
        try {
            Files::Open(folder / "data");
        } catch (const std::runtime_error&) {
            _exit(7);
        }
        _exit(0);
    }
    int status = 0;
    waitpid(second, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 7);
}

TEST_F(FilesTest, PreferencesStayAndSecretsAreTheirOwners) {
    Begin({});
    Preferences::SetText("CITY_SAVE", "{\"a\": 1}");
    Preferences::SetInt("Environment", 2);
    Preferences::SetSecret("token", "hidden");
    EXPECT_EQ(ReadRaw(folder / "data/preferences.json"), "none");
    Frame();
    EXPECT_EQ(ReadRaw(folder / "data/preferences.json"), R"({"CITY_SAVE":"{\"a\": 1}","Environment":2})");
    struct stat secrets {};
    ASSERT_EQ(stat((folder / "data/secrets.json").c_str(), &secrets), 0);
    EXPECT_EQ(secrets.st_mode & 0777, 0600u);

    Preferences::Delete("CITY_SAVE");
    Begin({});
    EXPECT_EQ(Preferences::GetText("CITY_SAVE", "nothing") + Preferences::GetSecret("token"), "nothinghidden");
    EXPECT_EQ(Preferences::GetInt("Environment", 1), 2);
}

TEST_F(FilesTest, UnreadablePreferencesAreKeptBeside) {
    Files::Replace(folder / "data/preferences.json", "{\"Environment\": 2");
    Files::Replace(folder / "assets/a.json", "{}");
    Begin({});
    ASSERT_EQ(problems.size(), 1u);
    EXPECT_THAT(problems.front(), testing::EndsWith("line 1: incomplete JSON. It is kept as preferences.json.broken"));
    EXPECT_EQ(Preferences::GetInt("Environment", 1), 1);
    Preferences::SetInt("Environment", 3);
    Frame();
    EXPECT_EQ(ReadRaw(folder / "data/preferences.json"), "{\"Environment\":3}");
    EXPECT_EQ(ReadRaw(folder / "data/preferences.json.broken"), "{\"Environment\": 2");
}

TEST_F(FilesTest, PreferencesAreTriedAgainUntilTheDiskHasThem) {
    Begin({{"a.json", "{}"}});
    const auto file = folder / "data/preferences.json";
    std::filesystem::create_directories(file);  // nothing can replace a folder
    Preferences::SetInt("Environment", 2);
    Frame();
    EXPECT_EQ(problems.size(), 1u);
    std::filesystem::remove(file);
    for (int i = 0; i < 62; ++i) Frame();
    EXPECT_EQ(ReadRaw(file), "{\"Environment\":2}");
    EXPECT_EQ(problems.size(), 1u);
}
