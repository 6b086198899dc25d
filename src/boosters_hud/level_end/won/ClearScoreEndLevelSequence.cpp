#include "boosters_hud/level_end/won/ClearScoreEndLevelSequence.h"

#include <numeric>

#include "boosters_hud/hud/HudController.h"
#include "boosters_hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "core/services/ServiceLocator.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/animation/projectiles/SimplifiedBezierPathProjectile.h"

REGISTER_COMPONENT(ClearScoreEndLevelSequence);

namespace {
constexpr int kLastStar = 2;
constexpr float kUnseen = 0.1f;  // of the time between two particles, when none fly any more
}  // namespace

void ClearScoreEndLevelSequence::Awake() {
    _gameScoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    _clearScoreSystem = ServiceLocator::GetService<ClearScoreSystem>();
}

// --- the counters of the HUD
HudController* ClearScoreEndLevelSequence::Hud() const { return _clearScoreSystem->HudController(); }
void ClearScoreEndLevelSequence::Lift(HudElement element) const {
    if (Hud()) Hud()->ClearScoreShowOnTopOfOverlay(element);
}
void ClearScoreEndLevelSequence::PutBack(HudElement element) const {
    if (Hud()) Hud()->ClearScoreHideOnTopOfOverlay(element);
}

// --- the score
void ClearScoreEndLevelSequence::PlayScoreToStars(Stars stars, FillCall onProjectileReach, Call onDone) {
    _pointsRequiredPerStar.clear();
    for (int star = 0, before = 0; star <= kLastStar; ++star) {
        const int points = _gameScoreSystem->GetStarPoints(star);
        _pointsRequiredPerStar.push_back(std::max(points - std::exchange(before, points), 0));
    }
    ScoreToStars(std::move(stars), std::move(onProjectileReach), std::move(onDone));
}

Routine ClearScoreEndLevelSequence::ScoreToStars(Stars stars, FillCall onProjectileReach, Call onDone) {
    _score = Hud() ? Hud()->GetClearScoreScoreShown() : 0;
    const bool acted = _score > 0;
    if (acted) {
        Lift(Score);
        co_await Seconds(_waitTimeBetweenHighlightUIElementAndThrowParticles);
    }
    _accum = _starIndex = 0;
    _spawnParticleToStar = true;
    Vec3 origin(0);
    if (Hud()) origin = Hud()->GetClearScoreScorePosition() - Vec3(0, _projectileOriginPositionDownOffset, 0);
    CountDownTheScore(_score);
    for (int remaining = _score; remaining > 0;) {
        const int points = NextChunk(remaining);
        _accum += points;
        remaining -= points;
        if (_spawnParticleToStar) {
            ToStarsCommon(origin, stars, onProjectileReach);
            co_await Seconds(_egsScoreTimeBetweenProjectileFX);
        } else {
            co_await Seconds(_egsScoreTimeBetweenProjectileFX * kUnseen);
        }
    }
    if (acted) {
        co_await Seconds(_egsWaitTimeBetweenScoreAndExtraMoves / 2);
        PutBack(Score);
        co_await Seconds(_egsWaitTimeBetweenScoreAndExtraMoves / 2);
    }
    if (onDone) onDone();
}

// As fast as its points leave; again once no particles fly any more.
void ClearScoreEndLevelSequence::CountDownTheScore(int by) const {
    const int shown = Hud() ? Hud()->GetClearScoreScoreShown() : 0;
    if (shown <= 0) return;
    const float particles = std::ceil(float(shown) / float(_egsScoreAmountPerEachProjectileFX));
    const float pace = _spawnParticleToStar ? 1 : kUnseen;
    Hud()->ClearScoreOnEndGameSequenceStart(_egsScoreTimeBetweenProjectileFX * particles * pace, by);
}

// No particle carries points for two stars.
int ClearScoreEndLevelSequence::NextChunk(int remaining) const {
    int most = _egsScoreAmountPerEachProjectileFX;
    if (_starIndex < kLastStar)
        most = std::min(most, std::max(_pointsRequiredPerStar[std::size_t(_starIndex)] - _accum, 0));
    return std::min(most, remaining);
}

