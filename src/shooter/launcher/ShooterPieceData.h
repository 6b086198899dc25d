#pragma once
#include "shooter/launcher/LevelShooterData.h"

// How the launcher feels, in every level.
struct ShooterPieceData {
    float swipeScreenRelation = 0.5f;
    float _shootSpeed = 15;
    float clampXPosition = 3.5f;  // half the width of its way
    int shooterQueueSize = 5;     // with the loaded one
    AdaptiveShooterData adaptiveShooterData;

    Vec3 StartSpeed() const { return {0, -_shootSpeed, 0}; }
    FIELDS(swipeScreenRelation, _shootSpeed, clampXPosition, shooterQueueSize, adaptiveShooterData)
};

enum class QueueTypes { None, Static, Dynamic };
ENUM_NAMES(QueueTypes, None, Static, Dynamic)

struct QueueData {
    QueueTypes _queueType = QueueTypes::Static;
    QueueTypes QueueType() const { return _queueType; }
    FIELDS(_queueType)
};
