#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class Camera;
class CityController;
class Picture;
class Sprite;
class UiScreen;

// What shows at the screen's border that there is something beyond it: its picture, and an arrow towards it.
class ArrowHelperIcon : public Component {
public:
    void Init(Sprite* icon);
    SceneObject& Arrow() const { return *_arrow; }

    FIELDS(_icon, _arrow)

private:
    Link<Picture> _icon;
    Link<SceneObject> _arrow;
};

// Leads the player to its object when that is out of sight, while the city rests on the main screen. The icon stands on
// the interface: it goes with this component.
class ArrowHelper : public Component {
public:
    void Init(CityController& controller);
    void Deactivate();  // the object has been found
    ArrowHelperIcon* HelperIcon() const { return _helperIcon.Get(); }

    FIELDS(_offset, _arrowHelperIconTemplate, _targetIconScale, _edgeBufferX, _edgeBufferYTop, _edgeBufferYBottom,
           _offsetDistanceX, _offsetDistanceY)

protected:
    void Update() override;
    void OnDestroy() override;

    virtual void SubscribeCityEvents(CityController& controller);

    // All three have to hold.
    bool _cityIdleState = false, _cityLevelUpState = false, _cityTutoState = false;
    Subscriptions _disposable;

private:
    void InstantiateTargetIcon();
    void OnScreenActivated(const UiScreen* screen);
    bool IsOnScreen() const;
    void ShowArrow();
    void DoRotate(const Vec2& viewportPosition);
    void ActiveIcon(bool active);
    bool MayShow() const { return _updateIconOnMainScreen && _cityIdleState && _cityLevelUpState && _cityTutoState; }

    Vec3 _offset{0};
    Link<ArrowHelperIcon> _arrowHelperIconTemplate;
    Vec3 _targetIconScale{1};
    // How far from the border the icon stays, in canvas units; and how far beyond it the object still counts as seen,
    // in shares of the screen.
    float _edgeBufferX = 0, _edgeBufferYTop = 0, _edgeBufferYBottom = 0;
    float _offsetDistanceX = 0.2f, _offsetDistanceY = 0;

    Ref<Camera> _mainCamera;
    Ref<ArrowHelperIcon> _helperIcon;
    bool _updateIconOnMainScreen = true;
};

// The same for rewards: they call while a building is being placed.
class MetaRewardArrowHelper : public ArrowHelper {
protected:
    void SubscribeCityEvents(CityController& controller) override;
};
