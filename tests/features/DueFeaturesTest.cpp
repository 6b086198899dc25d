#include <random>
#include <set>

#include "city/CityController.h"
#include "city/state/CityState.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "features/season/quests/QuestsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/ads/AdsSystem.h"
#include "tests/RunningGame.h"
#include "tutorials/TutorialSystem.h"
#include "ui/main_screen/IdleMainScreenCommandQueue.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
// Somebody who plays now and then, and each time finds waiting for him whatever came due: levels to be celebrated, a
// season that begins, calls or ends, a new or a full pig, the day's bonus, quests, offers. He answers each of them in
// any way, and always ends on a main screen that is his.
class Visitor {
public:
    explicit Visitor(unsigned seed) : _random(seed) {}

    void LiveThrough(int evenings) {
        for (int evening = 0; evening < evenings && !testing::Test::HasFailure(); ++evening) {
            _game = std::make_unique<RunningGame>(_folder.path, _now);
            if (evening == 0) ComeFar();
            SpendEvening();
            if (Chance(0.5)) _game->Quit();  // else the game is killed
            _game.reset();
            _now += Chance(0.5) ? Draw(1, 20) * 3600 : Draw(1, 15) * 86400;
        }
    }
    const std::set<std::string>& Seen() const { return _seen; }

private:
    int Draw(int least, int most) { return std::uniform_int_distribution(least, most)(_random); }
    bool Chance(double share) { return std::uniform_real_distribution<>(0, 1)(_random) < share; }

    template <class T>
    static T& Find() {
        return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<T>();
    }
    static MainScreen* Main() { return UiSystem::GetStackedUiScreen<MainScreen>(); }

    // --- what he does

    // On his first evening all of them are due at once.
    void ComeFar() {
        const int level = Draw(20, 30);
        _game->Player().PlayerProgressionData().SetCurrentLevel(level);
        CityState city;
        city.SetGameLevel(level);
        city.SetPeople(4);
        city.Save(false);
        _game->PassSeconds(1);
        if (Chance(0.5)) ServiceLocator::GetService<RemoteSettingsSystem>()->DEBUG().SetAbTest("_generous");
        _game->PassSeconds(0.5);
        _game->Quit();
        _game.reset();
        _game = std::make_unique<RunningGame>(_folder.path, _now);
        Find<QuestsFeature>().DEBUG_CompleteQuest(0);
    }

