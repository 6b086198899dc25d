#pragma once
#include <memory>

#include "debug/panel/OptionContainer.h"
#include "engine/scene/SceneObject.h"

namespace DebugPanels {

// Everything that testers can see and change of the running game, as named options under labels. Each system and
// feature adds a container of its own.
class DebugOptionsPanel : public Component {
public:
    // It takes the place of the one that was added before the game was loaded anew.
    static void AddOptionContainer(std::shared_ptr<const OptionContainer> container);

    // By label, then in the order of their containers. After a reload of the game the newest of a name counts.
    static std::vector<const DebugOption*> Options();
    static const DebugOption* Find(std::string_view category, std::string_view name);  // none if there is none

    // Containers of the game as a whole stand in the .cpp file that has their class: REGISTER_GAME_OPTIONS(Class).
    // They are made when all systems are ready, and only in a debug build.
    using Make = std::shared_ptr<const OptionContainer> (*)();
    static bool AddGameOptions(Make make);
    static bool AreReady() { return _instance && _instance->_hasGameOptions; }

protected:
    void Awake() override { _instance = this; }
    void Update() override;
    void OnDestroy() override { _instance = nullptr; }

private:
    static void CreateDebugPanel();

    static inline DebugOptionsPanel* _instance = nullptr;
    std::vector<std::shared_ptr<const OptionContainer>> _containers;
    bool _hasGameOptions = false;
};

#define REGISTER_GAME_OPTIONS(Class)                                                                         \
    [[maybe_unused]] static const bool isRegistered##Class = DebugPanels::DebugOptionsPanel::AddGameOptions( \
        []() -> std::shared_ptr<const DebugPanels::OptionContainer> { return std::make_shared<Class>(); })

}  // namespace DebugPanels
