#pragma once
#include <string>

// Asks the version control of the checkout that this program was built from.
class GitUtils {
public:
    enum class HashLength { Short, Long };

    static std::string RunGitCommand(const std::string& arguments);  // what it says; throws std::runtime_error
    static std::string RetrieveCurrentCommithash(HashLength length);
};
