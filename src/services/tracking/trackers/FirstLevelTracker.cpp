#include "services/tracking/trackers/FirstLevelTracker.h"

#include "core/messages/GameplayMessages.h"
#include "engine/base/Clock.h"
#include "engine/streams/Broker.h"
#include "services/tracking/GameTrackingSystem.h"

namespace {
std::int64_t MillisecondsSince(double timestamp) { return std::int64_t((Clock::DeviceUtc() - timestamp) * 1000); }
}  // namespace

FirstLevelTracker::FirstLevelTracker(GameTrackingSystem& tracking) : _tracking(tracking) {
    _disposable = Broker::On<GlobalGameMessages::GameplayMessages::MoveSpentInGameplay>().Subscribe(
        [this](const auto& message) { OnMoveSpent(message.totalMovesSpent); });
}

void FirstLevelTracker::OnMoveSpent(int moveNumber) {
    if (_tracking.CurrentLevel() != 1) return;
    const double now = Clock::DeviceUtc();
    if (moveNumber == 1)
        _firstMoveInLevelTimestamp = _previousMoveInLevelTimestamp = _previousRoomInLevelTimestamp = now;
    _tracking.TrackMoveSpendOnFirstLevel(moveNumber, MillisecondsSince(_previousMoveInLevelTimestamp),
                                         MillisecondsSince(_firstMoveInLevelTimestamp));
    _previousMoveInLevelTimestamp = now;
}

std::int64_t FirstLevelTracker::GetCurrentLevelTime() const { return MillisecondsSince(_firstMoveInLevelTimestamp); }
std::int64_t FirstLevelTracker::GetCurrentRoomTime() const { return MillisecondsSince(_previousRoomInLevelTimestamp); }
void FirstLevelTracker::ResetRoomTime() { _previousRoomInLevelTimestamp = Clock::DeviceUtc(); }
