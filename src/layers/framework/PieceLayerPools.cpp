#include "layers/framework/PieceLayerPools.h"

#include "layers/framework/PieceLayersEntries.h"

PieceLayerPools::LayerPool::LayerPool(const AssetReference<Template>& assetTemplate, PieceLayerTypes kind,
                                      SceneObject& root)
    : _pool(assetTemplate, &root, true), _onLoaded(_pool.OnAssetLoaded().Subscribe([this, kind] {
          _pool.SetDeactivatedParent(&SceneObject::Create(std::string(EnumText(kind)), _pool.DeactivatedParent()));
      })) {}

void PieceLayerPools::Init() {
    _layerRoot = SceneObject::Create("Layer_Pools", &_parent);
    const auto add = [this](const PieceLayersEntries::Entry& entry) -> LayerPool& {
        auto& pool = _pools[entry.LayerType()];
        pool = std::make_unique<LayerPool>(entry.AssetReference(), entry.LayerType(), *_layerRoot);
        return *pool;
    };
    for (const auto& entry : _layerEntries.DefaultEntries()) add(entry).Pool().Init(1);
    for (const auto& entry : _layerEntries.Entries()) add(entry);
}

void PieceLayerPools::DeInit() {
    for (const auto& [kind, pool] : _pools) pool->Pool().Release();
    _pools.clear();
    if (_layerRoot) _layerRoot->Destroy();
}

PieceLayer* PieceLayerPools::GetPieceLayer(PieceLayerTypes kind, SceneObject& parent) {
    const auto found = _pools.find(kind);
    return found == _pools.end() ? nullptr : &found->second->Pool().GetObject(parent);
}

void PieceLayerPools::ReleaseLayer(PieceLayer& layer) {
    const auto found = _pools.find(layer.LayerType());
    if (found != _pools.end()) found->second->Pool().ReleaseObject(layer);
}
