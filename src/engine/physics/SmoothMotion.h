#pragma once

// The physics steps 50 times a second, the screen shows more pictures than that. While one of these lives, what the
// last step moved stands on the way between its last two places, so that it is drawn in even motion. Only what draws
// may run meanwhile.
class SmoothMotion {
public:
    SmoothMotion();
    ~SmoothMotion();
    SmoothMotion(const SmoothMotion&) = delete;
    SmoothMotion& operator=(const SmoothMotion&) = delete;

private:
    static inline int _depth = 0;  // one inside another changes nothing
};
