#include "driver/Script.h"

#include <charconv>

namespace {
struct Command {
    std::string arguments;
    ScriptCommands::Run run;
};
template <class T>
using ByName = std::map<std::string, T, std::less<>>;

ByName<Command>& Commands() {
    static ByName<Command> commands;
    return commands;
}
ByName<ScriptTopics::IsSo>& Conditions() {
    static ByName<ScriptTopics::IsSo> conditions;
    return conditions;
}
ByName<ScriptTopics::Describe>& Views() {
    static ByName<ScriptTopics::Describe> views;
    return views;
}

template <class T>
T FindIn(const ByName<T>& all, std::string_view name) {
    const auto found = all.find(name);
    return found == all.end() ? T{} : found->second;
}

constexpr std::string_view kBlanks = " \t\r";

// One that ends a word: what a test expects to see may have others.
std::size_t FindClosingQuote(std::string_view text, std::size_t from) {
    for (std::size_t at = from; (at = text.find('"', at)) != std::string_view::npos; ++at)
        if (at + 1 == text.size() || kBlanks.find(text[at + 1]) != std::string_view::npos) return at;
    return std::string_view::npos;
}
}  // namespace

ScriptLine::ScriptLine(const std::string& text) : _text(text.substr(0, text.find('#'))) {
    _text.erase(_text.find_last_not_of(kBlanks) + 1);
    for (std::size_t at = 0; (at = _text.find_first_not_of(kBlanks, at)) != std::string::npos;) {
        const std::size_t quote = _text[at] == '"' ? FindClosingQuote(_text, at + 1) : std::string::npos;
        const bool isQuoted = quote != std::string::npos;
        const std::size_t end = isQuoted ? quote : std::min(_text.find_first_of(kBlanks, at), _text.size());
        const std::size_t first = isQuoted ? at + 1 : at;
        _words.push_back(_text.substr(first, end - first));
        _starts.push_back(at);
        at = isQuoted ? end + 1 : end;
    }
}

const std::string& ScriptLine::Text(int index) const {
    if (index >= Count()) throw ScriptError(fmt::format("\"{}\" wants more words", _words.front()));
    return _words[index];
}

double ScriptLine::Number(int index) const {
    const std::string& text = Text(index);
    double number = 0;
    const auto end = std::from_chars(text.data(), text.data() + text.size(), number).ptr;
    if (end != text.data() + text.size() || !std::isfinite(number))
        throw ScriptError(fmt::format("\"{}\" isn't a number", text));
    return number;
}

bool ScriptLine::Flag(int index) const {
    const std::string& text = Text(index);
    if (text != "on" && text != "off") throw ScriptError(fmt::format("\"{}\" is neither on nor off", text));
    return text == "on";
}

std::string ScriptLine::Rest(int index) const {
    Text(index);  // it must be there
    return _text.substr(_starts[index]);
}

bool ScriptCommands::Add(std::string name, std::string arguments, Run run) {
    return Commands().try_emplace(std::move(name), Command{std::move(arguments), run}).second;
}

ScriptCommands::Run ScriptCommands::Find(std::string_view name) {
    const auto found = Commands().find(name);
    return found == Commands().end() ? nullptr : found->second.run;
}

std::string ScriptCommands::Usage() {
    std::string usage;
    for (const auto& [name, command] : Commands()) usage += fmt::format("  {} {}\n", name, command.arguments);
    return usage;
}

bool ScriptTopics::AddCondition(std::string what, IsSo isSo) {
    return Conditions().emplace(std::move(what), isSo).second;
}
bool ScriptTopics::AddView(std::string what, Describe describe) {
    return Views().emplace(std::move(what), describe).second;
}
ScriptTopics::IsSo ScriptTopics::FindCondition(std::string_view what) { return FindIn(Conditions(), what); }
ScriptTopics::Describe ScriptTopics::FindView(std::string_view what) { return FindIn(Views(), what); }
