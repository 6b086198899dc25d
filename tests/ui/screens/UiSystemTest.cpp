#include "engine/base/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "tests/ui/screens/ScreensFixture.h"

namespace TestScreens {
struct Plain : LoggedScreen {};
struct Popup : LoggedScreen {};
struct SecondPopup : LoggedScreen {};
struct Peek : LoggedScreen {};
struct PeekPopup : LoggedScreen {};
struct Overlay : LoggedScreen {};
struct Kept : LoggedScreen {};
struct KeptPopup : Popup {};
REGISTER_COMPONENT(Plain);
REGISTER_COMPONENT(Popup);
REGISTER_COMPONENT(SecondPopup);
REGISTER_COMPONENT(Peek);
REGISTER_COMPONENT(PeekPopup);
REGISTER_COMPONENT(Overlay);
REGISTER_COMPONENT(Kept);
REGISTER_COMPONENT(KeptPopup);
}  // namespace TestScreens

namespace {
using namespace TestScreens;
using testing::ElementsAre;

constexpr const char* kFade = R"("_transitions": ["ui/transitions/Fade"])";

struct UiSystemTest : ScreensFixture {
    void SetUp() override {
        const std::string fade = kFade, dark = R"(, "_usesBlackAlphaBackground": true)";
        Begin({{"Plain", ""},
               {"Popup", fade + dark},
               {"SecondPopup", fade + dark},
               {"Peek", fade + R"(, "_hiddenByOthers": true)"},
               {"PeekPopup", fade + dark + R"(, "_hiddenByOthers": true)"},
               {"Overlay", fade + R"(, "autoManageInteraction": false)"},
               {"Kept", fade + R"(, "_isCached": true)"},
               {"KeptPopup", fade + dark + R"(, "_isCached": true, "playSounds": false)"}});
    }

    static const UiScreen& Background() {
        return *UiSystem::Instance()->Owner().GetComponentWithin<UiScreenBackground>(SceneObject::Inactive);
    }
};
}  // namespace

TEST_F(UiSystemTest, AScreenComesAndGoesInTheOrderOfItsSteps) {
    UiSystem::ShowScreen<Plain>([](Plain& screen) { screen.SetSortingLayer(5); });
    EXPECT_THAT(TakeLog(), ElementsAre("Plain shown"));

    Popup* popup = UiSystem::ShowScreen<Popup>([](Popup&) { screenLog.push_back("init"); },
                                               [] { screenLog.push_back("has come"); });
    EXPECT_THAT(TakeLog(), ElementsAre("init", "Plain covered", "Popup shown"));
    EXPECT_EQ(UiSystem::GetTopScreen(), popup);
    EXPECT_TRUE(EventSystem::IsBlocked());
    Pass(0.1);
    EXPECT_GT(popup->GetAlpha(), 0);
    EXPECT_LT(popup->GetAlpha(), 1);
    Pass(0.2);
    EXPECT_THAT(TakeLog(), ElementsAre("has come"));
    EXPECT_FALSE(EventSystem::IsBlocked());
    EXPECT_TRUE(Background().IsShown());
    EXPECT_EQ(Background().Owner().SiblingIndex() + 2, popup->Owner().SiblingIndex());  // the shade lies between

    UiSystem::CloseScreen<Popup>([] { screenLog.push_back("is gone"); });
    EXPECT_FALSE(UiSystem::IsTopScreen<Popup>());
    Pass(0.3);
    EXPECT_THAT(TakeLog(), ElementsAre("Popup closed", "Popup hidden", "Popup removed", "Plain focused", "is gone"));
    EXPECT_FALSE(Background().IsShown());
}

TEST_F(UiSystemTest, OneTransitionWaitsForTheOther) {
    UiSystem::ShowScreen<Popup>();
    SecondPopup* second = UiSystem::ShowScreen<SecondPopup>();
    EXPECT_FALSE(second->IsShown());
    UiSystem::CloseScreen<Popup>();
    EXPECT_FALSE(second->IsShown());
    Pass(0.3);
    EXPECT_TRUE(second->IsShown());
}

