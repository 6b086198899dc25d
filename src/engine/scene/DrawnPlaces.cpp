#include "engine/scene/DrawnPlaces.h"

void DrawnPlaces::Put(SceneObject& object, const Vec3& localPosition, const Quat& localRotation) {
    Keep(object);
    object._localPosition = localPosition;
    object._localRotation = localRotation;
}

// Its moves get a number that no move ever had, so that whatever is remembered by it counts for this drawing alone.
void DrawnPlaces::Keep(SceneObject& object) {
    constexpr std::uint32_t kDrawn = 1u << 31;
    _kept.push_back({&object, object._localPosition, object._localRotation, object._localToWorld, object._moves,
                     object._isPlaceKnown});
    object._isPlaceKnown = false;
    object._moves = kDrawn | _drawing;
    for (SceneObject* child : object._children) Keep(*child);
}

// In reverse, should one have been put within another.
void DrawnPlaces::PutBack() {
    for (std::size_t i = _kept.size(); i-- > 0;) {
        const Kept& kept = _kept[i];
        kept.object->_localPosition = kept.localPosition;
        kept.object->_localRotation = kept.localRotation;
        kept.object->_localToWorld = kept.localToWorld;
        kept.object->_moves = kept.moves;
        kept.object->_isPlaceKnown = kept.isPlaceKnown;
    }
    _kept.clear();
    ++_drawing;
}
