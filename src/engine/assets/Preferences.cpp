#include "engine/assets/Preferences.h"

#include <future>

#include "engine/assets/Files.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/data/Json.h"
#include "engine/tasks/Routine.h"

namespace {
// One file of small values, written after a frame that changed them and beside the game, so that no frame waits for the
// disk.
class ValueFile {
public:
    void Open(const std::filesystem::path& file) {
        _file = file;
        _values.clear();
        _mustStay = false;
        std::error_code unknown;
        if (!std::filesystem::exists(file, unknown) && !unknown) return;
        std::string problem = "no access";
        const auto text = Files::Read(file);
        const auto read = text ? ParseJson(*text, &problem) : std::nullopt;
        if (read && read->is_object())
            _values = read->get_object();
        else
            _mustStay = !Files::SetAside(file, read ? "it isn't a table" : problem);
    }

    const json::value* Find(std::string_view key) const { return _values.if_contains(key); }
    std::string Text(std::string_view key, std::string_view otherwise) const {
        const json::value* value = Find(key);
        return std::string(value && value->is_string() ? std::string_view(value->get_string()) : otherwise);
    }

    void Set(std::string_view key, json::value value) {
        json::value& stored = _values[key];
        if (stored == value) return;
        stored = std::move(value);
        MarkChanged();
    }
    void Delete(std::string_view key) {
        if (const auto found = _values.find(key); found != _values.end()) {
            _values.stable_erase(found);
            MarkChanged();
        }
    }
    void DeleteAll() {
        _values.clear();
        MarkChanged();
    }

    bool Flush() {
        FinishWriting();
        if (!_isChanged) return !_mustStay;
        StartWriting();
        return FinishWriting();
    }

    std::optional<Files::NewText> TakeChanges() {
        FinishWriting();
        if (!std::exchange(_isChanged, false)) return std::nullopt;
        return Files::NewText{_file, ToText(_values)};
    }
    void MarkChanged() {
        if (_mustStay) return;
        _isChanged = true;
        if (!_keeper.IsRunning()) _keeper = KeepInStep();
    }

private:
    // What the disk won't have is tried again a second later.
    Routine KeepInStep() {
        while (_isChanged) {
            co_await EndOfFrame();
            if (!_isChanged) break;
            StartWriting();
            if (!Clock::IsSimulated()) co_await Until([this] { return IsWritten(); });
            if (!FinishWriting()) co_await RealSeconds(1);
        }
    }

    void StartWriting() {
        _isChanged = false;
        _writing =
            std::async(std::launch::async, [file = _file, text = ToText(_values)] { Files::Replace(file, text); });
    }
    bool IsWritten() const {
        return !_writing.valid() || _writing.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    bool FinishWriting() {
        if (!_writing.valid()) return true;
        try {
            _writing.get();
            _saidWhy = false;
            return true;
        } catch (const std::system_error& error) {
            if (!std::exchange(_saidWhy, true)) Log::Error(error.what());
            _isChanged = true;
            return false;
        }
    }

    std::filesystem::path _file;
    json::object _values;
    bool _mustStay = false;  // nobody could read the file or keep it: this run leaves it alone
    bool _isChanged = false, _saidWhy = false;
    std::future<void> _writing;
    Routine _keeper;
};

ValueFile& PlainValues() {
    static ValueFile values;
    return values;
}
ValueFile& SecretValues() {
    static ValueFile secrets;
    return secrets;
}
}  // namespace

void Preferences::Open() {
    PlainValues().Open(Files::DataFolder() / "preferences.json");
    SecretValues().Open(Files::DataFolder() / "secrets.json");
}

void Preferences::Close() { Flush(); }

bool Preferences::Flush() {
    const bool arePlainSaved = PlainValues().Flush();
    return SecretValues().Flush() && arePlainSaved;
}

std::optional<Files::NewText> Preferences::TakeChanges() { return PlainValues().TakeChanges(); }
void Preferences::GiveBackChanges() { PlainValues().MarkChanged(); }

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    return PlainValues().Text(key, otherwise);
}

int Preferences::GetInt(std::string_view key, int otherwise) {
    const json::value* value = PlainValues().Find(key);
    json::error_code problem;
    const int number = value && value->is_number() ? value->to_number<int>(problem) : otherwise;
    return problem ? otherwise : number;
}

void Preferences::SetText(std::string_view key, std::string_view value) { PlainValues().Set(key, json::value(value)); }
void Preferences::SetInt(std::string_view key, int value) { PlainValues().Set(key, value); }
bool Preferences::Has(std::string_view key) { return PlainValues().Find(key) != nullptr; }
void Preferences::Delete(std::string_view key) { PlainValues().Delete(key); }
void Preferences::DeleteAll() { PlainValues().DeleteAll(); }

std::string Preferences::GetSecret(std::string_view key) { return SecretValues().Text(key, ""); }
void Preferences::SetSecret(std::string_view key, std::string_view value) {
    SecretValues().Set(key, json::value(value));
}
void Preferences::DeleteSecret(std::string_view key) { SecretValues().Delete(key); }
