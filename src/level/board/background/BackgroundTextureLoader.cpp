#include "level/board/background/BackgroundTextureLoader.h"

#include "core/messages/GlobalGameMessages.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/progression/ProgressionSettings.h"

REGISTER_ASSET(BackgroundTextureLoader);

void BackgroundTextureLoader::OnEnable() {
    _disposable = Broker::On<GlobalGameMessages::MainSceneLoadedMessage>().Subscribe([this] {
        _currentGUID.clear();
        UpdateBackground();
    });
}

// A picture that can't be loaded leaves the episode without one; nobody waits for it.
Task<> BackgroundTextureLoader::UpdateBackground() {
    const int level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
    const LevelsEpisodeData* episode = _gameSettings->ProgressionSettings().Progression().GetEpisodeDataByLevel(level);
    const AssetReference<Sprite> picture = episode ? episode->BgSpriteReference() : AssetReference<Sprite>();
    if (picture.name != _currentGUID) {
        UnloadCurrentBackground();
        _currentGUID = picture.name;
        if (picture.IsSet()) _loading = picture.LoadAsync();
    }
    _currentBackground = co_await _loading.Wait();
    if (_lastBackground && _lastBackground != _currentBackground) _lastBackground->GetTexture().Release();
    _lastBackground = _currentBackground;
}

Task<Sprite*> BackgroundTextureLoader::GetCurrentBackgroundAsync() const { return _loading.Wait(); }

void BackgroundTextureLoader::UnloadCurrentBackground() {
    _loading.Release();
    _currentBackground = nullptr;
    _currentGUID.clear();
}
