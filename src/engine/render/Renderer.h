#pragma once
#include <filesystem>

#include "engine/render/Image.h"

// Draws the whole frame: every live camera by its depth, each with all that it sees.
class Renderer {
public:
    static void DrawFrame();  // for Window::Show to put on the screen; without a window it does nothing

    // The frame as it stands, also without a window. False, with the reason in the log, when there is nothing to draw
    // with or the file can't be written.
    static bool Picture(const std::filesystem::path& file);
    static Image Capture();  // blank without a graphics processor

    // How often each pixel is looked at, so that the edges of shapes are smooth; 0 leaves them rough.
    static int Samples();
    static void SetSamples(int samples);

    static void Reset();  // at the end of a run
};
