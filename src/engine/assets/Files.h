#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files of the player's device.
class Files {
public:
    struct NewText {
        std::filesystem::path file;
        std::string text;
    };

    static const std::filesystem::path& DataFolder();  // where saves live

    static std::optional<std::string> Read(const std::filesystem::path& file);  // none when it can't be read

    // Replaces the file whole: whatever happens meanwhile, afterwards it holds either the old text or the new one.
    // Makes its folder; only the player may read it. Throws std::system_error when the disk won't have it.
    static void Replace(const std::filesystem::path& file, std::string_view text);

    // The same for files of the data folder that belong together: whatever happens meanwhile, the next start finds
    // either all of the new texts or none.
    static void ReplaceTogether(const std::vector<NewText>& files);

    // For a file that makes no sense: says so, and keeps it as NAME.broken beside what will replace it. False if it
    // can't be kept, and so must not be replaced.
    static bool SetAside(const std::filesystem::path& file, std::string_view reason);

    // --- for the engine
    // The folder belongs to this program until Close: two games would write over each other's saves, so the second one
    // gets a std::runtime_error. If the name is empty, a new folder that goes with the run.
    static void Open(const std::filesystem::path& dataFolder);
    static void Close();
};
