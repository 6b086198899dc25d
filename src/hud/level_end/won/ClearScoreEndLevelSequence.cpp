/*
 * Turns the score, and then the moves left, into particles that fill three stars. Each part
 * describes its counter as a PointSource, and PointsToStars drains it: it lifts the counter, takes
 * points bit by bit, launches particles and puts the counter back. _accum and _starIndex carry
 * over from the score to the moves, so PlayScoreToStars has to run first; it also fills
 * _pointsRequiredPerStar. Particles report to the stars on landing, through the queue _egsActions.
 */
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"

#include <numeric>

#include "core/services/ServiceLocator.h"
#include "hud/HudController.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/animation/projectiles/Projectiles.h"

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
    // The star points are totals, and this keeps the steps between them: 1000, 2500 and 4000
    // become 1000, 1500 and 1500. A total below the one before gives 0.
    for (int star = 0, before = 0; star <= kLastStar; ++star) {
        const int points = _gameScoreSystem->GetStarPoints(star);
        _pointsRequiredPerStar.push_back(std::max(points - std::exchange(before, points), 0));
    }
    _score = Hud() ? Hud()->GetClearScoreScoreShown() : 0;
    PointSource score{.counter = Score,
                      .isEmpty = _score <= 0,
                      .timeBetween = _egsScoreTimeBetweenProjectileFX,
                      .timeAfter = _egsWaitTimeBetweenScoreAndExtraMoves};
    // PointsToStars calls this even for an empty score, so the moves start from a clean state. It
    // runs before the first take, which needs that state.
    score.place = [this] {
        _accum = _starIndex = 0;
        _spawnParticleToStar = true;
        CountDownTheScore(_score);
        return Hud() ? Hud()->GetClearScoreScorePosition() : Vec3(0);
    };
    // The lambda counts down its own copy of the score. A chunk of 0 still counts as taken: a star
    // that needs nothing gets one particle and is passed, while an empty optional ends the loop.
    score.take = [this, remaining = _score]() mutable -> std::optional<int> {
        if (remaining <= 0) return {};
        const int points = NextChunk(remaining);
        remaining -= points;
        return points;
    };
    PointsToStars(std::move(score), std::move(stars), std::move(onProjectileReach), std::move(onDone));
}

// Lifts a counter above the shade, lets its points fly to the stars until it has none left, and puts it back.
Routine ClearScoreEndLevelSequence::PointsToStars(PointSource source, Stars stars, FillCall onProjectileReach,
                                                  Call onDone) {
    if (!source.isEmpty) {
        Lift(source.counter);
        co_await Seconds(_waitTimeBetweenHighlightUIElementAndThrowParticles);
    }
    const Vec3 origin = source.place() - Vec3(0, _projectileOriginPositionDownOffset, 0);
    for (std::optional<int> points = source.take(); points; points = source.take()) {
        _accum += *points;
        if (_spawnParticleToStar) ToStarsCommon(origin, stars, onProjectileReach);
        // Once the last star is full, the rest of the points drain in a tenth of the time.
        co_await Seconds(source.timeBetween * (_spawnParticleToStar ? 1 : kUnseen));
    }
    if (!source.isEmpty) {
        // Half of the pause passes with the counter still lifted, the other half after it is back.
        co_await Seconds(source.timeAfter / 2);
        PutBack(source.counter);
        co_await Seconds(source.timeAfter / 2);
    }
    if (onDone) onDone();
}

// As fast as its points leave; again once no particles fly any more.
void ClearScoreEndLevelSequence::CountDownTheScore(int by) const {
    const int shown = Hud() ? Hud()->GetClearScoreScoreShown() : 0;
    if (shown <= 0) return;
    // Rounded up, as a last, smaller chunk takes a particle too: 950 points at 100 each make 10
    // particles, and so 10 intervals of counting.
    const float particles = std::ceil(float(shown) / float(_egsScoreAmountPerEachProjectileFX));
    const float pace = _spawnParticleToStar ? 1 : kUnseen;
    Hud()->ClearScoreOnEndGameSequenceStart(_egsScoreTimeBetweenProjectileFX * particles * pace, by);
}

// No particle carries points for two stars.
int ClearScoreEndLevelSequence::NextChunk(int remaining) const {
    int most = _egsScoreAmountPerEachProjectileFX;
    // With 1000 needed, 950 gathered and 100 a particle, the next chunk is 50. The last star has
    // no such limit, so points beyond it still drain.
    if (_starIndex < kLastStar)
        most = std::min(most, std::max(_pointsRequiredPerStar[std::size_t(_starIndex)] - _accum, 0));
    return std::min(most, remaining);
}

