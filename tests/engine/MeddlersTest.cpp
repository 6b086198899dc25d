/*
 * Runs a random stress test of scenes, routines, tasks, streams and timers. Play builds an engine
 * from a seed and keeps the world stocked with components; their callbacks, routines and
 * subscriptions end in Meddle, which may turn to DoSomething and change other objects in the
 * middle of a callback. Flags set by the callbacks check that these come in a legal order. Meddle
 * also adds a letter to calls, and two runs of one seed must yield the same letters.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Guard.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/streams/Timers.h"
#include "engine/tasks/Task.h"
#include "tests/ExpectedProblems.h"

// Objects that do anything to anyone, from inside every callback there is. What holds for one of them holds for the
// game.

namespace {
struct Trouble {
    int value = 0;
};

class Meddler : public Component {
public:
    static constexpr int kMost = 150;

    static inline std::vector<Ref<Meddler>> known;
    static inline std::vector<Routine> routines;
    static inline std::unique_ptr<Subject<Trouble>> stream;
    static inline TaskSource<int> source;
    static inline std::string calls;  // a letter each
    static inline int alive = 0, depth = 0;

    Meddler() { ++alive; }
    ~Meddler() override {
        EXPECT_EQ(_isUp, false);
        --alive;
    }

    FIELDS(_friend, _friends)

    void Meddle(char call) {
        calls += call;
        // One call in four goes on, to one to three actions. Actions set off further callbacks
        // that come back here, and the limit of four levels ends that recursion.
        if (depth >= 4 || Random::Range(0, 4) != 0) return;
        ++depth;
        for (int i = Random::Range(1, 4); i > 0; --i) Guard("a meddler", [this] { DoSomething(); });
        --depth;
        // depth is already restored here, so a throw leaves the shared counter balanced.
        if (Random::Range(0, 40) == 0) throw std::runtime_error("a meddler gives up");
    }

    // Null when known is empty, and also when the chosen Ref no longer has an object, so callers
    // test the result.
    static Meddler* Someone() { return known.empty() ? nullptr : known[Random::Range(0, int(known.size()))].Get(); }

    Routine Wander(Ref<Meddler> other) {
        for (int i = Random::Range(1, 6); i > 0; --i) {
            const std::int64_t frame = Clock::Frame();
            switch (Random::Range(0, 8)) {
                case 0: co_await Seconds(Random::Range(0.f, 0.1f)); break;
                case 1: co_await PhysicsStep(); break;
                case 2: co_await EndOfFrame(); break;
                // Once other is gone the condition throws, and the error comes out of this
                // co_await.
                case 3: co_await Until([other] { return other->IsLive(); }); break;
                case 4:
                    if (Meddler* next = Someone()) co_await next->Wander(this);
                    break;
                case 5:
                    if (!routines.empty()) co_await routines[Random::Range(0, int(routines.size()))];
                    break;
                case 6: co_await Think(other); break;
                default: co_await NextFrame();
            }
            // A changed frame number shows that the wait really suspended. A routine resumed after
            // that must belong to a component that is awake, not gone, and on an active object.
            if (frame != Clock::Frame()) EXPECT_TRUE(_isAwake && !IsGone() && Owner().IsActive());
            Meddle('r');
        }
    }
    Task<int> Think(Ref<Meddler> other) {
        for (int i = Random::Range(0, 3); i > 0; --i) {
            const std::int64_t frame = Clock::Frame();
            switch (Random::Range(0, 5)) {
                case 0: co_await Seconds(0.02); break;
                case 1: co_await source; break;
                case 2: co_await Think(other); break;
                case 3:
                    if (Meddler* next = Someone()) co_await next->Wander(this);
                    break;
                default: co_await NextFrame();
            }
            // Less is asked than in Wander: a task may go on while its component is switched off,
            // but not once it is gone.
            if (frame != Clock::Frame()) EXPECT_FALSE(IsGone());
            Meddle('t');
        }
        co_return 1;
    }

protected:
    void Awake() override {
        // The exchange sets the flag and returns its old value, so a second Awake fails here.
        EXPECT_FALSE(std::exchange(_isAwake, true));
        known.push_back(this);
        Meddle('a');
    }
    void OnEnable() override {
        EXPECT_TRUE(_isAwake && !_isGone);
        EXPECT_FALSE(std::exchange(_isUp, true));
        Meddle('e');
    }
    void Start() override {
        EXPECT_TRUE(_isUp);
        EXPECT_FALSE(std::exchange(_isStarted, true));
        Meddle('s');
    }
    void FixedUpdate() override { Step('f'); }
    void Update() override { Step('u'); }
    void LateUpdate() override { Step('l'); }
    void OnDisable() override {
        EXPECT_TRUE(std::exchange(_isUp, false));
        Meddle('d');
    }
    void OnDestroy() override {
        EXPECT_FALSE(std::exchange(_isGone, true));
        Meddle('x');
    }

private:
    void Step(char call) {
        EXPECT_TRUE(_isStarted && _isUp && !_isGone);
        EXPECT_TRUE(IsLive() && Owner().IsActive());
        Meddle(call);
    }

    void DoSomething() {
        Meddler* other = Someone();
        if (!other) other = this;
        SceneObject& object = other->Owner();
        switch (Random::Range(0, 26)) {
            case 0: object.Destroy(); break;
            case 1: object.DestroyNow(); break;
            case 2: object.DestroyAfter(0.05); break;
            case 3: other->Destroy(); break;
            case 4: object.SetActive(!object.IsActiveSelf()); break;
            case 5: object.SetActive(true); break;
            case 6: other->SetEnabled(!other->IsEnabled()); break;
            case 7: SetEnabled(true); break;
            case 8:
                // An object within Owner() can't become its parent, since that would close a
                // circle in the tree.
                if (!object.IsWithin(Owner()))
                    Owner().SetParent(&object, Random::Range(0, 2) ? Keep::World : Keep::Local);
                break;
            case 9: object.SetParent(nullptr); break;
            case 10: object.SetSiblingIndex(Random::Range(0, 5)); break;
            case 11: object.EndUseWithin(); break;
            case 12:
                if (alive < kMost) object.AddComponent<Meddler>();
                break;
            case 13:
            case 14:
                // The limit is tested before the copy, and a copied object may bring several
                // meddlers, so alive can pass kMost.
                if (alive < kMost) Instantiate(object, Random::Range(0, 2) ? &Owner() : nullptr);
                break;
            case 15:
                if (alive < kMost) SceneObject::Create("new", &object).AddComponent<Meddler>()._friend = this;
                break;
            case 16: routines.push_back(other->Wander(this)); break;
            case 17:
                if (!routines.empty()) routines[Random::Range(0, int(routines.size()))].Stop();
                break;
            case 18: Routines::StopAll(*other); break;
            case 19: other->Think(this); break;
            // source is replaced before the old one finishes, so a waiter that resumes inside
            // Finish and waits for source again gets the new one.
            case 20: std::exchange(source, {}).Finish(3); break;
            case 21: source = {}; break;
            case 22:
                other->_heard = stream->Subscribe([other = Ref<Meddler>(other)] {
                    if (other) other->Meddle('h');
                });
                break;
            case 23: stream->Emit(Trouble{1}); break;
            case 24:
                other->_heard = Timers::After(0.03, [other = Ref<Meddler>(other)] {
                    if (other) other->Meddle('i');
                });
                break;
            case 25: ChangeScenes(); break;
        }
    }

    static void ChangeScenes() {
        Scene& scene = *Scene::All()[Random::Range(0, int(Scene::All().size()))];
        // This may happen inside a listener, while the old stream is still in its Emit.
        if (Random::Range(0, 4) == 0) stream = std::make_unique<Subject<Trouble>>();
        // Below five scenes one is added and made active; from five on the one picked above is
        // unloaded, unless it is Kept or Templates.
        if (Scene::All().size() < 5) return Scene::SetActive(Scene::Create("another"));
        if (&scene != &Scene::Kept() && &scene != &Scene::Templates()) scene.Unload();
    }

    Link<Meddler> _friend;
    std::vector<Link<Meddler>> _friends;
    Subscription _heard;
    bool _isAwake = false, _isUp = false, _isStarted = false, _isGone = false;
};
REGISTER_COMPONENT(Meddler);

std::string Play(int seed, int frames) {
    const ExpectedProblems problems;
    Meddler::calls.clear();
    {
        // The engine lives in this inner block, so its teardown still finds the static lists and
        // the stream, and any calls made during it are part of the result.
        Engine engine({.isHeadless = true, .seed = std::uint64_t(seed) + 1});
        Meddler::stream = std::make_unique<Subject<Trouble>>();
        for (int i = 0; i < frames; ++i) {
            while (Meddler::alive < 20) SceneObject::Create("first").AddComponent<Meddler>();
            if (Meddler* anyone = Meddler::Someone()) Guard("play", [anyone] { anyone->Meddle('p'); });
            engine.Frame(0.025);
            // Gone meddlers and ended routines are dropped after each frame, so the next picks
            // start from live ones.
            std::erase_if(Meddler::known, [](const Ref<Meddler>& meddler) { return !meddler; });
            std::erase_if(Meddler::routines, [](const Routine& routine) { return !routine.IsRunning(); });
        }
    }
    Meddler::known.clear();
    Meddler::routines.clear();
    Meddler::stream.reset();
    Meddler::source = {};
    return Meddler::calls;
}
}  // namespace

TEST(MeddlersTest, NothingTheyDoBreaksTheWorldAndItHappensAgainAsBefore) {
    const char* more = std::getenv("MEDDLERS");  // how many worlds; the sanitizers find the most
    for (int seed = 0, count = more ? std::atoi(more) : 20; seed < count; ++seed) {
        const std::string calls = Play(seed, 100);
        EXPECT_EQ(Meddler::alive, 0) << "seed " << seed;
        EXPECT_EQ(Routines::Count(), 0) << "seed " << seed;
        // Guards against a world in which hardly anything happened and the other checks would pass
        // for nothing.
        EXPECT_GT(calls.size(), 200u);
        if (seed < 3) EXPECT_TRUE(calls == Play(seed, 100)) << "seed " << seed;
        if (HasFailure()) break;
    }
}
