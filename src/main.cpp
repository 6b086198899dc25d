#include <chrono>
#include <fstream>
#include <iostream>

#include "debug/Cheats.h"
#include "driver/Driver.h"
#include "driver/Options.h"
#include "engine/assets/Files.h"
#include "engine/assets/Template.h"
#include "engine/assets/Terms.h"
#include "engine/platform/FramePace.h"
#include "engine/platform/Window.h"
#include "engine/platform/WindowEvents.h"
#include "engine/render/Image.h"
#include "game/boot/Application.h"
#include "game/boot/Game.h"
#include "services/game_server/NakamaServer.h"

namespace {
constexpr Vec2Int kPhoneShape{540, 960};
constexpr double kScriptFrame = 1 / 60.0;

class RealTime {
public:
    double PassedSinceLast() {
        const auto now = std::chrono::steady_clock::now();
        return std::chrono::duration<double>(now - std::exchange(_last, now)).count();
    }

private:
    std::chrono::steady_clock::time_point _last = std::chrono::steady_clock::now();
};

// None, with the reason on standard error, when another game is running on the same data.
std::unique_ptr<Engine> StartEngine(const EngineOptions& options) {
    try {
        return std::make_unique<Engine>(options);
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << std::endl;
        return nullptr;
    }
}

bool OpenWindow() {
    if (!Window::Open("Merge Ball", kPhoneShape)) return false;
    const auto file = Files::Read(Assets::FileOf("icon", {".png"}));
    if (const std::string language = Window::DeviceLanguage(); !language.empty()) Terms::SetLanguage(language);
    if (const auto icon = file ? Image::Decode(*file) : std::nullopt) Window::SetIcon(*icon);
    return true;
}

bool RunScript(Driver& driver, const std::string& name) {
    if (name == "-") return driver.Run(std::cin);
    std::ifstream file(name);
    if (!file) std::cerr << "can't read the script " << name << std::endl;
    return file && driver.Run(file);
}
}  // namespace

int main(int count, char** words) {
    Options options;
    try {
        options = Options::Parse(count, words);
    } catch (const std::invalid_argument& error) {
        std::cerr << error.what() << '\n' << Options::kUsage;
        return 2;
    }
    if (options.help) {
        std::cout << Options::kUsage;
        return 0;
    }

    Cheats::Allow(options.cheats);
    NakamaServer::UseAddress(options.server);
    const std::unique_ptr<Engine> started = StartEngine(options.engine);
    if (!started) return 1;
    Engine& engine = *started;
    if (!Assets::Get<Template>("scenes/Boot")) {
        std::cerr << "the game can't start without its assets, which belong in " << options.engine.assets << std::endl;
        return 1;
    }
    if (!options.engine.isHeadless && !OpenWindow()) {
        const std::string missing = "Merge Ball needs a screen and a graphics driver that knows OpenGL ES 3.";
        std::cerr << missing << std::endl;
        if (options.script.empty()) Window::ShowProblem("Merge Ball", missing);  // who clicked on it sees no terminal
        return 1;
    }
    Game game(engine);

    RealTime time;
    FramePace pace;
    Driver driver(engine, [&] {
        if (!Window::IsOpen()) {
            engine.Frame(kScriptFrame);
            return !Application::HasQuit();
        }
        WindowEvents::Poll(engine);
        engine.Frame(pace.Count(time.PassedSinceLast(), Window::FramePeriod()));
        Window::Show();
        return !WindowEvents::WantToQuit() && !Application::HasQuit();
    });

    bool wentWell = true;
    if (options.script.empty())
        driver.PassSeconds(std::numeric_limits<double>::infinity());
    else
        wentWell = RunScript(driver, options.script);
    game.Quit();
    Window::Close();
    return wentWell ? 0 : 1;
}
