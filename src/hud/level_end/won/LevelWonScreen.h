#pragma once
#include "engine/tasks/Routine.h"
#include "level/goals/GoalDefinition.h"
#include "ui/screens/UiScreen.h"

class Animator;
class GameScoreSystem;
class GoalsUi;
class Label;
class LevelWonHandlerAnimation;
class RewardsUIHandler;
class SeasonPassSystem;
class UiButton;
namespace UiPackage {
class RvButton;
}

// The level is won: shows the stars that it brought, and leads on.
class LevelWonScreen : public UiScreen {
public:
    using ButtonCallback = std::function<void(bool startNextLevel)>;

    void Init(const std::vector<GoalDefinition>& goalDefs, int levelNumber, int starsCount,
              ButtonCallback buttonCallback);
    void Deinit();  // it is being closed

    FIELDS_OF(UiScreen, _playButton, _rvGetStarsButton, _rvDoubleStarsButton, _tapToContinueButton, _starsAnimator,
              _starsDelay, _animator, _params, _x2StarsTexts, _showTopBarOnStart)

protected:
    static constexpr std::string_view ShowHash = "show";
    static constexpr int kMaxStars = 3;

    void Awake() override;
    void OnShow() override;
    void OnRemove() override;

    // --- what its kinds do in their own way
    virtual void OnCloseClicked();
    virtual void ShowStars();
    virtual void UpdateButtonsState();
    virtual void OnAddStartRvEvent();
    virtual void OnAddStartEvent();
    virtual void OnIdleEvent() {}
    virtual void OnHideEvent() {}
    virtual void OnInit() {}

    void CountStarOnBar();

    Link<Animator> _animator;
    Link<UiPackage::RvButton> _rvGetStarsButton;
    GameScoreSystem* _gameScoreSystem = nullptr;
    std::vector<Link<Animator>> _starsAnimator;
    int _currentStars = 0, _currentIdle = 0, _starsCount = 0, _levelNumber = 0;
    bool _isClosed = false, _rvClicked = false;

private:
    void SetupButtons(bool hideRvs);
    bool OffersDoubleStars() const;
    void OnGetStarRVClicked();
    Routine AddStarFromRv();
    void OnDoubleStarRVClicked();

    GoalsUi* _goalUI = nullptr;  // these three when its template has them
    LevelWonHandlerAnimation* _wonHandlerAnimation = nullptr;
    RewardsUIHandler* _rewardsUIHandler = nullptr;
    Link<UiButton> _playButton, _tapToContinueButton;
    Link<UiPackage::RvButton> _rvDoubleStarsButton;
    float _starsDelay = 0.3f;
    Link<Label> _params;  // has the level's number in it
    std::vector<Link<Label>> _x2StarsTexts;
    bool _showTopBarOnStart = true;

    std::vector<GoalDefinition> _goals;  // as they are shown
    SeasonPassSystem* _seasonPassSystem = nullptr;
    ButtonCallback _buttonCallback;
    Subscription _delayDisposable;
};
