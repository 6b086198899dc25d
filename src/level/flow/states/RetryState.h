#pragma once
#include "level/flow/states/GameplayStateBase.h"

// The level is put back to its start.
class RetryState : public GameplayStateBase {
public:
    FIELDS_OF(FsmState)

protected:
    void OnEnter() override;

private:
    static constexpr std::string_view StartGameplay = "StartGameplay";
};
