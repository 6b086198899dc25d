/*
 * Runs timed changes on states that are used again and again. Start takes a state from Make and
 * returns a handle with its pointer and use number, which Get checks before a handle touches it.
 * Each pass of Advance moves the position of the playing states, Show turns the position into an
 * eased share for apply, and Finish or End closes what is done. Callbacks may start, kill or
 * restart tweens during the pass, so states leave the list only after all have been visited.
 */
#include "engine/animation/tweens/Tween.h"

#include <cmath>

#include "engine/base/Guard.h"

// End raises the use number, which makes older handles to the state invalid. The position runs
// through all repetitions: three of 0.5 seconds end at 1.5.
struct Tween::State {
    std::uint32_t use = 1;
    Ref<SceneObject> owner;
    std::function<void(float)> apply;
    std::function<void()> then;
    AnimationCurve ease;
    float duration = 0, delay = 0, waited = 0;
    double position = 0;  // in seconds, through all repetitions
    int times = 1;
    Repeat repeat = Repeat::Again;
    int direction = 1;
    bool isPlaying = true, isKept = false, isInRealTime = false, isOver = false;
    Swing swing = Swing::None;
    std::int64_t startFrame = 0;

    // An endless tween has an infinite total, so its position never reaches the end.
    double Total() const { return times == 0 ? std::numeric_limits<double>::infinity() : double(duration) * times; }
    void Play(int newDirection) {
        direction = newDirection;
        isPlaying = true;
        // Played again, it counts no time in this frame, just like a new one.
        startFrame = Clock::Frame();
    }
};

// What is over stays in the list until the end of the pass: its calls may still be running.
struct Tweens::List {
    // Handles point at the states, so these must keep their address while the lists grow and swap.
    std::vector<std::unique_ptr<Tween::State>> all, unused;
};

namespace {
// In seconds: summed frame times may fall just short of the end or the delay.
constexpr double kRounding = 0.00001;
}

Tweens::List& Tweens::All() {
    static List list;
    return list;
}

// --- making

Tween::State& Tweens::Make() {
    List& list = All();
    if (list.unused.empty()) {
        list.all.push_back(std::make_unique<Tween::State>());
    } else {
        list.all.push_back(std::move(list.unused.back()));
        list.unused.pop_back();
        // The number must survive the clearing. Back at 1, it could match an old handle.
        const std::uint32_t use = list.all.back()->use;
        *list.all.back() = {};
        list.all.back()->use = use;
    }
    return *list.all.back();
}

Tween Tween::Start(SceneObject& owner, float seconds, std::function<void(float)> apply) {
    static const AnimationCurve kUsual = Ease::OutQuad;
    State& state = Tweens::Make();
    state.owner = owner;
    state.duration = std::max(seconds, 0.f);
    state.apply = std::move(apply);
    state.ease = kUsual;
    state.startFrame = Clock::Frame();
    Tween tween;
    tween._state = &state;
    tween._use = state.use;
    return tween;
}

Tween Tween::MoveTo(SceneObject& object, const Vec3& position, float seconds) {
    // A plain pointer is enough: the object is the owner too, and apply isn't called once the
    // owner is gone.
    SceneObject* moved = &object;
    return To(
        object, position, seconds, [=] { return moved->Position(); }, [=](const Vec3& p) { moved->SetPosition(p); });
}

Tween Tween::LocalMoveTo(SceneObject& object, const Vec3& position, float seconds) {
    SceneObject* moved = &object;
    return To(
        object, position, seconds, [=] { return moved->LocalPosition(); },
        [=](const Vec3& p) { moved->SetLocalPosition(p); });
}

Tween Tween::MoveAlong(SceneObject& object, BezierPath path, float seconds) {
    return Start(object, seconds,
                 [moved = &object, path = std::move(path)](float share) { moved->SetPosition(path.At(share)); });
}

Tween Tween::RotateTo(SceneObject& object, const Quat& rotation, float seconds) {
    // The start is read at the first call, after any delay, and then kept for repetitions and
    // restarts.
    return Start(object, seconds, [turned = &object, rotation, from = std::optional<Quat>()](float share) mutable {
        if (!from) from = turned->Rotation();
        turned->SetRotation(glm::slerp(*from, rotation, share));
    });
}

Tween Tween::ScaleTo(SceneObject& object, const Vec3& scale, float seconds) {
    SceneObject* scaled = &object;
    return To(
        object, scale, seconds, [=] { return scaled->LocalScale(); }, [=](const Vec3& s) { scaled->SetLocalScale(s); });
}

