#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "engine/base/Clock.h"

// Lives that other players sent.
class RecievedLivesData : public PersistentBaseData {
public:
    struct RecievedLife {
        std::string Sender;
        std::int64_t timeStamp = 0;  // of the device's clock
        FIELDS(Sender, timeStamp)
    };

    const std::vector<RecievedLife>& Lives() const { return _lives; }
    void SetLives(std::vector<RecievedLife> lives) {
        _lives = std::move(lives);
        SetDirty();
    }
    void AddLife(std::string sender) {
        _lives.push_back({.Sender = std::move(sender), .timeStamp = std::int64_t(Clock::DeviceUtc())});
        SetDirty();
    }

    void InternalReset() override { _lives.clear(); }

    FIELDS(_lives, (_lives, "lives"))  // the second name is that of older files

private:
    std::vector<RecievedLife> _lives;
};
