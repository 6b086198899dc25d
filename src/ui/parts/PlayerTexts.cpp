#include "ui/parts/PlayerTexts.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/assets/Terms.h"
#include "engine/ui/graphics/Picture.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(GlobalLocalizationVariableSetter);
REGISTER_COMPONENT(StarIcon);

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

void StarIcon::SetFull(bool full) {
    if (full == _isFull && full) return;
    _isFull = full;
    if (!full) return showStarAnimation->SetBeginStateImmediately();
    showStarAnimation->SetEndState(0);
    SoundsSystem::Play("progress_star");
}
