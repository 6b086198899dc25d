#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/eaters/BallEaterCommonBase.h"
#include "layers/eaters/BallEaterDefs.h"
#include "layers/eaters/BallEaterRenderer.h"
#include "layers/eaters/IBallEater.h"
#include "pieces/Piece.h"
#include "pieces/layers/PieceLayer.h"
#include "pieces/properties/PiecePropertyKinds.h"

// An eater that is a piece of the board. Explosions, stars and most boosters do nothing to it.
template <std::derived_from<PieceLayerBallEaterDefBase> T>
class PieceLayerBallEaterBase : public PieceLayerOf<T>, public IBallEater {
public:
    int Lives() const override { return int(BallsToEat().size()) - _ballEaterCommon.CurrentIndex(); }
    bool IsEnabled() const override { return PieceLayer::IsEnabled(); }
    bool CanEatPiece(const PieceValue& value) const override {
        return _ballEaterCommon.CanEatPiece(value, this->IsActing(), BallsToEat());
    }
    void DestroyBallEater() override { _ballEaterCommon.DestroyBallEater(); }
    void OnDamaged() override { BallEaterRenderer().OnDamaged(Lives()); }
    void EatBall(Piece& pieceToEat, std::function<void()> onEaten) override {
        this->SetActing("Eating");
        _ballEaterCommon.EatBall(pieceToEat.Owner(), [this, onEaten = std::move(onEaten)] { OnBallEaten(onEaten); });
    }

    ::BallEaterRenderer& BallEaterRenderer() const {
        return static_cast<::BallEaterRenderer&>(*this->_pieceLayerRenderer);
    }
    const PieceValue& CurrentBallToEat() const { return BallsToEat()[_ballEaterCommon.CurrentIndex()]; }
    void ResetFromUi() override { BallEaterRenderer().ResetFromUi(); }

    // What it has had is no longer asked for.
    void UpdateDefinition() override {
        std::vector<PieceValue>& asked = this->PieceLayerDef()->BallsToEat();
        asked.erase(asked.begin(), asked.begin() + std::min(_ballEaterCommon.CurrentIndex(), int(asked.size())));
        _ballEaterCommon = BallEaterCommonBase(BallEaterRenderer());
    }

    FIELDS_OF(PieceLayer, _collider, _soundEatBall)

protected:
    void OnEnableLayer() override {
        _ballEaterCommon = BallEaterCommonBase(BallEaterRenderer());
        BallEaterRenderer().Init(*this->_pieceRenderer, this->_pieceLogic->PieceValue(), Lives());
        this->TakeLookAndCollider(BallEaterRenderer(), *_collider);
        if (this->PieceLayerDef()->Kinematic())
            this->template StackProperty<PiecePropertyKinematic>(*this->_piecePhysics);
        SetNextBallToEat();
    }
    void OnInitForUi(UIType type) override {
        BallEaterRenderer().InitForUi(type);
        BallEaterRenderer().ShowFollowing({});
    }

    virtual void SetNextBallToEat() { _ballEaterCommon.SetNextBallToEat(BallsToEat()); }

private:
    const std::vector<PieceValue>& BallsToEat() const { return std::as_const(*this->PieceLayerDef()).BallsToEat(); }
    void OnBallEaten(const std::function<void()>& onEaten) {
        this->SetIdle();
        _ballEaterCommon.OnBallEaten(_soundEatBall, BallsToEat());
        onEaten();
    }

    Link<Collider> _collider;
    std::string _soundEatBall;
    BallEaterCommonBase _ballEaterCommon;
};
