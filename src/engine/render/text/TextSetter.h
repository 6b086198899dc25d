#pragma once
#include "engine/render/Painter.h"
#include "engine/render/text/Font.h"

// Sets a text in lines. Marks in it: <color=#FF0000>…</color>, <b>…</b>, <size=80%>…</size>, <br>, <sprite index=0>,
// <sprite=0>, <sprite name="emoji/gift">. What looks like a mark but isn't one stays as it is.
class TextSetter {
public:
    TextSetter(const TextStyle& style, const Painter::TextLayout& layout);
    TextBlock Set(std::string_view text);

private:
    struct Run {
        std::optional<Color> color;
        float size;
        Font* font;
    };
    void Add(char32_t code);
    void AddIcon(Sprite* icon);
    bool ReadMark(std::string_view mark);
    Sprite* IconOf(std::string_view mark) const;
    void Place(TextBlock::Glyph glyph, float advance);
    void BreakLine(bool isForced);
    void FinishLine(std::size_t end, float width);
    void Align();

    const TextStyle& _style;
    const Painter::TextLayout& _layout;
    std::vector<Run> _runs;  // the innermost mark last
    TextBlock _block;
    float _x = 0;
    std::size_t _lineStart = 0, _wordStart = 0;  // glyphs
    float _wordX = 0, _endBeforeWord = 0;        // where the last word begins, and where the text before it ends
    struct Line {
        std::size_t end;
        float width;
    };
    std::vector<Line> _lines;
};
