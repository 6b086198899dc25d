/*
 * Keeps the layers of a piece in order and passes triggers and collisions to the active one alone.
 * Awake gathers the layers below the object, Init hands them the parts of the piece and then picks
 * the active one, and DeInit empties the list. AddLayer doesn't pick again, so a layer that is
 * added after Init takes over through SetActiveLayer or the next UpdateActiveLayer.
 */
#include "pieces/layers/PieceLayers.h"

#include <algorithm>

#include "pieces/layers/looks/PieceLayerRenderer.h"

REGISTER_COMPONENT(PieceLayers);

void PieceLayers::Awake() {
    // Layers that AddLayer put in before this runs are found here again as children, so those
    // already listed are skipped.
    for (PieceLayer* layer : Owner().GetComponentsWithin<PieceLayer>())
        if (std::find(_layers.begin(), _layers.end(), layer) == _layers.end()) _layers.push_back(layer);
}

void PieceLayers::Init(PieceLogic& pieceLogic, PiecePhysics& piecePhysics, PieceRenderer& pieceRenderer,
                       PieceBehaviors& pieceBehaviors, SceneObject& pieceTransform,
                       std::function<void()> onReadyToAct) {
    for (PieceLayer* layer : _layers)
        layer->Init(pieceLogic, piecePhysics, pieceRenderer, pieceBehaviors, _pieceProperties, pieceTransform,
                    onReadyToAct);
    // Comes after the loop, because it activates a layer, which by then must have been given its
    // parts.
    UpdateActiveLayer();
}

void PieceLayers::DeInit() {
    for (PieceLayer* layer : _layers) {
        PieceLayerRenderer* renderer = layer->PieceLayerRenderer();
        if (!renderer) continue;
        // Position, rotation and scale go back to neutral, so that nothing an animation left
        // behind shows at the next use.
        renderer->Owner().SetLocalPosition(Vec3(0));
        renderer->Owner().SetLocalRotation(kNoRotation);
        renderer->Owner().SetLocalScale(Vec3(1));
    }
    _layers.clear();
    _activeLayer = nullptr;
}

bool PieceLayers::AddLayer(PieceLayer& layer) {
    // The list stays as it was when the kind is already there, and the layer keeps its parent.
    if (HasLayerByType(layer.LayerType())) return false;
    _layers.push_back(&layer);
    layer.Owner().SetParent(&Owner(), Keep::Local);
    return true;
}

void PieceLayers::RemoveLayer(PieceLayer& layer) {
    layer.Reset();
    std::erase(_layers, &layer);
    // Picks from what is left. The layer that is chosen gets Activate, even if it was the active
    // one before.
    UpdateActiveLayer();
}

void PieceLayers::SetActiveLayer(PieceLayer& layer) {
    _activeLayer = &layer;
    layer.Activate();
}

void PieceLayers::UpdateActiveLayer() {
    _activeLayer = nullptr;
    // Searched from the back, so the outermost enabled layer wins: with Box and then Ice it is
    // Ice, and once Ice is disabled it is Box.
    const auto last = std::find_if(_layers.rbegin(), _layers.rend(), [](PieceLayer* l) { return l->IsEnabled(); });
    if (last != _layers.rend()) SetActiveLayer(**last);
}

PieceLayer* PieceLayers::GetLayerByType(PieceLayerTypes kind) const {
    for (PieceLayer* layer : _layers)
        if (layer->LayerType() == kind) return layer;
    return nullptr;
}

std::vector<LayerDef> PieceLayers::DefinitionsNow() const {
    std::vector<LayerDef> definitions;
    for (PieceLayer* layer : _layers) {
        if (!layer->IsEnabled()) continue;
        // Brings the definition up to date first, since IsOK and Clone below read it.
        layer->UpdateDefinition();
        if (layer->PieceLayerDef()->IsOK()) definitions.emplace_back(layer->PieceLayerDef()->Clone());
    }
    return definitions;
}

bool PieceLayers::ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments) {
    // IsDisabled is also true without an active layer, so the pointer is not followed when it is
    // null. False means that nobody answered.
    return !IsDisabled() && _activeLayer->ReceiveTrigger(type, arguments);
}

void PieceLayers::OnCollision(const Contact& contact) {
    // Checks for a missing layer, but not for a disabled one as ReceiveTrigger does.
    if (_activeLayer) _activeLayer->Collision(contact);
}

void PieceLayers::CollisionStay(const Contact& contact) {
    if (_activeLayer) _activeLayer->CollisionStay(contact);
}

void PieceLayers::CollisionExit(const Contact& contact) {
    if (_activeLayer) _activeLayer->CollisionExit(contact);
}

void PieceLayers::InitForUi(UIType type) {
    for (PieceLayer* layer : _layers) layer->InitForUi(type);
}

void PieceLayers::ResetFromUi() {
    for (PieceLayer* layer : _layers) layer->ResetFromUi();
}