// --- the moves left
void ClearScoreEndLevelSequence::PlayExtraMovesToStars(Stars stars, FillCall onProjectileReach, Call onDone) {
    ExtraMovesToStars(std::move(stars), std::move(onProjectileReach), std::move(onDone));
}

Routine ClearScoreEndLevelSequence::ExtraMovesToStars(Stars stars, FillCall onProjectileReach, Call onDone) {
    const bool acted = _currentLevelSnapshot->HasPlayerMoves();
    if (acted) {
        Lift(Moves);
        co_await Seconds(_waitTimeBetweenHighlightUIElementAndThrowParticles);
    }
    const SceneObject* counter = Hud() ? Hud()->GetMovesUITransform() : nullptr;
    const Vec3 origin = (counter ? counter->Position() : Vec3(0)) - Vec3(0, _projectileOriginPositionDownOffset, 0);
    while (_currentLevelSnapshot->HasPlayerMoves()) {
        _accum += _clearScoreSystem->RemainingMovesPoints();
        _currentLevelSnapshot->MovePerformed();
        if (Hud()) Hud()->SetMoves(_currentLevelSnapshot->RemainingMoves(), false);
        if (_spawnParticleToStar) {
            ToStarsCommon(origin, stars, onProjectileReach);
            co_await Seconds(_egsExtraMovesTimeBetweenProjectileFX);
        } else {
            co_await Seconds(_egsExtraMovesTimeBetweenProjectileFX * kUnseen);
        }
    }
    if (acted) {
        co_await Seconds(_egsWaitTimeBetweenExtraMovesAndPopup / 2);
        PutBack(Moves);
        co_await Seconds(_egsWaitTimeBetweenExtraMovesAndPopup / 2);
    }
    if (onDone) onDone();
}

// --- particles
void ClearScoreEndLevelSequence::ToStarsCommon(const Vec3& origin, const Stars& stars,
                                               const FillCall& onProjectileReach) {
    const int need = _pointsRequiredPerStar[std::size_t(_starIndex)];
    _egsActions.push_back({onProjectileReach, need > 0 ? std::min(float(_accum) / float(need), 1.f) : 1, _starIndex});

    const Vec3 destination = stars[std::size_t(_starIndex)]->Position();
    SceneObject& object = Instantiate(_egsProjectileFXTemplate->Owner(), origin, kNoRotation, &Owner());
    object.SetLocalScale(Vec3(1));
    const Ref<SimplifiedBezierPathProjectile> projectile = object.GetComponent<SimplifiedBezierPathProjectile>();
    _projectiles.push_back(projectile);
    projectile->GoToDestination(destination, [this, projectile] {
        OnStarProjectReached();
        std::erase(_projectiles, projectile);
        projectile->Owner().Destroy();
    });

    if (_accum < need) return;
    if (_starIndex == kLastStar) {
        _spawnParticleToStar = false;
        CountDownTheScore(0);
    } else {
        _accum -= need;
        ++_starIndex;
    }
}

void ClearScoreEndLevelSequence::OnStarProjectReached() {
    if (_egsActions.empty()) return;
    const EGPAction arrived = std::move(_egsActions.front());
    _egsActions.pop_front();
    if (arrived.action) arrived.action(arrived.percentageOfStarCompletion, arrived.starIndex);
}

int ClearScoreEndLevelSequence::PointsGiven() const {
    return std::accumulate(_pointsRequiredPerStar.begin(), _pointsRequiredPerStar.begin() + _starIndex, _accum);
}

// --- its end
void ClearScoreEndLevelSequence::ClearAll() {
    Routines::StopAll(*this);
    RemoveProjectiles();
}

void ClearScoreEndLevelSequence::RemoveProjectiles() {
    for (const auto& projectile : std::exchange(_projectiles, {}))
        if (projectile) projectile->Owner().Destroy();
    _egsActions.clear();
}
