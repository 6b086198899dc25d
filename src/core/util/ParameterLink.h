#pragma once
#include "engine/data/FieldTable.h"

// The values of the player that texts can name.
enum class VariableId { ProgressionLevel, Coins, Lives, PlayLevel };

// Which of them a text's parameter stands for.
struct ParameterLink {
    std::string paramId;
    VariableId variableId{};

    FIELDS(paramId, variableId)
};
