#pragma once
#include <functional>
#include <istream>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/Json.h"

class Driver;

struct ScriptError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of one script line, of which "one in quotes" may have blanks; asking for one that isn't there or isn't a
// number fails the line.
class ScriptLine {
public:
    explicit ScriptLine(const std::string& text);

    bool IsEmpty() const { return _words.empty(); }
    int Count() const { return int(_words.size()); }
    const std::string& Text(int index) const;
    double Number(int index) const;
    bool Flag(int index) const;         // "on" or "off"
    std::string Rest(int index) const;  // from there to the end of the line, as it was written

private:
    std::string _text;
    std::vector<std::string> _words;
    std::vector<std::size_t> _starts;  // of the words in the text
};

// What a script can say. Each room adds its own lines beside its code, with COMMAND("shoot", "X", …) in a .cpp file.
class ScriptCommands {
public:
    using Run = void (*)(Driver& driver, const ScriptLine& line);
    static bool Add(std::string name, std::string arguments, Run run);
    static Run Find(std::string_view name);
    static std::string Usage();
};

#define COMMAND(name, arguments, run) \
    [[maybe_unused]] static const bool isCommand##run = ScriptCommands::Add(name, arguments, run)

// One that does what no player could. The build that players get doesn't know it.
#define CHEAT_COMMAND(name, arguments, run) \
    [[maybe_unused]] static const bool isCommand##run = DEBUG_BUILD && ScriptCommands::Add(name, arguments, run)

// What "until WHAT NAME SECONDS" can wait for, and what "show WHAT" prints, by its first word.
class ScriptTopics {
public:
    using IsSo = bool (*)(const std::string& name);
    using Describe = json::value (*)();
    static bool AddCondition(std::string what, IsSo isSo);
    static bool AddView(std::string what, Describe describe);
    static IsSo FindCondition(std::string_view what);
    static Describe FindView(std::string_view what);
};

#define UNTIL(what, isSo) [[maybe_unused]] static const bool isCondition##isSo = ScriptTopics::AddCondition(what, isSo)
#define SHOW(what, describe) [[maybe_unused]] static const bool isView##describe = ScriptTopics::AddView(what, describe)
#define CHEAT_SHOW(what, describe) \
    [[maybe_unused]] static const bool isView##describe = DEBUG_BUILD && ScriptTopics::AddView(what, describe)
