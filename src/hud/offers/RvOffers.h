#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class Picture;
class SimplifiedBezierPathProjectile;
class Sprite;
enum class PreLevelBoosterType;
namespace UiPackage {
class RvButton;
}

// Offers help in the middle of a level for watching a video. What it promised comes once for each time that it is
// shown, also when it is hidden before that.
class RvOffer : public Component {
public:
    using Call = std::function<void()>;
    using VideoCall = std::function<void(bool isCompleted)>;  // play waits from a completed one until its help is there

    void Deinit();
    void UpdateShowHand(bool showHand) { _showHand = showHand; }  // that points at it
    void Show(bool isShown);

    FIELDS(_offer, _handObj, _rvButton)

protected:
    void Init(VideoCall onRVStarted);
    virtual Routine Help() = 0;

private:
    void OnVideoCompleted();
    void OnVideoCancelled();

    Link<SceneObject> _offer, _handObj;
    Link<UiPackage::RvButton> _rvButton;
    VideoCall _onRVStarted;
    Routine _help;
    bool _showHand = false;
    bool _alreadyClicked = false;
};

// A power-up for the launcher: shown in a bubble, then it flies there.
class RvShooterUi : public RvOffer {
public:
    void Init(Sprite* powerupSprite, PreLevelBoosterType type, std::function<Vec3()> destination,
              std::function<void(PreLevelBoosterType)> onRVShooterUi, VideoCall onRVStarted);

    FIELDS_OF(RvOffer, _powerupIcon, _boosterSlot, _slotIcon, _projectile, _flyingTime)

protected:
    Routine Help() override;

private:
    Link<Picture> _powerupIcon, _slotIcon;
    Link<SceneObject> _boosterSlot;  // shows what was won
    Link<SimplifiedBezierPathProjectile> _projectile;
    float _flyingTime = 0.5f;
    PreLevelBoosterType _boosterType{};
    std::function<Vec3()> _destination;  // the loaded ball, which may be moving
    std::function<void(PreLevelBoosterType)> _onRVShooterUi;
};

// The orb, filled at once.
class RvOrbUi : public RvOffer {
public:
    void Init(Call onRVOrbUi, VideoCall onRVStarted);

    FIELDS_OF(RvOffer)

protected:
    Routine Help() override;

private:
    Call _onRVOrbUi;
};
