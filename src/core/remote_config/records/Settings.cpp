#include "core/remote_config/records/Settings.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_ABTestSuffix);
REGISTER_RECORD(RCM_AdsSettings);
REGISTER_RECORD(RCM_FeatureAvailability);
REGISTER_RECORD(RCM_FeaturesSettings);
}  // namespace Tamber::Data::Remote::Config::Model