Tween Tweens::FindSwing(const SceneObject& owner, Tween::Swing kind) {
    Tween found;
    for (const auto& tween : All().all) {
        if (tween->isOver || tween->swing != kind || tween->owner != &owner) continue;
        found._state = tween.get();
        found._use = tween->use;
    }
    return found;
}

Tween Tween::PunchScale(SceneObject& object, const Vec3& strength, float seconds, int vibrato, float elasticity) {
    // The running one keeps its own strength and length; the new arguments are ignored.
    if (const Tween running = Tweens::FindSwing(object, Swing::Punch); running.Get()) return running;
    // A whole number of half swings brings the sine back to zero at the end. Vibrato 10 over 0.5
    // seconds makes 5, and there are at least 2.
    const float swings = std::max(2.f, std::round(float(vibrato) * seconds));
    const Tween tween = Start(object, seconds, [=, scaled = &object, from = std::optional<Vec3>()](float t) mutable {
        if (!from) from = scaled->LocalScale();
        float swing = t >= 1 ? 0 : std::sin(kPi * swings * t) * (1 - t);
        // Weakens only the swings against the given strength; with elasticity 0 there are none.
        if (swing < 0) swing *= elasticity;
        scaled->SetLocalScale(*from + strength * swing);
    });
    tween._state->swing = Swing::Punch;
    // The swing has its own shape in time, which another ease would distort.
    return tween.With(Ease::Linear);
}

// --- the handle

Tween::State* Tween::Get() const {
    // The pointer of an old handle can still be read, because states are kept for reuse and not
    // freed.
    return _state && _state->use == _use && !_state->isOver && _state->owner ? _state : nullptr;
}

Tween Tween::With(AnimationCurve ease) const {
    if (State* tween = Get()) tween->ease = std::move(ease);
    return *this;
}

Tween Tween::After(float seconds) const {
    if (State* tween = Get()) tween->delay = seconds;
    return *this;
}

Tween Tween::Repeated(int times, Repeat how) const {
    if (State* tween = Get()) {
        tween->times = times;
        tween->repeat = how;
    }
    return *this;
}

Tween Tween::InRealTime() const {
    if (State* tween = Get()) tween->isInRealTime = true;
    return *this;
}

Tween Tween::Then(std::function<void()> call) const {
    State* tween = Get();
    if (!tween) return *this;
    // Each further call wraps the earlier ones, which keeps their order. If one throws, those
    // after it are skipped.
    if (!tween->then)
        tween->then = std::move(call);
    else
        tween->then = [first = std::move(tween->then), second = std::move(call)] {
            first();
            second();
        };
    return *this;
}

Tween Tween::Kept() const {
    if (State* tween = Get()) tween->isKept = true;
    return *this;
}

bool Tween::IsPlaying() const {
    const State* tween = Get();
    return tween && tween->isPlaying;
}

void Tween::Hold() const {
    if (State* tween = Get()) tween->isPlaying = false;
}

void Tween::PlayForward() const {
    State* tween = Get();
    if (!tween) return;
    if (tween->position < tween->Total())
        tween->Play(1);
    else
        tween->isPlaying = false;  // it was about to leave, and is there already
}

void Tween::PlayBackward() const {
    State* tween = Get();
    if (!tween) return;
    // During its delay a tween is still at 0, so this only stops it, and PlayForward resumes the
    // waiting.
    if (tween->position > 0)
        tween->Play(-1);
    else
        tween->isPlaying = false;  // as above
}

void Tween::Restart() const {
    State* tween = Get();
    if (!tween) return;
    tween->position = 0;
    // The delay runs again as well. Nothing is shown until it has passed.
    tween->waited = 0;
    tween->Play(1);
}

void Tween::Rewind() const {
    State* tween = Get();
    if (!tween) return;
    tween->position = 0;
    tween->waited = 0;
    tween->isPlaying = false;
    // Applies the start at once. If nothing was shown before, a tween made by To reads its start
    // value here.
    Tweens::Show(*tween);
}

void Tween::Complete() const {
    State* tween = Get();
    // An endless tween has no end to go to.
    if (!tween || tween->times == 0) return;
    tween->position = tween->Total();
    Tweens::Show(*tween);
    // Showing runs foreign code, which may have killed the tween or thrown.
    if (Get()) Tweens::Finish(*tween);
}

void Tween::Kill() const {
    State* tween = Get();
    if (!tween) return;
    // A swing is put back where it began; other tweens leave their object as it is.
    if (tween->swing != Swing::None) Guard("a tween", [&] { tween->apply(1); });
    Tweens::End(*tween);
}

