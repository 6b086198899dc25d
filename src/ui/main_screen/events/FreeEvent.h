#pragma once
#include "engine/scene/SceneObject.h"

class Feature;
class Label;
class Picture;
class Sprite;

// An event that a new player doesn't have yet.
struct UpcomingEvent {
    Link<Feature> feature;  // it knows from which level on
    Link<Sprite> icon;
    std::string name;  // a term
    FIELDS(feature, icon, name)
};

// A free place among the events: it says what comes next, and when.
class FreeEvent : public Component {
public:
    void Announce(const UpcomingEvent* event);  // null: nobody knows yet what comes here

    FIELDS(_icon, _name, _level, _levelRoot, _unknown)

private:
    Link<Picture> _icon;
    Link<Label> _name, _level;  // the level's term has the parameter LEVEL
    Link<SceneObject> _levelRoot;
    Link<Sprite> _unknown;
};
