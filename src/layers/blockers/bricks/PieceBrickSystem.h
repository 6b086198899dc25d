#pragma once
#include "level/flow/systems/GamePlaySystem.h"

// Lets a brick flash every few seconds, now this one, now that.
class PieceBrickSystem : public GamePlaySystem {
public:
    using GamePlaySystem::GamePlaySystem;

protected:
    void OnUpdate() override;

private:
    static constexpr float MinShineTime = 2, MaxShineTime = 4;

    float _shineElapsedTime = 0, _shineTime = 0;
};
