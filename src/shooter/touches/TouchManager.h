#pragma once
#include <array>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "shooter/touches/TouchInfo.h"

namespace Touches {

// Tells of touches and swipes anywhere outside the interface: to the city's camera, the builder, the boosters. On a
// desktop the arrow keys swipe too, and Control adds a second finger opposite the first, to pinch with.
class TouchManager : public Component {
public:
    static constexpr int MaxTouches = 10;

    static inline Subject<TouchInfo> TouchBeganEvent, TouchEndedEvent, TouchMoveEvent, TouchHoldEvent;
    static inline Subject<> TouchTapEvent, MoveUpEvent, MoveRightEvent, MoveDownEvent, MoveLeftEvent;

    static int TouchCount() { return MaxTouches; }
    static void Clean();                                               // forgets all fingers
    static bool IsPointerUsed(int finger);                             // by the interface
    static void AddFakeMouseTouch(const Vec2& inputPosition, int id);  // mirrored through the middle of the screen

    FIELDS(touchStationaryDelta)

protected:
    void Awake() override { TouchInfo::StationaryDelta = touchStationaryDelta; }
    void LateUpdate() override;

private:
    static constexpr int kMirrored = 1;  // the slot of the second finger that Control adds

    static void Process(int finger, TouchPhase phase, const Vec2& position);
    static void Begin(int finger, const Vec2& position);
    static void Move(TouchInfo info);
    static void Hold(TouchInfo info);
    static void End(TouchInfo info);
    static void ProcessKeyboard();
    static void RaiseGesture(TouchInfo::TouchMoveDirection direction);
    static Vec2 Mirrored(const Vec2& position) { return Input::ScreenSize() - position; }

    float touchStationaryDelta = 0;
    static inline std::array<std::optional<TouchInfo>, MaxTouches> touchCache;  // by finger
    static inline bool _isMirroring = false;
};

}  // namespace Touches
