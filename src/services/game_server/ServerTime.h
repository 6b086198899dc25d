#pragma once
#include "engine/streams/Reactive.h"
#include "engine/tasks/Task.h"
#include "services/game_server/NakamaService.h"

// Sets the game's clock by the server's, once a run: timers then run on, whatever the player does to his device's.
class ServerTime : public NakamaService {
public:
    void OnNakamaStarted() override;
    void OnNakamaShutDown() override { Dispose(); }
    void Dispose() override { _check.End(); }

    Reactive<bool> IsTimeSynced;

private:
    Task<> Sync();

    Subscription _check;
};
