#include "engine/render/Painter.h"

#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/PaintBatch.h"
#include "engine/render/gpu/PictureAtlas.h"
#include "engine/render/text/GlyphAtlas.h"
#include "engine/render/text/TextSetter.h"

namespace {
std::vector<Rect> paintClips;  // pixels; the innermost last

// Room for one more quad under the clip of the moment.
PaintVertex* AddQuad(Paint paint, unsigned texture = 0) {
    if (PaintBatch::IsFull()) Painter::Flush();
    return PaintBatch::Add({paint, texture, paintClips.back()});
}

struct QuadCorners {
    Vec2 at[4];
    explicit QuadCorners(const Rect& r) : at{{r.x, r.y}, {r.Right(), r.y}, {r.Right(), r.Top()}, {r.x, r.Top()}} {}
};

// How long a pixel is in the measures of that place.
float PixelLength(const Mat4& place) {
    const View& view = Graphics::CurrentView();
    const Vec4 center = view.viewProjection * place[3];
    const float perUnit = view.projection[1][1] * view.pixels.height / 2 / std::max(0.001f, std::abs(center.w));
    return 1 / std::max(1e-6f, perUnit * glm::length(Vec3(place[1])));
}

bool IsDrawing() { return !paintClips.empty(); }
}  // namespace

// --- batches

void Painter::Begin(const View& view) { paintClips.assign(1, view.pixels); }

void Painter::End() {
    Flush();
    paintClips.clear();
}

// The ground below has waited until it is known what hides it.
void Painter::Flush() {
    if (PaintBatch::IsEmpty()) return;
    const View& view = Graphics::CurrentView();
    const bool isHidden = PaintBatch::DrawSolid(view);
    Graphics::Flush(isHidden);
    PaintBatch::Draw(view, isHidden);
}

// Quads without size. The picture should be one of a sheet, as most are.
void Painter::WarmUp(Texture& picture) {
    PictureAtlas::Find(picture);
    for (const Paint paint : {Paint::Picture, Paint::OwnPicture, Paint::Letter, Paint::Box, Paint::Band}) {
        AddQuad(paint, paint == Paint::OwnPicture ? Texture::White().Name() : 0);
        Flush();
    }
    for (const Paint paint : {Paint::Picture, Paint::Letter}) AddQuad(paint);  // mixed
    Flush();
}

void Painter::Reset() {
    PaintBatch::Reset();
    paintClips.clear();
    GlyphAtlas::Reset();
    Font::Reset();
    PictureAtlas::Reset();
}

void Painter::PushClip(const Mat4& place, const Rect& rect) {
    if (!IsDrawing()) return;
    const View& view = Graphics::CurrentView();
    Vec2 least(1e9f), most(-1e9f);
    for (const Vec2& corner : QuadCorners(rect).at) {
        const Vec2 pixel = view.PixelOf(view.viewProjection * (place * Vec4(corner, 0, 1)));
        least = glm::min(least, pixel);
        most = glm::max(most, pixel);
    }
    const Rect& outer = paintClips.back();
    least = glm::max(least, Vec2(outer.x, outer.y));
    most = glm::max(least, glm::min(most, Vec2(outer.Right(), outer.Top())));
    paintClips.push_back({least.x, least.y, most.x - least.x, most.y - least.y});
}

void Painter::PopClip() {
    if (paintClips.size() > 1) paintClips.pop_back();
}

void Painter::PopAllClips() { paintClips.resize(1); }

const Rect& Painter::Clip() { return paintClips.back(); }

// --- pictures

namespace {
// A part of a picture on its way to the batch.
struct PicturePart {
    const Mat4& place;
    PictureAtlas::Place atlas;
    Vec2 size;  // of the whole texture, in pixels
    PaintInk ink, emission{Color{0, 0, 0, 0}};
    float grey = 0, glow = 0;
    Vec4 fade{0};

    PicturePart(const Mat4& place, Texture& texture, const Color& color)
        : place(place), atlas(PictureAtlas::Find(texture)), size(texture.Size()), ink(color) {}

