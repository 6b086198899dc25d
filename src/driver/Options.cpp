#include "driver/Options.h"

#include <SDL.h>

#include <charconv>
#include <cstdlib>
#include <stdexcept>

namespace {
template <class Number>
Number NumberOf(const std::string& option, const std::string& text) {
    Number number{};
    const auto end = std::from_chars(text.data(), text.data() + text.size(), number).ptr;
    if (text.empty() || end != text.data() + text.size())
        throw std::invalid_argument(fmt::format("{} wants a number, not \"{}\"", option, text));
    return number;
}
}  // namespace

std::filesystem::path Options::DefaultAssetsFolder() {
    const std::unique_ptr<char, void (*)(void*)> program(SDL_GetBasePath(), SDL_free);
    const auto installed = std::filesystem::path(program ? program.get() : "") / "assets";
    return std::filesystem::is_directory(installed) ? installed : EngineOptions().assets;
}

std::filesystem::path Options::DefaultDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / "mergeball";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home && *home ? home : ".") / ".local/share/mergeball";
}

Options Options::Parse(int count, const char* const* words) {
    Options options;
    options.engine.assets = DefaultAssetsFolder();
    for (int i = 1; i < count; ++i) {
        const std::string option = words[i];
        if (option == "--help" || option == "-h") {
            options.help = true;
            return options;
        }
        if (option == "--headless") {
            options.engine.isHeadless = true;
            continue;
        }
        if (option == "--debug") {
            options.cheats = true;
            continue;
        }
        if (++i == count) throw std::invalid_argument(option + " wants a value, or isn't known");
        const std::string value = words[i];
        if (option == "--script")
            options.script = value;
        else if (option == "--server")
            options.server = value;
        else if (option == "--data")
            options.engine.data = value;
        else if (option == "--seed")
            options.engine.seed = NumberOf<std::uint64_t>(option, value);
        else if (option == "--start-time")
            options.engine.startTime = NumberOf<double>(option, value);
        else if (option == "--log")
            options.engine.eventLog = value;
        else
            throw std::invalid_argument(option + " isn't known");
    }
    if (options.engine.isHeadless && options.script.empty())
        throw std::invalid_argument("without a window time passes only as a script says: --script is missing");
    if (options.engine.data.empty()) options.engine.data = DefaultDataFolder();
    return options;
}
