#pragma once
#include "engine/physics/colliders/Collider.h"
#include "engine/tasks/Routine.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/loose/IDivisibleBlocker.h"
#include "layers/blockers/loose/PieceLayerRockRenderer.h"
#include "layers/blockers/loose/RockGameData.h"
#include "pieces/PieceLogic.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

// An obstacle that rolls about and falls in two when it is hit, until its parts are too small. Only the smallest count
// for a goal, so one of health 3 is worth four of them. What has just appeared can't be hit yet: or one merge would
// grind a whole rock to dust.
template <std::derived_from<PieceLayerDivisibleBlockerDef> T>
class PieceLayerDivisibleBlockerBase : public PieceLayerBlocker<T>, public IDivisibleBlocker {
public:
    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        T& definition = *this->PieceLayerDef();
        if (_invulnerable || definition.Health() <= 0) return false;
        _invulnerable = true;
        definition.SetHealth(definition.Health() - damage);
        Renderer().Hit(GetSize());
        this->SetReadyToAct("Damaged");  // by now it has fallen apart
        SoundsSystem::Play(SoundIds::RockTakeDamage(definition.Health()));
        return true;
    }

    // --- for a goal
    bool CountAsCollectableGoal() const override { return GetHealth() == 0; }
    int GetAmountToCollectInSilentRemoval() const override { return 1 << std::max(GetHealth() - 1, 0); }
    int ModifyToCountAsCollectableGoalAndGetMissingGoals() override {
        const int missing = GetAmountToCollectInSilentRemoval() - 1;
        this->PieceLayerDef()->SetHealth(0);
        return missing;
    }

    // --- for the system that makes two of it
    int GetHealth() const override { return this->PieceLayerDef()->Health(); }
    float GetSize() const override { return this->PieceLayerDef()->Size(); }
    void DisableLayer() override { PieceLayer::DisableLayer(); }
    PieceLayerTypes GetTypeOfDivisibleBlocker() const override { return this->LayerType(); }
    Vec3 Position() const override { return PieceLayer::Position(); }
    ::PieceValue PieceValue() const override { return this->_pieceLogic->PieceValue(); }

    FIELDS_OF(PieceLayer, _physicMass, _timeInvulnerableOnSpawn, _collider, _initialScaleFactor, _initialWait,
              _scaleAnimationDuration, _rockData)

protected:
    void OnEnableLayer() override {
        T& definition = *this->PieceLayerDef();
        _invulnerable = true;
        CallAfter(*this, _timeInvulnerableOnSpawn, [this] { _invulnerable = false; });
        this->TakeLookAndCollider(Renderer(), *_collider);
        this->template StackProperty<PiecePropertyPhysicMass>(*this->_piecePhysics, _physicMass);
        definition.SetHealth(std::min(definition.Health(), Renderer().HealthPiecesCount()));
        definition.SetSize(_rockData->RockSize(definition.Health()));
        PieceLayerBlocker<T>::OnEnableLayer();
        if (definition.CreatedFromOtherRock()) GrowIn();
    }
    void OnDisableLayer() override { SetGrown(1); }

private:
    PieceLayerRockRenderer& Renderer() const {
        return static_cast<PieceLayerRockRenderer&>(*this->_pieceLayerRenderer);
    }

    // So that two of them have room where one was.
    Routine GrowIn() {
        SetGrown(_initialScaleFactor);
        co_await Seconds(_initialWait);
        for (float time = 0; time < _scaleAnimationDuration; time += Clock::kPhysicsStep) {
            SetGrown(Lerp(_initialScaleFactor, 1.f, time / _scaleAnimationDuration));
            co_await PhysicsStep();
        }
        SetGrown(1);
    }
    void SetGrown(float share) {
        this->_piecePhysics->PieceCollider()->Owner().SetLocalScale(Vec3(share));
        Renderer().Owner().SetLocalScale(Vec3(share));
    }

    float _physicMass = 5, _timeInvulnerableOnSpawn = 1.5f;
    Link<Collider> _collider;
    float _initialScaleFactor = 0.8f, _initialWait = 0.1f, _scaleAnimationDuration = 0.25f;
    Link<RockGameData> _rockData;
    bool _invulnerable = false;
};
