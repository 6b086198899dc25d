#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// A cannon with the balls that it has left: it recoils with each shot and goes with the last.
class PieceLayerCannonRenderer : public PieceLayerRenderer {
public:
    static constexpr AnimatorName HIT_ANIM_TRIGGERS[] = {"die", "hit_2", "hit_3"};  // by the shots left with this one
    static constexpr AnimatorName Shoot1 = "shoot";
    using Callback = std::function<void()>;

    void Init(int health, Callback onDeathAnimationDone, Callback onShootAnimationEvent, Callback onShootAnimationDone);
    void Shoot(int shotsLeft);  // with this one
    void OnDeathAnimationFinished() override;

    FIELDS_OF(PieceLayerRenderer, _healthPieces, _animator)
    METHODS(OnShootAnimationEvent, OnShootAnimationFinished, OnDeathAnimationFinished)

private:
    void OnShootAnimationEvent();
    void OnShootAnimationFinished();
    void ShowHealthPieces(int health);

    std::vector<Link<MeshRenderer>> _healthPieces;
    Link<Animator> _animator;
    Callback _onDeathAnimationDone, _onShootAnimationEvent, _onShootAnimationDone;
    bool _isGonnaDie = false;
};
