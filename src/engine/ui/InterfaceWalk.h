#pragma once
#include "engine/ui/InterfacePart.h"

// Goes down a tree of the interface once: arranges, places, and lists what is visible with its canvas.
class InterfaceWalk {
public:
    explicit InterfaceWalk(bool alsoHidden) : _alsoHidden(alsoHidden) {}

    void Visit(SceneObject& object, const Vec2& parentSize, const Vec2& parentPivot, Surroundings surroundings,
               bool isShown);

private:
    static void CollectParts(const SceneObject& object);
    static bool EnterCanvas(SceneObject& object, Surroundings& surroundings);
    static void List(std::size_t start, const Rect& rect, Surroundings& surroundings);

    bool _alsoHidden;
    static inline std::vector<InterfacePart*>
        _parts;  // of the object being visited; visits inside one use what lies behind
};
