/*
 * Turns a term into a text set to its rectangle, and draws it. ShownText fills in the translation,
 * Renew compares the setting with the last one, Fit and Balance set the text anew, and Draw places
 * it. PreferredSize measures apart from that, with a setting of its own, so that the two don't
 * keep overwriting each other's.
 */
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(Label);

namespace {
// Counts the changes of language since the start, so that labels notice.
int LanguageNow() {
    static int changes = 0;
    static const Subscription counting = Terms::OnLanguageChanged().Subscribe([] { ++changes; });
    return changes;
}

// Stays at one address until the end, as Renew compares styles by address.
const TextStyle& PlainStyle() {
    static const TextStyle& plain = *new TextStyle;
    return plain;
}

// What drawing needs of a style, in another colour; until the next call.
const TextStyle& Tinted(const TextStyle& style, const Color& tint) {
    static TextStyle& tinted = *new TextStyle;
    tinted.color = style.color * tint;
    tinted.outlineColor = style.outlineColor * tint;
    tinted.outlineWidth = style.outlineWidth;
    tinted.shadowColor = style.shadowColor;
    tinted.shadowOffset = style.shadowOffset;
    tinted.shadowSoftness = style.shadowSoftness;
    return tinted;
}
}  // namespace

void Label::SetText(std::string_view newText) {
    if (text != newText) text = newText;
}

void Label::SetParameter(std::string_view name, std::string_view value) {
    const auto found = _parameters.find(name);
    if (found != _parameters.end() && found->second == value) return;
    _parameters[std::string(name)] = value;
    // ShownText compares only language and text, so a new parameter has to make the language
    // differ; the count of changes is never negative.
    _language = -1;
}

const std::string& Label::ShownText() const {
    const int language = LanguageNow();
    if (language == _language && text == _translatedFrom) return _shownText;
    _language = language;
    _translatedFrom = text;
    _shownText = Terms::Fill(Terms::Get(text), _parameters);
    return _shownText;
}

const TextStyle& Label::Style() const { return style ? *style : PlainStyle(); }

// --- setting

bool Label::Renew(Setting& setting, const Vec2& room) const {
    const std::string& shown = ShownText();
    // On a difference the new setting is stored at once, so whoever gets true must set the text
    // anew: the next call returns false.
    if (setting.style == &Style() && setting.size == size && setting.leastSize == leastSize && setting.room == room &&
        setting.lineSpacing == lineSpacing && setting.align == align && setting.text == shown)
        return false;
    setting = {shown, &Style(), size, leastSize, lineSpacing, room, align};
    return true;
}

TextBlock Label::Fit(const Vec2& room) const {
    Painter::TextLayout layout{.size = size, .width = wraps ? room.x : 0, .align = align, .lineSpacing = lineSpacing};
    TextBlock block = Painter::Set(ShownText(), Style(), layout);
    const auto fits = [&] { return !block.cutsWord && block.size.x <= room.x && block.size.y <= room.y; };
    while (leastSize > 0 && layout.size > leastSize && !fits()) {
        // Unwrapped text shrinks in proportion: twice as wide as its room, it goes from 40 to 20
        // in one step. Wrapped text breaks differently at each size, so it feels its way down: 40,
        // 36.8, 33.9. The cap of 0.99 makes each pass smaller, and leastSize ends the loop even if
        // the text still doesn't fit.
        const float share = std::min(room.x / block.size.x, room.y / block.size.y);
        layout.size = std::max(leastSize, layout.size * (wraps ? 0.92f : std::min(share, 0.99f)));
        block = Painter::Set(ShownText(), Style(), layout);
    }
    if (block.lines > 1 && wraps && !isWritten) Balance(block, layout);
    return block;
}

// Lines of about the same length: no word stands alone below the others.
void Label::Balance(TextBlock& block, Painter::TextLayout layout) const {
    constexpr int kSteps = 6;
    // Halves the range between half and full width six times: for 400 it tries 300 first and ends
    // with a range of about 3. The block is replaced only by one with as many lines and no cut
    // word.
    float tooNarrow = layout.width / 2, enough = layout.width;
    for (int i = 0; i < kSteps; ++i) {
        layout.width = (tooNarrow + enough) / 2;
        TextBlock narrower = Painter::Set(ShownText(), Style(), layout);
        const bool fits = !narrower.cutsWord && narrower.lines == block.lines;
        (fits ? enough : tooNarrow) = layout.width;
        if (fits) block = std::move(narrower);
    }
}

Vec2 Label::PreferredSize() const {
    const float width = wraps ? Area().Size().x : 0;
    if (Renew(_preferredSetting, {width, 0})) {
        const Painter::TextLayout layout{.size = size, .width = width, .align = align, .lineSpacing = lineSpacing};
        _preferred = Painter::Set(ShownText(), Style(), layout).size;
    }
    // Negative asks for no width: a wrapped text takes the one its object has.
    return {wraps ? -1 : _preferred.x, _preferred.y};
}

void Label::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    if (Renew(_blockSetting, rect.Size())) _block = Fit(rect.Size());
    // With 200 of room and a text of 120, a centred one starts at 40. Negative when the text is
    // larger, which then sticks out.
    const Vec2 free = rect.Size() - _block.size;
    const float across = align == TextAlign::Left ? 0 : align == TextAlign::Center ? 0.5f : 1;
    const float up = anchor == TextAnchor::Bottom ? 0 : anchor == TextAnchor::Middle ? 0.5f : 1;
    const Vec2 corner = Vec2(rect.x, rect.y) + free * Vec2(across, up);

    const Color shade = color * tint;
    const bool isPlain = shade.WithAlpha(1) == Color{};
    Painter::Draw(place, corner, _block, isPlain ? Style() : Tinted(Style(), shade.WithAlpha(1)), shade.a);
}
