#include "economy/shop/ProductPackageDefinition.h"

#include "core/remote_config/records/Products.h"
#include "engine/base/Log.h"

const std::string& ProductPackageDefinition::PackageId() const { return _remotePackage->PackageId(); }
const std::string& ProductPackageDefinition::ProductId() const { return _remotePackage->ProductId(); }
float ProductPackageDefinition::Price() const { return _remotePackage->Price(); }

OfferTag ProductPackageDefinition::GetTagFromName(std::string_view name) {
    const auto tag = EnumFromText<OfferTag>(name);
    if (!tag && DEBUG_BUILD) Log::Error(fmt::format("Failed to parse OfferTag: {}", name));
    return tag.value_or(OfferTag::Invalid);
}
