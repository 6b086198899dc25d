#pragma once
#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Moves an object within its parent; something of the interface by its anchors.
class MBTweenPosition : public MBTweenBase {
public:
    Vec3 startPosition{0}, endPosition{0};
    Link<SceneObject> target;  // itself if none is set
    Link<RectTransform> anchorTarget;
    bool useAnchorTarget = false;

    static MBTweenPosition& MoveTo(SceneObject& obj, const Vec3& targetPos, float duration, float delay);
    static MBTweenPosition& MoveToUI(RectTransform& tr, const Vec3& targetPos, float duration, float delay);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void Awake() override;
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override;

private:
    void FindTarget();
    Vec3 Current() const;

    bool _knowsTarget = false;
};

}  // namespace MBTweens
