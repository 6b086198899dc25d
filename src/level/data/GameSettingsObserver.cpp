#include "level/data/GameSettingsObserver.h"

#include "core/services/ServiceLocator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "pieces/body/PhysicsGameData.h"
#include "pieces/body/PieceLimitRotationBehavior.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(GameSettingsObserver);

void GameSettingsObserver::Awake() {
    _gameSettings = ServiceLocator::GetService<GameSettings>();
    _gameSettings->OnDataChangedCallback = [self = Ref(*this)] {
        if (self) self->OnDataChanged();
    };
}

void GameSettingsObserver::OnDataChanged() {
    UpdatePhysics();
    UpdateRotationLimits();
}

void GameSettingsObserver::UpdatePhysics() {
    const PhysicsGameData& physics = _gameSettings->GameData().PhysicsData();
    for (Piece* piece : _piecesManager->GameplayPieces())
        piece->PiecePhysics().SetDrag(physics.airDrag, physics.airAngularDrag);
}

void GameSettingsObserver::UpdateRotationLimits() {
    _piecesManager->PieceFinder().GetPiecesBehaviors(limitBehaviours);
    for (PieceLimitRotationBehavior* limits : limitBehaviours) limits->Refresh();
    limitBehaviours.clear();
}
