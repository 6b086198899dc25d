#include "features/season/SeasonPassLabeling.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/streams/Broker.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassSystem.h"

REGISTER_COMPONENT(SeasonPassLabeling);

void SeasonPassLabeling::Start() {
    RefreshLabeling();
    _disposable += Broker::On<GlobalGameMessages::SeasonPassStartMessage>().Subscribe(
        [this](const GlobalGameMessages::SeasonPassStartMessage& message) {
            OnShowLevelLabeling(message.GraphicStyle);
        });
}

void SeasonPassLabeling::RefreshLabeling() {
    const auto* system = ServiceLocator::GetService<SeasonPassSystem>();
    OnShowLevelLabeling(system->SeasonPassGraphicStyle(_fromUi));
    Show(_changeCameraColor, system->SeasonPassGraphicStyle(/*fromUi=*/false));
}

void SeasonPassLabeling::OnShowLevelLabeling(std::string_view label) {
    UILabeling::OnShowLevelLabeling(label);
    Show(_changeSpriteByTag, label);
    Show(_changeFXSpriteByTag, label);
    Show(_changeMaterialByTag, label);
}

void SeasonPassLabeling::OnDestroy() {
    for (ILevelLabeling* labeling : std::initializer_list<ILevelLabeling*>{&_changeSpriteByTag, &_changeFXSpriteByTag,
                                                                           &_changeMaterialByTag, &_changeCameraColor})
        if (labeling->enabled) labeling->OnRemove();
    _disposable.Clear();
}
