#pragma once
#include "engine/assets/LoadHandle.h"
#include "ui/screens/UiScreen.h"

class BuildingDefinition;
class Label;
class Picture;
class Sprite;
class UiButton;

// Tells the player which special building he was given.
class SpecialBuildingScreen : public UiScreen {
public:
    using Callback = std::function<void()>;
    Task<> Init(const BuildingDefinition& buildingDefinition, Callback buttonCallback);

    FIELDS_OF(UiScreen, _buildingLabel, _closeButton, _buildingIcon)

protected:
    void OnRemove() override { _spriteHandle.Release(); }

private:
    Task<Sprite*> LoadSprite(const AssetReference<Sprite>& assetReference);
    void OnCloseClicked();

    Link<Label> _buildingLabel;
    Link<UiButton> _closeButton;
    Link<Picture> _buildingIcon;
    Callback _buttonCallback;
    LoadHandle<Sprite> _spriteHandle;
};
