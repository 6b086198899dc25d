/*
 * Declares the one entry point for the scenes of a piece, together with the keys under which they
 * hold it. Scenes that take a callback call it after the piece is released, so callers chain the
 * next step there instead of measuring time. Awake has to run before any scene, and DeInit ends
 * what is still running.
 */
#pragma once
#include <functional>
#include <memory>

#include "engine/animation/AnimationCurve.h"
#include "engine/scene/SceneObject.h"

// The effects are only named here and held by unique_ptr, which keeps their headers out of this
// one. That is why the constructor and destructor are defined in the source file, where the types
// are complete.
class AnimatorWrapper;
class CreationAnimationEffect;
class MoveAndRotateEffect;
class Piece;
class PowerupActivationEffect;
class SuckNSpitEffect;

// Plays the short scenes of a piece: flying to its partner, popping out of a merge, spinning before it goes off. While
// one plays the piece is reserved and its body held.
class PieceRenderAnimatorHandler : public Component {
public:
    // Keys for reserving the piece. Each is used for both the reservation and its release; the
    // power-up scene gets its key from the caller instead.
    static constexpr const char* Moving = "Moving";
    static constexpr const char* Creating = "Creating";
    static constexpr const char* Sucking = "Sucking";
    static constexpr const char* Spitting = "Spitting";
    using Callback = std::function<void()>;
    using PieceCallback = std::function<void(Piece&)>;

    PieceRenderAnimatorHandler();
    ~PieceRenderAnimatorHandler() override;

    void DeInit();

    void PlaySpawn();
    void PlayDisappearAnimation();
    void MoveAndRotate(const Vec3& position, const Quat& rotation, float time, const AnimationCurve& curve,
                       Callback callback);
    void PerformCreationAnimation(const Vec3& rotationAxis, const Vec3& targetScale, int chainStep);
    void PerformPowerUpActivationAnimation(const std::string& reason, const Quat& fromRotation,
                                           const Vec3& rotationAxis, Callback callback);
    void GeneratePowerUpSmokeFx();
    void Suck(float time, float waitBeforeSpit, const AnimationCurve& curve, const Vec3& targetPosition,
              const Vec3& targetScale, PieceCallback callback);
    void Spit(float time, const AnimationCurve& curve, const Vec3& originPosition, const Vec3& targetPosition,
              const Vec3& targetScale, PieceCallback callback);

    FIELDS(_piece, _animatorWrapper, _creationAnimDurationSec)

protected:
    void Awake() override;

private:
    Link<Piece> _piece;
    Link<AnimatorWrapper> _animatorWrapper;
    // How long the piece stays reserved after its creation, in seconds.
    float _creationAnimDurationSec = 0.13f;
    // The four effects are empty until Awake.
    std::unique_ptr<CreationAnimationEffect> _creationAnimationEffect;
    std::unique_ptr<PowerupActivationEffect> _powerUpActivationEffect;
    std::unique_ptr<MoveAndRotateEffect> _moveEffect;
    std::unique_ptr<SuckNSpitEffect> _suckNSpitEffect;
};
