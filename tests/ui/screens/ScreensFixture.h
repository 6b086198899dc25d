#pragma once
#include <fstream>

#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/assets/AssetFolder.h"
#include "ui/screens/UiSystem.h"

// What happened to the screens of a test, in order: "Shop shown".
inline std::vector<std::string> screenLog;

// Tells the log of its life, and counts the taps on its button, which fills the screen.
class LoggedScreen : public UiScreen {
public:
    int taps = 0;

    void Tap() { ++taps; }

    FIELDS_OF(UiScreen)
    METHODS(Tap)

protected:
    void OnShow() override { Tell("shown"); }
    void OnHide() override { Tell("hidden"); }
    void OnClose() override { Tell("closed"); }
    void OnFocused() override { Tell("focused"); }
    void OnUnfocused(UiScreen&) override { Tell("covered"); }
    void OnRemove() override { Tell("removed"); }

private:
    void Tell(std::string_view what) { screenLog.push_back(fmt::format("{} {}", ShortTypeNameOf(*this), what)); }
};

// The game's own screen system over screens of the namespace TestScreens, which the test describes by their flags.
class ScreensFixture : public AssetFolder {
protected:
    void Begin(std::map<std::string, std::string> screens, Texts files = {}) {
        for (const char* packaged : {"ui/UiSystem", "ui/transitions/Fade", "screens/UiScreenBackground"})
            files[std::string(packaged) + ".json"] = ReadPackaged(packaged);
        for (const auto& [name, flags] : screens)
            files["screens/" + name + ".json"] = fmt::format(
                R"({{"name": "{0}", "components": [
                    {{"type": "RectTransform", "anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}},
                    {{"type": "Canvas"}}, {{"type": "CanvasGroup"}}, {{"type": "TestScreens.{0}"{1}}}],
                 "children": [{{"name": "{0}Button", "components": [
                    {{"type": "RectTransform", "anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}},
                    {{"type": "Button", "target": "/", "method": "Tap"}}]}}]}})",
                name, flags.empty() ? "" : ", " + flags);
        AssetFolder::Begin(files);
        Input::SetScreen({540, 960}, 160);
        screenLog.clear();
        Assets::Get<Template>("ui/UiSystem")->Instantiate();
        UiSystem::Instance()->Init({});
        _updates = Timers::EveryFrame([] { UiSystem::Instance()->UpdateSystem(); });
        Frame();
    }

    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0) Frame();
    }
    static std::vector<std::string> TakeLog() { return std::exchange(screenLog, {}); }

private:
    static std::string ReadPackaged(const std::string& name) {
        std::ifstream file(std::filesystem::path(ASSETS_FOLDER) / (name + ".json"));
        return {std::istreambuf_iterator<char>(file), {}};
    }

    Subscription _updates;
};
