#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/scene/SceneObject.h"

class Picture;
class Sprite;

// Brings a picture into the interface only when its part of it is shown.
class SpriteAssetLoader : public Component {
public:
    bool IsLoaded() const { return isLoaded; }
    void LoadSprite();

    FIELDS(_image, _spriteReference)

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Task<> ShowWhenLoaded();

    Link<Picture> _image;
    AssetReference<Sprite> _spriteReference;
    LoadHandle<Sprite> _handle;
    bool isLoaded = false;
};
