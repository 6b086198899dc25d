#include "hud/level_end/won/LevelWonScreen.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/SeasonPassSystem.h"
#include "game/features/ABTestUtils.h"
#include "hud/level_end/won/LevelWonHandlerAnimation.h"
#include "hud/level_end/won/RewardsUIHandler.h"
#include "hud/panels/GoalsUi.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(LevelWonScreen);

namespace {
void Appear(UiButton& button) {
    button.Owner().SetActive(true);
    if (auto* animator = button.Owner().GetComponent<Animator>()) animator->SetTrigger("Show");
}
}  // namespace

// --- its life
void LevelWonScreen::Awake() {
    _goalUI = Owner().GetComponentWithin<GoalsUi>(SceneObject::Inactive);
    _wonHandlerAnimation = Owner().GetComponentWithin<LevelWonHandlerAnimation>(SceneObject::Inactive);
    _rewardsUIHandler = Owner().GetComponentWithin<RewardsUIHandler>(SceneObject::Inactive);
}

void LevelWonScreen::Init(const std::vector<GoalDefinition>& goalDefs, int levelNumber, int starsCount,
                          ButtonCallback buttonCallback) {
    _isClosed = false;
    _buttonCallback = std::move(buttonCallback);
    if (_wonHandlerAnimation)
        _wonHandlerAnimation->Init([this] { UpdateButtonsState(); }, [this] { OnAddStartEvent(); },
                                   [this] { OnIdleEvent(); }, [this] { OnHideEvent(); });
    _starsCount = starsCount;
    _levelNumber = levelNumber;
    _playButton->Init([this] { OnCloseClicked(); });
    _tapToContinueButton->Init([this] { OnCloseClicked(); });
    _rvGetStarsButton->Init([this] { OnGetStarRVClicked(); });
    _rvDoubleStarsButton->Init([this] { OnDoubleStarRVClicked(); });
    _gameScoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    _seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    if (_showTopBarOnStart && _rewardsUIHandler) _rewardsUIHandler->ShowBarUI();

    _goals = goalDefs;
    for (GoalDefinition& goal : _goals) goal.SetAmount(0);
    if (_goalUI) _goalUI->Init(_goals);
    _params->SetParameter("LEVEL", fmt::to_string(_levelNumber));
    _delayDisposable = Timers::After(_starsDelay, [this] { ShowStars(); });
    OnInit();
    SetupButtons(true);
}

void LevelWonScreen::OnShow() {
    if (_goalUI) _goalUI->Show();
}

void LevelWonScreen::OnRemove() {
    _delayDisposable.End();
    if (_goalUI) _goalUI->Deinit();
}

void LevelWonScreen::Deinit() {
    _isClosed = true;
    _playButton->Deinit();
    if (_rewardsUIHandler) _rewardsUIHandler->DeInit();
    _delayDisposable.End();
}

void LevelWonScreen::OnCloseClicked() {
    if (!_isClosed && _buttonCallback) _buttonCallback(false);
}

// --- buttons

// Nobody watches a video for twice nothing.
bool LevelWonScreen::OffersDoubleStars() const {
    if (_seasonPassSystem->IsDoubleStarForced()) return true;
    return _starsCount > 0 && _seasonPassSystem->IsDoubleStarRVEnabled() &&
           ABTestUtils::IsRvAvailable(RvType::DoubleStars);
}

void LevelWonScreen::SetupButtons(bool hideRvs) {
    if (hideRvs) _playButton->Owner().SetActive(false);
    _tapToContinueButton->Owner().SetActive(false);
    _rvGetStarsButton->Owner().SetActive(false);
    _rvDoubleStarsButton->Owner().SetActive(false);
    if (OffersDoubleStars()) {
        for (const Link<Label>& text : _x2StarsTexts) text->SetText(fmt::format("+{}", _starsCount));
        _rvDoubleStarsButton->Owner().SetActive(!hideRvs);
    } else if (_starsCount < kMaxStars && ABTestUtils::IsRvAvailable(RvType::GetStars)) {
        _rvGetStarsButton->Owner().SetActive(!hideRvs);
    } else if (!_playButton->Owner().IsActiveSelf()) {
        Appear(*_playButton);
    }
}

void LevelWonScreen::UpdateButtonsState() {
    SetupButtons(false);
    const bool hasOffer = _rvDoubleStarsButton->Owner().IsActiveSelf() || _rvGetStarsButton->Owner().IsActiveSelf();
    if (hasOffer && !_tapToContinueButton->Owner().IsActiveSelf()) Appear(*_tapToContinueButton);
    if (_rewardsUIHandler) _rewardsUIHandler->ShowBarUI();
}

// --- stars
void LevelWonScreen::ShowStars() {
    if (!_isClosed) _animator->SetTrigger(ShowHash);
}

void LevelWonScreen::OnAddStartEvent() {
    ++_currentStars;
    if (_currentStars > kMaxStars || _currentStars > _starsCount) return;
    Animator& star = *_starsAnimator.at(std::size_t(_currentStars - 1));
    star.Owner().SetActive(true);
    star.SetTrigger(ShowHash);
    SoundsSystem::Play(SoundIds::StarPopup(_currentStars));
    CountStarOnBar();
}

void LevelWonScreen::CountStarOnBar() {
    if (_rewardsUIHandler) _rewardsUIHandler->CountStar();
}

void LevelWonScreen::OnAddStartRvEvent() {
    _rvGetStarsButton->Owner().SetActive(false);
    _currentStars = _starsCount;
    --_currentIdle;
    ++_starsCount;
    OnAddStartEvent();
}

// --- videos for more of them
void LevelWonScreen::OnGetStarRVClicked() {
    _rvClicked = true;
    AddStarFromRv();
    _gameScoreSystem->AddStartFromRV();
}

Routine LevelWonScreen::AddStarFromRv() {
    OnAddStartRvEvent();
    UpdateButtonsState();
    co_await Seconds(0.5);
    OnHideEvent();
    co_await Seconds(0.2);
    OnIdleEvent();
}

void LevelWonScreen::OnDoubleStarRVClicked() {
    _rvClicked = true;
    _starsCount *= 2;
    _gameScoreSystem->DoubleStarsFromRV();
    if (_buttonCallback) _buttonCallback(false);
    _rvDoubleStarsButton->Owner().SetActive(false);
}
