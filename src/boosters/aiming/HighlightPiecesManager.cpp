#include "boosters/aiming/HighlightPiecesManager.h"

#include "core/services/ServiceLocator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"

REGISTER_COMPONENT(HighlightPiecesManager);

void HighlightPiecesManager::StartHighlight() {
    if (!std::exchange(_active, true)) _coroutine = UpdateEffect();
}
void HighlightPiecesManager::StopHighlight() {
    if (std::exchange(_active, false)) _coroutine.Stop();
}
void HighlightPiecesManager::OnDisable() {
    _active = false;
    SetStrength(0);
}

Routine HighlightPiecesManager::UpdateEffect() {
    const PieceParametersData& data = ServiceLocator::GetService<GameSettings>()->GameData().PieceParametersData();
    const float least = data._highlightMinStrengthValue;
    for (float elapsed = 0;; elapsed += Clock::Delta()) {
        SetStrength(least + std::abs(std::sin(elapsed * data._highlightSpeed)) * (1 - least));
        co_await NextFrame();
    }
}

void HighlightPiecesManager::SetStrength(float strength) {
    _highlightMaterial->properties.SetFloat("_EffectStrength", std::clamp(strength, 0.0f, 1.0f));
}
