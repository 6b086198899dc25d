#include "core/remote_config/records/City.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_BuildingSelectionSettings);
REGISTER_RECORD(RCM_CitySettings);
REGISTER_RECORD(RCM_FrictionLessMeta);
REGISTER_RECORD(RCM_PointOfInterestRewards);
REGISTER_RECORD(RCM_PointOfInterest);
}  // namespace Tamber::Data::Remote::Config::Model
