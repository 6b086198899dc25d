#include "debug/panel/DebugOptionsPanel.h"

#include "core/services/ServiceLocator.h"
#include "debug/Cheats.h"
#include "engine/assets/Template.h"

namespace DebugPanels {

REGISTER_COMPONENT(DebugOptionsPanel);

namespace {
std::vector<DebugOptionsPanel::Make>& GameOptions() {
    static std::vector<DebugOptionsPanel::Make> all;
    return all;
}

bool IsSame(const OptionContainer& one, const OptionContainer& other) {
    const auto label = [](const OptionContainer& container) {
        return container.Options().empty() ? "" : container.Options().front().category;
    };
    return typeid(one) == typeid(other) && label(one) == label(other);
}
}  // namespace

bool DebugOptionsPanel::AddGameOptions(Make make) {
    GameOptions().push_back(make);
    return true;
}

void DebugOptionsPanel::AddOptionContainer(std::shared_ptr<const OptionContainer> container) {
    if (!_instance) return;
    std::erase_if(_instance->_containers, [&container](const auto& older) { return IsSame(*older, *container); });
    _instance->_containers.push_back(std::move(container));
}

std::vector<const DebugOption*> DebugOptionsPanel::Options() {
    std::vector<const DebugOption*> options;
    if (!_instance) return options;
    for (const auto& container : _instance->_containers) {
        for (const DebugOption& option : container->Options()) {
            const auto older = std::ranges::find_if(options, [&](const DebugOption* known) {
                return known->category == option.category && known->name == option.name;
            });
            if (older != options.end())
                *older = &option;
            else
                options.insert(std::ranges::upper_bound(options, option.category, {}, &DebugOption::category), &option);
        }
    }
    return options;
}

const DebugOption* DebugOptionsPanel::Find(std::string_view category, std::string_view name) {
    for (const DebugOption* option : Options())
        if (option->category == category && option->name == name) return option;
    return nullptr;
}

void DebugOptionsPanel::Update() {
    if (_hasGameOptions || !ServiceLocator::IsReady()) return;
    _hasGameOptions = true;
    if (DEBUG_BUILD) CreateDebugPanel();
    if (Cheats::AreAllowed()) Assets::Get<Template>("debug/Panel")->Instantiate(&Owner());
}

void DebugOptionsPanel::CreateDebugPanel() {
    for (const Make make : GameOptions()) AddOptionContainer(make());
}

}  // namespace DebugPanels
