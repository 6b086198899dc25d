#include "debug/utilities/GitUtils.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <memory>
#include <sstream>
#include <system_error>

#include "engine/base/Log.h"

namespace {
using File = std::unique_ptr<FILE, int (*)(FILE*)>;

std::string ReadAll(FILE* file) {
    std::rewind(file);
    std::string text;
    for (int letter; (letter = std::fgetc(file)) != EOF;) text += char(letter);
    return text;
}
}  // namespace

// No shell reads the arguments: each word is one of git's own.
std::string GitUtils::RunGitCommand(const std::string& arguments) {
    std::vector<std::string> words{"git", "-C", ASSETS_FOLDER};
    std::istringstream rest(arguments);
    for (std::string word; rest >> word;) words.push_back(word);
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);

    const File output(std::tmpfile(), std::fclose), errors(std::tmpfile(), std::fclose);
    if (!output || !errors) throw std::system_error(errno, std::generic_category(), "git");
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, fileno(output.get()), STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, fileno(errors.get()), STDERR_FILENO);
    pid_t git = 0;
    const int problem = posix_spawnp(&git, "git", &files, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    if (problem) {
        Log::Error("Git is not set-up correctly, required to be on PATH, and to be a git project.");
        throw std::system_error(problem, std::generic_category(), "git");
    }
    waitpid(git, nullptr, 0);

    std::string said = ReadAll(output.get());
    const std::string complaints = ReadAll(errors.get());
    if (said.empty() || said == "no-git" || said.find("fatal") != std::string::npos)
        throw std::runtime_error(fmt::format("Command: git {} Failed\n{}{}", arguments, said, complaints));
    if (!complaints.empty()) Log::Error("Git Error: " + complaints);
    return said;
}

std::string GitUtils::RetrieveCurrentCommithash(HashLength length) {
    std::string hash =
        RunGitCommand(length == HashLength::Short ? "rev-parse --short --verify HEAD" : "rev-parse --verify HEAD");
    std::erase_if(hash, [](unsigned char letter) { return std::isspace(letter); });
    return hash;
}
