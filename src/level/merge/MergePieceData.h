#pragma once
#include <vector>

#include "engine/animation/AnimationCurve.h"
#include "presentation/effects/ParticlesManager.h"

class CameraImpulseSettings;

// What a merge is like when it is the nth of a chain.
class ChainReactionData {
public:
    ParticlesManager::EMergeType mergeFxStep = ParticlesManager::EMergeType::MERGE_1;
    float mergeNearbyAreaOffset = 0.1f;  // how far beyond the new ball its neighbours feel it
    float explosionForce = 100, explosionRadius = 1;

    bool HasCameraImpulse() const { return _useCameraImpulse && _cameraImpulseSettings; }
    float DurationCameraImpulse() const { return _durationCameraImpulse; }
    CameraImpulseSettings* CameraImpulse() const { return _cameraImpulseSettings.Get(); }

    FIELDS(mergeFxStep, mergeNearbyAreaOffset, explosionForce, explosionRadius, _useCameraImpulse,
           _durationCameraImpulse, _cameraImpulseSettings)

private:
    bool _useCameraImpulse = false;
    float _durationCameraImpulse = 0.1f;
    Link<CameraImpulseSettings> _cameraImpulseSettings;
};

// How balls find each other and come together.
class MergePieceData {
public:
    enum class MergeType { HEIGHT, OLD_NEW, NEXT_TIER };

    float magnetSize = 0.3f;  // from how far off, beyond its own radius, a ball takes its partner
    float beforeMergeTime = 0.15f, beforeMergeSpeed = 20;
    float afterMergeTime = 0.15f, afterMergeScaleUpTime = 0.15f;
    AnimationCurve mergeAnimCurve;
    MergeType mergeType = MergeType::HEIGHT;
    float mergePositionPoint = 0.25f, mergeRotationPoint = 0.25f;
    float maxTimeChainReaction = 1;

    const ChainReactionData& GetChainReactionData(int step) const;

    FIELDS(magnetSize, beforeMergeTime, beforeMergeSpeed, afterMergeTime, afterMergeScaleUpTime, mergeAnimCurve,
           mergeType, mergePositionPoint, mergeRotationPoint, maxTimeChainReaction, _chainReactionsData)

private:
    std::vector<ChainReactionData> _chainReactionsData;
};
ENUM_NAMES(MergePieceData::MergeType, HEIGHT, OLD_NEW, NEXT_TIER)
