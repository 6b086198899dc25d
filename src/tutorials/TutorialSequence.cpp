#include "tutorials/TutorialSequence.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(TutorialActionDefinition);
REGISTER_ASSET(TutorialSequence);
