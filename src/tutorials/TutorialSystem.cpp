#include "tutorials/TutorialSystem.h"

#include "engine/base/Log.h"
#include "game/player/PlayerDataSystem.h"
#include "tutorials/TutorialsData.h"

REGISTER_ASSET(TutorialSystem);

bool TutorialSystem::IsFinishedTutorial(std::string_view id) const {
    return _playerDataSystem->PlayerData()->TutorialsData().IsFinishedTutorial(id);
}

void TutorialSystem::StartTutorialSequence(TutorialSequence&, std::function<void()> finishedCallback) {
    Log::Missing("TutorialSystem::StartTutorialSequence");
    if (finishedCallback) finishedCallback();
}
