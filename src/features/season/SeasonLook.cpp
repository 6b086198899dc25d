#include "features/season/SeasonLook.h"

#include "core/services/ServiceLocator.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassSystem.h"

REGISTER_COMPONENT(SeasonLook);

void SeasonLook::Awake() {
    const auto own = _looks.find(ServiceLocator::GetService<SeasonPassSystem>()->Config().SeasonPassId());
    (own != _looks.end() ? own->second : _otherwise)->Instantiate(&Owner());
}
