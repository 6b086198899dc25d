#pragma once
#include "city/rewards/MapReward.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/TouchReceiver.h"

class ArrowHelper;
class CityController;
class Sprite;
class SpriteRenderer;
class UIOverlay;

// Spins its picture like a coin while it is switched on.
class MapRewardRotator : public Component {
public:
    FIELDS(_speed)

protected:
    void Update() override;
    void OnDisable() override;  // it shows its face again

private:
    float _speed = 360;  // degrees a second
    float _angle = 0;
};

// Coins, boosters or a chest that lie in the city. It spins while a building hovers over it, and tells how to get it
// when it is tapped.
class MapRewardCurrency : public MapReward, public TouchReceiver {
public:
    void Init(CityController& cityController, Sprite* rewardSprite, bool isInfinite);
    void DestroyEvent() override;
    void TileAnimation(float arrowHeight) override;
    void OnClick() override;

    FIELDS_OF(MapReward, _picture, _arrowHelper, _mapRewardRotator, _tooltipTemplate, _infiniteMesh, _takenFx,
              _tooltipDuration)

protected:
    void OnDestroy() override;

private:
    void CreateTooltip();
    Routine ShowTooltip();
    Tween ScaleTooltip(float scale);

    Link<SpriteRenderer> _picture;
    Link<ArrowHelper> _arrowHelper;
    Link<MapRewardRotator> _mapRewardRotator;
    Link<UIOverlay> _tooltipTemplate;
    Link<SceneObject> _infiniteMesh;  // of what lasts for a while
    Link<SceneObject> _takenFx;
    float _tooltipDuration = 2;

    Ref<UIOverlay> _currentTooltip;
    Ref<CityController> _cityController;
    Routine _tooltipsRoutine;
    Tween _tooltipsScaling;
};
