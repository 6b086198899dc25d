#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/input/Input.h"

namespace DebugPanels {

// Something that testers do to the running game, by keys or from a panel.
class ShortCut {
public:
    using Keys = std::vector<std::string>;  // the last one triggers it while the others are held

    explicit ShortCut(Keys shortcutKeys) : _shortcutKeys(std::move(shortcutKeys)) {}
    virtual ~ShortCut() = default;

    const Keys& ShortcutKeys() const { return _shortcutKeys; }
    std::string GetShortcutKeysString() const { return fmt::format("{}", fmt::join(_shortcutKeys, " + ")); }
    std::string GetShortCutInfo() const { return ShortCutInfo(); }

    bool IsPressed() const {
        return Input::WasKeyPressed(_shortcutKeys.back()) && std::ranges::all_of(_shortcutKeys, Input::IsKeyHeld);
    }
    void ForceShortCut() { Execute(); }
    virtual void Update() {}

protected:
    virtual void Execute() = 0;
    virtual std::string ShortCutInfo() const = 0;

private:
    Keys _shortcutKeys;
};

// One that needs nothing but its description and what it does.
template <std::size_t Length>
struct ShortCutText {
    consteval ShortCutText(const char (&letters)[Length]) { std::copy_n(letters, Length, text); }
    char text[Length];
};
template <ShortCutText Info, void (*Action)()>
class PlainShortCut : public ShortCut {
public:
    using ShortCut::ShortCut;

protected:
    void Execute() override { Action(); }
    std::string ShortCutInfo() const override { return Info.text; }
};

}  // namespace DebugPanels
