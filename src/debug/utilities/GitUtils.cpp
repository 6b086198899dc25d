#include "debug/utilities/GitUtils.h"

#include <array>
#include <cstdio>
#include <memory>
#include <stdexcept>

std::string GitUtils::RunGitCommand(const std::string& arguments) {
    const std::string command = fmt::format("git -C '{}' {} 2>&1", ASSETS_FOLDER, arguments);
    FILE* const git = popen(command.c_str(), "r");
    std::string output;
    std::array<char, 256> part;
    while (git && std::fgets(part.data(), part.size(), git)) output += part.data();
    if (!git || pclose(git) != 0 || output.empty())
        throw std::runtime_error(fmt::format("Command: git {} Failed\n{}", arguments, output));
    return output;
}

std::string GitUtils::RetrieveCurrentCommithash(HashLength length) {
    std::string hash =
        RunGitCommand(length == HashLength::Short ? "rev-parse --short --verify HEAD" : "rev-parse --verify HEAD");
    std::erase_if(hash, [](unsigned char letter) { return std::isspace(letter); });
    return hash;
}
