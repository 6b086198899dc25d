#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

#include "engine/base/Log.h"
#include "pieces/making/PiecesManager.h"

GameplaySystemBasedOnReadyToAct::GameplaySystemBasedOnReadyToAct(PiecesManager& piecesManager)
    : GamePlaySystem(piecesManager),
      _readyToAct(piecesManager.OnPieceReadyToAct.Subscribe([this](const Ref<Piece>& piece) {
          if (piece) OnPieceLayerReadyToAct(*piece);
      })) {}

void GameplaySystemBasedOnReadyToAct::OnPieceLayerReadyToAct(Piece&) {
    Log::Error("This should never be called, a gameplay system forgot to override this");
}

void GameplaySystemBasedOnReadyToAct::OnDestroy() {
    _readyToAct.End();
    GamePlaySystem::OnDestroy();
}
