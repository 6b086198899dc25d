#pragma once
#include <cstdint>

// Every time that the game reads: that of its frames, which can be slowed or stopped, real time, and the device's
// clock. Without a window all of them pass only as the script says.
class Clock {
public:
    static constexpr float kPhysicsStep = 0.02f;

    static float Delta() { return _delta; }  // of this frame, scaled; inside a physics step, the step's length
    static float UnscaledDelta() { return _unscaledDelta; }
    static double Now() { return _now; }  // scaled seconds since the start
    static double UnscaledNow() { return _unscaledNow; }
    static std::int64_t Frame() { return _frame; }
    // How much of the next physics step has passed since the last one, 0 to 1.
    static float ShareOfStep() { return _physicsDebt > 0 ? float(_physicsDebt / kPhysicsStep) : 0; }

    static float Scale() { return _scale; }
    static void SetScale(float scale) { _scale = scale < 0 ? 0 : scale; }

    // Real seconds since the start: they pass while the game is stopped, in the background, or the device sleeps.
    static double RealSinceStart();

    // The device's clock in Unix seconds, and how far its time zone is ahead of UTC at that moment.
    static double DeviceUtc();
    static int LocalOffset(std::int64_t utcSeconds);

    static bool IsSimulated();  // time passes only as a script says

    // --- for the frame loop, scripts and tests
    static void Reset(bool simulated, double startUtc = 0);  // 0 takes the device's own clock
    static void BeginFrame(double realSeconds);
    static bool TakePhysicsStep();  // whether one more step is due in this frame; until EndPhysics Delta is its length
    static void EndPhysics();
    static void ShiftDeviceClock(double seconds) { _deviceShift += seconds; }
    static void FixLocalOffset(int seconds);  // the same time zone offset at all times

private:
    static constexpr int kMostSteps = 5;
    static constexpr double kLongestFrame = 0.25;  // after a stall the game goes on from where it was

    static inline float _delta = 0, _unscaledDelta = 0, _frameDelta = 0, _scale = 1;
    static inline double _now = 0, _unscaledNow = 0, _physicsDebt = 0, _simulatedReal = 0, _deviceShift = 0;
    static inline std::int64_t _frame = 0;
    static inline int _stepsTaken = 0;
};
