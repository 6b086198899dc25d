/*
 * Holds the stack of layers, the properties they share and a pointer to the one that answers for
 * the piece. Init passes the same PieceProperties to each layer, so a change through Properties
 * reaches the object that was handed to them all. Lookups go by kind or by class and give null
 * when nothing fits.
 */
#pragma once
#include "pieces/layers/PieceLayer.h"

// All layers of a piece, the innermost first.
class PieceLayers : public Component {
public:
    const std::vector<PieceLayer*>& Layers() const { return _layers; }
    PieceProperties& Properties() { return _pieceProperties; }
    PieceLayer* ActiveLayer() const { return _activeLayer; }
    bool HasActiveLayer() const { return _activeLayer; }
    // A piece without an active layer counts as disabled.
    bool IsDisabled() const { return !_activeLayer || _activeLayer->IsDisabled(); }

    void Init(PieceLogic& pieceLogic, PiecePhysics& piecePhysics, PieceRenderer& pieceRenderer,
              PieceBehaviors& pieceBehaviors, SceneObject& pieceTransform, std::function<void()> onReadyToAct);
    void DeInit();
    bool AddLayer(PieceLayer& layer);  // false when there is one of that kind
    void RemoveLayer(PieceLayer& layer);
    void SetActiveLayer(PieceLayer& layer);

    bool HasLayerByType(PieceLayerTypes kind) const { return GetLayerByType(kind); }
    PieceLayer* GetLayerByType(PieceLayerTypes kind) const;
    // Goes by class, base classes included, so asking for a common base gives the innermost layer
    // derived from it.
    template <class T>
    T* GetLayer() const {
        for (PieceLayer* layer : _layers)
            if (T* found = dynamic_cast<T*>(layer)) return found;
        return nullptr;
    }
    // Null when there is no active layer and also when it is of another class.
    template <class T>
    T* GetActiveLayer() const {
        return dynamic_cast<T*>(_activeLayer);
    }

    // With the health that is left, and without a layer that is about to burst.
    std::vector<LayerDef> DefinitionsNow() const;

    bool ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments);
    void OnCollision(const Contact& contact);
    void CollisionStay(const Contact& contact);
    void CollisionExit(const Contact& contact);
    void InitForUi(UIType type);
    void ResetFromUi();

protected:
    void Awake() override;

private:
    void UpdateActiveLayer();

    // Plain pointers: clearing or erasing here takes a layer off the list without destroying it.
    std::vector<PieceLayer*> _layers;
    PieceProperties _pieceProperties;
    PieceLayer* _activeLayer = nullptr;
};
