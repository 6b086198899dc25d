#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class Button;
class GameScoreSystem;
class RewardPanel;
class SeasonPassLabeling;
class SeasonPassSystem;
class SpecialProgressBar;
struct RewardDefinition;

// The stars on the way to the season's next reward, with what comes next. On the main screen a tap opens the season, or
// shows what the bar gives; in the season's own screen it explains.
class SeasonPassBar : public Component {
public:
    using Callback = std::function<void()>;
    using AddSpecialRewards = std::function<void(const RewardDefinition* building)>;

    void Init(AddSpecialRewards addSpecialRewardsIfNeeded);  // on the main screen
    void Init(Callback onInfoClicked);                       // in the season's
    SpecialProgressBar& ProgressBar() const { return *_progressBar; }

    void CheckEarnedStars(GameScoreSystem& gameScoreSystem, Callback finishAnimationCallback);  // they fly in
    void UpdateProgressBar();
    void UpdateStats(bool barCompleted);
    void ShowTooltips();

    FIELDS(_starProgressBarButton, _progressBar, rewardPanel, _isSeasonPassScreen, _seasonPassLabeling)

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void Init();
    void SetupTooltip();
    void OnStarProgressBarSelected();

    Link<Button> _starProgressBarButton;
    Link<SpecialProgressBar> _progressBar;
    Link<RewardPanel> rewardPanel;
    bool _isSeasonPassScreen = false;
    Link<SeasonPassLabeling> _seasonPassLabeling;  // there may be none

    SeasonPassSystem* _seasonPassSystem = nullptr;
    AddSpecialRewards _addSpecialRewardsIfNeeded;
    Callback _infoClicked;
    Subscription _disposable, _clicked;
};
