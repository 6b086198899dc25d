/*
 * Points from the edge of the screen to an object out of view. Init creates the icon and
 * subscribes to the city's state and to screen changes; these set flags, and Update combines them
 * with the object's place in the viewport to show or hide the icon. MetaRewardArrowHelper changes
 * just the subscriptions, and so the conditions, while the placing of the icon stays the same.
 */
#include "city/rewards/ArrowHelper.h"

#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Picture.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ArrowHelperIcon);

void ArrowHelperIcon::Init(Sprite* icon) { _icon->sprite = icon; }

// --- when it shows

REGISTER_COMPONENT(ArrowHelper);

void ArrowHelper::Init(CityController& controller) {
    _mainCamera = controller.Camera().Camera();
    InstantiateTargetIcon();
    SubscribeCityEvents(controller);
    // The screen already on top is taken by hand, as the subscription is there for later changes.
    OnScreenActivated(UiSystem::GetTopScreen());
    _disposable += UiSystem::OnScreenActivated().Subscribe([this](UiScreen* screen) { OnScreenActivated(screen); });
}

// Behind everything else of the interface.
void ArrowHelper::InstantiateTargetIcon() {
    // Without a template there is no icon: Update then returns at once, and HelperIcon gives null,
    // which callers have to check.
    if (!_arrowHelperIconTemplate) return;
    _helperIcon = Instantiate(*_arrowHelperIconTemplate, &UiSystem::Instance()->GetCanvas()->Owner());
    _helperIcon->Owner().SetAsFirstSibling();
    _helperIcon->Owner().SetLocalScale(_targetIconScale);
    ActiveIcon(false);
}

void ArrowHelper::SubscribeCityEvents(CityController& controller) {
    _disposable +=
        controller.ModeReactive().Subscribe([this](CityMode mode) { _cityIdleState = mode == CityMode::Idle; });
    // Turned round, like the tutorial flag: true means that no level-up is going on. The flags
    // start as false, so the icon stays hidden until each has been set.
    _disposable += controller.IsOnLevelUpReactive().Subscribe([this](bool isOn) { _cityLevelUpState = !isOn; });
    _disposable += controller.IsOnTutorial.Subscribe([this](bool isOn) { _cityTutoState = !isOn; });
}

void ArrowHelper::OnScreenActivated(const UiScreen* screen) {
    // The cast gives null for another kind of screen and for no screen at all, which makes the
    // flag false.
    _updateIconOnMainScreen = dynamic_cast<const MainScreen*>(screen);
}

void ArrowHelper::Deactivate() {
    ActiveIcon(false);
    // Stops Update, which would otherwise switch the icon on again in a later frame.
    SetEnabled(false);
}

void ArrowHelper::OnDestroy() {
    if (_helperIcon) _helperIcon->Owner().Destroy();
    _disposable.Clear();
}

void ArrowHelper::ActiveIcon(bool active) {
    if (_helperIcon) _helperIcon->Owner().SetActive(active);
}

// --- where

void ArrowHelper::Update() {
    if (!_helperIcon || !_mainCamera) return;
    if (MayShow() && !IsOnScreen())
        ShowArrow();
    else
        ActiveIcon(false);
}

bool ArrowHelper::IsOnScreen() const {
    const Vec3 at = _mainCamera->WorldToViewportPoint(Owner().Position());
    return at.x >= -_offsetDistanceX && at.x <= 1 + _offsetDistanceX && at.y >= -_offsetDistanceY &&
           at.y <= 1 + _offsetDistanceX;
}

void ArrowHelper::ShowArrow() {
    const Vec3 at = _mainCamera->WorldToViewportPoint(Owner().Position() + _offset);
    DoRotate(Vec2(at));
    ActiveIcon(true);

    const Vec2 screen = Input::ScreenSize(), perUnit = screen / Interface::kReference;
    // Buffers are given in canvas units and turned into pixels: on a screen twice the reference
    // size, 50 units are 100 pixels.
    const Vec2 least = Vec2(_edgeBufferX, _edgeBufferYBottom) * perUnit;
    const Vec2 most = screen - Vec2(_edgeBufferX, _edgeBufferYTop) * perUnit;
    // The inner maximum keeps the upper limit from falling below the lower one when the buffers
    // leave no room, as clamp needs them in order.
    const Vec2 point = glm::clamp(Vec2(_mainCamera->ViewportToScreenPoint(at)), least, glm::max(least, most));
    SceneObject& icon = _helperIcon->Owner();
    icon.SetPosition(UiSystem::ScreenToUi(Vec3(point, 0)));
    icon.SetLocalPosition({icon.LocalPosition().x, icon.LocalPosition().y, 0});
}

void ArrowHelper::DoRotate(const Vec2& viewportPosition) {
    // With x given first, the angle runs clockwise from straight up. A target at (1.5, 0.5) gives
    // atan2(1, 0), 90 degrees, and so a turn of -90 about z, to the right.
    const float angle = std::atan2(viewportPosition.x - 0.5f, viewportPosition.y - 0.5f);
    _helperIcon->Arrow().SetLocalRotation(Euler(0, 0, -glm::degrees(angle)));
}

REGISTER_COMPONENT(MetaRewardArrowHelper);

void MetaRewardArrowHelper::SubscribeCityEvents(CityController& controller) {
    // The base method isn't called, so nothing changes these two again, and level-ups and
    // tutorials don't hide this arrow.
    _cityLevelUpState = _cityTutoState = true;
    _disposable +=
        controller.ModeReactive().Subscribe([this](CityMode mode) { _cityIdleState = mode == CityMode::Build; });
}
