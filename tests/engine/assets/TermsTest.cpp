#include "engine/assets/Terms.h"

#include <regex>
#include <set>

#include "engine/assets/Assets.h"
#include "tests/engine/assets/AssetFolder.h"

using TermsTest = AssetFolder;

TEST_F(TermsTest, SpeakTheLanguageOfTheMomentAndElseEnglish) {
    Begin({{"terms/English/shop.json", R"({"ID_BUY": "Buy {[COUNT]} for {[PLAYER]}", "ID_OK": "OK"})"},
           {"terms/English/city.json", R"({"ID_CITY": "City"})"},
           {"terms/Spanish/all.json", R"({"ID_CITY": "Ciudad"})"}});
    EXPECT_EQ(Terms::Languages(), (std::vector<std::string>{"English", "Spanish"}));
    std::string seen;
    const Subscription told = Terms::OnLanguageChanged().Subscribe([&] { seen += Terms::Get("ID_CITY"); });
    Terms::SetLanguage("Spanish");
    Terms::SetLanguage("Spanish");
    Terms::SetLanguage("Klingon");
    EXPECT_EQ(seen, "Ciudad");
    Terms::SetLanguage("es_MX");
    EXPECT_EQ(Terms::CodeOf(Terms::Language()), "es");
    EXPECT_EQ(Terms::Get("ID_OK"), "OK");
    EXPECT_EQ(Terms::Get("<sprite=0> 8"), "<sprite=0> 8");
    EXPECT_FALSE(Terms::Has("<sprite=0> 8"));

    Terms::SetGlobal("PLAYER", [] { return std::string("{[COUNT]}"); });
    EXPECT_EQ(Terms::Fill(Terms::Get("ID_BUY"), {{"COUNT", "3"}}), "Buy 3 for {[COUNT]}");
    EXPECT_EQ(Terms::Fill("{[NOBODY]} {["), "{[NOBODY]} {[");
}

// All that the game says is said in every language, with the same numbers and names in it.
TEST(PackagedTermsTest, EveryLanguageSaysEverything) {
    const Engine engine({.isHeadless = true, .seed = 1});
    const auto gaps = [](std::string_view text) {
        std::multiset<std::string> found;
        static const std::regex kGap(R"(\{\[\w+\]\}|\{\d\}|<sprite[^>]*>)");
        for (std::cregex_iterator gap(text.begin(), text.end(), kGap), end; gap != end; ++gap) found.insert(gap->str());
        return found;
    };
    const json::object basis = Assets::ReadTable("terms/English");
    ASSERT_EQ(Terms::Languages().size(), 7u);
    for (const std::string& language : Terms::Languages()) {
        const json::object texts = Assets::ReadTable("terms/" + language);
        for (const auto& [term, text] : basis) {
            const json::value* translated = texts.if_contains(term);
            EXPECT_TRUE(translated) << language << " lacks " << std::string_view(term);
            if (translated) EXPECT_EQ(gaps(translated->as_string()), gaps(text.as_string())) << language << ' ' << term;
        }
    }
}
