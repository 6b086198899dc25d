/*
 * Gives each thing that can be lent to a piece a class of its own, with one hook that puts it in
 * force and one that withdraws it. The hooks act at once on the piece's physics, renderer or scene
 * object; those held by plain pointer are borrowed and must outlive the property. Applying can
 * happen repeatedly: when an owner leaves a stack, the properties that remain are applied again
 * without being unapplied first.
 */
#pragma once
#include "engine/physics/colliders/Collider.h"
#include "engine/scene/SceneObject.h"
#include "pieces/body/PieceLimitRotationBehavior.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/properties/PieceProperties.h"
#include "pieces/properties/RotationPieceData.h"

class PieceLayerRenderer;
class PiecePhysics;
class PieceRenderer;

// What others can touch of a piece.
class PiecePropertyCollider : public PieceProperty {
public:
    PiecePropertyCollider(Collider& collider, PiecePhysics& piecePhysics);

protected:
    void OnApplyProperty() override;
    void OnUnapplyProperty() override;

private:
    // A link, so that unapplying can test whether the collider still exists.
    Link<Collider> _collider;
    PiecePhysics* _piecePhysics;
    // Taken only while the collider hangs elsewhere; otherwise a second apply would remember the
    // piece's holder as the way home.
    Link<SceneObject> _colliderParent;
};

// Holds a piece where it is.
class PiecePropertyKinematic : public PieceProperty {
public:
    explicit PiecePropertyKinematic(PiecePhysics& piecePhysics) : _piecePhysics(&piecePhysics) {}

protected:
    void OnApplyProperty() override { _piecePhysics->SetIsKinematic(true); }
    // Switches it off outright. If another kinematic property remains, the stack applies it right
    // afterwards and the piece is held again.
    void OnUnapplyProperty() override { _piecePhysics->SetIsKinematic(false); }

private:
    PiecePhysics* _piecePhysics;
};

// The colour of the sparks and the trail of a piece.
class PiecePropertyParticlesColor : public PieceProperty {
public:
    PiecePropertyParticlesColor(const Color& particlesColor, PieceRenderer& pieceRenderer)
        : _particlesColor(particlesColor), _pieceRenderer(&pieceRenderer) {}

protected:
    void OnApplyProperty() override {
        // Read before the next line overwrites it.
        _prevParticlesColor = _pieceRenderer->GetParticlesColor();
        _pieceRenderer->SetParticlesColor(_particlesColor);
    }
    void OnUnapplyProperty() override { _pieceRenderer->SetParticlesColor(_prevParticlesColor); }

private:
    Color _particlesColor;
    PieceRenderer* _pieceRenderer;
    Color _prevParticlesColor;
};

// How soon a piece stops turning.
class PiecePropertyPhysicAngularDrag : public PieceProperty {
public:
    PiecePropertyPhysicAngularDrag(PiecePhysics& piecePhysics, float angularDrag)
        : _piecePhysics(&piecePhysics), _angularDrag(angularDrag) {}

protected:
    void OnApplyProperty() override {
        _previousAngularDrag = _piecePhysics->AngularDrag();
        SetAngularDrag(_angularDrag);
    }
    void OnUnapplyProperty() override { SetAngularDrag(_previousAngularDrag); }

private:
    // Both drags are set in one call, so the other one is read and passed back unchanged.
    void SetAngularDrag(float drag) { _piecePhysics->SetDrag(_piecePhysics->Drag(), drag); }

    PiecePhysics* _piecePhysics;
    float _previousAngularDrag = 0, _angularDrag;
};

// How heavy a piece is.
class PiecePropertyPhysicMass : public PieceProperty {
public:
    PiecePropertyPhysicMass(PiecePhysics& piecePhysics, float mass) : _piecePhysics(&piecePhysics), _mass(mass) {}

protected:
    void OnApplyProperty() override {
        // Must be read before the new mass is set, or the former one is lost.
        _previousMass = _piecePhysics->PieceMass();
        _piecePhysics->SetPieceMass(_mass);
    }
    void OnUnapplyProperty() override { _piecePhysics->SetPieceMass(_previousMass); }

private:
    PiecePhysics* _piecePhysics;
    float _previousMass = 0, _mass;
};

// The look that a layer lends to its piece.
class PiecePropertyRenderer : public PieceProperty {
public:
    PiecePropertyRenderer(PieceLayerRenderer& pieceLayerRenderer, PieceRenderer& pieceRenderer);

protected:
    void OnApplyProperty() override;
    void OnUnapplyProperty() override;

private:
    PieceLayerRenderer* _pieceLayerRenderer;
    PieceRenderer* _pieceRenderer;
    // Taken once in the constructor, so applying again can't replace it with the piece's own
    // object.
    Link<SceneObject> _rendererOriginalParent;
};

// How a piece lies at first, and how far it may turn.
class PiecePropertyRotationLimits : public PieceProperty {
public:
    PiecePropertyRotationLimits(const RotationPieceData& rotationPieceData,
                                PieceLimitRotationBehavior& pieceLimitRotationBehavior)
        : _rotationPieceData(rotationPieceData), _pieceLimitRotationBehavior(&pieceLimitRotationBehavior) {}

protected:
    void OnApplyProperty() override { _pieceLimitRotationBehavior->SetLimitRotationPieceData(_rotationPieceData); }
    // No earlier limits are kept; if others remain in the stack, applying them sets theirs.
    void OnUnapplyProperty() override { _pieceLimitRotationBehavior->DisableJoint(); }

private:
    // A copy, so later changes to the caller's data don't reach it.
    RotationPieceData _rotationPieceData;
    PieceLimitRotationBehavior* _pieceLimitRotationBehavior;
};

// How large a piece is, whatever its number.
class PiecePropertyScale : public PieceProperty {
public:
    // One factor for all three axes: 1.2 becomes (1.2, 1.2, 1.2).
    PiecePropertyScale(float scale, SceneObject& pieceTransform) : PiecePropertyScale(Vec3(scale), pieceTransform) {}
    // The scale to go back to is read here and not when applied, so make the property while the
    // piece still has that scale. Applying it again leaves the remembered scale alone.
    PiecePropertyScale(const Vec3& scale, SceneObject& pieceTransform)
        : _pieceTransform(pieceTransform), _desiredScale(scale), _prevScale(pieceTransform.LocalScale()) {}

protected:
    void OnApplyProperty() override { _pieceTransform->SetLocalScale(_desiredScale); }
    void OnUnapplyProperty() override {
        // The piece's object may be gone by now; then there is nothing to scale back.
        if (_pieceTransform) _pieceTransform->SetLocalScale(_prevScale);
    }

private:
    Link<SceneObject> _pieceTransform;
    Vec3 _desiredScale, _prevScale;
};
