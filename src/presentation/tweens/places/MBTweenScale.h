#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Makes an object grow and shrink.
class MBTweenScale : public MBTweenBase {
public:
    Vec3 startScale{0}, endScale{1};
    Link<SceneObject> target;  // itself if none is set

    static MBTweenScale& ScaleTo(SceneObject& target, const Vec3& scale, float duration);
    static MBTweenScale& ScaleTo(SceneObject& target, const Vec3& scale, float duration, float delay);

    virtual Vec3 Scale() const { return Target().LocalScale(); }
    virtual void SetScale(const Vec3& scale) { Target().SetLocalScale(scale); }

    FIELDS_OF(MBTweenBase, startScale, endScale, target)

protected:
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override { SetScale(LerpUnclamped(startScale, endScale, factor)); }

private:
    SceneObject& Target() const { return target ? *target : Owner(); }
};

}  // namespace MBTweens