    // What the plain material gives it.
    void Finish(const Material& material, const PropertyBlock* own) {
        static const ShaderProperty kEmission("_EmissionColor"), kWhite("_WhiteScaleForce"),
            kIsGrey("_GrayScaleEnabled"), kGreyAbove("_GrayScaleWorldPosY"), kGrey("_GrayScaleForce");
        const Vec4 light = material.ValueOf(kEmission, own);
        emission = Color{light.x, light.y, light.z, light.w};
        fade = {material.ValueOf(kWhite, own).x, material.ValueOf(kIsGrey, own).x, material.ValueOf(kGreyAbove, own).x,
                material.ValueOf(kGrey, own).x};
        if (material.blend == BlendMode::Additive) glow = 1;
    }
    void AddCorners(const Vec2 (&at)[4], const Vec2 (&pixels)[4]) const {
        SetCorners(AddQuad(atlas.own ? Paint::OwnPicture : Paint::Picture, atlas.own), at, pixels);
    }
    void SetCorners(PaintVertex* corner, const Vec2 (&at)[4], const Vec2 (&pixels)[4]) const {
        for (int i = 0; i < 4; ++i, ++corner) {
            corner->position = TransformPoint(place, Vec3(at[i], 0));
            corner->uv = atlas.corner + Inside(pixels[i]) * atlas.pixel;
            corner->ink = ink;
            corner->border = emission;
            corner->shape = fade;
            corner->look = {atlas.sheet, grey, glow, 0};
        }
    }
    void Add(const Rect& rect, const Rect& pixels) const;

private:
    // Half a pixel inside, where no neighbour shines in.
    Vec2 Inside(const Vec2& pixel) const { return glm::clamp(pixel, Vec2(0.5f), size - 0.5f); }
};

// Without its clear corners, unless it is small.
void PicturePart::Add(const Rect& rect, const Rect& pixels) const {
    constexpr float kSmall = 100;  // pixels of the screen
    const Vec2 scale = glm::abs(rect.Size()) / glm::max(pixels.Size(), Vec2(1e-6f));
    const float step = PixelLength(place) / std::max(1e-6f, std::min(scale.x, scale.y));  // from one to the next
    if (!atlas.outline || pixels.width * pixels.height <= kSmall * step * step)
        return AddCorners(QuadCorners(rect).at, QuadCorners(pixels).at);

    // Smaller copies of a picture spread its edge.
    const PictureOutline::Corners corners = atlas.outline->CornersWithin(pixels, step + 1);
    const Vec2 first = Inside({pixels.x, pixels.y}), last = Inside({pixels.Right(), pixels.Top()});
    Vec2 at[4], from[4];
    const auto cut = [&](const Vec2(&part)[4]) {
        for (int i = 0; i < 4; ++i) {
            const Vec2 share = (part[i] - Vec2(pixels.x, pixels.y)) / pixels.Size();
            at[i] = Vec2(rect.x, rect.y) + share * rect.Size();
            from[i] = first + share * (last - first);
        }
    };
    for (const auto& [a, b, c, d] : {std::array{0, 1, 2, 7}, {7, 2, 3, 6}, {6, 3, 4, 5}}) {
        if (corners[a].y == corners[d].y && corners[b].y == corners[c].y) continue;
        cut({corners[a], corners[b], corners[c], corners[d]});
        AddCorners(at, from);
    }

    const bool isWhole = ink.a == 255 && glow == 0 && paintClips.size() == 1;
    if (!isWhole || !Graphics::HasGround()) return;
    const Rect solid = atlas.outline->SolidWithin(pixels, step + 1);
    if (solid.width * solid.height <= kSmall * step * step) return;
    cut(QuadCorners(solid).at);
    SetCorners(PaintBatch::AddSolid(), at, from);
}

// Corners keep their size, sides are stretched along, the middle both ways.
void AddSliced(const PicturePart& part, const Rect& rect, const Sprite& sprite) {
    const Rect& pixels = sprite.Pixels();
    const float scale = 100 / sprite.PixelsPerUnit();
    const Vec4 kept = sprite.Border();
    const float across = std::min(1.f, rect.width / std::max(0.001f, (kept.x + kept.z) * scale));
    const float along = std::min(1.f, rect.height / std::max(0.001f, (kept.y + kept.w) * scale));
    const float shrink = scale * std::min(across, along);
    const float x[4] = {rect.x, rect.x + kept.x * shrink, rect.Right() - kept.z * shrink, rect.Right()};
    const float y[4] = {rect.y, rect.y + kept.y * shrink, rect.Top() - kept.w * shrink, rect.Top()};
    const float u[4] = {pixels.x, pixels.x + kept.x, pixels.Right() - kept.z, pixels.Right()};
    const float v[4] = {pixels.y, pixels.y + kept.y, pixels.Top() - kept.w, pixels.Top()};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column + 1] > x[column] && y[row + 1] > y[row])
                part.Add({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
                         {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]});
}

