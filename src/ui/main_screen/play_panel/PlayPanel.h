#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/main_screen/play_panel/TooltipComponent.h"

class Animator;
class Label;
class LevelLabel;
class MainScreen;
class MainScreenCommandQueue;
class PlayerData;
class TweenAnimation;
class UiButton;

// The bar at the bottom of the main screen: the way into the next level, the shop and the events, and out of them
// again. It shows where the player is, what waits for him elsewhere, and one feature's tooltip at a time.
class PlayPanel : public Component {
public:
    enum class PlayStates { Shop, CityMap, Events };
    using Callback = std::function<void()>;

    const Reactive<PlayStates>& PlayState() const { return _playState; }

    void Init(Callback playButtonCallback, Callback shopButtonCallback, Callback eventsButtonCallback);
    void Deinit();

    UiButton& PlayButton() const { return *_playButton; }
    UiButton& ShopButton() const { return *_shopButton; }
    UiButton& EventsButton() const { return *_eventsButton; }
    SceneObject& PlayButtonNotifications() const { return *_playButtonNotifications; }  // features put theirs there

    void SetState(PlayStates playState);
    void InteractableButtons(bool active);
    void PlayButtonAnimation(bool active);
    void ShowEventsNotificationBadge(int number);
    void ShowShopNotificationBadge(int number);

    // --- tooltips
    // Over the button that leads to that place. There is one of each class, however often it is asked for.
    template <std::derived_from<TooltipComponent> T>
    T& AddTooltip(PlayStates place, TooltipData& data, Callback tooltipClicked) {
        const bool isShop = place == PlayStates::Shop;
        SceneObject& button = ButtonObject(isShop);
        T* tooltip = button.GetComponent<T>();
        if (!tooltip) tooltip = &button.AddComponent<T>();
        tooltip->SetupCommandQueue(isShop ? *_shopTooltipsQueue : *_eventsTooltipsQueue);
        tooltip->SetData(data, std::move(tooltipClicked));
        tooltip->StartCheckingVisibility();
        return *tooltip;
    }
    MainScreenCommandQueue& EventsTooltipsQueue() const { return *_eventsTooltipsQueue; }
    MainScreenCommandQueue& ShopTooltipsQueue() const { return *_shopTooltipsQueue; }

    void SetMainScreen(MainScreen& mainScreen);
    void UnsetMainScreen();
    void ExecuteCommandQueue();  // the events' tooltips and the shop's take turns
    bool PausedEventsCQ() const { return _pausedEventsCQ; }
    void PauseCommandQueue(bool paused) { _pausedEventsCQ = paused; }

    FIELDS(_playButton, _shopButton, _eventsButton, _playButtonAnimator, _shopButtonAnimator, _eventsButtonAnimator,
           _playButtonNotifications, _playAnimation, _notificationsEventsBadge, _notificationsShopBadge,
           _notificationsEventsBadgeLbl, _notificationsShopBadgeLbl, _levelLabel, _eventsTooltipsQueue,
           _shopTooltipsQueue)

private:
    SceneObject& ButtonObject(bool isShop) const;
    Routine ShowTooltips();

    Link<UiButton> _playButton, _shopButton, _eventsButton;
    Link<Animator> _playButtonAnimator, _shopButtonAnimator, _eventsButtonAnimator;
    Link<SceneObject> _playButtonNotifications;
    Link<TweenAnimation> _playAnimation;  // forward hides the button
    Link<SceneObject> _notificationsEventsBadge, _notificationsShopBadge;
    Link<Label> _notificationsEventsBadgeLbl, _notificationsShopBadgeLbl;
    Link<LevelLabel> _levelLabel;
    Link<MainScreenCommandQueue> _eventsTooltipsQueue, _shopTooltipsQueue;

    Reactive<PlayStates> _playState{PlayStates::CityMap};
    PlayerData* _playerData = nullptr;
    Routine _tooltipsWait, _tooltipsRun;
    bool _pausedEventsCQ = false;
};
