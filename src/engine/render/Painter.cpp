#include "engine/render/Painter.h"

#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/PictureAtlas.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/text/GlyphAtlas.h"
#include "engine/render/text/TextSetter.h"

namespace {
constexpr int kPages = 4, kMostQuads = 16000;

// How a quad is filled; below them are the four pages of pictures.
enum class Look { Glyph = 4, Box = 5, Rim = 6, Band = 7 };
const std::string kShaders[] = {"paint#PAGE 0", "paint#PAGE 1", "paint#PAGE 2", "paint#PAGE 3",
                                "paint#GLYPH",  "paint#BOX",    "paint#BOX",    "paint#BAND"};

struct Ink {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    Ink() = default;
    Ink(const Color& c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    static std::uint8_t Byte(float part) { return std::uint8_t(Clamp01(part) * 255 + 0.5f); }
};

struct PaintVertex {
    Vec3 position{0};
    Vec2 uv{0};
    Ink ink, border;
    Vec4 shape{0}, corners{0}, look{0};
};

struct PaintBatch {
    std::vector<PaintVertex> vertices;
    unsigned pages[kPages] = {};
    int pagesUsed = 0;
    Rect clip;
    unsigned array = 0, buffer = 0, indices = 0;
    int life = 0;
};
PaintBatch paint;
std::vector<Rect> paintClips;  // pixels; the innermost last

void MakeBuffers() {
    paint.life = Gpu::Life();
    glGenVertexArrays(1, &paint.array);
    glGenBuffers(1, &paint.buffer);
    glGenBuffers(1, &paint.indices);
    glBindVertexArray(paint.array);
    std::vector<std::uint16_t> corners;
    for (int quad = 0; quad < kMostQuads; ++quad)
        for (const int corner : {0, 1, 2, 0, 2, 3}) corners.push_back(std::uint16_t(quad * 4 + corner));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, paint.indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * 2, corners.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ARRAY_BUFFER, paint.buffer);
    const auto describe = [](int place, int parts, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(PaintVertex),
                              reinterpret_cast<void*>(offset));
    };
    describe(Shader::Position, 3, GL_FLOAT, offsetof(PaintVertex, position));
    describe(Shader::Uv, 2, GL_FLOAT, offsetof(PaintVertex, uv));
    describe(Shader::VertexColor, 4, GL_UNSIGNED_BYTE, offsetof(PaintVertex, ink));
    describe(Shader::Border, 4, GL_UNSIGNED_BYTE, offsetof(PaintVertex, border));
    describe(Shader::Shape, 4, GL_FLOAT, offsetof(PaintVertex, shape));
    describe(Shader::Corners, 4, GL_FLOAT, offsetof(PaintVertex, corners));
    describe(Shader::Look, 4, GL_FLOAT, offsetof(PaintVertex, look));
}

// Room for one more quad under the clip of the moment.
PaintVertex* AddQuad() {
    Graphics::Flush();
    const Rect& clip = paintClips.back();
    if (!(paint.clip == clip) || paint.vertices.size() >= kMostQuads * 4) {
        Painter::Flush();
        paint.clip = clip;
    }
    paint.vertices.resize(paint.vertices.size() + 4);
    return &paint.vertices[paint.vertices.size() - 4];
}

int PageOf(unsigned texture) {
    for (int i = 0; i < paint.pagesUsed; ++i)
        if (paint.pages[i] == texture) return i;
    if (paint.pagesUsed == kPages) {
        Painter::Flush();
        paint.pagesUsed = 0;
    }
    paint.pages[paint.pagesUsed] = texture;
    return paint.pagesUsed++;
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
    paint.pagesUsed = 0;
    paintClips.clear();
}

