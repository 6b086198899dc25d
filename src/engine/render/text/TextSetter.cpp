/*
 * Turns a text with marks into placed glyphs in one pass. Set hands each mark to ReadMark, which
 * changes the stack of runs, breaks the line or adds an icon, and everything else to Add. Letters
 * and icons meet in Place, which wraps lines. Positions count from the start of their line until
 * Align, which needs the widest line and so comes last. A setter serves one text, since its state
 * isn't cleared afterwards.
 */
#include "engine/render/text/TextSetter.h"

#include "engine/assets/Assets.h"
#include "engine/render/text/GlyphAtlas.h"

namespace {
constexpr float kIconSize = 1.15f;  // of the font size
constexpr float kIconBase = -0.22f;

// The next letter of a UTF-8 text; what isn't valid reads as a question mark.
char32_t TakeLetter(std::string_view& text) {
    // The text must not be empty. The leading bits give the length: 110 means 2 bytes, 1110 means
    // 3, 11110 means 4. The bytes C3 A9 give 3, then 3 << 6 | 0x29 = E9, an é.
    const auto first = static_cast<unsigned char>(text[0]);
    const int length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    if (length == 0 || text.size() < std::size_t(length)) {
        text.remove_prefix(1);
        return U'?';
    }
    char32_t code = length == 1 ? first : first & (0x7F >> length);
    for (int i = 1; i < length; ++i) {
        const auto next = static_cast<unsigned char>(text[i]);
        if (next >> 6 != 2) {
            // The byte that doesn't fit stays, as it may begin a letter of its own.
            text.remove_prefix(i);
            return U'?';
        }
        code = code << 6 | (next & 0x3F);
    }
    text.remove_prefix(length);
    return code;
}

std::string_view Unquoted(std::string_view text) {
    while (!text.empty() && (text.front() == '"' || text.front() == ' ')) text.remove_prefix(1);
    while (!text.empty() && (text.back() == '"' || text.back() == ' ')) text.remove_suffix(1);
    return text;
}
}  // namespace

TextSetter::TextSetter(const TextStyle& style, const Painter::TextLayout& layout)
    : _style(style), _layout(layout), _runs{{std::nullopt, 1, &Font::Find(style.font, style.weight)}} {}

TextBlock TextSetter::Set(std::string_view text) {
    while (!text.empty()) {
        // Without a closing bracket, or when ReadMark refuses, the bracket is set as a letter and
        // reading goes on right behind it.
        const std::size_t end = text[0] == '<' ? text.find('>') : std::string_view::npos;
        if (end != std::string_view::npos && ReadMark(text.substr(1, end - 1)))
            text.remove_prefix(end + 1);
        else
            Add(TakeLetter(text));
    }
    // The last line counts even when it is empty, so an empty text is one line high.
    FinishLine(_block.glyphs.size(), _x);
    Align();
    return std::move(_block);
}

void TextSetter::Add(char32_t code) {
    if (code == U'\r') return;
    if (code == U'\n') return BreakLine(true);
    const Run& run = _runs.back();
    const float size = _layout.size * run.size;
    const Font::Letter& letter = run.font->Get(code);
    const float advance = letter.advance * size;
    // A space makes no glyph and never breaks a line, so it may hang over the edge. The width
    // before it is kept for a break here; of two spaces, the first still counts.
    if (code == U' ') {
        _endBeforeWord = _x;
        _x += advance;
        _wordX = _x;
        _wordStart = _block.glyphs.size();
        return;
    }
    TextBlock::Glyph glyph;
    glyph.glyph = GlyphAtlas::NumberOf(letter);
    glyph.position = {letter.box.x * size, letter.box.y * size};
    glyph.size = Vec2(letter.box.width, letter.box.height) * size;
    Place(glyph, advance);
}

void TextSetter::AddIcon(Sprite* icon) {
    const float size = _layout.size * _runs.back().size * kIconSize;
    TextBlock::Glyph glyph;
    glyph.icon = icon;
    glyph.position = {0, kIconBase * _layout.size};
    glyph.size = {size * icon->Size().x / icon->Size().y, size};
    Place(glyph, glyph.size.x);
}

void TextSetter::Place(TextBlock::Glyph glyph, float advance) {
    // Width 0 means no wrapping. The 0.01 absorbs rounding, and the first glyph of a line stays
    // however wide it is. The break comes before the position is set because it changes _x.
    if (_layout.width > 0 && _x + advance > _layout.width + 0.01f && _block.glyphs.size() > _lineStart)
        BreakLine(false);
    glyph.position.x += _x;
    glyph.color = _runs.back().color;
    _block.glyphs.push_back(glyph);
    _x += advance;
}

