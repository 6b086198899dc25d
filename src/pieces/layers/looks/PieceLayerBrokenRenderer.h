#pragma once
#include <functional>

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/tasks/Routine.h"

// What is left of something broken: fragments that fall, fly or shrink away. It stands alone and goes by itself.
class PieceLayerBrokenRenderer : public Component {
public:
    using AnimationEvents = std::vector<std::function<void()>>;

    // Asked of the authored one: a copy at the place of the object.
    PieceLayerBrokenRenderer& CreateEffect(const SceneObject& transform, float size) const;

    void Init(RigidBody& rigidBody, Drawable& renderer);  // these alone are its fragments
    int HealthPiecesCount();
    void SetTextureOffset(float x, float y);
    void SetShaderColors(const Color& tint, const Color& emission);
    void Explode(float force, float upwardsModifier, bool useCenterOfMass);
    void Shrink(float timeBefore, float shrinkingTime, std::function<void()> callback);  // told once for each fragment
    void SetAnimationEvents(AnimationEvents events) { _animationActionEvents = std::move(events); }
    void OnAnimationEvent(int index);

    FIELDS(_renderParticlesToChangeColor)
    METHODS(OnAnimationEvent)

protected:
    void Awake() override { CollectParts(); }
    void OnDestroy() override;

private:
    void CollectParts();
    Vec3 AverageCenterOfMass() const;
    Routine ShrinkFragment(Link<RigidBody> fragment, float timeBefore, float shrinkingTime,
                           std::function<void()> callback);

    std::vector<Link<ParticleSystem>> _renderParticlesToChangeColor;
    std::vector<Link<RigidBody>> _rbParts;
    std::vector<Link<Drawable>> _renderParts;
    AnimationEvents _animationActionEvents;
};
