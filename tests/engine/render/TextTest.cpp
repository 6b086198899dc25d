#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/render/Painter.h"

namespace {
class TextTest : public testing::Test {
protected:
    TextBlock Set(std::string_view text, float width = 0, TextAlign align = TextAlign::Left) {
        return Painter::Set(text, style, {.size = 100, .width = width, .align = align});
    }
    Engine engine{{.isHeadless = true}};
    TextStyle style;
};

TEST_F(TextTest, MarksChangeTheTextAndWhatIsNoneStays) {
    const struct {
        const char* text;
        std::size_t glyphs;
        int lines;
    } cases[] = {{"Play", 4, 1},
                 {"", 0, 1},
                 {"a < b > c", 5, 1},
                 {"<coins>", 7, 1},
                 {"<b>ab</b> <color=#FF0000>c</color>", 3, 1},
                 {"<color=red>", 11, 1},
                 {"<sprite=0> 12<br><sprite index=0>", 4, 2},
                 {"<sprite index=99>", 16, 1},  // the space isn't drawn
                 {"Уровень ∞", 8, 1},
                 {"\xFF\xC3", 2, 1}};  // not UTF-8
    for (const auto& [text, glyphs, lines] : cases) {
        const TextBlock block = Set(text);
        EXPECT_EQ(block.glyphs.size(), glyphs) << text;
        EXPECT_EQ(block.lines, lines) << text;
    }
    EXPECT_NE(Set("Ж").glyphs[0].glyph, Set("?").glyphs[0].glyph);
    EXPECT_EQ(Set("<color=#FF0000>a</color>").glyphs[0].color, Color::FromHex("#FF0000"));
}

TEST_F(TextTest, LinesBreakBetweenWordsAndInsideOnesThatAreTooLong) {
    const float word = Set("wood").size.x;
    const TextBlock three = Set("wood wood wood", word * 1.5f);
    EXPECT_EQ(three.lines, 3);
    EXPECT_FALSE(three.cutsWord);
    EXPECT_NEAR(three.size.x, word, 0.01f);
    EXPECT_GT(three.glyphs[0].position.y, three.glyphs[4].position.y);
    EXPECT_NEAR(three.glyphs[0].position.x, three.glyphs[8].position.x, 0.01f);

    const TextBlock cut = Set("wood woodwoodwood", word * 1.5f);
    EXPECT_EQ(cut.lines, 4);
    EXPECT_TRUE(cut.cutsWord);  // so a label knows that it must shrink
    const TextBlock narrow = Set("wood", 1);
    EXPECT_EQ(narrow.lines, 4);

    const TextBlock right = Set("wood\nwoodwood", 0, TextAlign::Right);
    EXPECT_NEAR(right.glyphs[0].position.x - Set("wood").glyphs[0].position.x, right.size.x - word, 0.01f);
}
}  // namespace
