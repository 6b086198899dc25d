#pragma once

// What the frame as it stands asks of the graphics processor: figures that are the same on every machine. A window must
// be open.
struct FrameWork {
    int drawCalls = 0;
    double drawsPerPixel = 0;

    static FrameWork Count();
    static inline bool isDrawn = true;  // or else draw calls end before the driver
};
