#include "level/flow/systems/GamePlaySystem.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/base/TypeName.h"

GamePlaySystem::GamePlaySystem(PiecesManager& piecesManager) : _piecesManager(piecesManager) {}

void GamePlaySystem::Update() {
    UpdateActions();
    OnUpdate();
}

// From the last to the first: one that is added on the way waits for the next frame.
void GamePlaySystem::UpdateActions() {
    for (std::size_t i = _actions.size(); i-- > 0;) {
        PieceSystemAction& action = *_actions[i];
        action.Update();
        if (action.Finished()) _actions.erase(_actions.begin() + std::ptrdiff_t(i));
    }
}

void GamePlaySystem::Destroy() {
    BreadcrumbsLogger::Log("GamePlaySystem::Destroy - Destroying " + TypeNameOf(*this));
    DestroyActions();
    OnDestroy();
}

void GamePlaySystem::DestroyActions() {
    for (; !_actions.empty(); _actions.pop_back()) _actions.back()->Destroy();
}
