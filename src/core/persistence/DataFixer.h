#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Builds a saved file anew from what an older version of the game left behind.
class IPartialDataFixer {
public:
    virtual ~IPartialDataFixer() = default;
    virtual bool Fix(std::string_view currentUserId) = 0;       // whether it has written the file; throws if it can't
    virtual std::optional<std::string> GatherData() const = 0;  // what it writes; none without older files
};

// Asked when a saved file is missing: lets every one of its fixers try.
class DataFixer {
public:
    void AddFixer(std::unique_ptr<IPartialDataFixer> fixer) { _versionFixer.push_back(std::move(fixer)); }
    bool FixDataToFile(std::string_view currentUserId) const;  // whether any has written the file
    std::optional<std::string> GatherData() const;             // of the first that has some

private:
    std::vector<std::unique_ptr<IPartialDataFixer>> _versionFixer;
};
