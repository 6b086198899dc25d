#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Reactive.h"
#include "engine/tasks/Routine.h"

class CharacterAnimationController;
class CharacterSettings;
class IDestinationSource;
class NavAgent;
class Sprite;

// One of the little people of the city. He waits, walks to where his source sends him, and waits again. He also
// appears, greets others, flies into his new house, and is glad to be rescued.
class Character : public Component {
public:
    enum class CharacterState { Idle, Walking, Animate, Spawn, Waiting };
    using Source = std::shared_ptr<IDestinationSource>;
    using Callback = std::function<void()>;

    void Init(Source source, bool animated, bool isInTownhall, const Vec3& spawnOffset, float gridSize);
    CharacterState State() const { return _state.Get(); }

    // --- what he does. Each ends what he did before.
    void SetDestination(Source source, float moveTime, Callback nextMoveDone);
    void PlayHouseAnimation(const Vec3& pos, Callback callback);  // and is gone: he lives there now
    void AnimateHappyWalk(Source newSource, float moveTime);      // cheers so long before he runs
    bool CanGreet() const;
    void Greet(const Character& other);  // and then goes on

    bool IsVisible(const Vec3& cameraCenter, float limit) const;  // the limit is that of the squared distance

    // --- his bubble
    bool CanShowEmoji = false;
    bool ShowEmoji = false;  // he has one now
    std::string BubbleText;  // when there is no picture for it
    void SetBubbleDelegate(std::function<Sprite*()> bubble) { _bubbleDelegate = std::move(bubble); }  // none: his own
    Sprite* BubbleImage() const { return _bubbleDelegate ? _bubbleDelegate() : GetBubbleImage(); }
    Sprite* GetBubbleImage() const;

    FIELDS(animationController, settings, spawnFx, _goingToSkyAnimTime, _goingToBuildingAnimTime,
           _delayBetweenSkyNBuilding)

protected:
    void Awake() override;
    void OnDisable() override;
    void Update() override;

    virtual void WalkAnimation();

    Link<CharacterAnimationController> animationController;
    Link<CharacterSettings> settings;

private:
    // How far from a wanted point he may stand.
    static constexpr float kMaxDistanceSamplePositionTownHall = 0.15f, kMaxDistanceSamplePositionCity = 5;

    void OnStateChanged(CharacterState state);
    void ShowModel(bool show);
    void BeginAnew();  // whatever he was about is over

    // --- coming
    std::optional<Vec3> GroundNear(const Vec3& point) const;
    bool StandOnGround();
    Routine FindPlaceAtTownhall(bool animated);
    Routine Appear();

    // --- walking
    void WaitForNextMove();
    void SetOff();
    bool HasArrived() const;
    void Arrive();
    float DrawDelay() const;

    // --- moments
    Routine FlyIntoHouse(Vec3 house, Callback callback);
    Routine CheerAndRun(Source newSource, float moveTime);

    Link<SceneObject> spawnFx;
    float _goingToSkyAnimTime = 1, _goingToBuildingAnimTime = 1, _delayBetweenSkyNBuilding = 1;

    Reactive<CharacterState> _state;
    Subscription _stateChanges;
    NavAgent* _agent = nullptr;
    Source _source;
    Vec3 _spawnOffset{0};
    float _gridSize = 0, _nextMoveTime = 0;
    bool _isSettingOff = false;  // his way is being looked for
    double _nextLook = 0;        // for it
    double _wavesUntil = 0, _nextGreeting = 0;
    CharacterState _beforeWaving{};
    bool _isInTownhall = false;
    Callback _nextMoveDone;
    std::function<Sprite*()> _bubbleDelegate;
    Routine _course, _placing;  // what he is about, and how he comes to stand somewhere
};
