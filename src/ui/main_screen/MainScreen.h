#pragma once
#include "engine/scene/SceneObject.h"

class Label;

// Stands over the city between levels. Its button leads into the next one.
class MainScreen : public Component {
public:
    void OnPlayButton();

    FIELDS(_levelLabel)
    METHODS(OnPlayButton)

protected:
    void Start() override;

private:
    Link<Label> _levelLabel;
};
