#pragma once
#include "ui/screens/UiScreen.h"

class Button;
class EgpRVItem;
class RewardsSystem;
namespace UiPackage {
class RvButton;
}

// More lives for more videos, to a player who has just got one that way.
class NoLivesScreenRV : public UiScreen {
public:
    void Init(std::function<void()> onClosed) { _onClosed = std::move(onClosed); }

    FIELDS_OF(UiScreen, _rvButton, _keepPlayingButtons, hasAdsRoot, allAdsWatchedRoot, _rvItems)

protected:
    void OnInitCanvas() override;
    void OnHide() override;

private:
    void RvWatched();
    void AddReward(int index);
    void ReturnToGame();

    Link<UiPackage::RvButton> _rvButton;
    std::vector<Link<Button>> _keepPlayingButtons;
    Link<SceneObject> hasAdsRoot, allAdsWatchedRoot;
    std::vector<Link<EgpRVItem>> _rvItems;  // the first one has been given already

    int currentIndex = 1;
    RewardsSystem* _rewardsSystem = nullptr;
    std::function<void()> _onClosed;
    Subscriptions _disposable;
};
