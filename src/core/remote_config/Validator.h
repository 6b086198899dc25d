#pragma once
#include "engine/assets/Assets.h"

// Checks what the types of the records can't: for the tools that write the sheets, never at the start of the game.
class Validator : public DataAsset {
public:
    static constexpr std::string_view EverythingIsOkMsg = "Everything is Ok!!";

    virtual std::string ValidateModel(const class RemoteConfigModel& model) const = 0;
};
