#pragma once
#include "ui/screens/UiScreen.h"

class Button;
class EgpRVItem;
class LevelSnapshot;
namespace UiPackage {
class RvButton;
}

// More moves for more videos, to a player who goes on with a level and has just watched one.
class EGPScreenAds : public UiScreen {
public:
    void Init(std::function<void()> onReturnToGame) { _onReturnToGame = std::move(onReturnToGame); }

    FIELDS_OF(UiScreen, _rvButton, _keepPlayingButtons, hasAdsRoot, allAdsWatchedRoot, _rvItems, _levelSnapshot)

protected:
    void OnInitCanvas() override;
    void OnShow() override;
    void OnHide() override;

private:
    std::size_t Steps() const;
    void RvWatched();
    void AddReward(std::size_t index);
    void ReturnToGame();

    Link<UiPackage::RvButton> _rvButton;
    std::vector<Link<Button>> _keepPlayingButtons;
    Link<SceneObject> hasAdsRoot, allAdsWatchedRoot;
    std::vector<Link<EgpRVItem>> _rvItems;  // the first one is for the video watched already
    Link<LevelSnapshot> _levelSnapshot;

    std::vector<int> _ladder;      // the moves for each video
    std::size_t currentIndex = 0;  // of the next one
    std::function<void()> _onReturnToGame;
    Subscriptions _disposable;
};