// Neighbours that share a shader are drawn together.
static void DrawRuns() {
    const auto shaderOf = [](std::size_t quad) -> const std::string& {
        return kShaders[int(paint.vertices[quad * 4].look.x)];
    };
    const std::size_t quads = paint.vertices.size() / 4;
    for (std::size_t from = 0, to = 0; from < quads; from = to) {
        while (to < quads && shaderOf(to) == shaderOf(from)) ++to;
        const Shader* shader = Shader::Find(shaderOf(from));
        if (!shader) continue;
        shader->Use(Graphics::CurrentView());
        glDrawElements(GL_TRIANGLES, int(to - from) * 6, GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(from * 6 * sizeof(std::uint16_t)));
    }
}

void Painter::Flush() {
    if (paint.vertices.empty()) return;
    if (!Gpu::Knows(paint.array, paint.life)) MakeBuffers();
    Gpu::SetBlend(BlendMode::Alpha);
    Gpu::SetDepth(false);
    Gpu::SetClip(&paint.clip);
    for (int i = 0; i <= kPages; ++i) {
        const unsigned glyphs = i == kPages ? GlyphAtlas::Texture() : 0;
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D, i == kPages ? glyphs : paint.pages[i < paint.pagesUsed ? i : 0]);
    }
    glActiveTexture(GL_TEXTURE0);
    glBindVertexArray(paint.array);
    glBindBuffer(GL_ARRAY_BUFFER, paint.buffer);
    glBufferData(GL_ARRAY_BUFFER, paint.vertices.size() * sizeof(PaintVertex), paint.vertices.data(), GL_STREAM_DRAW);
    DrawRuns();
    glBindVertexArray(0);
    Gpu::SetClip(&Graphics::CurrentView().pixels);
    paint.vertices.clear();
}

// Quads without size. The picture should be one of a sheet, as most are.
void Painter::WarmUp(Texture& picture) {
    PageOf(PictureAtlas::Find(picture).texture);
    for (int look = 0; look < int(std::size(kShaders)); ++look) {
        PaintVertex* corner = AddQuad();
        for (int i = 0; i < 4; ++i) corner[i].look.x = float(look);
    }
    Flush();
}

void Painter::Reset() {
    paint = {};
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
        const Vec4 clip = view.viewProjection * (place * Vec4(corner, 0, 1));
        const Vec2 pixel = (Vec2(clip) / std::max(0.0001f, clip.w) / 2.f + 0.5f) * view.pixels.Size() +
                           Vec2(view.pixels.x, view.pixels.y);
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

// --- pictures

namespace {
// A part of a picture on its way to the batch.
struct PicturePart {
    const Mat4& place;
    PictureAtlas::Place atlas;
    Vec2 size;  // of the whole texture, in pixels
    int page = 0;
    Ink ink;
    float grey = 0, glow = 0;

    void AddCorners(const Vec2 (&at)[4], const Vec2 (&pixels)[4]) const {
        PaintVertex* corner = AddQuad();
        for (int i = 0; i < 4; ++i, ++corner) {
            corner->position = TransformPoint(place, Vec3(at[i], 0));
            // Half a pixel inside, where no neighbour shines in.
            const Vec2 pixel = glm::clamp(pixels[i], Vec2(0.5f), size - 0.5f);
            corner->uv = atlas.corner + pixel * atlas.pixel;
            corner->ink = ink;
            corner->look = {page, grey, glow, 0};
        }
    }
    void Add(const Rect& rect, const Rect& pixels) const { AddCorners(QuadCorners(rect).at, QuadCorners(pixels).at); }
};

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
    if (paintClips.size() == 1) return Graphics::Draw(Mesh::Quad(), quad, *picture.material, &properties);
    Graphics::Flush();
    Painter::Flush();
    Gpu::SetClip(&paintClips.back());
    Graphics::Draw(Mesh::Quad(), quad, *picture.material, &properties);
    Graphics::Flush();
    Gpu::SetClip(&paintClips.front());
}
}  // namespace