// Clockwise from the top, an eighth of the way round at a time: the corners lie between them.
void AddRadial(const PicturePart& part, const Rect& rect, const Rect& pixels, float amount) {
    const auto edge = [](float turn) {
        const float angle = turn * 2 * kPi;
        const Vec2 out(std::sin(angle), std::cos(angle));
        return out / std::max(std::abs(out.x), std::abs(out.y)) / 2.f + 0.5f;
    };
    for (int i = 0; i < 8 && i / 8.f < amount; ++i) {
        const Vec2 shares[4] = {Vec2(0.5f), edge(i / 8.f), edge(std::min(amount, (i + 1) / 8.f)), Vec2(0.5f)};
        Vec2 at[4], from[4];
        for (int k = 0; k < 4; ++k) {
            at[k] = Vec2(rect.x, rect.y) + shares[k] * rect.Size();
            from[k] = Vec2(pixels.x, pixels.y) + shares[k] * pixels.Size();
        }
        part.AddCorners(at, from);
    }
}

Rect WithAspect(const Rect& rect, const Vec2& size) {
    const float scale = std::min(rect.width / size.x, rect.height / size.y);
    const Vec2 fitted = size * scale;
    return {rect.Center().x - fitted.x / 2, rect.Center().y - fitted.y / 2, fitted.x, fitted.y};
}

// Whatever has a plain material is drawn with all other pictures. The ground isn't: it waits until it is known what
// hides it.
bool IsPlain(const Material& material) {
    return material.shader == "plain" && material.blend != BlendMode::Opaque && !material.HasDepth() &&
           !material.IsGround();
}

Color TintOf(const Material& material, const PropertyBlock* own) {
    static const ShaderProperty kTint("_TintColor");
    const Vec4 tint = material.ValueOf(kTint, own);
    return {tint.x, tint.y, tint.z, tint.w};
}

void DrawWithMaterial(const Mat4& place, const Painter::Picture& picture, const Rect& rect) {
    static const ShaderProperty kTexture("_MainTex"), kPart("_MainTex_ST"), kColor("_Color"), kFill("_FillAmount");
    static const PropertyBlock kNone;
    static PropertyBlock properties;  // kept, so that a resting frame allocates nothing
    properties = picture.properties ? *picture.properties : kNone;
    if (picture.sprite) {
        const Vec2 whole = picture.sprite->GetTexture().Size();
        const Rect& part = picture.sprite->Pixels();
        properties.SetTexture(kTexture, &picture.sprite->GetTexture());
        properties.SetVector(kPart, {part.Size() / whole, Vec2(part.x, part.y) / whole});
    }
    properties.SetColor(kColor, picture.color);
    properties.SetFloat(kFill, picture.fillAmount);
    const Mat4 quad = place * Placement(Vec3(rect.Center(), 0), kNoRotation, Vec3(rect.Size(), 1));
    Graphics::Draw(Mesh::Quad(), quad, *picture.material, &properties);
}
}  // namespace

void Painter::Draw(const Mat4& place, const Picture& picture) {
    if (!IsDrawing() || picture.color.a <= 0) return;
    const Sprite* sprite = picture.sprite;
    const Rect rect = sprite && picture.keepsAspect ? WithAspect(picture.rect, sprite->Size()) : picture.rect;
    const Material* material = picture.material;
    if (material && !IsPlain(*material)) return DrawWithMaterial(place, picture, rect);

    const Color color = material ? picture.color * TintOf(*material, picture.properties) : picture.color;
    PicturePart part(place, sprite ? sprite->GetTexture() : Texture::White(), color);
    if (!part.atlas.IsThere()) return;
    part.grey = picture.grey;
    part.glow = picture.glow;
    if (material) part.Finish(*material, picture.properties);
    Rect pixels = sprite ? sprite->Pixels() : Rect{0.5f, 0.5f, 0, 0};
    const float amount = Clamp01(picture.fillAmount);
    if (picture.fill == Fill::Radial) return AddRadial(part, rect, pixels, amount);
    Vec2 shown = picture.shown;
    if (picture.fill == Fill::Horizontal) shown.x *= amount;
    if (picture.fill == Fill::Vertical) shown.y *= amount;
    if (shown == Vec2(1) && sprite && sprite->Border() != Vec4(0)) return AddSliced(part, rect, *sprite);
    part.Add({rect.x, rect.y, rect.width * shown.x, rect.height * shown.y},
             {pixels.x, pixels.y, pixels.width * shown.x, pixels.height * shown.y});
}

