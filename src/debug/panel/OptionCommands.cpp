#include <iostream>

#include "debug/panel/DebugOptionsPanel.h"
#include "driver/Driver.h"

// How a script sets the options of the debug panel and presses its buttons: option "Player Data" Coins 100.

namespace {
using DebugPanels::DebugOption, DebugPanels::DebugOptionsPanel;

std::string NamesIn(const std::string& category) {
    std::string names, lastCategory;
    for (const DebugOption* option : DebugOptionsPanel::Options()) {
        const std::string& name = category.empty() ? option->category : option->name;
        if (!category.empty() && option->category != category) continue;
        if (category.empty() && std::exchange(lastCategory, name) == name) continue;
        names += fmt::format("{}\"{}\"", names.empty() ? "" : ", ", name);
    }
    return names;
}

const DebugOption& FindOption(Driver& driver, const ScriptLine& line) {
    constexpr double kLongestStart = 10;
    driver.PassUntil([] { return DebugOptionsPanel::AreReady(); }, kLongestStart, "the debug panel");
    const std::string &category = line.Text(1), &name = line.Text(2);
    if (const DebugOption* option = DebugOptionsPanel::Find(category, name)) return *option;
    const std::string there = NamesIn(category);
    if (there.empty()) throw ScriptError(fmt::format("no such panel; there are {}", NamesIn("")));
    throw ScriptError(fmt::format("the panel has only {}", there));
}

void UseOption(Driver& driver, const ScriptLine& line) {
    const DebugOption& option = FindOption(driver, line);
    if (!option.read) throw ScriptError("this is a button");
    if (line.Count() <= 3) {
        std::cout << option.read() << std::endl;
        return;
    }
    if (!option.write) throw ScriptError("it can only be read");
    option.write(line.Rest(3));
    driver.PassFrame();
}

void PressOption(Driver& driver, const ScriptLine& line) {
    const DebugOption& option = FindOption(driver, line);
    if (!option.press) throw ScriptError("this is no button");
    option.press();
    driver.PassFrame();
}

// {"Player Data": {"Coins": "100", "Reset": null, …}, …}
json::value DescribeOptions() {
    json::object panels;
    for (const DebugOption* option : DebugOptionsPanel::Options()) {
        json::value& panel = panels[option->category];
        if (!panel.is_object()) panel.emplace_object();
        panel.as_object()[option->name] = option->read ? json::value(option->read()) : json::value();
    }
    return panels;
}

CHEAT_COMMAND("option", "PANEL NAME [VALUE]", UseOption);
CHEAT_COMMAND("do", "PANEL NAME", PressOption);
CHEAT_SHOW("options", DescribeOptions);
}  // namespace
