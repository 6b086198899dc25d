#pragma once
#include <memory>

#include "engine/render/gpu/PictureOutline.h"
#include "engine/render/gpu/PictureReader.h"
#include "engine/scene/DataAsset.h"

// Pixels that can be drawn. Those of a file are read when they are first drawn, and again whenever the graphics memory
// was lost or given back meanwhile.
class Texture : public DataAsset {
public:
    explicit Texture(Image image);                 // made while playing
    Texture(std::string_view file, Vec2Int size);  // a picture of the catalogue
    ~Texture() override;

    static Texture& White();  // one pixel

    const Vec2Int& Size() const { return _size; }  // known without a window

    // Its name on the graphics processor, where it is now if it wasn't; 0 where there is none.
    virtual unsigned Name();
    void Release();  // gives its graphics memory back

    virtual Image Pixels();            // colours as they are in the file; blank when they can't be had
    void ReadAhead(std::string file);  // of its bytes, beside the game: it will be drawn soon

protected:
    friend class PictureAtlas;
    void FreeMemory() override { Release(); }
    explicit Texture(Vec2Int size) : _size(size) {}

    Vec2Int _size{0};
    unsigned _name = 0;
    int _life = 0;  // of the graphics context that knows the name

private:
    Image PixelsToDraw();  // premultiplied

    std::string _file;
    PictureReader::Ticket _ahead;
    Image _image;  // only of one made while playing
    int _atlasPage = -1, _atlasLife = 0;
    Vec2Int _atlasCorner{0};
    PictureOutline _outline;  // known once it is in the atlas
};