// A word that doesn't fit moves to the next line whole; one longer than a line is cut.
void TextSetter::BreakLine(bool isForced) {
    // With width 100, a word from 50 to 90 and a next letter of 20, the word's glyphs move back by
    // 50 and _x becomes 40. The line ends where the text before the space did.
    const bool movesWord = !isForced && _wordStart > _lineStart;
    _block.cutsWord |= !isForced && !movesWord;
    const std::size_t end = movesWord ? _wordStart : _block.glyphs.size();
    const float from = movesWord ? _wordX : _x;
    FinishLine(end, movesWord ? _endBeforeWord : _x);
    for (std::size_t i = end; i < _block.glyphs.size(); ++i) _block.glyphs[i].position.x -= from;
    _x -= from;
    // The moved word now begins its line, so if it overflows again it is cut. _endBeforeWord may
    // stay old: it is read only after a space on this line has set it.
    _lineStart = _wordStart = end;
    _wordX = 0;
}

void TextSetter::FinishLine(std::size_t end, float width) { _lines.push_back({end, width}); }

void TextSetter::Align() {
    const Font& font = *_runs.front().font;
    // The first run alone sets the line height; marks for size don't change it. With ascent 0.97,
    // descent 0.24, size 20 and spacing 1, two lines are 48.4 high with base lines at 29 and 4.8,
    // counted upwards.
    const float height = (font.Ascent() + font.Descent()) * _layout.size, step = height * _layout.lineSpacing;
    for (const Line& line : _lines) _block.size.x = std::max(_block.size.x, line.width);
    _block.lines = int(_lines.size());
    _block.size.y = height + step * (_block.lines - 1);

    const float share = _layout.align == TextAlign::Left ? 0.f : _layout.align == TextAlign::Center ? 0.5f : 1.f;
    std::size_t glyph = 0;
    float base = _block.size.y - font.Ascent() * _layout.size;
    // The ends only rise, so one index runs through all lines.
    for (const Line& line : _lines) {
        for (; glyph < line.end; ++glyph)
            _block.glyphs[glyph].position += Vec2((_block.size.x - line.width) * share, base);
        base -= step;
    }
}

// --- marks

bool TextSetter::ReadMark(std::string_view mark) {
    if (mark.starts_with("sprite")) {
        Sprite* icon = IconOf(mark.substr(6));
        if (icon) AddIcon(icon);
        return icon != nullptr;
    }
    if (mark == "br") {
        BreakLine(true);
        return true;
    }
    // Closes the innermost mark, whatever its kind. The first run stays, so a surplus closing mark
    // is swallowed.
    if (mark == "/color" || mark == "/b" || mark == "/size") {
        if (_runs.size() > 1) _runs.pop_back();
        return true;
    }
    Run run = _runs.back();
    if (mark == "b") {
        run.font = &Font::Find(_style.font, 700);
    } else if (mark.starts_with("size=") && mark.ends_with('%')) {
        // Replaces the outer size: 50% within 80% is 50%. Reading stops at the percent sign, and
        // what isn't a number gives 0, raised to 0.1.
        run.size = std::clamp(float(std::atof(std::string(mark.substr(5)).c_str())) / 100, 0.1f, 5.f);
    } else if (mark.starts_with("color=")) {
        try {
            run.color = Color::FromHex(Unquoted(mark.substr(6)));
        } catch (const std::invalid_argument&) {
            return false;
        }
    } else {
        return false;
    }
    _runs.push_back(run);
    return true;
}

Sprite* TextSetter::IconOf(std::string_view mark) const {
    const std::size_t equals = mark.find('=');
    if (equals == std::string_view::npos) return nullptr;
    const std::string_view value = Unquoted(mark.substr(equals + 1));
    if (Unquoted(mark.substr(0, equals)) == "name") return Assets::Exists(value) ? Assets::Get<Sprite>(value) : nullptr;
    std::size_t index = 0;
    for (const char digit : value) {
        // Checked before multiplying, so the index can't pass 10009 or overflow. An empty value
        // reads as 0.
        if (digit < '0' || digit > '9' || index > 1000) return nullptr;
        index = index * 10 + (digit - '0');
    }
    const auto& icons = _style.icons;
    return index < icons.size() ? Assets::Get<Sprite>(icons[index]) : nullptr;
}