    void SpendEvening() {
        const Subscription watching =
            UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) { OnScreen(*screen); });
        AdvanceQuests();
        Settle();
        for (int level = Draw(0, 2); level > 0 && !testing::Test::HasFailure(); --level) {
            Earn();
            Main()->ExecuteCommandQueue(0.1f);
            Settle();
        }
        if (!testing::Test::HasFailure()) LookAround();
        Earn();
        _game->PassSeconds(1);
    }

    void Earn() {
        auto& progress = _game->Player().PlayerProgressionData();
        progress.SetCurrentLevel(progress.CurrentLevel() + 1);
        auto& season = *ServiceLocator::GetService<SeasonPassSystem>();
        season.AddStar(Draw(1, 3), {});
        if (season.IsSeasonPassAvailable() && Chance(0.5)) season.ForceRewardMilestone(Draw(0, 16));
        Find<PiggyBankFeature>().AddCoins(Draw(0, 300));
        Find<PiggyBankFeature>().Data().SetGamesPlayed(Draw(0, 10));
        AdvanceQuests();
    }
    void AdvanceQuests() {
        if (Chance(0.6)) Find<QuestsFeature>().DEBUG_AdvanceInQuest(Draw(0, 4), Draw(1, 12));
    }

    void LookAround() {
        GoTo("Shop");
        GoTo("Events");
        const auto events = ButtonsOf(*UiSystem::GetTopScreen());
        if (!events.empty() && Chance(0.5))
            GoTo(events[std::size_t(Draw(0, int(events.size()) - 1))]);
        else
            GoTo("Play");
        Settle();
    }
    void GoTo(const std::string& place) {
        _hasPressed = true;
        EXPECT_EQ(Interface::Click(place), "");
        _game->PassSeconds(1.2);
    }

    // --- what is shown to him

    void OnScreen(UiScreen& screen) {
        _seen.insert(ShortTypeNameOf(screen));
        if (dynamic_cast<MainScreen*>(&screen)) return;
        for (const auto& entry : UiSystem::Instance()->Stack()) {
            const UiScreen* other = entry->uiScreen.Get();
            if (other && other != &screen && !dynamic_cast<const MainScreen*>(other))
                EXPECT_TRUE(_hasPressed) << ShortTypeNameOf(screen) << " comes over " << ShortTypeNameOf(*other);
        }
    }

    static bool IsFree() {
        const auto* city = World::FindFirst<CityController>();
        return Main() && UiSystem::GetTopScreen() == Main() && UiSystem::Instance()->IsAtRest() && city &&
               city->IsWelcomeOver() && city->Mode() == CityMode::Idle && !city->IsOnLevelUp() &&
               !ServiceLocator::GetService<Corvex::AdsSystem>()->AdsShown().Get() &&
               !ServiceLocator::GetService<TutorialSystem>()->ActiveTutorialSequence().Get() &&
               !Assets::Get<MainScreenCommandQueue>("settings/MainScreenCommandQueue")->IsExecuting() &&
               !Assets::Get<IdleMainScreenCommandQueue>("settings/IdleMainScreenCommandQueue")->IsExecuting();
    }

    void Settle() {
        constexpr double kLook = 0.6, kQuiet = 4, kPatience = 240;
        double quiet = 0, passed = 0;
        for (; quiet < kQuiet && passed < kPatience; passed += kLook) {
            _game->PassSeconds(kLook);
            quiet = IsFree() ? quiet + kLook : 0;
            if (quiet > 0)
                _hasPressed = false;
            else
                Answer();
        }
        const std::string top = UiSystem::GetTopScreen() ? ShortTypeNameOf(*UiSystem::GetTopScreen()) : "no screen";
        EXPECT_LT(passed, kPatience) << "the main screen isn't free: " << top;
    }

    void Answer() {
        UiScreen* top = UiSystem::GetTopScreen();
        if (!top || !UiSystem::Instance()->IsAtRest()) return;
        const bool isTaught = ServiceLocator::GetService<TutorialSystem>()->ActiveTutorialSequence().Get();
        if (top == Main() && !isTaught) {
            Interface::Click("Build");  // if the city waits for that
            Interface::Click("Ready");  // or for him to take its first coins
            return;
        }
        _hasPressed = true;
        const auto buttons = ButtonsOf(*top);
        if (!buttons.empty() && Chance(0.8) &&
            Interface::Click(buttons[std::size_t(Draw(0, int(buttons.size()) - 1))]).empty())
            return;
        if (Interface::Click("CloseButton").empty()) return;
        if (dynamic_cast<MainScreen*>(top) || Interface::Click("Play").empty()) return;  // out of the shop
        Input::Press(0, Input::ScreenSize() / 2.f);
        _game->PassSeconds(0.05);
        Input::Release(0);
    }

    static std::vector<std::string> ButtonsOf(const UiScreen& screen) {
        std::vector<std::string> names;
        for (const Canvas* canvas : Canvas::Existing())
            for (const Canvas::Item& item : canvas->Items()) {
                const auto* button = dynamic_cast<const Button*>(item.part.Get());
                if (button && button->interactable && button->Owner().GetComponentInParents<UiScreen>() == &screen)
                    names.push_back(button->Owner().Name());
            }
        return names;
    }

    std::mt19937 _random;
    TemporaryFolder _folder;
    std::unique_ptr<RunningGame> _game;
    double _now = 1700000000 + Draw(0, 365) * 86400.0;
    std::set<std::string> _seen;
    bool _hasPressed = false;  // since the main screen was free
};
}  // namespace

TEST(DueFeaturesTest, ComeOneAfterTheOtherAndLeaveTheMainScreenFree) {
    static unsigned seed = 0;  // a repeated test meets others
    std::set<std::string> seen;
    for (int visitor = 0; visitor < 2 && !HasFailure(); ++visitor) {
        SCOPED_TRACE(++seed);
        Visitor player(seed);
        player.LiveThrough(5);
        seen.insert(player.Seen().begin(), player.Seen().end());
    }
    for (const char* screen : {"SeasonPassWelcomeScreen", "PiggyBankPresentationScreen", "QuestsScreen"})
        EXPECT_TRUE(seen.contains(screen)) << screen;
}
