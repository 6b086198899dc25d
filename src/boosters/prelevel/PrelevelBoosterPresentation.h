#pragma once
#include "ui/screens/UiScreen.h"

class Picture;
class SimplifiedBezierPathProjectile;
class Sprite;

// Where one icon stands before it flies.
class PrelevelBoosterPresentationSlot : public Component {
public:
    Picture& Icon() const { return *_icon; }

    FIELDS(_icon)

private:
    Link<Picture> _icon;
};

struct PrelevelBoosterSlotInfo {
    ::Sprite* Sprite = nullptr;
    std::function<void()> Callback;  // when it arrives
};

// Shows the power-ups that were taken along, side by side, and lets them fly into the launcher one after the other.
class PrelevelBoosterPresentation : public UiScreen {
public:
    using Callback = std::function<void()>;
    using SlotInfo = PrelevelBoosterSlotInfo;

    void Init(std::vector<SlotInfo> slotInfos, const Vec3& targetPosition, Callback animationEndCallback);

    FIELDS_OF(UiScreen, _slots, _projectile, _flyingTime)
    METHODS(Slot1ToPipe, Slot2ToPipe, Slot3ToPipe, Slot4ToPipe)

private:
    // Called by its animation.
    void Slot1ToPipe() { AnimateToPipe(0); }
    void Slot2ToPipe() { AnimateToPipe(1); }
    void Slot3ToPipe() { AnimateToPipe(2); }
    void Slot4ToPipe() { AnimateToPipe(3); }

    void AnimateToPipe(std::size_t slot);
    void OnBoosterArrive();

    std::vector<Link<PrelevelBoosterPresentationSlot>> _slots;
    Link<SimplifiedBezierPathProjectile> _projectile;
    float _flyingTime = 0.5f;
    std::size_t _notifyCount = 0;  // of those that have arrived
    std::vector<SlotInfo> _slotInfos;
    Vec3 _targetPosition{0};
    Callback _animationEndCallback;
};
