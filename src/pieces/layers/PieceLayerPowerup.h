/*
 * Turns six kinds of hit into one delayed activation. RegisterTriggers points each of them at
 * Activate, which asks CanAct, decides whether a ball has to follow and starts the animation; the
 * callback of the animation then reports that the layer is ready to act. SetMergedWithPowerUp and
 * SetRotationAxis have to come before Activate, because their values are read while it runs.
 */
#pragma once
#include "pieces/PieceLogic.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/IPieceLayerPowerup.h"
#include "pieces/layers/PieceLayer.h"
#include "pieces/layers/definitions/PieceLayerPowerupDef.h"
#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "pieces/looks/PieceRenderer.h"

// A ball that goes off when it is merged or hit: it spins for a moment, then its gameplay system lets it act. It leaves
// the next ball in its place, unless it merged with another power-up that will.
template <std::derived_from<PieceLayerPowerupDef> T>
class PieceLayerPowerup : public PieceLayerOf<T>, public IPieceLayerPowerup {
public:
    bool HasToCreateBall() const { return _hasToCreateBall; }
    bool MergedWithPowerUp() const { return _mergedWithPowerUp; }
    void SetMergedWithPowerUp(bool merged) override { _mergedWithPowerUp = merged; }
    void SetRotationAxis(const Vec3& axis) override { _rotationAxis = axis; }

    using PieceLayer::Activate;
    // The reason goes through to the animation. If CanAct says no, nothing changes, so the flags
    // keep what they held before.
    void Activate(const std::string& reason) {
        if (!this->_pieceLogic->CanAct()) return;
        // Decided here and not changed by a later SetMergedWithPowerUp: a plain hit gives true, a
        // merge with another power-up gives false.
        _hasToCreateBall = !_mergedWithPowerUp;
        StartActivateAnimation(reason);
    }

protected:
    virtual void OnAffectedByStar() = 0;
    virtual void OnUnAffectedByStar() = 0;
    virtual void StartActivateAnimation(const std::string& reason) {
        this->_pieceRenderer->AnimatorHandler().PerformPowerUpActivationAnimation(
            reason, this->_pieceTransform->LocalRotation(), _rotationAxis, [layer = Ref<PieceLayerPowerup>(this)] {
                // The animation can outlast the layer, so the callback holds a Ref and gives up
                // when it has become null.
                if (!layer) return;
                // Collisions go on before SetReadyToAct, so they are already enabled when whoever
                // listens for it reacts.
                layer->_piecePhysics->EnableCollisions(true);
                layer->SetReadyToAct("ACT_PUP");
            });
    }

    void RegisterTriggers() override {
        // Static, with literals as the texts, so the pointers that the handlers capture stay valid
        // after this method returns.
        static constexpr std::pair<TriggerTypes, const char*> kReasons[] = {{TriggerTypes::Merge, "Merge"},
                                                                            {TriggerTypes::Active, "Active"},
                                                                            {TriggerTypes::Explosion, "Explosion"},
                                                                            {TriggerTypes::BoosterHammer, "Hammer"},
                                                                            {TriggerTypes::BoosterLineBlast, "Blast"},
                                                                            {TriggerTypes::BoosterMagicWand, "Wand"}};
        // The arguments are dropped: damage makes no difference to a power-up, and one hit sets it
        // off.
        for (const auto& [type, reason] : kReasons)
            this->RegisterTrigger(type, [this, reason](PieceLayerTrigger::Arguments) { Activate(reason); });
        this->RegisterTrigger(TriggerTypes::AffectedByStar,
                              [this](PieceLayerTrigger::Arguments) { OnAffectedByStar(); });
        this->RegisterTrigger(TriggerTypes::UnaffectedByStar,
                              [this](PieceLayerTrigger::Arguments) { OnUnAffectedByStar(); });
    }
    // A layer that is used again must not remember an earlier merge, or it would leave no ball
    // behind.
    void OnEnableLayer() override { ForgetMerge(); }
    void OnDisableLayer() override { ForgetMerge(); }

private:
    void ForgetMerge() { _hasToCreateBall = _mergedWithPowerUp = false; }

    bool _hasToCreateBall = false, _mergedWithPowerUp = false;
    Vec3 _rotationAxis{-1, 0, 0};
};
