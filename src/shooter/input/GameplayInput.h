#pragma once
#include "shooter/input/Fingers.h"

// Turns the player's fingers and keys into what the launcher is asked to do: slide, shoot, swipe.
class GameplayInput {
public:
    bool UpdateInput();  // once a frame while the level is played; whether the player does anything
    Vec2 ConsumeMovement() { return std::exchange(_viewportMovement, Vec2(0)); }  // in shares of the screen
    bool ConsumeShoot() { return std::exchange(_shoot, false); }
    Vec2 ConsumeSwipe();

    bool IsSwipe() const { return _isSwipe; }
    bool ButtonDownPressed() const { return _buttonDownPressed; }
    bool IsBlocked() const { return _isBlocked; }
    void SetIsBlocked(bool isBlocked) {
        _isBlocked = isBlocked;
        _inputMoving = false;  // a finger that went on moving meanwhile doesn't make the launcher leap
    }
    void AddFakeInput() { _shoot = true; }  // as if the player had asked for a shot just now

    static bool IsOnTheEdge(const Vec2& screenPosition);
    static Vec2 TransformFromScreenToViewport(const Vec2& screen) { return screen / Input::ScreenSize(); }

private:
    bool UpdateKeyboard();
    bool UpdateTouch();
    const Touch* FindFollowedTouch();
    void UpdateSwipe();
    void OnFingerSet(const Finger& finger);

    Vec2 _viewportMovement{0};
    bool _shoot = false;
    bool _buttonDownPressed = false;  // a press that began on the board is still down
    bool _inputMoving = false;        // and has moved
    bool _isSwipe = false;
    Vec2 _lastMousePos{0}, _swipeDirection{0};
    bool _isBlocked = false;
    static constexpr int kNoFinger = -1;
    int _finger = kNoFinger;  // the one that is followed
    bool _hasLifted = false;  // one that was followed, while others stay down
    int _swipedFinger = kNoFinger;
    double _swipeTime = 0;

    Fingers _fingers;
    SwipeSettings _swipeSettings;
};
