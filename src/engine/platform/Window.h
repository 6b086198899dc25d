#pragma once
#include <string>

#include "engine/base/Math.h"
#include "engine/streams/Subject.h"

struct Image;

// The window or the phone's screen.
class Window {
public:
    static bool Open(const std::string& title,
                     const Vec2Int& size);  // false, with the reason in the log, without a display
    static void ShowProblem(const std::string& title, const std::string& text);  // needs no graphics driver
    static void Close();
    static bool IsOpen();
    static void SetIcon(const Image& icon);

    static Subject<>& OnLowMemory();          // raised by the device; where there is no such notice, by tests
    static void Show();                       // puts what was drawn on the screen; waits for it
    static double FramePeriod();              // seconds between two pictures of the game
    static void SetFrameRate(int perSecond);  // a faster screen shows each picture several times
    static void TellScreen();                 // tells Input its size and learns its pace: again after a change

    static std::string DeviceLanguage();  // "fr"; empty where the device doesn't say

    // --- phones with a key that leads back; Input knows it as "Escape"
    static bool HasBackKey() { return _hasBackKey; }
    static void SetHasBackKey(bool hasBackKey) { _hasBackKey = hasBackKey; }  // by tests and scripts
    static void StepBack();  // into the background, as for the home key

    // --- for the graphics processor
    static bool MakeContext();  // hidden if no window is open; false where nothing can draw
    static void LoseContext();
    static Vec2Int PixelSize();
    static int Samples();             // a pixel, as it was opened
    static bool IsDrawnInSoftware();  // the machine has no graphics processor

private:
#ifdef __ANDROID__
    static inline bool _hasBackKey = true;
#else
    static inline bool _hasBackKey = false;
#endif
};
