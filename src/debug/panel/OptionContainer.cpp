#include "debug/panel/OptionContainer.h"

namespace DebugPanels {

void OptionContainer::Button(std::string name, std::function<void()> press) {
    Add(std::move(name)).press = std::move(press);
}

DebugOption& OptionContainer::Add(std::string name) {
    _options.push_back({.category = _category, .name = std::move(name)});
    return _options.back();
}

}  // namespace DebugPanels
