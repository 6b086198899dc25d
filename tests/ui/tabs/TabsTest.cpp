/*
 * Tests tabs, an icon choice and list scrolling by building small UI scenes from JSON and running
 * them frame by frame. The tab fixture instantiates a strip, and its tests drive it through clicks
 * and swipes, then read the row's position and the active pages back as one short string. Motion
 * needs frames to pass, so each input is followed by enough of them before the result is checked.
 */
#include "ui/tabs/UITabs.h"

#include "engine/assets/Template.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/assets/AssetFolder.h"
#include "ui/parts/IconManager.h"
#include "ui/parts/ScreenParts.h"

namespace {
// Three pages of 400 units side by side, each with its button.
struct TabsTest : AssetFolder {
    TabsTest() {
        std::string buttons, pages;
        // The digit serves as name suffix and coordinate: '2' gives "Tab2" at x = 2e2, or 200, so
        // buttons 90 wide stand 100 apart. Each button ends in a comma because Highlight follows
        // it in the list, while pages put the comma in front, leaving none after the last.
        for (const char page : {'0', '1', '2'}) {
            buttons += fmt::format(R"({{"name": "Tab{0}", "components": [
                {{"type": "RectTransform", "sizeDelta": [90, 40], "anchoredPosition": [{0}e2, 0]}},
                {{"type": "Button"}}, {{"type": "UITabButton", "selectButton": "."}}]}},)",
                                   page);
            pages += fmt::format(R"({}{{"name": "Page{}", "components": [
                {{"type": "RectTransform", "sizeDelta": [400, 400]}}]}})",
                                 page == '0' ? "" : ",", page);
        }
        Begin({{"Strip.json", R"({"name": "Strip", "components": [
            {"type": "RectTransform"}, {"type": "Canvas"},
            {"type": "UITabController", "_uiTabGroup": "/", "_selectedBackground": "Highlight"},
            {"type": "UITabGroup", "_uiTabController": "/", "_tabButtons": ["Tab0", "Tab1", "Tab2"],
             "_tabContent": ["Pages/Page0", "Pages/Page1", "Pages/Page2"], "_defaultSelectedButton": "Tab1"}],
            "children": [)" + buttons +
                                  R"({"name": "Highlight", "components": [
                {"type": "RectTransform", "sizeDelta": [10, 20]}]},
                {"name": "Pages", "children": [)" +
                                  pages + "]}]}"}});
        strip = &Assets::Get<Template>("Strip")->Instantiate();
        Frames(2);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
    }

    // Where the row stands, and which pages are there.
    std::string State() const {
        // "-400:-1-" means the row is 400 to the left and only page 1 is active. Rounding hides
        // errors below half a unit, but -0.3 would print as "-0" and not match "0".
        const SceneObject& pages = *strip->Find("Pages");
        std::string state = fmt::format("{:.0f}:", pages.LocalPosition().x);
        for (const SceneObject* page : pages.Children()) state += page->IsActiveSelf() ? page->Name().back() : '-';
        return state;
    }
    UITabController& Controller() const { return *strip->GetComponent<UITabController>(); }

    SceneObject* strip = nullptr;
};

TEST_F(TabsTest, SlideToThePageThatIsTappedOrFlickedTo) {
    EXPECT_EQ(State(), "-400:-1-");  // the first one stands there at once

    strip->Find("Tab2")->GetComponent<Button>()->Click();
    Frame();
    // One frame in, the slide is still under way and all three pages are active, even page 0,
    // which isn't on the path from 1 to 2.
    EXPECT_NE(State(), "-800:--2");
    EXPECT_TRUE(State().ends_with("012"));
    Frames(40);
    EXPECT_EQ(State(), "-800:--2");

    // Each flick starts from the page the last one left. The first is as long as (1, 0) but mostly
    // vertical, and page 2 stays; positive x then goes back a page, and at page 0 it changes
    // nothing.
    const std::pair<Vec2, std::string> flicks[] = {
        {{0.6f, 0.8f}, "-800:--2"}, {{1, 0}, "-400:-1-"}, {{5, 0}, "0:0--"}, {{1, 0}, "0:0--"}, {{-1, 0}, "-400:-1-"}};
    for (const auto& [flick, state] : flicks) {
        Controller().OnSwipeDelta(flick);
        Frames(40);
        EXPECT_EQ(State(), state);
    }
    // The highlight is held to a hundredth of a unit, so it gets more time to settle. It starts 10
    // wide and must take on the tab's 90.
    Frames(60);
    EXPECT_NEAR(strip->Find("Highlight")->Position().x, strip->Find("Tab1")->Position().x, 0.01f);
    EXPECT_FLOAT_EQ(strip->Find("Highlight")->GetComponent<RectTransform>()->Size().x, 90);
}

TEST_F(TabsTest, ShownAgainTheyStandWhereTheyWere) {
    Controller().OnSwipeDelta({1, 0});
    // Far fewer frames than the 40 given to a slide elsewhere. After Reset and Show, a single
    // frame must put the row at page 0 with the other pages off.
    Frames(3);
    Controller().Reset();
    Controller().Show();
    Frame();
    EXPECT_EQ(State(), "0:0--");
}

TEST(IconManagerTest, TheHighestSetShows) {
    IconManager icons;
    EXPECT_EQ(icons.GetCurrentIconId(), "");
    icons.SetIconId("a", 1);
    icons.SetIconId("b", 5);
    EXPECT_EQ(icons.GetCurrentIconId(), "b");
    // Removing the higher entry must bring back "a", so lower ones have to be kept while they are
    // outranked.
    icons.RemoveIconId("b");
    EXPECT_EQ(icons.GetCurrentIconId(), "a");
}

struct ListTest : AssetFolder {};

TEST_F(ListTest, AnItemIsScrolledToTheMiddle) {
    Begin({{"Screen.json", R"({"name": "Screen", "components": [{"type": "Canvas"}], "children": [{"name": "View",
        "components": [{"type": "RectTransform", "sizeDelta": [400, 400]},
                       {"type": "ScrollRect", "content": "./Content"},
                       {"type": "ScrollRectEnsureVisible", "_maskTransform": "."}],
        "children": [{"name": "Content", "components": [
            {"type": "RectTransform", "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1],
             "sizeDelta": [400, 2000]}],
            "children": [{"name": "Item", "components": [
                {"type": "RectTransform", "sizeDelta": [100, 100], "anchoredPosition": [50, -100]}]}]}]}]})"}});
    SceneObject& view = *Assets::Get<Template>("Screen")->Instantiate().Find("View");
    Frame();
    auto& item = *view.Find("Content/Item")->GetComponent<RectTransform>();
    auto& window = *view.GetComponent<RectTransform>();
    int calls = 0;
    // Zero seconds and a timed scroll must end in the same place, each calling back once.
    for (const float seconds : {0.f, 0.2f}) {
        // Back to the start, or the second pass would begin with the item already centred and
        // prove nothing.
        view.Find("Content")->GetComponent<RectTransform>()->anchoredPosition = Vec2(0);
        Frame();
        view.GetComponent<ScrollRectEnsureVisible>()->CenterOnItem(item, seconds, Ease::Linear, Vec2(0),
                                                                   [&] { ++calls; });
        for (int i = 0; i < 20; ++i) Frame();
        EXPECT_NEAR(item.Center().y, window.Center().y, 0.01f);
        EXPECT_GT(std::abs(item.Center().x - window.Center().x), 0.1f);  // it scrolls up and down alone
    }
    EXPECT_EQ(calls, 2);
}
}  // namespace
