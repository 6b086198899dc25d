#include "engine/assets/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <mutex>
#include <set>
#include <sstream>
#include <system_error>

#include "engine/base/Guard.h"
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

static void WriteToDisk(const fs::path& file, std::string_view text) {
    FileDescriptor target(file, O_WRONLY | O_CREAT | O_TRUNC, S_IRUSR | S_IWUSR);
    if (!target.IsOpen() || !target.Write(text) || !target.Flush() || !target.Close()) FailToWrite(file);
}

static void FlushFolder(const fs::path& folder) {
    const FileDescriptor opened(folder, O_RDONLY | O_DIRECTORY);
    if (opened.IsOpen()) opened.Flush();  // some file systems can't; the files themselves are whole either way
}

static fs::path ReadyText(const fs::path& file) { return file.string() + ".ready"; }

// An earlier text that the disk didn't let into place with others must not come over this one later.
void Files::Replace(const fs::path& file, std::string_view text) {
    std::error_code problem;
    fs::create_directories(file.parent_path(), problem);

    const fs::path newFile = file.string() + ".new";
    WriteToDisk(newFile, text);
    if (std::rename(newFile.c_str(), file.c_str()) != 0) FailToWrite(file);
    fs::remove(ReadyText(file), problem);
    FlushFolder(file.parent_path());
}

// --- files that belong together

// Their new texts are written beside them first. Then a list of their names says that all are there, and from that
// moment they count as replaced: a start that finds the list puts them in place.
static fs::path ListOfReady() { return Files::DataFolder() / "ready.txt"; }

static void PutReadyInPlace() {
    const auto list = Files::Read(ListOfReady());
    if (!list) return;
    std::error_code problem, firstProblem;
    std::set<fs::path> folders{Files::DataFolder()};
    std::istringstream names(*list);
    for (std::string name; std::getline(names, name);) {
        const fs::path file = Files::DataFolder() / name;
        const bool isElsewhere = file.lexically_relative(Files::DataFolder()).native().starts_with("..");
        if (isElsewhere || !fs::exists(ReadyText(file), problem)) continue;  // or put in place before the list could go
        fs::rename(ReadyText(file), file, problem);
        if (problem && !firstProblem) firstProblem = problem;
        folders.insert(file.parent_path());
    }
    for (const fs::path& folder : folders) FlushFolder(folder);
    if (!fs::remove(ListOfReady(), problem) && !firstProblem) firstProblem = problem;
    if (firstProblem) throw std::system_error(firstProblem, "can't replace files of " + Files::DataFolder().string());
}

void Files::ReplaceTogether(const std::vector<NewText>& files) {
    static std::mutex oneListAtATime;
    const std::lock_guard lock(oneListAtATime);
    if (files.size() == 1) return Replace(files[0].file, files[0].text);
    PutReadyInPlace();  // a list that couldn't go must not vouch for half a text
    std::string names;
    for (const auto& [file, text] : files) {
        WriteToDisk(ReadyText(file), text);
        names += file.lexically_relative(DataFolder()).string() + "\n";
    }
    Replace(ListOfReady(), names);
    PutReadyInPlace();
}

// --- files that make no sense

// Where the file is kept since an earlier start, else a free name for it.
static fs::path PlaceBeside(const fs::path& file) {
    const auto text = Files::Read(file);
    std::error_code unknown;
    const auto isSame = [&](const fs::path& kept) {
        return fs::equivalent(kept, file, unknown) || (text && Files::Read(kept) == text);
    };
    fs::path aside = file.string() + ".broken";
    for (int number = 2; fs::exists(aside, unknown) && !isSame(aside); ++number)
        aside = fmt::format("{}.broken{}", file.string(), number);
    return aside;
}

// A link takes no room on a full disk. A file that belongs to somebody else can be neither linked nor copied, but
// renamed.
static std::error_code Keep(const fs::path& file, const fs::path& aside) {
    std::error_code problem;
    if (fs::exists(aside, problem)) return {};
    fs::create_hard_link(file, aside, problem);
    if (problem) fs::copy_file(file, aside, problem);
    if (problem) fs::rename(file, aside, problem);
    return problem;
}

bool Files::SetAside(const fs::path& file, std::string_view reason) {
    const fs::path aside = PlaceBeside(file);
    const std::error_code problem = Keep(file, aside);
    const std::string outcome = problem ? "It can't be kept, and stays as it is: " + problem.message()
                                        : "It is kept as " + aside.filename().string();
    Log::Error(fmt::format("can't read {}: {}. {}", file.string(), reason, outcome));
    return !problem;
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
    Guard("Files", PutReadyInPlace);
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
