#include "city/screen/SpecialBuildingScreen.h"

#include "city/buildings/BuildingDefinition.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SpecialBuildingScreen);

// It can be closed once there was something to see.
Task<> SpecialBuildingScreen::Init(const BuildingDefinition& buildingDefinition, Callback buttonCallback) {
    _buttonCallback = std::move(buttonCallback);
    _buildingIcon->sprite = co_await LoadSprite(buildingDefinition.SpriteAsset());
    _buildingLabel->SetText(buildingDefinition.BuildingKeyName());
    _closeButton->Init([this] { OnCloseClicked(); });
    SoundsSystem::Play("meta_building_unlock");
}

Task<Sprite*> SpecialBuildingScreen::LoadSprite(const AssetReference<Sprite>& assetReference) {
    _spriteHandle = assetReference.LoadAsync();
    co_return co_await _spriteHandle.Wait();
}

void SpecialBuildingScreen::OnCloseClicked() {
    _closeButton->Deinit();
    UiSystem::CloseScreen(ShortTypeNameOf(*this), _buttonCallback);
}
