/*
 * Shows the health that is left as parts that are still there. Init sets them up, Hit breaks them
 * off, and the last hit bursts the whole and shuts it down through DeInit.
 */
#include "pieces/layers/looks/PieceLayerPartsRenderer.h"

REGISTER_COMPONENT(PieceLayerPartsRenderer);

void PieceLayerPartsRenderer::Init(int health, std::function<void()> onDeathAnimationDone) {
    Renderer()->SetEnabled(true);
    // The body stands for one health itself: with a health of 3, parts 0 and 1 are shown and the
    // rest are off.
    for (int i = 0; i < int(_healthPieces.size()); ++i) _healthPieces[i]->Enable(i < health - 1);
    _onDeathAnimationDone = std::move(onDeathAnimationDone);
}

void PieceLayerPartsRenderer::DeInit() {
    if (Renderer()) Renderer()->SetEnabled(false);
    for (const Link<PieceLayerLifePart>& piece : _healthPieces) piece->Enable(false);
    _onDeathAnimationDone = nullptr;
}

// Takes the health after the hit. Going from 4 to 2 starts the loop at part 1, so parts 1 and 2
// break off and part 0 stays.
void PieceLayerPartsRenderer::Hit(int currentHealth, float size) {
    if (currentHealth <= 0) {
        if (_brokenRendererTemplate) _brokenRendererTemplate->CreateEffect(Owner(), size);
        // Taken out before the call, so that it can't run a second time if it leads to another
        // Hit.
        if (const auto done = std::exchange(_onDeathAnimationDone, nullptr)) done();
        DeInit();
        return;
    }
    if (currentHealth >= int(std::size(HIT_ANIM_TRIGGERS))) return;
    _animator->SetEnabled(true);
    _animator->SetTrigger(HIT_ANIM_TRIGGERS[currentHealth]);
    // A hard hit costs several.
    for (int i = currentHealth - 1; i < int(_healthPieces.size()); ++i)
        if (_healthPieces[i]->Renderer()->IsLive())
            _healthPieces[i]->Explode(size, _explosionForce, _explosionForceUpwards, false);
}
