#pragma once
#include "core/services/AssetSystem.h"
#include "core/services/System.h"

namespace Corvex {

// Names the systems that the locator brings up, in their order.
class ServiceHolder : public Component {
public:
    virtual std::vector<IService*> GetServices() const = 0;
};

}  // namespace Corvex

class ComponentServices : public Corvex::ServiceHolder {
public:
    std::vector<Corvex::IService*> GetServices() const override;
    FIELDS(_systems)

private:
    std::vector<Link<Corvex::System>> _systems;
};

class AssetServices : public Corvex::ServiceHolder {
public:
    std::vector<Corvex::IService*> GetServices() const override;
    FIELDS(_assetSystems)

private:
    std::vector<Link<AssetSystem>> _assetSystems;
};
