#pragma once
#include "layers/framework/definitions/PieceLayerTypes.h"
#include "presentation/animation/flights/TransformAnimationData.h"

// How pieces of one kind fly to their goal.
struct AnimationByLayer {
    PieceLayerTypes Type = PieceLayerTypes::Merge;
    Link<ITransformAnimationData> AnimationData;
    FIELDS(Type, AnimationData)
};
