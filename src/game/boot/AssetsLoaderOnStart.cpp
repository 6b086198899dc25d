#include "game/boot/AssetsLoaderOnStart.h"

#include "engine/platform/Window.h"
#include "engine/render/gpu/ShaderCollection.h"
#include "engine/render/text/GlyphAtlas.h"
#include "game/boot/ReloadingView.h"

REGISTER_COMPONENT(AssetsLoaderOnStart);

namespace {
Task<> InstantiateWhenLoaded(AssetReference<Template> reference) {
    if (const Template* loaded = co_await reference.LoadAsync().Wait()) loaded->Instantiate();
}
}  // namespace

void AssetsLoaderOnStart::Start() {
    ReloadingView::Show({}, false, false, true);
    for (const auto& reference : _assetsToLoad) InstantiateWhenLoaded(reference);
    PreloadShaders();
}

Task<> AssetsLoaderOnStart::PreloadShaders() {
    if (const ShaderCollection* shaders = co_await _shadersToPreload.LoadAsync().Wait()) co_await shaders->WarmUp();
    if (!Window::IsOpen()) co_return;
    Font::OpenAll();
    constexpr int kLettersAFrame = 12;
    for (char letter = '!'; letter <= '~'; ++letter) {
        GlyphAtlas::Prepare(letter);
        if (letter % kLettersAFrame == 0) co_await NextFrame();
    }
}
