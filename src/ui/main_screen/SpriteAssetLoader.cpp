#include "ui/main_screen/SpriteAssetLoader.h"

#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(SpriteAssetLoader);

void SpriteAssetLoader::Start() {
    if (!_handle.IsValid()) LoadSprite();
}

void SpriteAssetLoader::LoadSprite() {
    _handle = _spriteReference.LoadAsync();
    ShowWhenLoaded();
}

Task<> SpriteAssetLoader::ShowWhenLoaded() {
    Sprite* sprite = co_await _handle.Wait();
    _image->SetEnabled(true);
    _image->sprite = sprite;
    isLoaded = true;
}

void SpriteAssetLoader::OnDestroy() {
    if (_image) _image->sprite = nullptr;
    _handle.Release();
}
