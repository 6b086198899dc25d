#include "layers/eaters/kinds/PresentBoxSystemAction.h"

#include "hud/HudController.h"
#include "layers/eaters/kinds/PieceLayerPresentBox.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/orb/OrbSystem.h"

PresentBoxSystemAction::PresentBoxSystemAction(OrbSystem& orbSystem, HudController& hudController,
                                               PieceLayerPresentBox& presentBox, Piece& piece,
                                               PiecesManager& piecesManager)
    : _orbSystem(orbSystem),
      _hudController(hudController),
      _piecesManager(piecesManager),
      _piece(piece),
      _amount(presentBox.PieceLayerDef()->ConvertAmount()),
      _pos(presentBox.Position()) {
    presentBox.SetActing("Opening");
    const Ref self = this;
    presentBox.SetAnimationActions({[self] {
                                        if (self) self->PerformBeforeBeingDestroyed();
                                    },
                                    [self] {
                                        if (self) self->OnAnimationEnd();
                                    }});
}

void PresentBoxSystemAction::PerformBeforeBeingDestroyed() {
    for (int i = 0; i < _amount; ++i) {
        const PieceLayerDef* layer = nullptr;
        Piece* piece = _orbSystem.GetPieceToTransformAccordingToOrbSpawnDef(layer);
        if (!piece || !layer) return;
        _hudController.PlayPresentBoxConvertingPieceFeedback(
            _pos, *piece, *layer, [orb = Ref(_orbSystem)](const Ref<Piece>& converted, const PieceLayerDef& newLayer) {
                if (orb) orb->OnConvertPieceFeedbackFinishes(converted, newLayer);
            });
    }
}

void PresentBoxSystemAction::OnAnimationEnd() {
    if (_piece) _piecesManager.DestroyPiece(*_piece);
    FinishAction();
}
