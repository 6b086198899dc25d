#include "engine/assets/Terms.h"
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
    EXPECT_EQ(Terms::Get("ID_OK"), "OK");
    EXPECT_EQ(Terms::Get("<sprite=0> 8"), "<sprite=0> 8");
    EXPECT_FALSE(Terms::Has("<sprite=0> 8"));

    Terms::SetGlobal("PLAYER", [] { return std::string("{[COUNT]}"); });
    EXPECT_EQ(Terms::Fill(Terms::Get("ID_BUY"), {{"COUNT", "3"}}), "Buy 3 for {[COUNT]}");
    EXPECT_EQ(Terms::Fill("{[NOBODY]} {["), "{[NOBODY]} {[");
}