// Both were asked for before the first had a chance to be seen.
TEST_F(UiSystemTest, AScreenThatIsClosedBeforeItCameIsRemovedAllTheSame) {
    UiSystem::ShowScreen<Popup>();
    UiSystem::ShowScreen<SecondPopup>();
    UiSystem::CloseScreen<SecondPopup>([] { screenLog.push_back("is gone"); });
    TakeLog();
    Pass(0.5);
    EXPECT_THAT(TakeLog(), ElementsAre("SecondPopup hidden", "SecondPopup removed", "Popup focused", "is gone"));
    EXPECT_TRUE(Background().IsShown());
}

TEST_F(UiSystemTest, APeekScreenHidesWhileItIsCovered) {
    UiSystem::ShowScreen<Peek>();
    Pass(0.3);
    UiSystem::ShowScreen<Popup>();
    Pass(0.6);
    EXPECT_FALSE(UiSystem::GetStackedUiScreen<Peek>()->IsShown());
    UiSystem::CloseScreen<Popup>();
    Pass(0.6);
    EXPECT_TRUE(UiSystem::GetStackedUiScreen<Peek>()->IsShown());
    EXPECT_EQ(UiSystem::GetStackedUiScreen<Peek>()->GetAlpha(), 1);

    UiSystem::ShowScreen<Popup>();  // closed while its way out still waits: once more it is called
    UiSystem::ShowScreen<SecondPopup>();
    UiSystem::CloseScreen<Peek>([] { screenLog.push_back("is gone"); });
    Pass(1);
    EXPECT_EQ(std::ranges::count(screenLog, "is gone"), 1);
}

TEST_F(UiSystemTest, ShownAgainAScreenTakesTheOldOnesPlace) {
    const Ref<Popup> first = UiSystem::ShowScreen<Popup>();
    Popup* second = UiSystem::ShowScreen<Popup>();
    EXPECT_EQ(UiSystem::GetStackedUiScreen<Popup>(), first.Get());
    Pass(0.5);
    EXPECT_FALSE(first);
    EXPECT_EQ(UiSystem::GetStackedUiScreen<Popup>(), second);
    EXPECT_TRUE(second->IsShown());
}

TEST_F(UiSystemTest, ACachedScreenComesBackAsItWas) {
    int inits = 0;
    Kept* kept = UiSystem::ShowScreen<Kept>([&](Kept&) { ++inits; });
    Pass(0.3);
    UiSystem::CloseScreen("Kept");
    Pass(0.3);
    EXPECT_EQ(UiSystem::PreloadScreen<Kept>(), kept);
    EXPECT_EQ(UiSystem::ShowScreen<Kept>([&](Kept&) { ++inits; }, {}, true), kept);
    EXPECT_EQ(inits, 1);
    EXPECT_TRUE(kept->IsShown());
    EXPECT_EQ(kept->GetAlpha(), 1);
}

TEST_F(UiSystemTest, AnotherScreenMayStandInForOne) {
    ScreenEntryManager& screens = UiSystem::Instance()->ScreenEntryManager();
    UiScreen* told = nullptr;
    screens.OverrideScreen<Popup, KeptPopup>(2, [&](UiScreen& screen) { told = &screen; });
    Popup* popup = UiSystem::ShowScreen<Popup>();
    EXPECT_TRUE(dynamic_cast<KeptPopup*>(popup));
    EXPECT_EQ(told, popup);
    screens.RemoveOverride<Popup, KeptPopup>();
    EXPECT_EQ(screens.GetScreenName<Popup>(), "Popup");
}

TEST_F(UiSystemTest, WhatAScreenDoesWrongStopsNobody) {
    const Subscription closed = UiSystem::OnScreenClosed().Subscribe([] { throw std::runtime_error("oops"); });
    UiSystem::ShowScreen<Popup>({}, [] { throw std::runtime_error("oops"); });
    Pass(0.3);
    bool isGone = false;
    UiSystem::CloseScreen<Popup>([&] { isGone = true; });
    Pass(0.3);
    EXPECT_TRUE(isGone);
    EXPECT_EQ(problems.size(), 2);
    EXPECT_EQ(UiSystem::ShowScreen<LoggedScreen>(), nullptr);  // there is no such template
}

