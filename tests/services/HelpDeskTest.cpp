#include <gmock/gmock.h>

#include "engine/assets/Files.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "services/help_desk/HelpDesk.h"
#include "services/help_desk/HelpshiftService.h"
#include "tests/FullDisk.h"
#include "tests/RunningGame.h"

namespace {
struct HelpDeskTest : testing::Test {
    HelpDeskTest() {
        ServiceLocator::GetService<HelpshiftService>()->ShowConversation();
        game.PassSeconds(0.5);
    }
    void Ask(const char* question) {
        EXPECT_EQ(Interface::Click("Question"), "");
        game.PassSeconds(0.1);
        Input::Type(question);
        game.PassSeconds(0.1);
        EXPECT_EQ(Interface::Click("SendButton"), "");
        game.PassSeconds(0.1);
    }
    static std::vector<json::value> Questions() {
        std::vector<json::value> questions;
        if (!std::filesystem::exists(HelpDesk::Folder())) return questions;
        for (const auto& file : std::filesystem::directory_iterator(HelpDesk::Folder()))
            if (file.path().extension() == ".json") questions.push_back(*ParseJson(*Files::Read(file.path())));
        return questions;
    }

    RunningGame game;
};
}  // namespace

TEST_F(HelpDeskTest, KeepsAQuestionWithAllThatHelpersNeed) {
    EXPECT_NE(Interface::Click("SendButton"), "") << "nothing is asked yet";
    Ask("Where is my pig?");
    const auto questions = Questions();
    ASSERT_EQ(questions.size(), 1u);
    const json::value& asked = questions.front();
    EXPECT_EQ(asked.at("question"), "Where is my pig?");
    EXPECT_EQ(asked.at("desk").at("platformId"), "tamber_platform_38570618396813952-e5ac04f18b6e2c9");
    EXPECT_EQ(asked.at("conversation").at("enableFullPrivacy"), "yes");

    const json::value& fields = asked.at("conversation").at("customIssueFields");
    const auto field = [&](const char* key) {
        const json::value& field = fields.at(key);
        return fmt::format("{} {}", field.at("type").as_string().c_str(), field.at("value").as_string().c_str());
    };
    EXPECT_EQ(field("nakamaid"), "sl undefined");
    EXPECT_EQ(field("purchasesMade"), "n 0");
    EXPECT_EQ(field("level"), "n 1");
    EXPECT_GT(field("tamberkitid").size(), 10u);
    const auto data = ParseJson(fields.at("memoryplayerdata0").at("value").as_string());
    EXPECT_TRUE(data && data->as_object().contains("playerData"));
    EXPECT_NE(Interface::Click("SendButton"), "") << "it would be sent twice";
}

TEST_F(HelpDeskTest, LetsThePlayerTryAgainWhenTheDiskIsFull) {
    {
        const FullDisk fullDisk;
        Ask("Where is my pig?");
        EXPECT_TRUE(Questions().empty());
    }
    EXPECT_EQ(Interface::Click("SendButton"), "");
    game.PassSeconds(0.1);
    EXPECT_EQ(Questions().size(), 1u);
}
