#include "hud/level_end/won/ClearScoreStars.h"

#include "engine/ui/graphics/Label.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "hud/score/ClearScoreUi.h"
#include "level/flow/LevelSnapshot.h"
#include "presentation/audio/SoundsSystem.h"

namespace {
constexpr int kInfiniteMoves = 100;  // from here on they are worth nothing
constexpr float kFillSpeed = 1, kFastFillSpeed = 3;
}  // namespace

void ClearScoreStars::InitStars(const std::function<void()>& onStarFilled) {
    for (std::size_t i = 0; i < _stars.size(); ++i) _stars[i]->Init(int(i), onStarFilled);
}

// The number follows the particles on their way.
void ClearScoreStars::CountUp() {
    constexpr float kFollowing = 5, kLeastSpeed = 200;
    const float points = float(_clearScoreEndLevelSequence->PointsGiven());
    if (_scoreShown >= points) return;  // it stays when a video's star has the sequence begin again
    const float speed = std::max((points - _scoreShown) * kFollowing, kLeastSpeed);
    _scoreShown = MoveTowards(_scoreShown, points, speed * Clock::Delta());
    _scoreText->SetText(ClearScoreUi::GetScoreString(int(_scoreShown)));
}

// --- their points

void ClearScoreStars::FillStars(std::function<void()> onDone) {
    if (std::exchange(_onDone, std::move(onDone))) return;
    _clearScoreEndLevelSequence->PlayScoreToStars(
        _stars, [this](float fill, int star) { OnProjectileFXReached(fill, star); }, [this] { MovesToStars(); });
}

void ClearScoreStars::MovesToStars() {
    if (_currentLevelSnapshot->RemainingMoves() >= kInfiniteMoves) return OnDone();
    _clearScoreEndLevelSequence->PlayExtraMovesToStars(
        _stars, [this](float fill, int star) { OnProjectileFXReached(fill, star); }, [this] { OnDone(); });
}

void ClearScoreStars::OnDone() { std::exchange(_onDone, {})(); }

void ClearScoreStars::OnProjectileFXReached(float fill, int starIndex) {
    SoundsSystem::Play("score_to_star");
    _stars[std::size_t(starIndex)]->SetFill(fill, kFillSpeed);
}

// --- without points

void ClearScoreStars::FillEarnedStars(int earned) {
    for (int i = 0; i < std::min(earned, int(_stars.size())); ++i)
        if (!_stars[std::size_t(i)]->IsFill()) _stars[std::size_t(i)]->SetFill(1, kFastFillSpeed);
}

void ClearScoreStars::FillNextStar() {
    const auto star = std::ranges::find_if(_stars, [](const auto& each) { return !each->IsFill(); });
    if (star != _stars.end()) (*star)->SetFill(1, kFastFillSpeed);
}

void ClearScoreStars::EndFilling(int earned) {
    _clearScoreEndLevelSequence->ClearAll();
    _onDone = {};
    for (int i = 0; i < std::min(earned, int(_stars.size())); ++i) _stars[std::size_t(i)]->ForceFilled();
}

void ClearScoreStars::DEBUG_ResetStars() {
    EndFilling(0);
    for (const auto& star : _stars) star->DEBUG_Reset();
    _scoreShown = 0;
}
