#pragma once
#include "engine/scene/SceneObject.h"

class Picture;
class ResourceUi;

// Gives rewards away again and again: some burst out and fly to a counter, others are collected by whoever takes them.
class RewardsSample : public Component {
public:
    FIELDS(_resource, _counter, _icons)

protected:
    void OnEnable() override { _due = 0; }
    void Update() override;

private:
    Link<ResourceUi> _resource;
    Link<SceneObject> _counter;
    std::vector<Link<Picture>> _icons;
    double _due = 0;
};
