#include "core/services/ServiceHolder.h"

REGISTER_COMPONENT(ComponentServices);
REGISTER_COMPONENT(AssetServices);

namespace {
template <class System>
std::vector<Corvex::IService*> ServicesOf(const std::vector<Link<System>>& systems) {
    std::vector<Corvex::IService*> services;
    for (const Link<System>& system : systems)
        if (system) services.push_back(system.Get());
    return services;
}
}  // namespace

std::vector<Corvex::IService*> ComponentServices::GetServices() const { return ServicesOf(_systems); }
std::vector<Corvex::IService*> AssetServices::GetServices() const { return ServicesOf(_assetSystems); }
