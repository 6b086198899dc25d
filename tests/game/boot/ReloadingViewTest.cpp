#include "game/boot/ReloadingView.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Template.h"
#include "engine/ui/graphics/Label.h"

namespace {
struct ReloadingViewTest : testing::Test {
    ReloadingViewTest() { PassSeconds(0.1); }
    void PassSeconds(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.02) engine.Frame(0.02);
    }
    std::string Percentage() const { return overlay.Find("Bar/Root/Progress/Text")->GetComponent<Label>()->text; }
    std::string Tip() const { return overlay.Find("Bar/Root/Tip")->GetComponent<Label>()->text; }
    ReloadingView::Callback Count() {
        return [this] { ++answers; };
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& overlay = Assets::Get<Template>("widgets/loading/LoadingOverlay")->Instantiate();
    int answers = 0;
};
}  // namespace

TEST_F(ReloadingViewTest, TheBarGoesOnlyForward) {
    ReloadingView::UpdateProgress(0.9f);  // nobody sees it yet
    ReloadingView::Show(Count(), false, false, true);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Percentage(), "0%");
    PassSeconds(1);
    const int byItself = std::stoi(Percentage());
    EXPECT_TRUE(byItself >= 20 && byItself < 23) << byItself;
    for (const auto& [progress, shown] : {std::pair(0.5f, "50%"), {0.3f, "50%"}, {0.599f, "59%"}, {1.5f, "100%"}}) {
        ReloadingView::UpdateProgress(progress);
        EXPECT_EQ(Percentage(), shown);
    }
    ReloadingView::Hide(Count(), false, 0.1f);
    PassSeconds(0.2);
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(overlay.Find("Bar")->IsActive());
    PassSeconds(0.2);
    EXPECT_EQ(answers, 2);
    EXPECT_FALSE(overlay.Find("Bar")->IsActive());
}

TEST_F(ReloadingViewTest, EveryTipComesBeforeAnyComesAgain) {
    ReloadingView::Show({}, false, false, true);
    std::vector<std::string> tips{Tip()};
    for (int i = 0; i < 5 * 2 * 50; ++i) {
        engine.Frame(0.02);
        if (Tip() != tips.back()) tips.push_back(Tip());
    }
    ASSERT_GE(tips.size(), 5u);
    tips.resize(5);
    std::sort(tips.begin(), tips.end());
    EXPECT_EQ(std::unique(tips.begin(), tips.end()), tips.end());
}

TEST_F(ReloadingViewTest, AnswersOnceForEachPart) {
    ReloadingView::Show(Count(), true, false, false);
    ReloadingView::Hide(Count(), true, 0);
    PassSeconds(1);
    EXPECT_EQ(answers, 0);

    ReloadingView::Show(Count(), true, true, true);
    EXPECT_EQ(answers, 1);
    PassSeconds(0.5);
    EXPECT_EQ(answers, 2);
    ReloadingView::Hide(Count(), true, 0);
    PassSeconds(0.5);
    EXPECT_EQ(answers, 4);
    EXPECT_FALSE(overlay.Find("Spinner/Content")->IsActive());
}
