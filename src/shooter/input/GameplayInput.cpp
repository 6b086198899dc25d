#include "shooter/input/GameplayInput.h"

#include <cmath>

#include "engine/ui/EventSystem.h"

bool GameplayInput::UpdateInput() {
    UpdateSwipe();
    if (_isBlocked) return false;
    const bool isInUse = UpdateKeyboard() || UpdateTouch();
    if (!_isSwipe) return isInUse;
    _viewportMovement = Vec2(0);  // a swipe doesn't slide the launcher
    return true;
}

bool GameplayInput::UpdateKeyboard() {
    if (Input::WasKeyPressed("Space")) return _shoot = true;
    const int direction = Input::IsKeyHeld("LeftArrow") ? -1 : Input::IsKeyHeld("RightArrow") ? 1 : 0;
    if (direction) _viewportMovement = {Clock::Delta() * float(direction), 0};
    return direction != 0;
}

// One finger is followed until it lifts. Those that rest beside it never shoot, nor does one that came down on a
// button, wherever it slides.
const Touch* GameplayInput::FindFollowedTouch() {
    const std::vector<Touch>& touches = Input::Touches();
    if (touches.empty()) _hasLifted = false;
    auto found = std::ranges::find(touches, _finger, &Touch::finger);
    // While play was paused it may have lifted, and come down again on a button.
    if (found == touches.end() || EventSystem::BeganOnInterface(found->finger)) {
        _inputMoving = false;
        found = std::ranges::find_if(touches, [this](const Touch& touch) {
            return (touch.phase == TouchPhase::Began || !_hasLifted) && !EventSystem::BeganOnInterface(touch.finger) &&
                   !EventSystem::IsOverInterface(touch.position);
        });
    }
    _finger = found == touches.end() ? kNoFinger : found->finger;
    return found == touches.end() ? nullptr : &*found;
}

bool GameplayInput::UpdateTouch() {
    const Touch* followed = FindFollowedTouch();
    if (!followed) return _buttonDownPressed = false;

    const Touch& touch = *followed;
    switch (touch.phase) {
        case TouchPhase::Began:
            _buttonDownPressed = true;
            _inputMoving = _shoot = false;
            _lastMousePos = touch.position;
            _viewportMovement = Vec2(0);
            return true;
        case TouchPhase::Moved:
            _viewportMovement = _inputMoving ? TransformFromScreenToViewport(touch.position - _lastMousePos) : Vec2(0);
            _buttonDownPressed = _inputMoving = true;
            _lastMousePos = touch.position;
            return true;
        case TouchPhase::Stationary: return _buttonDownPressed = true;
        case TouchPhase::Ended:
            _finger = kNoFinger;
            _hasLifted = true;
            if (!_buttonDownPressed) return true;
            _shoot = !IsOnTheEdge(_lastMousePos);
            _buttonDownPressed = _inputMoving = false;
            _viewportMovement = Vec2(0);
            return true;
        case TouchPhase::Canceled: break;
    }
    return _buttonDownPressed = false;
}

bool GameplayInput::IsOnTheEdge(const Vec2& screenPosition) {
    const Vec2 v = TransformFromScreenToViewport(screenPosition);
    return v.y < 0.02f || v.x < 0.03f || v.x > 0.97f || v.y > 0.98f;
}

// --- swipes

Vec2 GameplayInput::ConsumeSwipe() {
    _isSwipe = false;
    return std::exchange(_swipeDirection, Vec2(0));
}

void GameplayInput::UpdateSwipe() {
    const std::vector<Finger>& fingers = _fingers.Update(_swipeSettings.timeFrame);
    const bool hasLifted = std::ranges::find(fingers, _swipedFinger, &Finger::index) == fingers.end();
    if (hasLifted) _swipedFinger = kNoFinger;
    for (const Finger& finger : fingers) OnFingerSet(finger);
}

void GameplayInput::OnFingerSet(const Finger& finger) {
    const bool isResting = finger.index == _swipedFinger && Clock::Now() - _swipeTime < _swipeSettings.coolDown;
    if (_isBlocked || isResting) return;

    const Vec2 way = finger.screenPosition - finger.snapshots.front().screenPosition;
    const float offVertical = glm::degrees(std::atan2(std::abs(way.x), std::abs(way.y)));
    if (offVertical >= _swipeSettings.angle) return;
    const float needed = way.y > 0 ? _swipeSettings.threshold : _swipeSettings.bigThreshold;
    if (glm::length(way) * Fingers::ScalingFactor() <= needed) return;

    _swipedFinger = finger.index;
    _swipeTime = Clock::Now();
    _viewportMovement = Vec2(0);
    _isSwipe = true;
    _swipeDirection = way;
}