bool Painter::Draw(const Mat4& place, const Material& material, const PropertyBlock* own) {
    if (!IsDrawing() || !IsPlain(material)) return false;
    static const ShaderProperty kTexture("_MainTex"), kPart("_MainTex_ST"), kOffset("_MainTexOffset"), kColor("_Color");
    const Vec4 cut = material.ValueOf(kPart, own) + Vec4(0, 0, Vec2(material.ValueOf(kOffset, own)));
    if (std::min(cut.z, cut.w) < 0 || std::max(cut.x + cut.z, cut.y + cut.w) > 1) return false;  // it is tiled

    Texture* texture = material.TextureOf(kTexture, own);
    const Vec4 color = material.ValueOf(kColor, own);
    PicturePart part(place, texture ? *texture : Texture::White(),
                     Color{color.x, color.y, color.z, color.w} * TintOf(material, own));
    if (!part.atlas.IsThere() || part.ink.a == 0) return true;
    part.Finish(material, own);
    part.Add({-0.5f, -0.5f, 1, 1},
             {cut.z * part.size.x, cut.w * part.size.y, cut.x * part.size.x, cut.y * part.size.y});
    return true;
}

// --- boxes

namespace {
// One of the layers of a box.
struct BoxPart {
    Rect rect;
    Vec4 radius;
    Color bottom, top;
    Color border{0, 0, 0, 0};
    float line = 0, softness = 0;
    bool isRim = false;
    float seenDown = 1e9f;  // from its upper edge

    void Add(const Mat4& place) const;
};

void BoxPart::Add(const Mat4& place) const {
    const float pixel = PixelLength(place);
    const Vec2 half = rect.Size() / 2.f;
    Rect whole = rect.Inset(-pixel - softness);
    const float seen = std::min(whole.height, seenDown + 2 * pixel);
    whole = {whole.x, whole.Top() - seen, whole.width, seen};
    PaintVertex* vertex = AddQuad(Paint::Box);
    for (const Vec2& at : QuadCorners(whole).at) {
        vertex->position = TransformPoint(place, Vec3(at, 0));
        vertex->uv = at - rect.Center();
        vertex->ink = at.y > whole.y ? top : bottom;
        vertex->border = border;
        vertex->shape = {half, line, softness};
        vertex->corners = glm::min(radius, Vec4(std::min(half.x, half.y)));
        vertex->look = {isRim, 0, 0, 0};
        ++vertex;
    }
}
}  // namespace

Rect Painter::Box::Hides() const {
    const bool isSolid = std::min(top.a, bottom.a) >= 1;
    const float round = std::max({radius.x, radius.y, radius.z, radius.w});
    return isSolid ? rect.Inset(0.3f * std::min(round, std::min(rect.width, rect.height) / 2)) : Rect();
}

void Painter::Draw(const Mat4& place, const Box& box) {
    if (!IsDrawing()) return;
    if (box.shadowColor.a > 0)
        BoxPart{
            .rect = {box.rect.x + box.shadowOffset.x, box.rect.y + box.shadowOffset.y, box.rect.width, box.rect.height},
            .radius = box.radius,
            .bottom = box.shadowColor,
            .top = box.shadowColor,
            .softness = box.shadowSoftness}
            .Add(place);
    PaintBatch::Cover(Graphics::CurrentView().PixelsBehind(place, box.Hides()), Clip());
    if (box.top.a > 0 || box.bottom.a > 0 || box.borderColor.a > 0)
        BoxPart{.rect = box.rect,
                .radius = box.radius,
                .bottom = box.bottom,
                .top = box.top,
                .border = box.borderColor,
                .line = box.borderWidth}
            .Add(place);
    if (box.rimColor.a > 0 && box.rimWidth > 0) {
        const Rect inner = box.rect.Inset(box.borderWidth);
        const Vec4 radius = glm::max(box.radius - box.borderWidth, Vec4(0));
        BoxPart{.rect = inner,
                .radius = radius,
                .bottom = box.rimColor,
                .top = box.rimColor,
                .line = box.rimWidth,
                .isRim = true,
                .seenDown = std::max(radius.z, radius.w) + box.rimWidth}
            .Add(place);
    }
}

// --- bands

