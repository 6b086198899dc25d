#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/scene/DataAsset.h"

class GameSettings;
class PlayerDataSystem;
class Sprite;

// Has the picture behind the levels ready, one for each episode.
class BackgroundTextureLoader : public DataAsset {
public:
    Task<> UpdateBackground();                        // to that of the player's level; finished when it is there
    Task<Sprite*> GetCurrentBackgroundAsync() const;  // none when it can't be read
    void UnloadCurrentBackground();

    FIELDS(_gameSettings, _playerDataSystem)

protected:
    void OnEnable() override;
    void OnDisable() override { _disposable.End(); }

private:
    Link<GameSettings> _gameSettings;
    Link<PlayerDataSystem> _playerDataSystem;
    Link<Sprite> _currentBackground;
    Link<Sprite> _lastBackground;  // its pixels stay until another takes its place
    std::string _currentGUID;
    LoadHandle<Sprite> _loading;
    Subscription _disposable;
};
