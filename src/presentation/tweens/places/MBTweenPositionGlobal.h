#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Moves an object through the world.
class MBTweenPositionGlobal : public MBTweenBase {
public:
    Subject<Vec3> OnUpdateValue;  // where it is now
    Vec3 startPosition{0}, endPosition{0};
    Link<SceneObject> target;

    static MBTweenPositionGlobal& MoveTo(SceneObject& obj, const Vec3& targetPos, float duration);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void Awake() override;
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
