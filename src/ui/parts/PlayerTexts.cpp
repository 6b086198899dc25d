#include "ui/parts/PlayerTexts.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/assets/Terms.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"

REGISTER_COMPONENT(GlobalLocalizationVariableSetter);

void GlobalLocalizationVariableSetter::OnEnable() {
    for (const ParameterLink& link : _parameterLinks)
        Terms::SetGlobal(link.paramId, [variable = link.variableId] { return GetValueForVariable(variable); });
}

std::string GlobalLocalizationVariableSetter::GetValueForVariable(VariableId variableId) {
    PlayerData* const player = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    if (!player) return {};
    switch (variableId) {
        case VariableId::ProgressionLevel: return fmt::to_string(player->PlayerProgressionData().CurrentLevel());
        case VariableId::Coins: return fmt::to_string(player->CoinsData().Coins());
        case VariableId::Lives: return fmt::to_string(player->LivesData().Lives());
        case VariableId::PlayLevel: return fmt::to_string(player->PlayerProgressionData().PlayLevelInfo().level);
    }
    return {};
}
