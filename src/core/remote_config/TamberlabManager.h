#pragma once
#include "engine/assets/Assets.h"
#include "engine/streams/Timers.h"

// The publisher's tuning service: values that it sends, and the test cohort that it puts the player in. Here both come
// from settings/TamberlabManager.json, some time after the start or never, as the file says.
class TamberlabManager : public DataAsset {
public:
    // Calls the handler with a message once the service has started; at once when it already has, or takes too long.
    template <class F>
    static Subscription OnInitFinishedEvent(F handler) {
        TamberlabManager* manager = Find();
        if (!manager) return {};
        if (manager->IsStarting()) return manager->_initFinished.Subscribe(std::move(handler));
        Subject<std::string> late;
        const Subscription told = late.Subscribe(std::move(handler));
        late.Emit(kMessage);
        return {};
    }

    // Empty outside of cohorts, and for new players until the service has started.
    static std::string GetAbTestCohortUuid();

    // Moves the player into another cohort, or out of all with an empty id. Answers on a later frame whether it exists.
    static void JoinCluster(std::string clusterId, std::function<void(bool isJoined)> callback);

    static const json::value* FindItem(std::string_view className);  // none until the service has started

    FIELDS(_secondsToStart, _cohorts, _cohortOfNewPlayers, _items)

protected:
    void OnEnable() override;

private:
    static inline const std::string kMessage = "tuned";
    static TamberlabManager* Find() { return Assets::Get<TamberlabManager>("settings/TamberlabManager"); }
    bool IsStarting() const;
    void Finish();

    std::optional<double> _secondsToStart;  // null: it never does
    std::vector<std::string> _cohorts;
    std::string _cohortOfNewPlayers;
    json::value _items;

    Subject<std::string> _initFinished;
    bool _isInitFinished = false;
    Subscription _start;
};
