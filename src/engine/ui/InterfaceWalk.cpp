#include "engine/ui/InterfaceWalk.h"

#include "engine/ui/Canvas.h"

// What it calls may show or hide other objects, so it walks by index.
void InterfaceWalk::Visit(SceneObject& object, const Vec2& parentSize, const Vec2& parentPivot,
                          Surroundings surroundings, bool isShown) {
    Vec2 size(0), pivot(0.5f);
    const std::size_t start = _parts.size();
    CollectParts(object);
    if (RectTransform* area = object.GetComponent<RectTransform>()) {
        for (std::size_t i = start; i < _parts.size(); ++i) _parts[i]->Arrange();
        size = area->PlaceIn(object.Parent(), parentSize, parentPivot);
        pivot = area->pivot;
    }
    isShown = isShown && object.IsActive() && EnterCanvas(object, surroundings);
    if (isShown) List(start, {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}, surroundings);
    _parts.resize(start);

    if (!isShown && !_alsoHidden) return;
    for (std::size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Children()[i];
        if (_alsoHidden || child.IsActiveSelf()) Visit(child, size, pivot, surroundings, isShown);
    }
}

// What gives the object its size comes before what places its children in it.
void InterfaceWalk::CollectParts(const SceneObject& object) {
    const auto start = std::ptrdiff_t(_parts.size());
    for (Component* component : object.Components()) {
        auto* part = dynamic_cast<InterfacePart*>(component);
        if (!part || !part->IsEnabled()) continue;
        _parts.insert(part->GivesSize() ? _parts.begin() + start : _parts.end(), part);
    }
}

// False when a switched-off canvas hides the object.
bool InterfaceWalk::EnterCanvas(SceneObject& object, Surroundings& surroundings) {
    // Sparks and balls on a canvas are seen by the camera that shows it.
    if (surroundings.canvas && object.Layer() == 0) object.SetLayer(surroundings.canvas->Owner().Layer());
    Canvas* canvas = object.GetComponent<Canvas>();
    if (!canvas) return true;
    surroundings.canvasTakesTouches = canvas->takesTouches;
    if (!surroundings.canvas || canvas->overridesSorting) {
        if (surroundings.canvas) object.SetLayer(surroundings.canvas->Owner().Layer());
        surroundings.canvas = canvas;
        surroundings.clip = -1;
    }
    return canvas->IsLive();
}

void InterfaceWalk::List(std::size_t start, const Rect& rect, Surroundings& surroundings) {
    for (std::size_t i = start; i < _parts.size(); ++i)
        if (_parts[i]->IsLive()) _parts[i]->Surround(surroundings);
    for (std::size_t i = start; i < _parts.size(); ++i)
        if (_parts[i]->IsLive() && _parts[i]->IsListed()) surroundings.canvas->Add(*_parts[i], rect, surroundings);
}
