#include "engine/audio/Speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
constexpr int kChannels = 32;
constexpr double kLatest = 0.15;   // seconds; an effect that comes later than this is better not heard
constexpr double kClosest = 0.03;  // two plays of one sound nearer than this are heard as one

// One sound on its way to the ear. Its place in the list is its channel of the mixer.
struct Channel {
    Speakers::Id id = 0;  // none while it is free
    Sound* sound = nullptr;
    Voice voice;
    double askedAt = 0;
    bool isHeard = false, isPaused = false;
    std::shared_ptr<const Samples> samples;  // held while they are played
    Samples bent;                            // the same at another pitch
    Mix_Chunk chunk{};
};

struct Output {
    std::array<Channel, kChannels> channels;
    float volumes[2] = {1, 1};
    bool paused[2] = {false, false};
    Speakers::Id plays = 0;
};
std::unique_ptr<Output> output;

Channel* Find(Speakers::Id id) {
    if (!output || !id) return nullptr;
    for (Channel& channel : output->channels)
        if (channel.id == id) return &channel;
    return nullptr;
}

int NumberOf(const Channel& channel) { return int(&channel - output->channels.data()); }

void Free(Channel& channel) {
    if (channel.isHeard) Mix_HaltChannel(NumberOf(channel));
    channel.id = 0;
    channel.isHeard = false;
    channel.samples = nullptr;
}

void ApplyVolume(const Channel& channel) {
    const float volume = channel.voice.volume * output->volumes[int(channel.voice.bus)];
    Mix_Volume(NumberOf(channel), int(std::lround(Clamp01(volume) * MIX_MAX_VOLUME)));
}

void ApplyPause(const Channel& channel) {
    if (!channel.isHeard) return;
    const bool isPaused = channel.isPaused || output->paused[int(channel.voice.bus)];
    isPaused ? Mix_Pause(NumberOf(channel)) : Mix_Resume(NumberOf(channel));
}

void Bend(const Samples& from, float pitch, Samples& to) {
    const std::size_t moments = from.size() / 2;
    to.resize(std::size_t(float(moments) / pitch) * 2);
    for (std::size_t i = 0; i < to.size() / 2; ++i) {
        const double at = double(i) * pitch;
        const std::size_t before = std::min(std::size_t(at), moments - 1), after = std::min(before + 1, moments - 1);
        const float share = float(at - double(before));
        for (std::size_t side = 0; side < 2; ++side)
            to[i * 2 + side] = std::int16_t(Lerp(float(from[before * 2 + side]), float(from[after * 2 + side]), share));
    }
}

void Begin(Channel& channel) {
    channel.samples = channel.sound->Heard();
    const bool isBent = std::abs(channel.voice.pitch - 1) > 0.001f && !channel.samples->empty();
    if (isBent) Bend(*channel.samples, channel.voice.pitch, channel.bent);
    const Samples& samples = isBent ? channel.bent : *channel.samples;
    // The mixer only reads from it.
    channel.chunk = {0, reinterpret_cast<Uint8*>(const_cast<std::int16_t*>(samples.data())),
                     Uint32(samples.size() * sizeof(std::int16_t)), MIX_MAX_VOLUME};
    ApplyVolume(channel);
    channel.isHeard = Mix_PlayChannel(NumberOf(channel), &channel.chunk, channel.voice.loops ? -1 : 0) >= 0;
    ApplyPause(channel);
}
}  // namespace

bool Speakers::Open() {
    std::string_view problem;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        problem = SDL_GetError();
    else if (SDL_GetNumAudioDevices(0) == 0)  // asked first, since opening none makes the system's library chatter
        problem = "there is no sound device";
    else if (Mix_OpenAudioDevice(Synthesizer::kRate, AUDIO_S16SYS, 2, 512, nullptr, 0) != 0)
        problem = Mix_GetError();
    if (!problem.empty()) {
        Log::Warning(fmt::format("the game is silent: {}", problem));
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    Mix_AllocateChannels(kChannels);
    output = std::make_unique<Output>();
    return true;
}

void Speakers::Close() {
    if (!output) return;
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    output = nullptr;
}

bool Speakers::IsOpen() { return output != nullptr; }

Speakers::Id Speakers::Play(Sound& sound, const Voice& voice) {
    if (!output) return 0;
    const double now = Clock::RealSinceStart();
    Channel* free = nullptr;
    for (Channel& channel : output->channels) {
        if (!channel.id) {
            if (!free) free = &channel;
        } else if (channel.sound == &sound && !voice.loops && now - channel.askedAt < kClosest) {
            return channel.id;
        }
    }
    if (!free) return 0;
    free->id = ++output->plays;
    free->sound = &sound;
    free->voice = voice;
    free->askedAt = now;
    free->isPaused = false;
    if (sound.Heard()) Begin(*free);
    return free->id;
}

void Speakers::Stop(Id id) {
    constexpr int kSoftEnd = 30;  // milliseconds: cut off at once, it would click
    Channel* channel = Find(id);
    if (!channel) return;
    if (!channel->isHeard || Mix_Paused(NumberOf(*channel)))
        Free(*channel);
    else
        Mix_FadeOutChannel(NumberOf(*channel), kSoftEnd);
}

void Speakers::SetVolume(Id id, float volume) {
    Channel* channel = Find(id);
    if (!channel) return;
    channel->voice.volume = volume;
    ApplyVolume(*channel);
}

void Speakers::SetPaused(Id id, bool isPaused) {
    Channel* channel = Find(id);
    if (!channel) return;
    channel->isPaused = isPaused;
    ApplyPause(*channel);
}

void Speakers::SetBusVolume(AudioBus bus, float volume) {
    if (!output) return;
    output->volumes[int(bus)] = volume;
    for (const Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) ApplyVolume(channel);
}

void Speakers::SetBusPaused(AudioBus bus, bool isPaused) {
    if (!output) return;
    output->paused[int(bus)] = isPaused;
    for (const Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) ApplyPause(channel);
}

void Speakers::Update(SoundStore& store) {
    if (!output) return;
    store.TakeMade();
    for (Channel& channel : output->channels) {
        if (!channel.id) continue;
        if (channel.isHeard) {
            if (!Mix_Playing(NumberOf(channel))) Free(channel);
            continue;
        }
        const bool canWait = channel.voice.loops || Clock::RealSinceStart() - channel.askedAt < kLatest;
        if (!canWait)
            Free(channel);
        else if (channel.sound->Heard())
            Begin(channel);
        else
            store.Make(*channel.sound, true);
    }
}