void Painter::Draw(const Mat4& place, const Picture& picture) {
    if (!IsDrawing() || picture.color.a <= 0) return;
    const Sprite* sprite = picture.sprite;
    const Rect rect = sprite && picture.keepsAspect ? WithAspect(picture.rect, sprite->Size()) : picture.rect;
    if (picture.material) return DrawWithMaterial(place, picture, rect);

    Texture& texture = sprite ? sprite->GetTexture() : Texture::White();
    PicturePart part{place, PictureAtlas::Find(texture), texture.Size()};
    if (!part.atlas.texture) return;
    part.page = PageOf(part.atlas.texture);
    part.ink = picture.color;
    part.grey = picture.grey;
    part.glow = picture.glow;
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

// --- boxes

namespace {
void AddBox(const Mat4& place, const Rect& rect, const Vec4& radius, Look look, const Color& bottom, const Color& top,
            const Color& border, float line, float softness) {
    const float margin = PixelLength(place) + softness;
    const Vec2 half = rect.Size() / 2.f;
    const QuadCorners corners({rect.x - margin, rect.y - margin, rect.width + 2 * margin, rect.height + 2 * margin});
    const float most = std::min(half.x, half.y);
    PaintVertex* corner = AddQuad();
    for (int i = 0; i < 4; ++i, ++corner) {
        corner->position = TransformPoint(place, Vec3(corners.at[i], 0));
        corner->uv = corners.at[i] - rect.Center();
        corner->ink = i < 2 ? bottom : top;
        corner->border = border;
        corner->shape = {half, line, softness};
        corner->corners = glm::min(radius, Vec4(most));
        corner->look = {int(look), 0, 0, 0};
    }
}
}  // namespace

void Painter::Draw(const Mat4& place, const Box& box) {
    if (!IsDrawing()) return;
    if (box.shadowColor.a > 0) {
        const Rect below{box.rect.x + box.shadowOffset.x, box.rect.y + box.shadowOffset.y, box.rect.width,
                         box.rect.height};
        AddBox(place, below, box.radius, Look::Box, box.shadowColor, box.shadowColor, {0, 0, 0, 0}, 0,
               box.shadowSoftness);
    }
    if (box.top.a > 0 || box.bottom.a > 0 || box.borderColor.a > 0)
        AddBox(place, box.rect, box.radius, Look::Box, box.bottom, box.top, box.borderColor, box.borderWidth, 0);
    if (box.rimColor.a > 0 && box.rimWidth > 0) {
        const float in = box.borderWidth;
        const Rect inner{box.rect.x + in, box.rect.y + in, box.rect.width - 2 * in, box.rect.height - 2 * in};
        AddBox(place, inner, glm::max(box.radius - in, Vec4(0)), Look::Rim, box.rimColor, box.rimColor, {0, 0, 0, 0},
               box.rimWidth, 0);
    }
}

// --- bands

void Painter::DrawBand(std::span<const BandPoint> points, Sprite* sprite, float glow) {
    if (!IsDrawing() || points.size() < 2) return;
    const Vec3 toEye = Graphics::CurrentView().forward;
    PictureAtlas::Place atlas;
    int page = int(Look::Band);
    if (sprite) {
        atlas = PictureAtlas::Find(sprite->GetTexture());
        page = PageOf(atlas.texture);
    }
    const auto sideOf = [&](std::size_t i) {
        const Vec3 along = points[std::min(i + 1, points.size() - 1)].position - points[i ? i - 1 : 0].position;
        const Vec3 side = glm::cross(along, toEye);
        const float length = glm::length(side);
        return length > 1e-6f ? side / length * points[i].width / 2.f : Vec3(0);
    };
    Vec3 side = sideOf(0);
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vec3 next = sideOf(i + 1);
        PaintVertex* corner = AddQuad();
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
            corner->look = {page, 0, glow, 0};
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
        const Ink plain(color);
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
            PaintVertex* vertex = AddQuad();
            for (int i = 0; i < 4; ++i, ++vertex) {
                vertex->position = TransformPoint(place, Vec3(where.at[i], 0));
                vertex->uv = pixels.at[i];
                vertex->ink = isFace && letter.color ? Ink(letter.color->WithAlpha(letter.color->a * color.a)) : plain;
                vertex->look = {int(Look::Glyph), (growth + shape.growth) * Font::kFieldSize,
                                softness * Font::kFieldSize, 0};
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
