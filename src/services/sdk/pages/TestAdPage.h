#pragma once
#include "engine/scene/SceneObject.h"

class Label;

// Covers the screen while a test ad runs, and counts its seconds down.
class TestAdPage : public Component {
public:
    static Ref<SceneObject> Show(const std::string& placement, double seconds);

    FIELDS(_placement, _countdown)

protected:
    void Update() override;

private:
    Link<Label> _placement, _countdown;
    double _end = 0;
};
