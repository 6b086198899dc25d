#pragma once
#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"

// A part of an obstacle that stands for one health: a plank, a lock. When it is hit off, fragments of its own fly away.
class PieceLayerLifePartBase : public Component {
public:
    virtual void Show(PieceLayerBrokenRenderer::AnimationEvents events) {}
    virtual void SetShaderColors(const Color& tint, const Color& emission) {}
    virtual void SetParentTransform(SceneObject& parent) {}
    virtual void Explode(float size, float explosionForce, float upwardsModifier, bool useCenterOfMass) {}
    virtual void Shrink(float size, float timeBefore, float shrinkingTime) {}
    virtual void SetTextureOffsetOfBrokenPiece(float size, float x, float y) {}
    virtual void Enable(bool enable);  // whole again, or not there

    bool IsEnabled() const { return Owner().IsActiveSelf(); }
    void SetLocalRotation(const Quat& rotation);  // of its fragments
    void SetTextureOffset(float x, float y, ShaderProperty property);
    MeshRenderer* Renderer() const { return _meshRenderer.Get(); }

    FIELDS()

protected:
    void Awake() override { FindRenderer(); }

    // Made the first time, and then shown in place of the part.
    PieceLayerBrokenRenderer& BrokenRenderer(const PieceLayerBrokenRenderer& original, float size = 1);

private:
    void FindRenderer();

    Link<MeshRenderer> _meshRenderer;
    Ref<PieceLayerBrokenRenderer> _createdBrokenRenderer;
};
