/*
 * Starts purchases in the store and turns its answers, which carry only product ids, back into the
 * game's products. Init must come before Purchase. Each answer goes through FindProduct and on to
 * one of the two callbacks, success or failure, also when it belongs to no purchase started in
 * this run.
 */
#include "economy/shop/purchases/PurchaseDelegate.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "services/sdk/Tamberkit.h"

using Purchases::PurchaseDelegate;

void PurchaseDelegate::Init(OnBuySuccess onBuySuccess, OnBuyFailed onBuyFailed) {
    _onBuySuccess = std::move(onBuySuccess);
    _onBuyFailed = std::move(onBuyFailed);
    _promotionsSystem = ServiceLocator::GetService<PromotionsSystem>();
    // Comes last, so that an answer finds the callbacks and the promotions system in place.
    Tamberkit::RegisterPurchaseDelegate(*this);
}

// Should run before this object goes away, as the store was given a reference to it.
void PurchaseDelegate::Deinit() { Tamberkit::UnregisterPurchaseDelegate(*this); }

void PurchaseDelegate::Purchase(const SharedProduct& product) {
    _product = product;
    // Both are stored before the store is called, since its answer is matched against them. The id
    // is a copy, because the product may take on another one when an offer starts or ends.
    _productId = product->ProductId();
    BreadcrumbsLogger::Log(
        fmt::format("[PurchaseSystem:Purchase] Purchasing {} with product id {}", product->PackageId(), _productId));
    Tamberkit::Purchase(_productId);
}

void PurchaseDelegate::OnPurchaseComplete(const StoreProduct& bought) {
    BreadcrumbsLogger::Log(fmt::format("[PurchaseSystem:OnPurchaseComplete] Purchase of ({}) success!", bought.id));
    _onBuySuccess(FindProduct(bought.id), bought);
}

void PurchaseDelegate::OnPurchaseFailure(const std::string& productId, TamberPurchaseFailureReason reason,
                                         const std::string&) {
    const std::string error = GetErrorString(reason);
    BreadcrumbsLogger::Log(
        fmt::format("[PurchaseSystem:OnPurchaseFailure] Purchase of ({}) failed because {}", productId, error));
    _onBuyFailed(FindProduct(productId), error);
}

// A purchase of an earlier run may have been made while an offer was active that has ended since.
SharedProduct PurchaseDelegate::FindProduct(const std::string& productId) const {
    // The product being paid for wins over the catalogue, which may have been replaced in the
    // meantime. It is kept until the next purchase.
    if (_product && _productId == productId) return _product;
    const PromotionsSystem::Products products = _promotionsSystem->GetAllInAppProducts();
    // Present ids are tried over the whole list before the looser IsSoldAs, so a product that has
    // this id now is preferred to one that can merely be sold under it.
    for (const SharedProduct& product : products)
        if (product->ProductId() == productId) return product;
    for (const SharedProduct& product : products)
        if (product->IsSoldAs(productId)) return product;
    return nullptr;
}

std::string PurchaseDelegate::GetErrorString(TamberPurchaseFailureReason reason) {
    using enum TamberPurchaseFailureReason;
    // Without a default case, compilers can warn when a new reason isn't handled; such a value
    // would get the unknown issue's term.
    switch (reason) {
        case PurchasingUnavailable: return "ID_SHOP_UNAVAILABLE";
        case ExistingPurchasePending: return "ID_SHOP_PURCHASE_PENDING";
        case ProductUnavailable: return "ID_SHOP_PRODUCT_UNAVAILABLE";
        case SignatureInvalid: return "ID_SHOP_INVALID_SIGNATURE";
        case UserCancelled: return "ID_SHOP_PURCHASE_CANCELLED";
        case PaymentDeclined: return "ID_SHOP_PAYMENT_DECLINED";
        case DuplicateTransaction: return "ID_SHOP_DUPLICATED_TRANSACTION";
        case IAPValidationFailed:
        // These two give the name of the reason itself instead of a term.
        case IAPValidationAbortedEmptyReceipt: return std::string(EnumText(reason));
        case Unknown: break;
    }
    return "ID_SHOP_UNKNOWN_ISSUE";
}
