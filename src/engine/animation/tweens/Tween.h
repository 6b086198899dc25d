#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/animation/tweens/BezierPath.h"
#include "engine/scene/SceneObject.h"

// A change that code starts and that then goes on by itself until it is done or its object is gone:
//     Tween::ScaleTo(card, Vec3(1.1f), 0.3f).With(Ease::OutBack).After(0.1f).Then([this] { ShowPrice(); });
// It starts from what it finds when its time has come. This is a handle to it; once it is over the calls do nothing.
class [[maybe_unused]] Tween {
public:
    enum class Repeat { Again, BackAndForth };

    static Tween MoveTo(SceneObject& object, const Vec3& position, float seconds);  // in the world
    static Tween LocalMoveTo(SceneObject& object, const Vec3& position, float seconds);
    static Tween MoveAlong(SceneObject& object, BezierPath path, float seconds);  // in the world
    static Tween RotateTo(SceneObject& object, const Quat& rotation, float seconds);
    static Tween ScaleTo(SceneObject& object, const Vec3& scale, float seconds);

    // These swing about where the object is, to and fro with vibrato half swings a second, and end exactly there, also
    // when killed. While one runs no second one starts, and the answer is the one that runs.
    static Tween PunchScale(SceneObject& object, const Vec3& strength, float seconds, int vibrato = 10,
                            float elasticity = 1);

    // Anything else: a colour, an opacity, a counter.
    template <class T, class Set>
    static Tween Between(SceneObject& owner, T from, T to, float seconds, Set set) {
        return Start(owner, seconds, [=](float share) mutable { set(LerpUnclamped(from, to, share)); });
    }
    template <class T, class Get, class Set>
    static Tween To(SceneObject& owner, T to, float seconds, Get get, Set set) {
        return Start(owner, seconds, [=, from = std::optional<T>()](float share) mutable {
            if (!from) from = get();
            set(LerpUnclamped(*from, to, share));
        });
    }
    // Called each frame with the eased share, 0 at the start and 1 at the end.
    static Tween Start(SceneObject& owner, float seconds, std::function<void(float share)> apply);

    // --- how it goes; said right after it is made
    Tween With(AnimationCurve ease) const;  // or an Ease; OutQuad without
    Tween After(float seconds) const;
    Tween Repeated(int times, Repeat how = Repeat::Again) const;  // 0 for ever
    Tween InRealTime() const;                                     // not slowed or stopped with the game
    Tween Then(std::function<void()> call) const;                 // at its end; several are called in their order
    Tween Kept() const;  // stays at hand after its end, to be played again, until it is killed or its object is gone

    // --- while it lasts
    bool IsAlive() const { return Get() != nullptr; }
    bool IsPlaying() const;
    void Hold() const;          // stays where it is
    void PlayForward() const;   // from where it stands
    void PlayBackward() const;  // from where it stands; its arrival at the start isn't its end
    void Restart() const;
    void Rewind() const;    // back to the start, and waits
    void Complete() const;  // goes to its end at once and says so
    void Kill() const;      // says nothing

private:
    friend class Tweens;
    struct State;
    enum class Swing { None, Punch };  // such a tween ends where it began
    State* Get() const;

    State* _state = nullptr;
    std::uint32_t _use = 0;
};

// All that run, in the order in which they started.
class Tweens {
public:
    // --- for the frame loop
    static void Advance();
    static void Reset();

private:
    friend class Tween;
    struct List;
    static List& All();
    static Tween::State& Make();
    static void Advance(Tween::State& tween);
    static void Show(Tween::State& tween);
    static void Finish(Tween::State& tween);
    static void End(Tween::State& tween);
    static Tween FindSwing(const SceneObject& owner, Tween::Swing kind);
};
