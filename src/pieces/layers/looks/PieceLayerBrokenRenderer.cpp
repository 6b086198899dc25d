/*
 * Makes copies of authored fragments, then throws them apart or shrinks them away. CreateEffect
 * places a copy, which gathers its bodies and drawables when it wakes, and the caller goes on with
 * the copy it gets back. The copy is destroyed after kLifetime at the latest, so the wait and the
 * shrinking together have to fit into that time.
 */
#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"

#include "level/board/AutoDestroyGameplaySceneObjects.h"

REGISTER_COMPONENT(PieceLayerBrokenRenderer);

namespace {
constexpr double kLifetime = 3;
constexpr float kExplosionRadius = 5;
}  // namespace

PieceLayerBrokenRenderer& PieceLayerBrokenRenderer::CreateEffect(const SceneObject& transform, float size) const {
    SceneObject& effect = Instantiate(Owner(), transform.Position(), transform.Rotation());
    effect.SetLocalScale(Vec3(size));
    // The authored object may be inactive, and its copy would then be too.
    effect.SetActive(true);
    // Registered until OnDestroy takes it off again, whatever ends the copy.
    AutoDestroyGameplaySceneObjects::Instance().Add(effect);
    effect.DestroyAfter(kLifetime);
    return *effect.GetComponent<PieceLayerBrokenRenderer>();
}

void PieceLayerBrokenRenderer::OnDestroy() { AutoDestroyGameplaySceneObjects::Instance().Remove(Owner()); }

void PieceLayerBrokenRenderer::CollectParts() {
    // Awake and HealthPiecesCount both come here, and the parts must not be listed twice. It also
    // keeps the pair that Init has set.
    if (!_renderParts.empty()) return;
    for (RigidBody* fragment : Owner().GetComponentsWithin<RigidBody>()) _rbParts.emplace_back(fragment);
    for (MeshRenderer* renderer : Owner().GetComponentsWithin<MeshRenderer>()) _renderParts.emplace_back(renderer);
    // The particle systems are drawables like the meshes, so they take the same colours and count
    // in HealthPiecesCount.
    _renderParts.insert(_renderParts.end(), _renderParticlesToChangeColor.begin(), _renderParticlesToChangeColor.end());
}

void PieceLayerBrokenRenderer::Init(RigidBody& rigidBody, Drawable& renderer) {
    _rbParts = {rigidBody};
    _renderParts = {renderer};
}

int PieceLayerBrokenRenderer::HealthPiecesCount() {
    // The authored object may not have woken yet when it is asked for its count.
    CollectParts();
    return int(_renderParts.size());
}

void PieceLayerBrokenRenderer::SetTextureOffset(float x, float y) {
    static const ShaderProperty kTextureOffset = "_MainTex_ST";
    // The first two numbers are the tiling, left at 1, and the last two the offset.
    for (const Link<Drawable>& part : _renderParts)
        if (part) part->Properties().SetVector(kTextureOffset, {1, 1, x, y});
}

void PieceLayerBrokenRenderer::SetShaderColors(const Color& tint, const Color& emission) {
    static const ShaderProperty kTint = "_TintColor", kEmission = "_EmissionColor";
    for (const Link<Drawable>& part : _renderParts) {
        if (!part) continue;
        part->Properties().SetVector(kTint, {tint.r, tint.g, tint.b, tint.a});
        part->Properties().SetVector(kEmission, {emission.r, emission.g, emission.b, emission.a});
    }
}

// Each fragment counts the same, whatever its mass: centres at x = 0 and x = 4 give 2. The list
// must not be empty, which Explode checks first.
Vec3 PieceLayerBrokenRenderer::AverageCenterOfMass() const {
    Vec3 sum(0);
    for (const Link<RigidBody>& fragment : _rbParts) sum += fragment->CenterOfMass();
    return sum / float(_rbParts.size());
}

void PieceLayerBrokenRenderer::Explode(float force, float upwardsModifier, bool useCenterOfMass) {
    if (_rbParts.empty()) return;
    const Vec3 center = useCenterOfMass ? AverageCenterOfMass() : Owner().Position();
    for (const Link<RigidBody>& fragment : _rbParts)
        fragment->AddExplosionForce(force, center, kExplosionRadius, upwardsModifier);
}

void PieceLayerBrokenRenderer::Shrink(float timeBefore, float shrinkingTime, std::function<void()> callback) {
    // Each fragment runs a routine of its own with its own copy of the callback; without fragments
    // the callback is not called.
    for (const Link<RigidBody>& fragment : _rbParts) ShrinkFragment(fragment, timeBefore, shrinkingTime, callback);
}

Routine PieceLayerBrokenRenderer::ShrinkFragment(Link<RigidBody> fragment, float timeBefore, float shrinkingTime,
                                                 std::function<void()> callback) {
    co_await Seconds(timeBefore);
    SceneObject& object = fragment->Owner();
    const Vec3 fullScale = object.LocalScale();
    float share = 1;
    // With a shrinkingTime of four steps the scale goes through 0.75, 0.5 and 0.25, and the step
    // after the loop hides the fragment. A time of 0 skips the loop, so nothing is divided by 0.
    for (float timer = Clock::kPhysicsStep; timer < shrinkingTime; timer += Clock::kPhysicsStep) {
        co_await PhysicsStep();
        const float next = 1 - timer / shrinkingTime;
        const Vec3 center = fragment->CenterOfMass();
        // Scaling works around the object's origin, which would pull the centre of mass along.
        // Moving the origin towards the centre by the ratio to the last step keeps the centre in
        // place: from 0.75 to 0.5 an offset of 3 becomes 2.
        object.SetPosition(center + (object.Position() - center) * (next / share));
        object.SetLocalScale(fullScale * next);
        share = next;
    }
    // Leaves the last size in place for one more physics step before the fragment goes.
    co_await PhysicsStep();
    object.SetActive(false);
    if (callback) callback();
}

void PieceLayerBrokenRenderer::OnAnimationEvent(int index) {
    // The index comes from the animation, and the list is empty until SetAnimationEvents fills it,
    // so one that is out of range is ignored.
    if (index >= 0 && index < int(_animationActionEvents.size())) _animationActionEvents[index]();
}
