#include "engine/assets/Assets.h"
#include "tests/engine/assets/AssetFolder.h"

static std::vector<std::string> told;

struct TestChapter : DataAsset {
    int page = 1;
    Link<TestChapter> next;
    FIELDS(page, next)

    void OnEnable() override { told.push_back(fmt::format("{} on, next {}", AssetName(), next ? next->page : 0)); }
    void OnDisable() override { told.push_back(AssetName() + " off"); }
};
REGISTER_ASSET(TestChapter);

namespace {
using AssetsTest = AssetFolder;
}  // namespace

TEST_F(AssetsTest, AreSharedAndMayReferToEachOtherInCircles) {
    told.clear();
    Begin({{"book/one.json", R"({"class": "TestChapter", "page": 10, "next": "book/two"})"},
           {"book/two.json", R"({"class": "TestChapter", "page": 20, "next": "book/one"})"}});
    const TestChapter* one = Assets::Get<TestChapter>("book/one");
    ASSERT_TRUE(one && one->next);
    EXPECT_EQ(one->next.Get(), Assets::Get<TestChapter>("book/two"));
    EXPECT_EQ(one->next->next, one);
    End();
    EXPECT_EQ(told, (std::vector<std::string>{"two on, next 10", "one on, next 20", "one off", "two off"}));
    EXPECT_TRUE(problems.empty()) << problems.front();
}

TEST_F(AssetsTest, SayInOneLineWhatIsWrongAndGoOn) {
    Begin({{"cut.json", "{\"class\": \"TestChapter\",\n\"page\": 1,"},
           {"alien.json", R"({"class": "Alien"})"},
           {"odd.json", R"({"class": "TestChapter", "page": "x", "pages": 3, "next": "nowhere"})"}});
    EXPECT_EQ(Assets::Get<TestChapter>("cut"), nullptr);
    EXPECT_EQ(Assets::Get<TestChapter>("alien"), nullptr);
    EXPECT_EQ(Assets::Get<TestChapter>("../../etc/passwd"), nullptr);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Assets::Get<TestChapter>("odd")->page, 1);
    EXPECT_EQ(problems, (std::vector<std::string>{
                            "assets/cut.json: line 2: incomplete JSON",
                            "assets/alien.json: there is no asset class \"Alien\"",
                            "there is no asset \"../../etc/passwd\"",
                            "assets/odd.json: the value of \"page\" doesn't fit and is skipped",
                            "assets/odd.json: the value of \"next\" doesn't fit and is skipped: there is no asset "
                            "\"nowhere\"",
                            "assets/odd.json: there is no field \"pages\"",
                        }));
}

TEST_F(AssetsTest, FindPackagedFilesByEitherName) {
    Begin({{"packages/emoji/1f381.webp", "gift"},
           {"emoji.txt", "1f381 gift\n"},
           {"sounds/b.json", R"({"b": 1})"},
           {"sounds/a/a.json", R"({"a": 1, "c": 2})"}});
    EXPECT_EQ(Assets::ReadText("emoji/gift"), "gift");
    EXPECT_EQ(Assets::FileOf("emoji/1f381", {".png", ".webp"}), Assets::FileOf("emoji/gift", {".webp"}));
    EXPECT_EQ(ToText(Assets::ReadTable("sounds")), R"({"a":1,"c":2,"b":1})");
}
