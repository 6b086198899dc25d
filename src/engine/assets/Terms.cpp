#include "engine/assets/Terms.h"

#include "engine/assets/Assets.h"

namespace {
constexpr std::string_view kBasis = "English";  // complete; what another language lacks is shown in it

// As devices and testers call the languages.
constexpr std::pair<std::string_view, std::string_view> kCodes[] = {
    {"English", "en"},    {"Spanish", "es"}, {"French", "fr_FR"}, {"Italian", "it"},
    {"Portuguese", "pt"}, {"Russian", "ru"}, {"German", "de"}};

std::string_view NameOf(std::string_view nameOrCode) {
    for (const auto& [name, code] : kCodes)
        if (nameOrCode.substr(0, 2) == code.substr(0, 2)) return name;  // "pt" also speaks for "pt_BR"
    return nameOrCode;
}

using Table = std::unordered_map<std::string, std::string>;

struct TermBook {
    std::string language{kBasis};
    Table basis, translated;
    std::map<std::string, std::function<std::string()>, std::less<>> globals;
};

TermBook& Book() {
    static TermBook book;
    return book;
}

Table ReadLanguage(std::string_view name) {
    Table table;
    for (const auto& [term, text] : Assets::ReadTable(fmt::format("terms/{}", name))) {
        if (text.is_string())
            table.emplace(std::string_view(term), std::string_view(text.get_string()));
        else
            Log::Error(fmt::format("the {} text of {} isn't a text", name, std::string_view(term)));
    }
    return table;
}

const std::string* FindText(std::string_view term) {
    const std::string key(term);
    for (const Table* table : {&Book().translated, &Book().basis})
        if (const auto found = table->find(key); found != table->end()) return &found->second;
    return nullptr;
}

std::optional<std::string> ParameterValue(std::string_view name, const Terms::Parameters& parameters) {
    if (const auto given = parameters.find(name); given != parameters.end()) return given->second;
    if (const auto global = Book().globals.find(name); global != Book().globals.end()) return global->second();
    return std::nullopt;
}
}  // namespace

void Terms::Open() {
    Book() = {};
    Book().basis = ReadLanguage(kBasis);
}

std::string Terms::Get(std::string_view term) {
    const std::string* text = FindText(term);
    return text ? *text : std::string(term);
}

bool Terms::Has(std::string_view term) { return FindText(term) != nullptr; }

std::string Terms::Insert(std::string text, const std::vector<std::string>& values) {
    for (std::size_t i = 0; i < values.size(); ++i) {
        const std::string place = fmt::format("{{{}}}", i);
        for (std::size_t at = 0; (at = text.find(place, at)) != std::string::npos; at += values[i].size())
            text.replace(at, place.size(), values[i]);
    }
    return text;
}

std::string Terms::Fill(std::string text, const Parameters& parameters) {
    for (std::size_t at = 0; (at = text.find("{[", at)) != std::string::npos;) {
        const std::size_t end = text.find("]}", at);
        if (end == std::string::npos) break;
        const auto value = ParameterValue(std::string_view(text).substr(at + 2, end - at - 2), parameters);
        if (value) text.replace(at, end + 2 - at, *value);
        at = value ? at + value->size() : end + 2;
    }
    return text;
}

void Terms::SetGlobal(std::string name, std::function<std::string()> value) {
    Book().globals.insert_or_assign(std::move(name), std::move(value));
}

const std::string& Terms::Language() { return Book().language; }

std::vector<std::string> Terms::Languages() {
    std::vector<std::string> languages;
    for (const std::string& name : Assets::NamesIn("terms")) {
        const std::size_t start = name.find('/') + 1, end = name.find('/', start);
        if (end == std::string::npos) continue;
        const std::string language = name.substr(start, end - start);
        if (languages.empty() || languages.back() != language) languages.push_back(language);
    }
    return languages;
}

std::string_view Terms::CodeOf(std::string_view language) {
    const auto found = std::ranges::find(kCodes, language, [](const auto& entry) { return entry.first; });
    return found == std::end(kCodes) ? std::string_view() : found->second;
}

void Terms::SetLanguage(std::string_view nameOrCode) {
    const std::string_view name = NameOf(nameOrCode);
    if (name == Book().language) return;
    const auto languages = Languages();
    if (std::find(languages.begin(), languages.end(), name) == languages.end())
        return Log::Warning(fmt::format("there are no texts in {}", name));
    Book().language = name;
    Book().translated = name == kBasis ? Table() : ReadLanguage(name);
    OnLanguageChanged().Emit();
}

Subject<>& Terms::OnLanguageChanged() {
    static Subject<> changed;
    return changed;
}
