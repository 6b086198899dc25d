#pragma once
#include <optional>

#include "core/services/System.h"
#include "core/util/pools/ObjectPoolsContainer.h"

// Keeps the objects that the whole game uses over and over.
class SceneObjectPoolSystem : public Corvex::System {
public:
    ObjectPoolsContainer& PoolsContainer() { return *_poolsContainer; }

    void Init(OnSystemInit onSystemInit) override {
        _poolsContainer.emplace();
        OnInit(onSystemInit);
    }

private:
    std::optional<ObjectPoolsContainer> _poolsContainer;
};
