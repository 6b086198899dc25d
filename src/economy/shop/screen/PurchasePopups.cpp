#include "economy/shop/screen/PurchasePopups.h"

#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(ShopPurchaseLoading);
REGISTER_COMPONENT(ShopPurchaseSuccessPopup);
REGISTER_COMPONENT(ShopPurchaseFailPopup);

namespace {
constexpr std::string_view kWaitingSound = "spinner_loop";
}

void ShopPurchaseLoading::OnInitCanvas() { SoundsSystem::PlayLooped(kWaitingSound); }
void ShopPurchaseLoading::OnRemove() { SoundsSystem::StopLooped(kWaitingSound); }

void ShopPurchaseSuccessPopup::Init(TransactionLocation location, SharedProduct product,
                                    std::function<void()> onRemoved) {
    Init(std::move(onRemoved));
    _location = location;
    _product = std::move(product);
    InitUi();
}

void ShopPurchaseSuccessPopup::InitUi() {
    _animator->Owner().SetLocalScale(Vec3(0));
    _animator->Owner().SetActive(true);
    _animator->SetFlag("Visible", true);
}

// It may have waited for its turn until now.
void ShopPurchaseSuccessPopup::OnShow() {
    _animator->Rebind();
    _animator->SetFlag("Visible", true);
}

void ShopPurchaseFailPopup::Init(std::string_view failReason, std::function<void()> onClose) {
    Init(std::move(onClose));
    _description->SetText(failReason.empty() ? "ID_SHOP_UNKNOWN_ISSUE" : failReason);
}
