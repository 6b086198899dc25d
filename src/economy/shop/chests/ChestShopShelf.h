#pragma once
#include "economy/shop/screen/ShopShelf.h"

// The way to the chests, on top of each page of the shop.
class ChestShopShelf : public ShopShelf {
public:
    void Init(std::function<void()> onOpenClicked, bool chestIsReady);
    void ShowNotificationBadge(bool active);

    FIELDS_OF(ShopShelf, _notificationsBadge, _chestEnabledObjects, _chestDisabledObjects)

private:
    Link<SceneObject> _notificationsBadge;
    std::vector<Link<SceneObject>> _chestEnabledObjects, _chestDisabledObjects;
};
