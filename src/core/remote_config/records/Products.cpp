#include "core/remote_config/records/Products.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_Offer);
REGISTER_RECORD(RCM_Product);
REGISTER_RECORD(RCM_ProductsSettings);
REGISTER_RECORD(RCM_EgpSettings);
REGISTER_RECORD(RCM_ShopChest);
}  // namespace Tamber::Data::Remote::Config::Model
