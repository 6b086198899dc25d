/*
 * Keeps one pool for each kind of layer, under a common root object. Init builds the pools from
 * the entries, Get and Release then find theirs by kind, and DeInit ends them all.
 */
#include "pieces/layers/PieceLayerPools.h"

#include "pieces/layers/PieceLayersEntries.h"

void PieceLayerPools::Init() {
    _layerRoot = SceneObject::Create("Layer_Pools", &_parent);
    // Only the default entries have their pool initialized right here.
    for (const auto& entry : _layerEntries.DefaultEntries()) AddPool(entry.AssetReference(), entry.LayerType()).Init(1);
    for (const auto& entry : _layerEntries.Entries()) AddPool(entry.AssetReference(), entry.LayerType());
}

// Layers of one kind wait under an object with its name.
PieceLayerPools::LayerPool& PieceLayerPools::AddPool(const AssetReference<Template>& assetTemplate,
                                                     PieceLayerTypes kind) {
    SceneObject& waiting = SceneObject::Create(std::string(EnumText(kind)), _layerRoot.Get());
    // A kind that is listed twice ends up with the pool of its last entry.
    std::unique_ptr<LayerPool>& pool = _pools[kind];
    pool = std::make_unique<LayerPool>(assetTemplate, &waiting, true);
    return *pool;
}

void PieceLayerPools::DeInit() {
    // The pools let go of their objects before the root above the waiting ones is destroyed.
    for (const auto& [kind, pool] : _pools) pool->Release();
    _pools.clear();
    if (_layerRoot) _layerRoot->Destroy();
}

PieceLayer* PieceLayerPools::GetPieceLayer(PieceLayerTypes kind, SceneObject& parent) {
    const auto found = _pools.find(kind);
    return found == _pools.end() ? nullptr : &found->second->GetObject(parent);
}

void PieceLayerPools::ReleaseLayer(PieceLayer& layer) {
    // LayerType asks the definition, so this must come before the definition is taken away. A
    // layer of a kind without a pool is left as it is.
    const auto found = _pools.find(layer.LayerType());
    if (found != _pools.end()) found->second->ReleaseObject(layer);
}
