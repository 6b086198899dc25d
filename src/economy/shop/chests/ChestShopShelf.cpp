#include "economy/shop/chests/ChestShopShelf.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(ChestShopShelf);

void ChestShopShelf::Init(std::function<void()> onOpenClicked, bool chestIsReady) {
    ShowNotificationBadge(chestIsReady);
    _buyButton->RemoveAllListeners();
    _buyButton->AddListener(std::move(onOpenClicked));
}

void ChestShopShelf::ShowNotificationBadge(bool active) {
    _notificationsBadge->SetActive(active);
    for (const Link<SceneObject>& object : _chestEnabledObjects) object->SetActive(active);
    for (const Link<SceneObject>& object : _chestDisabledObjects) object->SetActive(!active);
}
