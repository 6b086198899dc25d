#pragma once
#include <map>
#include <memory>

#include "core/util/pools/AssetComponentPool.h"
#include "pieces/layers/PieceLayer.h"

class PieceLayersEntries;

// Gives out layers of every kind and takes them back, so that none is built anew while a level is played.
class PieceLayerPools {
public:
    PieceLayerPools(const PieceLayersEntries& layerEntries, SceneObject& parent)
        : _layerEntries(layerEntries), _parent(parent) {}

    void Init();
    void DeInit();
    PieceLayer* GetPieceLayer(PieceLayerTypes kind, SceneObject& parent);  // none of a kind without a template
    void ReleaseLayer(PieceLayer& layer);                                  // while it still has its definition

private:
    using LayerPool = AssetComponentPool<PieceLayer>;
    LayerPool& AddPool(const AssetReference<Template>& assetTemplate, PieceLayerTypes kind);

    const PieceLayersEntries& _layerEntries;
    std::map<PieceLayerTypes, std::unique_ptr<LayerPool>> _pools;
    SceneObject& _parent;
    Ref<SceneObject> _layerRoot;
};