namespace {
// Opens, closes and taps without rhyme or reason, also from inside the callbacks.
class Meddler {
public:
    void Act() {
        switch (Random::Range(0, 16)) {
            case 0: return Show<Popup>();
            case 1: return Show<SecondPopup>();
            case 2: return Show<Peek>();
            case 3: return Show<PeekPopup>();
            case 4: return Show<Overlay>();
            case 5: return Show<Kept>();
            case 6: return Show<KeptPopup>();
            case 7: return Close<Popup>();
            case 8: return Close<SecondPopup>();
            case 9: return Close<PeekPopup>();
            case 10: return Close<Kept>();
            case 11: return UiSystem::InstantCloseScreen<LoggedScreen>();
            case 12: return UiSystem::HideAllScreensOtherThanRoot();
            case 13: UiSystem::PreloadScreen<Kept>(); return;
            case 14: return UiSystem::RemoveAllScreens();
            default: return Close<LoggedScreen>();
        }
    }

    int shown = 0, closed = 0, removed = 0;

private:
    template <class T>
    void Show() {
        if (UiSystem::Instance()->Stack().size() > 12) return;
        ++shown;
        UiSystem::ShowScreen<T>(
            {},
            [this, isCalled = false]() mutable {
                EXPECT_FALSE(std::exchange(isCalled, true));
                ActMaybe();
            },
            Random::Value() < 0.2f);
    }
    template <class T>
    void Close() {
        if (!UiSystem::IsTopScreen<T>()) return;
        ++closed;
        UiSystem::CloseScreen<T>([this] {
            ++removed;
            ActMaybe();
        });
    }
    void ActMaybe() {
        if (Random::Value() < 0.3f) Act();
    }
};
}  // namespace

// An hour of a player's life.
TEST_F(UiSystemTest, NothingThatHappensLeavesAScreenStuck) {
    UiSystem::ShowScreen<Plain>();
    Meddler meddler;
    const SceneObject& screens = *UiSystem::GetTopScreen()->Owner().Parent();
    for (double time = 0; time < 3600; time = Clock::Now()) {
        for (int i = Random::Range(1, 12); i-- > 0;) {
            meddler.Act();
            if (Random::Value() < 0.5f) Input::Press(0, {Random::Range(0.f, 540.f), Random::Range(0.f, 960.f)});
            if (Random::Value() < 0.7f) Pass(Random::Range(0.f, 0.3f));
            Input::Release(0);
        }
        Pass(8);

        ASSERT_TRUE(UiSystem::Instance()->IsAtRest()) << time;
        ASSERT_FALSE(EventSystem::IsBlocked()) << time;
        ASSERT_EQ(meddler.removed, meddler.closed) << time;
        const auto& stack = UiSystem::Instance()->Stack();
        std::size_t shown = 0;
        for (const SceneObject* object : screens.Children()) {
            const auto* screen = object->GetComponent<LoggedScreen>();
            shown += screen && screen->IsShown();
        }
        std::size_t expected = 0;
        for (const auto& entry : stack) {
            const bool isSeen = entry == stack.back() || !entry->uiScreen->HiddenByOthers();
            ASSERT_EQ(entry->uiScreen->IsShown(), isSeen) << entry->uiScreenName << time;
            expected += isSeen;
        }
        ASSERT_EQ(shown, expected) << time;
        if (stack.empty()) {
            UiSystem::ShowScreen<Plain>();
            continue;
        }
        auto& top = static_cast<LoggedScreen&>(*stack.back()->uiScreen);
        if (top.UsesBlackAlphaBackground()) {
            ASSERT_TRUE(Background().IsShown());
            ASSERT_EQ(Background().GetAlpha(), 1);
        }
        ASSERT_EQ(top.GetAlpha(), 1);
        const int taps = top.taps;
        ASSERT_EQ(Interface::Click(top.Owner().Name() + "Button"), "") << time;
        Pass(0.05);
        ASSERT_EQ(top.taps, taps + 1) << time;
    }
    EXPECT_GT(meddler.closed, 200);
}