// --- the moves left
void ClearScoreEndLevelSequence::PlayExtraMovesToStars(Stars stars, FillCall onProjectileReach, Call onDone) {
    PointSource moves{.counter = Moves,
                      .isEmpty = !_currentLevelSnapshot->HasPlayerMoves(),
                      .timeBetween = _egsExtraMovesTimeBetweenProjectileFX,
                      .timeAfter = _egsWaitTimeBetweenExtraMovesAndPopup};
    moves.place = [this] {
        const SceneObject* counter = Hud() ? Hud()->GetMovesUITransform() : nullptr;
        return counter ? counter->Position() : Vec3(0);
    };
    // Each take spends a real move in the snapshot, so the loop ends when the player has none
    // left.
    moves.take = [this]() -> std::optional<int> {
        if (!_currentLevelSnapshot->HasPlayerMoves()) return {};
        _currentLevelSnapshot->MovePerformed();
        if (Hud()) Hud()->SetMoves(_currentLevelSnapshot->RemainingMoves(), false);
        return _clearScoreSystem->RemainingMovesPoints();
    };
    // Unlike the score, the moves report their end only after the last particle has landed.
    PointsToStars(std::move(moves), std::move(stars), std::move(onProjectileReach),
                  [this, onDone = std::move(onDone)] { WaitForParticles(onDone); });
}

// --- particles
Routine ClearScoreEndLevelSequence::WaitForParticles(Call onDone) {
    while (!_projectiles.empty()) co_await NextFrame();
    if (onDone) onDone();
}

void ClearScoreEndLevelSequence::ToStarsCommon(const Vec3& origin, const Stars& stars,
                                               const FillCall& onProjectileReach) {
    const int need = _pointsRequiredPerStar[std::size_t(_starIndex)];
    // The share is fixed at launch, with this particle's points included: 300 of 1000 gives 0.3,
    // and a surplus is capped at 1.
    _egsActions.push_back({onProjectileReach, need > 0 ? std::min(float(_accum) / float(need), 1.f) : 1, _starIndex});

    const Vec3 destination = stars[std::size_t(_starIndex)]->Position();
    SceneObject& object = Instantiate(_egsProjectileFXTemplate->Owner(), origin, kNoRotation, &Owner());
    object.SetLocalScale(Vec3(1));
    const Ref<SimplifiedBezierPathProjectile> projectile = object.GetComponent<SimplifiedBezierPathProjectile>();
    _projectiles.push_back(projectile);
    projectile->GoToDestination(destination, [this, projectile] {
        // The star is told before the particle leaves the list, so WaitForParticles cannot finish
        // ahead of the last callback.
        OnStarProjectReached();
        std::erase(_projectiles, projectile);
        projectile->Owner().Destroy();
    });

    if (_accum < need) return;
    if (_starIndex == kLastStar) {
        // The last star is full, so no more particles start, and the counter begins its countdown
        // again at the faster pace.
        _spawnParticleToStar = false;
        CountDownTheScore(0);
    } else {
        // A move can bring more than the star lacked: 1150 of 1000 leaves 150 for the next star.
        _accum -= need;
        ++_starIndex;
    }
}

void ClearScoreEndLevelSequence::OnStarProjectReached() {
    // Arrivals take the oldest entry, not one of their own, so particles are expected to land in
    // the order they were launched.
    if (_egsActions.empty()) return;
    const EGPAction arrived = std::move(_egsActions.front());
    _egsActions.pop_front();
    if (arrived.action) arrived.action(arrived.percentageOfStarCompletion, arrived.starIndex);
}

int ClearScoreEndLevelSequence::PointsGiven() const {
    // Full stars count with what they needed, the current one with what it has: with steps of 1000
    // and 1500, index 1 and 300 gathered, that is 1300.
    return std::accumulate(_pointsRequiredPerStar.begin(), _pointsRequiredPerStar.begin() + _starIndex, _accum);
}

// --- its end
void ClearScoreEndLevelSequence::ClearAll() {
    // Stopped first, so that no routine launches another particle while the rest is cleaned up.
    Routines::StopAll(*this);
    RemoveProjectiles();
    for (const HudElement counter : {Score, Moves}) PutBack(counter);
}

void ClearScoreEndLevelSequence::RemoveProjectiles() {
    // The list is emptied before the particles are destroyed. Their waiting actions are dropped
    // without being called.
    for (const auto& projectile : std::exchange(_projectiles, {}))
        if (projectile) projectile->Owner().Destroy();
    _egsActions.clear();
}
