/*
 * Draws pictures that face the view and soft shadows that lie on the ground. What sets one picture
 * apart in size, mirroring, sway and tint comes from a single number, made by Vary from the
 * object's place and split into independent shares by ShareOf. Draw calls Vary while that number
 * is still 0, then lets PlaceBefore build the matrix from the axes of the view. The shadow needs
 * none of this and works from its object's place and height.
 */
#include "engine/render/drawables/StandingPicture.h"

#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/render/Painter.h"

REGISTER_COMPONENT(StandingPicture);
REGISTER_COMPONENT(GroundShadow);

namespace {
std::uint32_t Mixed(std::uint32_t x) {
    x = (x ^ x >> 16) * 0x7feb352du;
    x = (x ^ x >> 15) * 0x846ca68bu;
    return x ^ x >> 16;
}

// Looked up once a run: assets end with it.
template <class Asset>
Asset* Known(std::string_view name) {
    // There is one link for each asset type, not for each name, so a type may be asked for under
    // one name only.
    static Link<Asset> asset;
    if (!asset) asset = Assets::Get<Asset>(name);
    return asset.Get();
}

// While it is carried about it shines, brighter and paler in turn.
const PropertyBlock& Shine() {
    static const ShaderProperty kEmission("_EmissionColor");
    static PropertyBlock shine;
    // The alpha swings between 0.03 and 0.19.
    shine.SetColor(kEmission, Color{1, 1, 1, 0.11f + 0.08f * float(std::sin(Clock::UnscaledNow() * 5))});
    return shine;
}
}  // namespace

// --- looks

void StandingPicture::Vary() {
    const Vec3 at = glm::round(Owner().Position() * 4.f);
    // Places are told apart by quarters of a unit, so the same spot gives the same looks each
    // time. The lowest bit is set because 0 means that none were chosen yet.
    _looks = Mixed(Mixed(std::uint32_t(int(at.x))) + std::uint32_t(int(at.z))) | 1;
}

float StandingPicture::ShareOf(int look) const { return float(Mixed(_looks + std::uint32_t(look)) & 0xffff) / 0xffff; }

// --- place

Bounds StandingPicture::WorldBounds() const {
    // Allows for more than the largest size: PlaceBefore adds at most half of variety.
    const Vec2 drawn = DrawnSize() * Vec2(Owner().WorldScale()) * (1 + variety);
    const Rect rect = DrawnRect();
    const float reach = std::max(drawn.x, drawn.y);
    // The picture turns with the view, so the box is equally wide on each axis; 0.75 of the longer
    // side is more than half the diagonal of a square, 0.707.
    return {Owner().Position() + Vec3(0, rect.Center().y, 0), Vec3(reach * 0.75f)};
}

// In the plane of the view: across it, up, and towards it.
Mat4 StandingPicture::PlaceBefore(const View& view) const {
    Vec3 scale = Owner().WorldScale();
    // A variety of 0.2 gives factors from 0.9 to 1.1.
    if (variety > 0) scale *= 1 + variety * (ShareOf(0) - 0.5f);
    // A picture that is mirrored by hand and by chance stands as it was drawn.
    if (isMirrored != (mirrors && ShareOf(1) < 0.5f)) scale.x = -scale.x;

    const Quat& turn = Owner().LocalRotation();
    const float lean = turn == kNoRotation ? 0 : glm::radians(EulerAngles(turn).z);
    const Vec3 right = view.right * std::cos(lean) + view.up * std::sin(lean);
    Vec3 up = view.up * std::cos(lean) - view.right * std::sin(lean);
    if (sway != 0) {
        const float gust = float(std::sin(Clock::Now() * 1.1 + ShareOf(2) * 6) + 0.4 * std::sin(Clock::Now() * 2.7));
        // Only the up axis is bent, so the foot stays in place and the top moves farthest. The
        // share shifts the first wave, so neighbours don't swing in step.
        up += view.right * std::tan(glm::radians(sway)) * gust;
    }
    return {Vec4(right * scale.x, 0), Vec4(up * scale.y, 0), Vec4(view.forward, 0), Vec4(Owner().Position(), 1)};
}

void StandingPicture::Draw(const View& view) {
    static const ShaderProperty kHighlight("_Highlight");
    if (!GetSprite()) return;
    if (_looks == 0) Vary();
    // With a variety of 0.2 the shade lies between 0.8 and 1, and blue loses up to another tenth.
    const float shade = 1 - variety * ShareOf(3);
    const float warmth = variety * (ShareOf(4) - 0.5f);
    const bool shines = _properties.GetFloat(kHighlight) > 0;
    Painter::Draw(PlaceBefore(view), {.sprite = GetSprite(),
                                      .rect = DrawnRect(),
                                      .color = color * Color{shade, shade, shade * (1 - std::abs(warmth)), 1},
                                      .material = shines ? Known<Material>("materials/plain") : _material.Get(),
                                      .properties = shines ? &Shine() : &_properties});
}

// --- shadow

Bounds GroundShadow::WorldBounds() const {
    const Vec3 at = Owner().Position();
    return {{at.x, 0, at.z}, Vec3(std::max(width, depth), 0, std::max(width, depth))};
}

void GroundShadow::Draw(const View& view) {
    if (!AreShown) return;
    const Vec3 scale = Owner().WorldScale();
    // On the ground this is 1; at a height of 2 it is about 0.59, which leaves 0.79 of the size
    // and 0.59 of the strength.
    const float nearness = 1 / (1 + 0.35f * Height());
    const Vec2 size = Vec2(width, depth > 0 ? depth : width) * std::abs(scale.x) * (0.5f + 0.5f * nearness);
    // Seen from straight ahead, the view's up has no part along the ground; the tiny z keeps a
    // length to normalise.
    const Vec3 along = glm::normalize(Vec3(view.up.x, 0, view.up.z) + Vec3(0, 0, 1e-6f));
    const Vec3 at = Owner().Position() + view.right * offset.x + along * offset.y;
    const Mat4 place{Vec4(view.right, 0), Vec4(along, 0), Vec4(0, 1, 0, 0), Vec4(at.x, 0.01f, at.z, 1)};
    Painter::Draw(place, {.sprite = Known<Sprite>("particles/pictures/glow"),
                          .rect = {-size.x / 2, -size.y / 2, size.x, size.y},
                          .color = Color{0.05f, 0.16f, 0.2f, strength * nearness}});
}
