/*
 * Gives the tween's own target and each further object the same local scale, whatever theirs was.
 */
#include "presentation/tweens/places/MBTweenBatchScale.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenBatchScale);

void MBTweenBatchScale::SetScale(const Vec3& scale) {
    MBTweenScale::SetScale(scale);
    for (const auto& other : otherTarget) other->SetLocalScale(scale);
}

}  // namespace MBTweens
