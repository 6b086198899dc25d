#pragma once
#include <deque>
#include <functional>
#include <optional>

#include "engine/tasks/Routine.h"

class ClearScoreLevelWonScreenStar;
class ClearScoreSystem;
class GameScoreSystem;
class HudController;
class LevelSnapshot;
class SimplifiedBezierPathProjectile;

// Lets the score of a won level fly into its stars, and then the moves that were left.
class ClearScoreEndLevelSequence : public Component {
public:
    using Stars = std::vector<Link<ClearScoreLevelWonScreenStar>>;
    using FillCall = std::function<void(float fill, int starIndex)>;
    using Call = std::function<void()>;

    void PlayScoreToStars(Stars stars, FillCall onProjectileReach, Call onDone);
    void PlayExtraMovesToStars(Stars stars, FillCall onProjectileReach, Call onDone);
    void ClearAll();

    int PointsGiven() const;  // to the stars so far, and what went beyond them

    FIELDS(_egsProjectileFXTemplate, _currentLevelSnapshot, _egsScoreAmountPerEachProjectileFX,
           _egsScoreTimeBetweenProjectileFX, _egsWaitTimeBetweenScoreAndExtraMoves,
           _egsExtraMovesTimeBetweenProjectileFX, _egsWaitTimeBetweenExtraMovesAndPopup,
           _projectileOriginPositionDownOffset, _waitTimeBetweenHighlightUIElementAndThrowParticles)

protected:
    void Awake() override;
    void OnDestroy() override { RemoveProjectiles(); }

private:
    enum HudElement { Score, Moves };
    struct EGPAction {
        FillCall action;
        float percentageOfStarCompletion;
        int starIndex;
    };

    // A counter of the HUD that gives its points away.
    struct PointSource {
        HudElement counter;
        bool isEmpty;
        float timeBetween, timeAfter;              // two particles, and the last one
        std::function<Vec3()> place;               // called once, before the first particle
        std::function<std::optional<int>()> take;  // the next portion; none when it is empty
    };

    Routine PointsToStars(PointSource source, Stars stars, FillCall onProjectileReach, Call onDone);
    Routine WaitForParticles(Call onDone);
    void CountDownTheScore(int by) const;
    int NextChunk(int remaining) const;
    void ToStarsCommon(const Vec3& origin, const Stars& stars, const FillCall& onProjectileReach);
    void OnStarProjectReached();
    void RemoveProjectiles();

    ::HudController* Hud() const;  // none between levels
    void Lift(HudElement element) const;
    void PutBack(HudElement element) const;

    Link<SimplifiedBezierPathProjectile> _egsProjectileFXTemplate;
    Link<LevelSnapshot> _currentLevelSnapshot;
    int _egsScoreAmountPerEachProjectileFX = 100;
    float _egsScoreTimeBetweenProjectileFX = 0.1f, _egsWaitTimeBetweenScoreAndExtraMoves = 1;
    float _egsExtraMovesTimeBetweenProjectileFX = 0.2f, _egsWaitTimeBetweenExtraMovesAndPopup = 1;
    float _projectileOriginPositionDownOffset = 0.25f, _waitTimeBetweenHighlightUIElementAndThrowParticles = 0.5f;

    GameScoreSystem* _gameScoreSystem = nullptr;
    ClearScoreSystem* _clearScoreSystem = nullptr;
    std::vector<int> _pointsRequiredPerStar;
    std::deque<EGPAction> _egsActions;  // of the particles in flight, in the order in which they left
    int _score = 0, _accum = 0, _starIndex = 0;
    bool _spawnParticleToStar = false;  // until the third star has all its points
    std::vector<Ref<SimplifiedBezierPathProjectile>> _projectiles;
};
