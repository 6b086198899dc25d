#pragma once
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"

// The pig's moods: it waits, flinches, and chews.
class PigAnimationController : public Component {
public:
    static constexpr AnimatorName IdleOffset = "IdleOffset", BallEatParam = "BallEat", BallHitParam = "Hit",
                                  Flying = "Flying";

    bool Eating() const { return _eating; }
    SceneObject& EatenBallDestination() const { return *_eatenBallDestination; }
    void StartEatAnimation(const Color& crumbs, std::function<void()> onEaten);
    void SetBallHit() { _pigAnimator->SetFlag(BallHitParam, true); }
    void SetFlyingAnimation() { _pigAnimator->SetFlag(Flying, true); }
    void Stop();

    FIELDS(_pigAnimator, _eatenBallDestination, _eatenBallPieces, _eatingAnimationDelay)
    METHODS(EatAnimationDone, HitAnimationDone)

protected:
    void OnEnable() override;  // pigs don't wait in step

private:
    void EatAnimationDone();
    void HitAnimationDone() { _pigAnimator->SetFlag(BallHitParam, false); }

    Link<Animator> _pigAnimator;
    Link<SceneObject> _eatenBallDestination;  // its mouth
    Link<ParticleSystem> _eatenBallPieces;
    float _eatingAnimationDelay = 0;
    bool _eating = false;
    std::function<void()> _onEatCallback;
};
