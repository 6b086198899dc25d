#include "boosters/prelevel/PrelevelBoosterPresentation.h"

#include "engine/animation/AwaitedEvents.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PrelevelBoosterPresentationSlot);
REGISTER_COMPONENT(PrelevelBoosterPresentation);
AWAITS_EVENTS(PrelevelBoosterPresentation, "Slot1ToPipe", "Slot2ToPipe", "Slot3ToPipe", "Slot4ToPipe");

void PrelevelBoosterPresentation::Init(std::vector<SlotInfo> slotInfos, const Vec3& targetPosition,
                                       Callback animationEndCallback) {
    _slotInfos = std::move(slotInfos);
    _targetPosition = targetPosition;
    _animationEndCallback = std::move(animationEndCallback);
    _notifyCount = 0;
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const bool isUsed = i < _slotInfos.size();
        _slots[i]->Owner().SetActive(isUsed);
        if (isUsed) _slots[i]->Icon().sprite = _slotInfos[i].Sprite;
    }
}

void PrelevelBoosterPresentation::AnimateToPipe(std::size_t slot) {
    if (slot >= _slots.size() || !_slots[slot]->Owner().IsActive()) return;
    Picture& icon = _slots[slot]->Icon();
    auto& flying = Instantiate(*_projectile, &Owner());
    flying.Owner().SetPosition(icon.Owner().Position());
    if (auto* picture = flying.Owner().GetComponent<Picture>()) picture->sprite = icon.sprite;
    icon.Owner().SetActive(false);
    SoundsSystem::Play("bonus_launch");
    flying.GoToDestination(
        _targetPosition,
        [this, flown = Ref(flying.Owner())] {
            if (flown) flown->Destroy();
            OnBoosterArrive();
        },
        _flyingTime);
}

void PrelevelBoosterPresentation::OnBoosterArrive() {
    if (const Callback& onArrival = _slotInfos[_notifyCount].Callback) onArrival();
    if (++_notifyCount == _slotInfos.size() && _animationEndCallback) _animationEndCallback();
}
