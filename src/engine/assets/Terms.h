#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/streams/Subject.h"

// Every text that the player reads, by its term, in the language of the moment. A term that nobody wrote stands for
// itself.
class Terms {
public:
    static std::string Get(std::string_view term);
    static bool Has(std::string_view term);
    // Its text with {0}, {1} … filled.
    template <class... Values>
    static std::string Format(std::string_view term, const Values&... values) {
        return Insert(Get(term), {fmt::format("{}", values)...});
    }

    // Fills {[NAME]} in a text with the parameters given here, then with the global ones.
    using Parameters = std::map<std::string, std::string, std::less<>>;
    static std::string Fill(std::string text, const Parameters& parameters = {});
    static void SetGlobal(std::string name, std::function<std::string()> value);

    static const std::string& Language();  // "English"
    static std::vector<std::string> Languages();
    static void SetLanguage(std::string_view nameOrCode);       // "French", "fr" or "fr_FR"
    static std::string_view CodeOf(std::string_view language);  // "fr_FR"; empty for one without texts
    static Subject<>& OnLanguageChanged();

    // --- for the engine
    static void Open();

private:
    static std::string Insert(std::string text, const std::vector<std::string>& values);
};
