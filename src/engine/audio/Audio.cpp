#include "engine/audio/Audio.h"

#include "engine/assets/Assets.h"
#include "engine/audio/Music.h"
#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
struct AudioState {
    std::unique_ptr<SoundStore> store;
    std::map<std::string, SoundInstance, std::less<>> instances;
    double pausedAt = 0, lostTime = 0;  // while all were paused
    bool isPaused = false, isInBackground = false;
    float volumes[2] = {1, 1};
};
AudioState state;

void ApplyBus(AudioBus bus) { Speakers::SetBusVolume(bus, state.volumes[int(bus)]); }

void ApplyPause() {
    Speakers::SetBusPaused(AudioBus::Effects, state.isPaused || state.isInBackground);
    Speakers::SetBusPaused(AudioBus::Music, state.isInBackground);
}

void MakeAll(const SoundBank& bank) {
    if (!Speakers::IsOpen()) return;
    for (const std::string& name : bank.Sounds())
        if (Sound* sound = Audio::Store().Find(name)) Audio::Store().Make(*sound, false);
}
}  // namespace

void Audio::Play(std::string_view name) {
    Sound* sound = Store().Find(name);
    if (!sound || !sound->Begins(Clock::UnscaledNow())) return;
    Log::Event("sound", name);
    if (!Speakers::IsOpen()) return;
    const float pitch = sound->NextPitch(Clock::UnscaledNow());
    Speakers::Play(*sound, {.volume = sound->Volume(), .pitch = pitch});
}

SoundInstance* Audio::Instance(std::string_view name) {
    const auto known = state.instances.find(name);
    if (known != state.instances.end()) return &known->second;
    Sound* sound = Store().Find(name);
    return sound ? &state.instances.try_emplace(std::string(name), *sound).first->second : nullptr;
}

void Audio::PauseAll() {
    if (!std::exchange(state.isPaused, true)) state.pausedAt = Clock::UnscaledNow();
    ApplyPause();
}

void Audio::ResumeAll() {
    if (std::exchange(state.isPaused, false)) state.lostTime += Clock::UnscaledNow() - state.pausedAt;
    ApplyPause();
}

std::vector<SoundBank*> Audio::Banks() { return Assets::GetAll<SoundBank>("sounds"); }

void Audio::Register(SoundBank& bank) {
    bank._isRegistered = true;
    MakeAll(bank);
}

void Audio::Deregister(SoundBank& bank) {
    if (std::exchange(bank._isRegistered, false)) Forget(bank);
}

void Audio::Forget(const SoundBank& bank) {
    for (const std::string& name : bank.Sounds())
        if (Sound* sound = Store().Find(name)) Store().Forget(*sound);
}

void Audio::SetVolume(AudioBus bus, float volume) {
    state.volumes[int(bus)] = volume;
    ApplyBus(bus);
}

void Audio::Open() {
    Close();
    if (Clock::IsSimulated() || !Speakers::Open()) return;
    for (const SoundBank* bank : Banks()) MakeAll(*bank);
}

void Audio::Close() {
    Music::Reset();
    Speakers::Close();
    state = {};
}

void Audio::Update() {
    Music::Update();
    if (Speakers::IsOpen()) Speakers::Update(Store());
}

void Audio::TellPause(bool isPaused) {
    state.isInBackground = isPaused;
    ApplyPause();
}

SoundStore& Audio::Store() {
    if (!state.store) state.store = std::make_unique<SoundStore>();
    return *state.store;
}

double Audio::Now() { return (state.isPaused ? state.pausedAt : Clock::UnscaledNow()) - state.lostTime; }
