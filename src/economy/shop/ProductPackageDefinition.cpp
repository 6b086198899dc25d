/*
 * Presents one product of the remote configuration together with its offers. The rewards and the
 * tag are taken over when it is made, while names, prices and limits are read from the record at
 * each call. ActiveOffer decides which record answers: with an offer active, the store id, the
 * amount and the expiration time come from the offer, otherwise from the product. Price and
 * IsInAppPurchase stay with the product in either case.
 */
#include "economy/shop/ProductPackageDefinition.h"

#include "core/remote_config/records/Products.h"
#include "engine/base/Log.h"
#include "services/sdk/Tamberkit.h"

using Tamber::Data::Remote::Config::Model::RCM_Offer;

namespace {
template <class E>
E FromName(std::string_view name, std::string_view what, E otherwise) {
    const auto value = EnumFromText<E>(name);
    // The fallback is used in every build, but the error is logged only in debug builds.
    if (!value && DEBUG_BUILD) Log::Error(fmt::format("Failed to parse {}: {}", what, name));
    return value.value_or(otherwise);
}
}  // namespace

// The record is kept by pointer, so it must outlive this object.
ProductPackageDefinition::ProductPackageDefinition(const RCM_Product& remotePackage)
    : _remotePackage(&remotePackage),
      _rewards(RewardDefinition::CreateRewards(remotePackage.Rewards())),
      _offerTag(GetTagFromName(remotePackage.OfferTag())) {
    // Empty entries are dropped, so the other methods can read _remote unchecked. An index for
    // ActivateOffer counts the offers that were kept.
    for (const RCM_Offer* offer : remotePackage.Offers())
        if (offer) _offers.push_back({offer});
}

const RCM_Offer* ProductPackageDefinition::ActiveOffer() const {
    // The index needs no check here: ActivateOffer takes only valid ones, and the list doesn't
    // change after the constructor.
    return IsOfferActive() ? _offers[std::size_t(_selectedOffer)]._remote : nullptr;
}

const std::string& ProductPackageDefinition::PackageId() const { return _remotePackage->PackageId(); }
const std::string& ProductPackageDefinition::ProductId() const {
    return ActiveOffer() ? ActiveOffer()->ProductId() : _remotePackage->ProductId();
}
bool ProductPackageDefinition::IsInAppPurchase() const { return !_remotePackage->ProductId().empty(); }
const std::string& ProductPackageDefinition::Name() const { return _remotePackage->Name(); }
const std::string& ProductPackageDefinition::Description() const { return _remotePackage->Description(); }
LayoutType ProductPackageDefinition::LayoutType() const { return GetLayoutTypeFromName(_remotePackage->LayoutType()); }

// Offers that aren't active count too, so an id is still recognized after its offer has ended.
bool ProductPackageDefinition::IsSoldAs(std::string_view productId) const {
    return _remotePackage->ProductId() == productId ||
           std::ranges::any_of(_offers, [&](const auto& offer) { return offer._remote->ProductId() == productId; });
}

// --- what it costs

float ProductPackageDefinition::Price() const { return _remotePackage->Price(); }

std::string ProductPackageDefinition::GetLocalizedProductPrice() const {
    return Tamberkit::GetLocalizedProductPrice(ProductId());
}

std::string ProductPackageDefinition::GetOriginalLocalizedPrice() const {
    // The product's own id is used even during an offer, so this can be shown beside the offer's
    // price.
    return Tamberkit::GetLocalizedProductPrice(_remotePackage->ProductId());
}

float ProductPackageDefinition::GetProductPrice() const {
    const auto product = Tamberkit::GetProduct(ProductId());
    // When the store doesn't know the product, the configured price stands in. It is the product's
    // own, also during an offer.
    return product ? float(product->localizedPrice) : Price();
}

// --- what it gives

int ProductPackageDefinition::GetAmount(ERewardType type) const {
    const auto reward = std::ranges::find(_rewards, type, &RewardDefinition::Type);
    // Several rewards of one type are not added up.
    return reward == _rewards.end() ? 0 : reward->Amount;
}

void ProductPackageDefinition::RemoveReward(ERewardType type) {
    // Takes out every reward of the type, and only from this object's list; the record keeps them.
    std::erase_if(_rewards, [type](const RewardDefinition& reward) { return reward.Type == type; });
}

// --- how often, and how long

int ProductPackageDefinition::AvailableAmount() const {
    // An active offer answers alone: if its amount is 0, the product's amount isn't used in its
    // place.
    return ActiveOffer() ? ActiveOffer()->Amount() : _remotePackage->Amount();
}

std::int64_t ProductPackageDefinition::ExpirationTimeSecs() const {
    return ActiveOffer() ? ActiveOffer()->ExpirationTime() : _remotePackage->ExpirationTime();
}

void ProductPackageDefinition::ActivateOffer(int index) {
    // An index out of range keeps the offer that was active before. The time limit isn't touched
    // here; it is set through Setup.
    if (index >= 0 && index < int(_offers.size())) _selectedOffer = index;
}

void ProductPackageDefinition::DeactivateOffer() {
    _selectedOffer = -1;
    // The time limit goes with the offer, so IsTimeLimited is false until the next Setup.
    ResetExpirationTime();
}

// --- names in the configuration

OfferTag ProductPackageDefinition::GetTagFromName(std::string_view name) {
    return FromName(name, "OfferTag", OfferTag::Invalid);
}

LayoutType ProductPackageDefinition::GetLayoutTypeFromName(std::string_view name) {
    return FromName(name, "LayoutType", LayoutType::Big);
}
