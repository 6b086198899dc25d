#pragma once
#include "core/services/IService.h"
#include "engine/scene/SceneObject.h"

namespace Corvex {

// A system that stands in the boot scene as a component.
class System : public SystemOf<Component> {
public:
    std::string DisplayText() const override { return Owner().Name() + " (" + TypeNameOf(*this) + ")"; }
};

}  // namespace Corvex
