#include "engine/render/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"

Texture& Sprite::GetTexture() const { return *_texture; }

std::unique_ptr<Sprite> Sprite::Of(Texture& texture, const Rect& pixels) {
    auto sprite = std::make_unique<Sprite>();
    sprite->_texture = texture;
    sprite->_pixels = pixels.width > 0 ? pixels : Rect{0, 0, float(texture.Size().x), float(texture.Size().y)};
    return sprite;
}

// A picture alone is a sprite. A JSON file of the same name beside it may say more; one without a picture names the
// sheet of which it is a piece.
struct SpriteFile {
    std::string sheet;
    Vec4 pixels{0}, border{0};
    Vec2 pivot{0.5f};
    float pixelsPerUnit = 100;
    FIELDS(sheet, pixels, border, pivot, pixelsPerUnit)
};

class SpriteMaker {
public:
    static std::unique_ptr<DataAsset> Make(const std::string& name) {
        SpriteFile file;
        if (!Assets::FileOf(name, {".json"}).empty())
            if (const auto data = Assets::ReadJson(name)) ReadFields(file, *data);
        Texture* texture = Assets::Get<Texture>(file.sheet.empty() ? name : file.sheet);
        if (!texture) return nullptr;
        const Vec4& p = file.pixels;
        auto sprite = Sprite::Of(*texture, {p.x, p.y, p.z, p.w});
        sprite->_border = file.border;
        sprite->_pivot = file.pivot;
        sprite->_pixelsPerUnit = std::max(0.01f, file.pixelsPerUnit);
        return sprite;
    }
};

REGISTER_ASSET_MAKER(Sprite, SpriteMaker::Make);
