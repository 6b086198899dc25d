#include "level/flow/systems/GameplaySystems.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"

using GlobalGameMessages::GameplayMessages::MultiLevelRoomTransitionMessage;

void GameplaySystems::Init() {
    for (const auto& system : _gameplaySystems) {
        BreadcrumbsLogger::Log("GameplaySystems::Init - Initializing " + TypeNameOf(*system));
        system->Init();
    }
}

// One that is added on the way is updated in the same pass.
void GameplaySystems::Update() {
    for (std::size_t i = 0; i < _gameplaySystems.size(); ++i) _gameplaySystems[i]->Update();
}

void GameplaySystems::FixedUpdate() {
    for (const auto& system : _gameplaySystems) system->FixedUpdate();
}
void GameplaySystems::OnLevelWon() {
    for (const auto& system : _gameplaySystems) system->OnLevelWon();
}
void GameplaySystems::OnTurnDone() {
    for (const auto& system : _gameplaySystems) system->OnTurnDone();
}

void GameplaySystems::OnBoardTransitionStart() {
    for (const auto& system : _gameplaySystems) system->OnBoardTranstionStart();
    Broker::Publish(MultiLevelRoomTransitionMessage{.isStarting = true});
}
void GameplaySystems::OnBoardTransitionEnd() {
    for (const auto& system : _gameplaySystems) system->OnBoardTranstionEnd();
    Broker::Publish(MultiLevelRoomTransitionMessage{.isStarting = false});
}

void GameplaySystems::Destroy() {
    for (const auto& system : _gameplaySystems) system->Destroy();
    _gameplaySystems.clear();
}
