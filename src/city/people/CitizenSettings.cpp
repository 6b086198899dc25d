#include "city/people/CitizenSettings.h"

REGISTER_ASSET(CitizenSettings);
