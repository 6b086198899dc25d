/*
 * Gives its owner _timeAlive to live, counted down in Update by the length of each frame. Start
 * also enters the owner in a shared list, which it leaves just before it is destroyed.
 */
#include "presentation/effects/objects/DestroyOwnerInCertainTime.h"

#include "level/board/AutoDestroyGameplaySceneObjects.h"

REGISTER_COMPONENT(DestroyOwnerInCertainTime);

void DestroyOwnerInCertainTime::Start() {
    AutoDestroyGameplaySceneObjects::Instance().Add(Owner());
    _timer = _timeAlive;
}

void DestroyOwnerInCertainTime::Update() {
    _timer -= Clock::Delta();
    if (_timer > 0) return;
    AutoDestroyGameplaySceneObjects::Instance().Remove(Owner());
    Owner().Destroy();
}