// --- each frame

void Tweens::Advance() {
    List& list = All();
    // The count is taken first, so tweens started by callbacks wait for the next pass.
    for (std::size_t i = 0, count = list.all.size(); i < count; ++i) {
        Tween::State& tween = *list.all[i];
        if (!tween.isOver && !tween.owner) End(tween);
        if (!tween.isOver && tween.isPlaying) Advance(tween);
    }
    // Closes the gaps and keeps the order: of A, B and C with B over, A and C remain.
    std::size_t kept = 0;
    for (std::size_t i = 0; i < list.all.size(); ++i) {
        if (!list.all[i]->isOver) {
            if (kept != i) std::swap(list.all[kept], list.all[i]);
            ++kept;
            continue;
        }
        // Frees what the functions captured now, not when the state is used again.
        list.all[i]->apply = nullptr;
        list.all[i]->then = nullptr;
        list.unused.push_back(std::move(list.all[i]));
    }
    list.all.resize(kept);
}

// In the frame that started it no time has passed for it yet.
void Tweens::Advance(Tween::State& tween) {
    const bool isNew = tween.startFrame == Clock::Frame();
    float passed = isNew ? 0 : tween.isInRealTime ? Clock::UnscaledDelta() : Clock::Delta();
    // Only the time beyond the delay counts. With a delay of 0.1 and frames of 0.04, the third
    // reaches 0.12 and passes on 0.02. Playing backward takes no notice of the delay.
    if (tween.direction > 0 && tween.waited < tween.delay) {
        tween.waited += passed;
        if (tween.waited < tween.delay - float(kRounding)) return;
        passed = std::max(tween.waited - tween.delay, 0.f);
        tween.waited = tween.delay;
    }
    tween.position += double(passed) * tween.direction;
    if (tween.direction > 0 && tween.position >= tween.Total() - kRounding) {
        // Set to the exact total, by which Show recognises the end.
        tween.position = tween.Total();
        Show(tween);
        if (!tween.isOver) Finish(tween);
    } else if (tween.direction < 0 && tween.position <= kRounding) {
        tween.position = 0;
        tween.isPlaying = false;
        Show(tween);
        // Arriving at the start doesn't call then, but a tween that isn't kept is over.
        if (!tween.isKept) End(tween);
    } else {
        Show(tween);
    }
}

void Tweens::Show(Tween::State& tween) {
    const bool isAtEnd = tween.position >= tween.Total();
    // With 0.5 seconds a lap, position 1.2 is lap 2 and share 0.4. At the end of three laps the
    // division would give lap 3 and share 0, so the last lap and share 1 are set instead. A tween
    // without duration is at its end at once.
    double lap = tween.duration > 0 ? std::floor(tween.position / tween.duration) : 0;
    if (isAtEnd) lap = tween.times - 1;
    float share = isAtEnd ? 1 : tween.duration > 0 ? float(tween.position / tween.duration - lap) : 0;
    // Odd laps run backward, so an even number of laps ends where it began. Mirroring before the
    // ease makes the way back retrace the same curve.
    if (tween.repeat == Tween::Repeat::BackAndForth && std::fmod(lap, 2) == 1) share = 1 - share;
    try {
        tween.apply(tween.ease.Evaluate(share));
    } catch (...) {
        LogException("a tween", std::current_exception());
        // Ended so that it doesn't fail again each frame; the callers then skip Finish.
        End(tween);
    }
}

// The call may kill or restart the tween, or give it another one.
void Tweens::Finish(Tween::State& tween) {
    tween.isPlaying = false;
    // Read before End raises it, so only a kept tween that the call didn't kill gets its function
    // back below.
    const std::uint32_t use = tween.use;
    // Moved out, so that the call can give the tween another function without destroying the one
    // that is running.
    std::function<void()> then = std::exchange(tween.then, nullptr);
    if (!tween.isKept) End(tween);
    if (then) Guard("the end of a tween", then);
    if (tween.use == use && !tween.then) tween.then = std::move(then);
}

void Tweens::End(Tween::State& tween) {
    if (std::exchange(tween.isOver, true)) return;
    // The state may be reused with isOver cleared; the new number still shuts out old handles.
    ++tween.use;
}

// Handles may outlive the run, so nothing is freed.
void Tweens::Reset() {
    List& list = All();
    for (auto& tween : list.all) {
        End(*tween);
        tween->apply = nullptr;
        tween->then = nullptr;
        list.unused.push_back(std::move(tween));
    }
    list.all.clear();
}
