#pragma once
#include <set>

#include "ui/main_screen/play_panel/PlayPanel.h"
#include "ui/screens/UiScreen.h"

class CoinsPanel;
class GameScoreSystem;
class IdleMainScreenCommandQueue;
class LivesPanel;
class NoAdsTooltip;
class RectTransform;
class RewardsAnimator;
class SeasonPassBar;
class TweenGroup;
struct RewardDefinition;
namespace MBTweens {
class MBTweenAnimationAbstract;
}

// Stands over the city between levels: from here the player plays, shops, looks for events and sets the game up.
// Whatever a feature has to show waits in its queues, and comes when nothing else stands before it.
//
// A feature adds its own parts from beside its own code, with the same few calls:
//     Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& main) {
//         main.AddButton(*_buttonTemplate, …);                                  // in one of the two columns
//         main.ShowEventsNotificationBadge(HasReward(), "quests");              // something waits behind that button
//         main.PlayPanel().AddTooltip<QuestsTooltip>(PlayPanel::PlayStates::Events, _tooltip, [this] { Open(); });
//     });
//     Disposables += UiSystem::WhenActivated<EventsScreen>([this](EventsScreen& events) { … AddButton … });
//     _mainScreenCommandQueue->AddCommand(std::make_shared<QuestsCommand>());   // a pop-up, when it is due
class MainScreen : public UiScreen {
public:
    using Callback = std::function<void()>;

    static Subject<>& OnShowOnlyCoins() { return _onShowOnlyCoins; }

    virtual void Init(Callback playButtonCallback, Callback settingsButtonCallback);
    virtual void Deinit();

    ::PlayPanel& PlayPanel() const { return *_playPanel; }
    ::CoinsPanel& CoinsPanel() const { return *_coinsPanel; }
    ::RewardsAnimator& RewardsAnimator() const { return *_rewardsAnimator; }
    TweenGroup& ShowHideAll() const { return *showHideAll; }  // forward hides all panels, backward shows them
    ::NoAdsTooltip& NoAdsTooltip() const { return *noAdsTooltip; }
    ::SeasonPassBar& SeasonPassBar() const { return *_seasonPassBar; }
    ::RectTransform& RewardRectTransform() const { return *_rewardRectTransform; }

    // --- what features add
    SceneObject& AddButton(const SceneObject& buttonTemplate, bool isLeft, bool firstSibling = false,
                           bool lastSibling = false);
    void ShowEventsNotificationBadge(bool available, const std::string& eventsKey);
    void ShowShopNotificationBadge(bool available, const std::string& shopKey);

    // --- where the player goes
    bool IsUncovered() const;                // but for the shop and the events, from which its play panel leads back
    static constexpr int kPlacesOrder = -4;  // the shop and the events stand above it, below its play panel
    void OpenShop(Callback onShown = {});
    void OpenEvents(Callback onShown = {});

    // --- what is waiting
    void ExecuteCommandQueue(float delay);  // pop-ups first, then the idle ones and the tooltips
    virtual bool IsFreeFor(const MainScreenCommandQueue& queue) const;  // nothing stands before it
    bool IsPlayerFree() const;  // nor does a pop-up begin: something that he taps in the city may show a screen

    // --- its panels
    void HideAllButtons();
    void ShowAllButtons();
    void RestorePanels();
    virtual void HideTopPanel();
    virtual void ShowOnlyCoins(bool showPlusButton);
    void ShowTopBar(bool active, bool showPlusButton);
    void ShowPlusButton(bool show);
    void ShowBgAndTopBar(bool show, bool showTopBar, bool showPlusButton);
    void PlayPlayButtonAnimation(bool active);

    // --- the season's bar
    virtual void RewindTopPanel();
    virtual void RestartTopPanel();
    virtual void ForwardTopPanel();
    virtual void ShowTopPanel();
    void CheckEarnedStars(GameScoreSystem& gameScoreSystem, Callback finishAnimationCallback);
    void UpdateProgressBar();
    void UpdateSeassonPassBarStats(bool barCompleted);

    // --- coins and rewards
    void SpawnCoins(int amount, const Vec2& coinIconPosition, Callback callback);
    void AnimateRewards(const std::vector<RewardDefinition>& rewards, Callback onFinished);
    void ShowFade(bool fadeIn);

    FIELDS_OF(UiScreen, _settingsButton, _coinsPanel, _playPanel, _livesPanel, _blackCurtain, showHideAll,
              topBarAnimation, noAdsAnimation, leftButtonParent, rigthButtonParent, _commandsQueue, _idleCommandsQueue,
              noAdsTooltip, _seasonPassBar, _seasonPassAnimation, _rewardsAnimator, _rewardRectTransform)

protected:
    void OnRemove() override { Deinit(); }
    void OnDestroy() override { Deinit(); }

    bool IsTopPanelHidden() const { return _topPanelHidden; }
    TweenAnimation& SeasonPassAnimation() const { return *_seasonPassAnimation; }

private:
    void OnPlayButton();
    void OnShopButton();
    void OnEventsButton();
    void OnScreenActivated(UiScreen& screen);
    void GoTo(PlayPanel::PlayStates place);
    void SetPurchaseInProcess(bool isInProcess);
    Routine AnimateRewardsNextFrame(std::vector<RewardDefinition> rewards, Callback onFinished);

    static inline Subject<> _onShowOnlyCoins;

    Link<UiButton> _settingsButton;
    Link<::CoinsPanel> _coinsPanel;
    Link<::PlayPanel> _playPanel;
    Link<LivesPanel> _livesPanel;
    Link<MBTweens::MBTweenAnimationAbstract> _blackCurtain;
    Link<TweenGroup> showHideAll;
    Link<TweenAnimation> topBarAnimation, noAdsAnimation;  // forward hides
    Link<SceneObject> leftButtonParent, rigthButtonParent;
    Link<MainScreenCommandQueue> _commandsQueue;
    Link<IdleMainScreenCommandQueue> _idleCommandsQueue;
    Link<::NoAdsTooltip> noAdsTooltip;
    Link<::SeasonPassBar> _seasonPassBar;
    Link<TweenAnimation> _seasonPassAnimation;
    Link<::RewardsAnimator> _rewardsAnimator;
    Link<::RectTransform> _rewardRectTransform;  // where others let a reward start

    Callback _playAction, _settingsAction;
    std::set<std::string> _eventBadgeList, _shopBadgeList;  // what waits behind the two buttons
    bool _topPanelHidden = false, _fadeState = false, _isInitialised = false;
    Subscriptions _disposable;
};
