#pragma once
#include <GLES3/gl3.h>

#include "engine/render/Material.h"

// The graphics processor. It is woken when something is first drawn; where there is none, the game goes on without
// pictures and says so once.
class Gpu {
public:
    static bool IsReady();
    static bool SupportsInstancing() { return _isAwake; }  // every one that this game draws with does

    // Raised each time the device takes the drawing context away: names made in an earlier life mean nothing.
    static int Life() { return _life; }
    static bool Knows(unsigned name, int life) { return name && life == _life && _isAwake; }
    static void CheckLost();  // once a frame
    static void Sleep();      // the context goes; the next thing drawn wakes another

    // What it says once it is awake; until then what every phone of today has.
    static int MaxTextureSize();

    static void SetBlend(BlendMode mode);  // colours come premultiplied

    // Solid things are hidden by what is nearer. Flat ones lie before all of these, whatever was drawn last on top. As
    // long as there is nothing solid, flat ones can lie in layers over a ground: then the solid parts of all layers are
    // drawn first, and nothing else is where they hide it.
    enum class Depth { Solid, Flat, SolidLayers, Ground, Layers };
    static void SetDepth(Depth depth);
    static bool IsDepthFree() { return _isDepthFree; }  // nothing was written there since it was cleared
    static void ClearDepth(const Rect& pixels);
    static void Hide(const Rect& pixels);  // until the depth is cleared again, nothing is drawn there
    static void SetClip(const Rect* pixels);
    static Rect WholePixels(const Rect& clip);  // those that are drawn under it

    static void SetScreenTarget();  // what is drawn next lands on the window

private:
    static inline int _life = 1;
    static inline bool _isAwake = false, _hasFailed = false, _isDepthFree = false;
};
