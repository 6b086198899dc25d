#pragma once
#include "engine/render/Texture.h"

// A texture that is drawn into: by a camera, or by a full-screen pass.
class RenderTexture : public Texture {
public:
    explicit RenderTexture(Vec2Int size, bool hasDepth = true, int samples = 0);
    ~RenderTexture() override;

    unsigned Name() override;
    bool Bind();     // what is drawn next lands in it; false without a graphics processor
    void Resolve();  // after drawing, when it has several samples a pixel
    Image Pixels() override;

private:
    bool Make();
    void Free();

    bool _hasDepth;
    int _samples;
    unsigned _frame = 0, _depth = 0, _sampledFrame = 0, _sampledColor = 0;
};