void Painter::DrawBand(std::span<const BandPoint> points, Sprite* sprite, float glow) {
    if (!IsDrawing() || points.size() < 2) return;
    const Vec3 toEye = Graphics::CurrentView().forward;
    PictureAtlas::Place atlas;
    if (sprite) atlas = PictureAtlas::Find(sprite->GetTexture());
    const Paint paint = !sprite ? Paint::Band : atlas.own ? Paint::OwnPicture : Paint::Picture;
    const auto sideOf = [&](std::size_t i) {
        const Vec3 along = points[std::min(i + 1, points.size() - 1)].position - points[i ? i - 1 : 0].position;
        const Vec3 side = glm::cross(along, toEye);
        const float length = glm::length(side);
        return length > 1e-6f ? side / length * points[i].width / 2.f : Vec3(0);
    };
    Vec3 side = sideOf(0);
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vec3 next = sideOf(i + 1);
        PaintVertex* corner = AddQuad(paint, atlas.own);
        for (int k = 0; k < 4; ++k, ++corner) {
            const bool isEnd = k == 1 || k == 2, isUpper = k >= 2;
            const BandPoint& point = points[i + isEnd];
            corner->position = point.position + (isEnd ? next : side) * (isUpper ? 1.f : -1.f);
            const Vec2 share(float(i + isEnd) / float(points.size() - 1), isUpper);
            corner->uv = sprite
                             ? atlas.corner +
                                   (Vec2(sprite->Pixels().x, sprite->Pixels().y) + share * sprite->Size()) * atlas.pixel
                             : Vec2(share.x, isUpper ? 1 : -1);
            corner->ink = point.color;
            corner->border = Color{0, 0, 0, 0};
            corner->look = {atlas.sheet, 0, glow, 0};
        }
        side = next;
    }
}

// --- text

TextBlock Painter::Set(std::string_view text, const TextStyle& style, const TextLayout& layout) {
    return TextSetter(style, layout).Set(text);
}

namespace {
struct Letters {
    const Mat4& place;
    Vec2 corner;
    const TextBlock& text;

    // All letters once over, grown by a share of the font size and with soft edges as wide as another.
    void Add(const Vec2& offset, const Color& color, bool isFace, float growth, float softness) const {
        const PaintInk plain(color);
        for (const TextBlock::Glyph& letter : text.glyphs) {
            if (letter.icon) continue;
            const GlyphAtlas::Place& from = GlyphAtlas::PlaceOf(letter.glyph);
            const Font::Letter& shape = GlyphAtlas::LetterOf(letter.glyph);
            const Rect& box = shape.box;
            if (from.pixels.width <= 0 || box.width <= 0) continue;
            const Vec2 scale = letter.size / box.Size();
            const Vec2 at = corner + letter.position + (Vec2(from.box.x, from.box.y) - Vec2(box.x, box.y)) * scale +
                            offset * scale.y;
            const QuadCorners where({at.x, at.y, from.box.width * scale.x, from.box.height * scale.y});
            const QuadCorners pixels(from.pixels);
            PaintVertex* vertex = AddQuad(Paint::Letter);
            for (int i = 0; i < 4; ++i, ++vertex) {
                vertex->position = TransformPoint(place, Vec3(where.at[i], 0));
                vertex->uv = pixels.at[i];
                vertex->ink =
                    isFace && letter.color ? PaintInk(letter.color->WithAlpha(letter.color->a * color.a)) : plain;
                vertex->look = {0, (growth + shape.growth) * Font::kFieldSize, softness * Font::kFieldSize, 0};
            }
        }
    }
};
}  // namespace

void Painter::Draw(const Mat4& place, const Vec2& lowerLeft, const TextBlock& text, const TextStyle& style,
                   float alpha) {
    if (!IsDrawing() || alpha <= 0) return;
    const Letters letters{place, lowerLeft, text};
    const auto faded = [alpha](const Color& color) { return color.WithAlpha(color.a * alpha); };
    const float outline = style.growth + (style.outlineColor.a > 0 ? style.outlineWidth : 0);
    if (style.shadowColor.a > 0)
        letters.Add(style.shadowOffset, faded(style.shadowColor), false, outline + style.shadowGrowth,
                    style.shadowSoftness);
    if (style.outlineColor.a > 0 && style.outlineWidth > 0)
        letters.Add(Vec2(0), faded(style.outlineColor), false, outline, 0);
    letters.Add(Vec2(0), faded(style.color), true, style.growth, 0);
    for (const TextBlock::Glyph& letter : text.glyphs)
        if (letter.icon) {
            const Vec2 at = lowerLeft + letter.position;
            Draw(place, Picture{.sprite = letter.icon,
                                .rect = {at.x, at.y, letter.size.x, letter.size.y},
                                .color = Color{1, 1, 1, alpha}});
        }
}
