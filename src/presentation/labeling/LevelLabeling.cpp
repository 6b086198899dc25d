/*
 * Passes one label on to a fixed set of labelings, of which the disabled ones are left out.
 * LevelLabeling chooses that label itself in RefreshLabeling, which runs whenever it is enabled
 * and one frame after each progression update. Its OnShowLevelLabeling lets the base do texts,
 * outlines and objects before it does sprites and materials.
 */
#include "presentation/labeling/LevelLabeling.h"

#include "core/services/ServiceLocator.h"
#include "engine/render/Drawable.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Label.h"
#include "game/features/ABTestUtils.h"
#include "layers/balls/FruitSkin.h"
#include "level/data/GameSettings.h"
#include "level/data/LevelInfo.h"
#include "level/data/progression/ProgressionSettings.h"

REGISTER_COMPONENT(UILabeling);
REGISTER_COMPONENT(LevelLabeling);

void UILabeling::OnShowLevelLabeling(std::string_view label) {
    Show(_changeTextSettings, label);
    Show(_changeOutlineColor, label);
    Show(_activateSceneObject, label);
}

void LevelLabeling::OnShowLevelLabeling(std::string_view label) {
    UILabeling::OnShowLevelLabeling(label);
    Show(_changeSprite, label);
    Show(_changeMaterial, label);
}

// Bonus levels are never hard.
void LevelLabeling::RefreshLabeling() {
    const bool isBonus = FruitSkin::IsOn();
    OnShowLevelLabeling(
        EnumText(isBonus ? LevelLabelingType::Normal : ABTestUtils::GetCurrentLevelLabeling(_previousLevel)));
}

void LevelLabeling::Start() {
    auto& progression = ServiceLocator::GetService<GameSettings>()->ProgressionSettings();
    // The update only books the refresh for the next frame, and _refresh holds that booking so
    // that it can be ended.
    _progressionUpdateDisposable = progression.OnProgressionUpdated().Subscribe(
        [this] { _refresh = Timers::NextFrame([this] { RefreshLabeling(); }); });
}

void LevelLabeling::OnDestroy() {
    // Both callbacks hold this component's pointer, so neither may run after it is gone.
    _progressionUpdateDisposable.End();
    _refresh.End();
}
