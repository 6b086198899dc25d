#include "engine/audio/Speakers.h"

#include <SDL.h>

#include <span>

#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
constexpr int kChannels = 32;
constexpr double kLatest = 0.15;   // seconds; an effect that comes later than this is better not heard
constexpr double kClosest = 0.03;  // two plays of one sound nearer than this are heard as one

// One sound on its way to the ear.
struct Channel {
    Speakers::Id id = 0;  // none while it is free
    Sound* sound = nullptr;
    Voice voice;
    double askedAt = 0;
    bool isPaused = false;
    std::shared_ptr<const Samples> samples;  // held while they are played
    Samples bent;                            // the same at another pitch

    // What the device's own thread reads, and where it has come to.
    const Samples* heard = nullptr;  // none before they are made
    std::size_t next = 0;
    float volume = 1, fade = 1;
    bool isSilent = false, isFading = false, hasEnded = false;
};

struct Output {
    std::array<Channel, kChannels> channels;
    float volumes[2] = {1, 1};
    bool paused[2] = {false, false};
    Speakers::Id plays = 0;
    std::vector<float> sums;
};
std::unique_ptr<Output> output;
SDL_AudioDeviceID device = 0;

// While this lives, the device's thread waits.
struct Lock {
    Lock() { SDL_LockAudioDevice(device); }
    ~Lock() { SDL_UnlockAudioDevice(device); }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;
};

void Add(Channel& channel, std::vector<float>& sums) {
    constexpr float kSoftEnd = 0.03f * Synthesizer::kRate;  // cut off at once, it would click
    const Samples& samples = *channel.heard;
    for (std::size_t i = 0; i < sums.size(); i += 2) {
        if (channel.next == samples.size() && channel.voice.loops) channel.next = 0;
        if (channel.isFading) channel.fade -= 1 / kSoftEnd;
        channel.hasEnded = channel.next == samples.size() || channel.fade <= 0;
        if (channel.hasEnded) return;
        for (std::size_t side = 0; side < 2; ++side)
            sums[i + side] += float(samples[channel.next++]) * channel.volume * channel.fade;
    }
}

void Mix(void*, Uint8* bytes, int size) {
    const std::span mixed(reinterpret_cast<std::int16_t*>(bytes), std::size_t(size) / sizeof(std::int16_t));
    output->sums.assign(mixed.size(), 0);
    for (Channel& channel : output->channels)
        if (channel.heard && !channel.isSilent && !channel.hasEnded) Add(channel, output->sums);
    std::ranges::transform(output->sums, mixed.begin(),
                           [](float sum) { return std::int16_t(std::clamp(sum, -32768.f, 32767.f)); });
}

Channel* Find(Speakers::Id id) {
    if (!output || !id) return nullptr;
    for (Channel& channel : output->channels)
        if (channel.id == id) return &channel;
    return nullptr;
}

void Free(Channel& channel) {
    const Lock lock;
    channel.id = 0;
    channel.heard = nullptr;
    channel.samples = nullptr;
}

void ApplyVolume(Channel& channel) {
    const Lock lock;
    channel.volume = Clamp01(channel.voice.volume * output->volumes[int(channel.voice.bus)]);
}

void ApplyPause(Channel& channel) {
    const Lock lock;
    channel.isSilent = channel.isPaused || output->paused[int(channel.voice.bus)];
}

bool HasEnded(const Channel& channel) {
    const Lock lock;
    return channel.hasEnded;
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
    ApplyVolume(channel);
    ApplyPause(channel);
    const Lock lock;
    channel.heard = isBent ? &channel.bent : channel.samples.get();
    channel.next = 0;
    channel.fade = 1;
    channel.isFading = channel.hasEnded = false;
}
}  // namespace

bool Speakers::Open() {
    const SDL_AudioSpec wanted{
        .freq = Synthesizer::kRate, .format = AUDIO_S16SYS, .channels = 2, .samples = 512, .callback = Mix};
    std::string_view problem;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        problem = SDL_GetError();
    else if (SDL_GetNumAudioDevices(0) == 0)  // asked first, since opening none makes the system's library chatter
        problem = "there is no sound device";
    else if (device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0); device == 0)
        problem = SDL_GetError();
    if (!problem.empty()) {
        Log::Warning(fmt::format("the game is silent: {}", problem));
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    output = std::make_unique<Output>();
    SDL_PauseAudioDevice(device, 0);
    return true;
}

void Speakers::Close() {
    if (!output) return;
    SDL_CloseAudioDevice(device);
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
    Channel* channel = Find(id);
    if (!channel) return;
    if (!channel->heard || channel->isSilent) return Free(*channel);
    const Lock lock;
    channel->isFading = true;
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
    for (Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) ApplyVolume(channel);
}

void Speakers::SetBusPaused(AudioBus bus, bool isPaused) {
    if (!output) return;
    output->paused[int(bus)] = isPaused;
    for (Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) ApplyPause(channel);
}

void Speakers::Update(SoundStore& store) {
    if (!output) return;
    store.TakeMade();
    for (Channel& channel : output->channels) {
        if (!channel.id) continue;
        if (channel.heard) {
            if (HasEnded(channel)) Free(channel);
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
