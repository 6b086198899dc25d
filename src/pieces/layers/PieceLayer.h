#pragma once
#include <functional>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "pieces/layers/LayerState.h"
#include "pieces/layers/PieceLayerTrigger.h"
#include "pieces/layers/definitions/PieceLayerDef.h"
#include "pieces/properties/PieceMergeProperty.h"
#include "pieces/properties/PieceProperties.h"
#include "pieces/properties/RotationPieceData.h"

struct Contact;
class Collider;
class Material;
class PieceBehaviors;
class PieceLayerRenderer;
class PieceLogic;
class PiecePhysics;
class PieceRenderer;
class RigidBody;
enum class UIType;

// One shell of a piece: the numbered ball, the ice around it, a box. The outermost enabled layer is the active one; it
// alone feels what happens to the piece. A layer never removes itself: it disables itself and is cleared away in the
// next frame.
class PieceLayer : public Component, public PiecePropertyOwner {
public:
    // --- what it is
    virtual ::PieceLayerDef* PieceLayerDef() const = 0;
    virtual void SetPieceLayerDef(::PieceLayerDef* definition) = 0;
    PieceLayerTypes LayerType() const { return PieceLayerDef()->LayerType(); }
    ::PieceLayerRenderer* PieceLayerRenderer() const { return _pieceLayerRenderer.Get(); }
    const ::RotationPieceData& RotationPieceData() const { return _rotationData; }
    PieceMergeProperty& PiecePropertyMerge() { return _piecePropertyMerge; }

    // --- whether it is there, and busy
    virtual bool IsEnabled() const { return _state && _state->Enabled; }
    bool IsDisabled() const { return !IsEnabled(); }
    virtual bool IsReadyToAct() const { return _state && _state->ReadyToAct(); }
    bool IsIdle() const { return _state && _state->Idle(); }
    bool IsActing() const { return _state && _state->IsActing(); }
    void SetReadyToAct(const std::string& reason);  // reserves the piece and tells the gameplay systems
    void SetActing(const std::string& reason);
    void SetIdle();

    // --- its life on a piece
    void Init(PieceLogic& pieceLogic, PiecePhysics& piecePhysics, PieceRenderer& pieceRenderer,
              PieceBehaviors& pieceBehaviors, PieceProperties& pieceProperties, SceneObject& pieceTransform,
              std::function<void()> onReadyToAct);
    void EnableLayer();
    virtual void DisableLayer();
    void Reset() { DisableLayer(); }
    void Activate();  // it became the active one
    void InitForUi(UIType type);
    virtual void ResetFromUi() {}

    // --- what happens to it
    bool ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments);
    bool HasTrigger(TriggerTypes type) const { return IsEnabled() && _triggers.HasTrigger(type); }
    void Collision(const Contact& contact) { OnCollision(contact); }
    void CollisionStay(const Contact& contact) { OnCollisionInStay(contact); }
    void CollisionExit(const Contact& contact) { OnCollisionExxit(contact); }

    // --- what others ask
    virtual void UpdateDefinition() {}  // with what play has changed, for a level that goes on later
    virtual Vec3 Position() const;
    virtual int GetAmountToCollectInSilentRemoval() const { return 1; }
    virtual bool UsePieceDefWhenBeingaGoalProjectile() const { return false; }
    virtual bool CountAsCollectableGoal() const { return true; }
    virtual int ModifyToCountAsCollectableGoalAndGetMissingGoals() { return 0; }
    virtual Vec3 GetCenterForChainToConnect() const;
    virtual RigidBody* GetRigidBodyForChainConnect() const;
    virtual void ActivateHighlight(Material* material);
    virtual void DeactivateHighlight();
    void AddChildToPieceRenderer(SceneObject& child);
    void RemoveChildFromPieceRenderer(SceneObject& child);

    FIELDS(_pieceLayerRenderer, _piecePropertyMerge, _rotationData)

protected:
    virtual void RegisterTriggers() {}
    virtual void OnEnableLayer() {}
    virtual void OnDisableLayer() {}
    virtual void OnInitForUi(UIType type) {}
    virtual void OnCollision(const Contact& contact) {}
    virtual void OnCollisionInStay(const Contact& contact) {}
    virtual void OnCollisionExxit(const Contact& contact) {}

    void RegisterTrigger(TriggerTypes type, PieceLayerTriggers::Handler handler) {
        _triggers.RegisterTrigger(type, std::move(handler));
    }
    template <class Property, class... Arguments>
    void StackProperty(Arguments&&... arguments) {
        _pieceProperties->StackProperty(*this, std::make_unique<Property>(std::forward<Arguments>(arguments)...));
    }

    void TakeLookAndCollider(::PieceLayerRenderer& look,
                             Collider& collider);  // the piece's, for as long as it is there

    Link<::PieceLayerRenderer> _pieceLayerRenderer;
    PieceMergeProperty _piecePropertyMerge;
    ::RotationPieceData _rotationData;

    // Of the piece that it is on.
    PieceLogic* _pieceLogic = nullptr;
    PiecePhysics* _piecePhysics = nullptr;
    PieceRenderer* _pieceRenderer = nullptr;
    PieceBehaviors* _pieceBehaviors = nullptr;
    PieceProperties* _pieceProperties = nullptr;
    SceneObject* _pieceTransform = nullptr;

private:
    void SetupLayerNumber();
    void SetMergeableProperty();
    void ApplyRotationLimits();
    void UnApplyProperties();

    std::optional<LayerState> _state;
    PieceLayerTriggers _triggers;
    std::function<void()> _onReadyToAct;
};

// A layer whose definition is of one class.
template <class T>
class PieceLayerOf : public PieceLayer {
public:
    T* PieceLayerDef() const override { return _pieceLayerDef; }
    void SetPieceLayerDef(::PieceLayerDef* definition) override {
        _pieceLayerDef = definition ? &dynamic_cast<T&>(*definition) : nullptr;
    }

protected:
    T* _pieceLayerDef = nullptr;  // of the piece's own definition
};
