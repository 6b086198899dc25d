#pragma once
#include "engine/assets/Terms.h"
#include "engine/render/Painter.h"
#include "engine/ui/graphics/Graphic.h"

// A text in the interface. It takes terms: one that is in no table is shown as it stands. {[NAME]} in it stands for a
// parameter.
class Label final : public Graphic {
public:
    std::string text;
    Link<TextStyle> style;  // the colour of the label colours it
    float size = 40;
    float leastSize = 0;  // shrinks down to it, to fit its rectangle; 0 keeps the size
    bool wraps = false;
    TextAlign align = TextAlign::Center;
    TextAnchor anchor = TextAnchor::Middle;
    float lineSpacing = 1;
    bool isWritten = false;  // by the player: its lines fill up, else they would jump at each key

    void SetText(std::string_view newText);
    void SetParameter(std::string_view name, std::string_view value);
    const std::string& ShownText() const;  // in the player's language, parameters filled in

    Vec2 PreferredSize() const override;
    bool IsListed() const override { return !text.empty() || takesTouches; }
    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;

    FIELDS_OF(Graphic, text, style, size, leastSize, wraps, align, anchor, lineSpacing, (_parameters, "parameters"))

private:
    // What a set text depends on.
    struct Setting {
        std::string text;
        const TextStyle* style = nullptr;
        float size = 0, leastSize = 0, lineSpacing = 0;
        Vec2 room{0};
        TextAlign align = TextAlign::Center;
    };
    bool Renew(Setting& setting, const Vec2& room) const;  // false when it is still the same
    TextBlock Fit(const Vec2& room) const;
    void Balance(TextBlock& block, Painter::TextLayout layout) const;
    const TextStyle& Style() const;

    Terms::Parameters _parameters;

    // Kept until what they were made from changes.
    mutable std::string _shownText, _translatedFrom;
    mutable int _language = -1;
    mutable Vec2 _preferred{0};
    mutable Setting _preferredSetting;
    TextBlock _block;
    Setting _blockSetting;
};
ENUM_NAMES(TextAlign, Left, Center, Right)
ENUM_NAMES(TextAnchor, Top, Middle, Bottom)
