#include "core/remote_config/TamberlabManager.h"

#include "engine/assets/Preferences.h"
#include "engine/base/Clock.h"

REGISTER_ASSET(TamberlabManager);

namespace {
constexpr std::string_view kCohortKey = "tamberlab.cohort";
constexpr double kLongestStart = 10;  // seconds
}  // namespace

void TamberlabManager::OnEnable() {
    if (_secondsToStart)
        _start = Timers::After(
            *_secondsToStart, [this] { Finish(); }, TimerClock::Unscaled);
}

bool TamberlabManager::IsStarting() const { return !_isInitFinished && Clock::RealSinceStart() < kLongestStart; }

void TamberlabManager::Finish() {
    if (!Preferences::Has(kCohortKey)) Preferences::SetText(kCohortKey, _cohortOfNewPlayers);
    _isInitFinished = true;
    _initFinished.Emit(kMessage);
}

std::string TamberlabManager::GetAbTestCohortUuid() { return Preferences::GetText(kCohortKey); }

void TamberlabManager::JoinCluster(std::string clusterId, std::function<void(bool)> callback) {
    Timers::NextFrame([clusterId = std::move(clusterId), callback = std::move(callback)] {
        const TamberlabManager* manager = Find();
        const bool exists = clusterId.empty() || (manager && std::ranges::count(manager->_cohorts, clusterId));
        if (exists) Preferences::SetText(kCohortKey, clusterId);
        callback(exists);
    }).Forget();
}

const json::value* TamberlabManager::FindItem(std::string_view className) {
    const TamberlabManager* manager = Find();
    return manager && manager->_isInitFinished ? FindMember(manager->_items, className) : nullptr;
}
