/*
 * Opens and closes the engine's services in a fixed order, runs the stages of a frame from a
 * table, and passes on focus, pause and quit. The constructor sets options, clock and random
 * numbers before it opens the services. Frame moves the clock on and then runs the rows of kFrame
 * from top to bottom, each under its own guard, so moving a row changes what the later ones find.
 */
#include "engine/Engine.h"

#include <random>

#include "engine/animation/Animator.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/assets/Preferences.h"
#include "engine/assets/Terms.h"
#include "engine/assets/Web.h"
#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/haptics/Haptics.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavMesh.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SmoothMotion.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Interface.h"

namespace {
// Outlives the engine that set it, until the next one replaces it.
EngineOptions current;
}

const EngineOptions& Engine::Options() { return current; }

Engine::Engine(const EngineOptions& options) {
    current = options;
    Clock::Reset(options.isHeadless, options.startTime);
    Random::Seed(options.seed ? options.seed : std::random_device()());
    if (!options.eventLog.empty()) Log::OpenEventLog(options.eventLog);
    // The preferences live in this folder, so the files open before them and close after them.
    Files::Open(options.data);
    Preferences::Open();
    Assets::Open(options.assets);
    Physics::Open();
    Terms::Open();
    Audio::Open();
    Haptics::Open();
}

Engine::~Engine() {
    // The world goes first, so that whatever its objects do on their way out still finds the
    // services open.
    World::Reset();
    NavMesh::Close();
    Haptics::Close();
    Audio::Close();
    Tweens::Reset();
    Interface::Reset();
    Input::Reset();
    Physics::Close();
    Renderer::Reset();
    Assets::Close();
    Preferences::Close();
    Web::Close();
    Routines::Reset();
    Timers::Reset();
    Broker::Reset();
    Files::Close();
    Log::CloseEventLog();
}

namespace {
void StepPhysics() {
    // A frame may hold no step or several. The game's fixed update comes before the step, so what
    // it changes counts in that same step.
    while (Clock::TakePhysicsStep()) {
        World::FixedUpdate();
        Guard("a physics step", Physics::Step);
        Routines::RunPhysicsStep();
    }
    Clock::EndPhysics();
}

void Draw() {
    // Needs its name: it has to last until the frame is drawn, and a nameless temporary would end
    // on this line.
    const SmoothMotion smooth;
    TrailRenderer::AdvanceAll();
    ParticleSystem::AdvanceAll();
    Renderer::DrawFrame();
}

struct Stage {
    const char* name;
    void (*run)();
};
// New objects start before the updates, the layout follows the late updates and precedes drawing,
// and destroyed objects are freed last, after every other stage has run.
constexpr Stage kFrame[] = {
    {"physics", StepPhysics},
    {"input", Input::Sample},
    {"touches", EventSystem::HandleTouches},
    {"navigation", NavMesh::BeginFrame},
    {"starting", World::StartNew},
    {"updates", World::Update},
    {"downloads", Web::Poll},
    {"timers", Timers::RunDue},
    {"routines", Routines::RunFrame},
    {"tweens", Tweens::Advance},
    {"animators", Animator::AdvanceAll},
    {"late updates", World::LateUpdate},
    {"the layout", Interface::Layout},
    {"sound", Audio::Update},
    {"drawing", Draw},
    {"end-of-frame timers", Timers::RunEndOfFrame},
    {"end-of-frame routines", Routines::RunEndOfFrame},
    {"freeing", World::FreeDestroyed},
};
}  // namespace

// An error that nobody caught ends its stage; the frame goes on.
void Engine::Frame(double realSeconds) {
    Clock::BeginFrame(realSeconds);
    for (const Stage& stage : kFrame) Guard(stage.name, stage.run);
}

void Engine::TellFocus(bool hasFocus) {
    // Repeated news is dropped, so TellQuit after a lost focus doesn't announce the loss twice.
    if (std::exchange(_hasFocus, hasFocus) == hasFocus) return;
    if (!hasFocus) Input::CancelAll();
    World::TellFocus(hasFocus);
}
void Engine::TellPause(bool isPaused) {
    World::TellPause(isPaused);
    Audio::TellPause(isPaused);
    // Comes after the world was told, so that what it stored on hearing of the pause is written
    // too.
    if (isPaused) Preferences::Flush();  // no frame may follow
}
void Engine::TellQuit() {
    TellFocus(false);
    World::TellQuit();
}
