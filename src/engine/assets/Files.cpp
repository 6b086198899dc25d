#include "engine/assets/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <system_error>

#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {
[[noreturn]] void FailToWrite(const fs::path& file) {
    throw std::system_error(errno, std::generic_category(), "can't write " + file.string());
}

class FileDescriptor {
public:
    FileDescriptor(const fs::path& file, int flags, int rights = 0)
        : _number(::open(file.c_str(), flags | O_CLOEXEC, rights)) {}
    ~FileDescriptor() { Close(); }
    FileDescriptor(const FileDescriptor&) = delete;
    FileDescriptor& operator=(const FileDescriptor&) = delete;

    bool IsOpen() const { return _number >= 0; }
    std::optional<std::string> Read() const {
        std::string text;
        char part[65536];
        while (true) {
            const ssize_t count = ::read(_number, part, sizeof part);
            if (count == 0) return text;
            if (count < 0 && errno != EINTR) return std::nullopt;
            if (count > 0) text.append(part, std::size_t(count));
        }
    }
    bool Write(std::string_view text) const {
        while (!text.empty()) {
            const ssize_t written = ::write(_number, text.data(), text.size());
            if (written < 0 && errno != EINTR) return false;
            if (written > 0) text.remove_prefix(std::size_t(written));
        }
        return true;
    }
    bool Flush() const { return ::fsync(_number) == 0; }
    bool IsTakenByAnother() const { return ::flock(_number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; }
    bool Close() { return _number < 0 || ::close(std::exchange(_number, -1)) == 0; }

private:
    int _number;
};
}  // namespace

std::optional<std::string> Files::Read(const fs::path& file) {
    const FileDescriptor source(file, O_RDONLY);
    return source.IsOpen() ? source.Read() : std::nullopt;
}

void Files::Replace(const fs::path& file, std::string_view text) {
    std::error_code problem;
    fs::create_directories(file.parent_path(), problem);

    const fs::path newFile = file.string() + ".new";
    FileDescriptor target(newFile, O_WRONLY | O_CREAT | O_TRUNC, S_IRUSR | S_IWUSR);
    if (!target.IsOpen() || !target.Write(text) || !target.Flush() || !target.Close()) FailToWrite(newFile);
    if (std::rename(newFile.c_str(), file.c_str()) != 0) FailToWrite(file);

    const FileDescriptor folder(file.parent_path(), O_RDONLY | O_DIRECTORY);
    if (folder.IsOpen()) folder.Flush();  // some file systems can't; the file itself is whole either way
}

// Where the file is kept since an earlier start, else a free name for it.
static fs::path PlaceBeside(const fs::path& file) {
    const auto text = Files::Read(file);
    std::error_code unknown;
    fs::path aside = file.string() + ".broken";
    for (int number = 2; fs::exists(aside, unknown) && Files::Read(aside) != text; ++number)
        aside = fmt::format("{}.broken{}", file.string(), number);
    return aside;
}

void Files::SetAside(const fs::path& file, std::string_view reason) {
    const fs::path aside = PlaceBeside(file);
    std::error_code problem;
    if (!fs::exists(aside, problem)) {
        fs::create_hard_link(file, aside, problem);  // takes no room on a full disk
        if (problem) fs::copy_file(file, aside, problem);
    }
    const std::string outcome =
        problem ? "It can't be kept: " + problem.message() : "It is kept as " + aside.filename().string();
    Log::Error(fmt::format("can't read {}: {}. {}", file.string(), reason, outcome));
}

// --- the data folder

namespace {
fs::path dataFolder;
std::optional<FileDescriptor> dataLock;
bool isDataTemporary = false;
}  // namespace

const fs::path& Files::DataFolder() { return dataFolder; }

static void TakeDataFolder() {
    std::error_code problem;
    fs::create_directories(dataFolder, problem);
    dataLock.emplace(dataFolder, O_RDONLY | O_DIRECTORY);
    if (dataLock->IsTakenByAnother())
        throw std::runtime_error(fmt::format("the game is already running with its data in {}", dataFolder.string()));
}

void Files::Open(const fs::path& folder) {
    Close();
    dataFolder = folder;
    if (!folder.empty()) return TakeDataFolder();
    std::string name = (fs::temp_directory_path() / "mergeball-XXXXXX").string();
    if (!::mkdtemp(name.data())) FailToWrite(name);
    dataFolder = name;
    isDataTemporary = true;
}

void Files::Close() {
    dataLock.reset();
    std::error_code problem;
    if (std::exchange(isDataTemporary, false)) fs::remove_all(dataFolder, problem);
}
