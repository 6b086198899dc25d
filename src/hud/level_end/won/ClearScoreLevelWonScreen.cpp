#include "hud/level_end/won/ClearScoreLevelWonScreen.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "hud/HudController.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "hud/score/ClearScoreUi.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/ClearScoreSystem.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(ClearScoreLevelWonScreen);

namespace {
constexpr int kInfiniteMoves = 100;  // from here on they are worth nothing
constexpr float kFillSpeed = 1, kFastFillSpeed = 3;
}  // namespace

void ClearScoreLevelWonScreen::OnInit() {
    _animator->SetTrigger(ShowHash);
    for (std::size_t i = 0; i < _stars.size(); ++i) _stars[i]->Init(int(i), [this] { OnStarFilled(); });
}

// The number follows the particles on their way.
void ClearScoreLevelWonScreen::CountUp() {
    constexpr float kFollowing = 5, kLeastSpeed = 200;
    const float points = float(_clearScoreEndLevelSequence->PointsGiven());
    if (_scoreShown >= points) return;  // it stays when a video's star has the sequence begin again
    const float speed = std::max((points - _scoreShown) * kFollowing, kLeastSpeed);
    _scoreShown = MoveTowards(_scoreShown, points, speed * Clock::Delta());
    _scoreText->SetText(ClearScoreUi::GetScoreString(int(_scoreShown)));
}

// --- the sequence
void ClearScoreLevelWonScreen::OnIdleEvent() {
    _clearScoreEndLevelSequence->PlayScoreToStars(
        _stars, [this](float fill, int star) { OnProjectileFXReached(fill, star); }, [this] { OnScoreToStarsDone(); });
}

void ClearScoreLevelWonScreen::OnProjectileFXReached(float fill, int starIndex) {
    SoundsSystem::Play("score_to_star");
    _stars[std::size_t(starIndex)]->SetFill(fill, kFillSpeed);
}

void ClearScoreLevelWonScreen::OnScoreToStarsDone() {
    if (_currentLevelSnapshot->RemainingMoves() >= kInfiniteMoves) return OnExtraMovesToStarsDone();
    _clearScoreEndLevelSequence->PlayExtraMovesToStars(
        _stars, [this](float fill, int star) { OnProjectileFXReached(fill, star); },
        [this] { OnExtraMovesToStarsDone(); });
}

// The score may have grown after it was counted: what was earned is full in any case.
void ClearScoreLevelWonScreen::OnExtraMovesToStarsDone() {
    for (int i = 0; i < std::min(_starsCount, kMaxStars); ++i)
        if (!_stars[std::size_t(i)]->IsFill()) _stars[std::size_t(i)]->SetFill(1, kFastFillSpeed);
    LevelWonScreen::UpdateButtonsState();
}

// --- stars
void ClearScoreLevelWonScreen::OnStarFilled() {
    if (!_rvClicked && !_isClosed) OnAddStartEvent();
}

void ClearScoreLevelWonScreen::OnAddStartEvent() {
    if (_currentStars < kMaxStars) ++_currentStars;
}

void ClearScoreLevelWonScreen::OnAddStartRvEvent() {
    _rvGetStarsButton->Owner().SetActive(false);
    _currentStars = _starsCount;
    --_currentIdle;
    ++_starsCount;
    const auto star = std::ranges::find_if(_stars, [](const auto& each) { return !each->IsFill(); });
    if (star != _stars.end()) (*star)->SetFill(1, kFastFillSpeed);
}

void ClearScoreLevelWonScreen::OnCloseClicked() {
    _clearScoreEndLevelSequence->ClearAll();
    LevelWonScreen::OnCloseClicked();
    GiveFinalStars();
}

void ClearScoreLevelWonScreen::GiveFinalStars() {
    for (int i = 0; i < std::min(_starsCount, kMaxStars); ++i) _stars[std::size_t(i)]->ForceFilled();
}

void ClearScoreLevelWonScreen::DEBUG_PlayScoreToStarsAnim() {
    for (const auto& star : _stars) star->DEBUG_Reset();
    _scoreShown = 0;
    _currentLevelSnapshot->ForceMoves(_currentLevelSnapshot->MovesAvailableInLevel().Get());
    if (HudController* hud = ServiceLocator::GetService<ClearScoreSystem>()->HudController()) {
        hud->DEBUG_ResetClearScoreAnims();
        hud->DEBUG_ClearScoreAddScoreFor3Stars();
        hud->SetMoves(_currentLevelSnapshot->RemainingMoves(), false);
    }
    OnIdleEvent();
}
