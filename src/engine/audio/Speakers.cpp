#include "engine/audio/Speakers.h"

#include <SDL.h>

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
constexpr Uint16 kAhead = 1024;    // pairs of samples; with half of them a busy machine stutters
constexpr double kLatest = 0.15;   // seconds; an effect that comes later than this is better not heard
constexpr double kClosest = 0.03;  // two plays of one sound nearer than this are heard as one

// One sound that was asked for. Its place in the list is that of its track in the mixer.
struct Channel {
    Speakers::Id id = 0;  // none while it is free
    Sound* sound = nullptr;
    Voice voice;
    double askedAt = 0;
    bool isPaused = false, isStopped = false;
};

struct Output {
    Mixer mixer;
    std::array<Channel, std::tuple_size_v<decltype(Mixer::tracks)>> channels;
    float volumes[2] = {1, 1};
    bool paused[2] = {false, false};
    Speakers::Id plays = 0;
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

void Fill(void*, Uint8* bytes, int size) {
    output->mixer.Fill({reinterpret_cast<std::int16_t*>(bytes), std::size_t(size) / sizeof(std::int16_t)});
}

Channel* Find(Speakers::Id id) {
    if (!output || !id) return nullptr;
    for (Channel& channel : output->channels)
        if (channel.id == id) return &channel;
    return nullptr;
}

Track& TrackOf(const Channel& channel) { return output->mixer.tracks[std::size_t(&channel - output->channels.data())]; }

// Its samples are made, and the device's thread reads them.
bool IsHeard(const Channel& channel) { return TrackOf(channel).samples != nullptr; }

bool HasEnded(const Channel& channel) {
    const Lock lock;
    return TrackOf(channel).hasEnded;
}

void Free(Channel& channel) {
    channel.id = 0;
    Track ended;  // its memory is given back when the device's thread goes on
    const Lock lock;
    std::swap(TrackOf(channel), ended);
}

void Apply(const Channel& channel) {
    const int bus = int(channel.voice.bus);
    const Lock lock;
    Track& track = TrackOf(channel);
    track.volume = Clamp01(channel.voice.volume * output->volumes[bus]);
    track.isPaused = channel.isPaused || output->paused[bus];
    track.isStopped = channel.isStopped;
}

std::shared_ptr<const Samples> Bent(const Samples& from, float pitch) {
    const std::size_t moments = from.size() / 2;
    Samples to(std::size_t(float(moments) / pitch) * 2);
    for (std::size_t i = 0; i < to.size() / 2; ++i) {
        const double at = double(i) * pitch;
        const std::size_t before = std::min(std::size_t(at), moments - 1), after = std::min(before + 1, moments - 1);
        const float share = float(at - double(before));
        for (std::size_t side = 0; side < 2; ++side)
            to[i * 2 + side] = std::int16_t(Lerp(float(from[before * 2 + side]), float(from[after * 2 + side]), share));
    }
    return std::make_shared<const Samples>(std::move(to));
}

void Begin(const Channel& channel) {
    const bool isBent = std::abs(channel.voice.pitch - 1) > 0.001f;
    std::shared_ptr<const Samples> samples = channel.sound->Heard();
    if (isBent) samples = Bent(*samples, channel.voice.pitch);
    Apply(channel);
    const Lock lock;
    Track& track = TrackOf(channel);
    track.samples = std::move(samples);
    track.loops = channel.voice.loops;
    // A loop begins amid its own echo, and must rise; the others have a beginning of their own.
    if (!track.loops && !track.isPaused) track.loudness = track.volume;
}
}  // namespace

bool Speakers::Open() {
    const SDL_AudioSpec wanted{
        .freq = Synthesizer::kRate, .format = AUDIO_S16SYS, .channels = 2, .samples = kAhead, .callback = Fill};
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
        } else if (channel.sound == &sound && !channel.isStopped && !voice.loops && now - channel.askedAt < kClosest) {
            return channel.id;
        }
    }
    if (!free) return 0;
    *free = {.id = ++output->plays, .sound = &sound, .voice = voice, .askedAt = now};
    if (sound.Heard()) Begin(*free);
    return free->id;
}

void Speakers::Stop(Id id) {
    Channel* channel = Find(id);
    if (!channel) return;
    if (!IsHeard(*channel)) return Free(*channel);
    channel->isStopped = true;
    Apply(*channel);
}

void Speakers::SetVolume(Id id, float volume) {
    Channel* channel = Find(id);
    if (!channel) return;
    channel->voice.volume = volume;
    Apply(*channel);
}

void Speakers::SetPaused(Id id, bool isPaused) {
    Channel* channel = Find(id);
    if (!channel) return;
    channel->isPaused = isPaused;
    Apply(*channel);
}

void Speakers::SetBusVolume(AudioBus bus, float volume) {
    if (!output) return;
    output->volumes[int(bus)] = volume;
    for (const Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) Apply(channel);
}

void Speakers::SetBusPaused(AudioBus bus, bool isPaused) {
    if (!output) return;
    output->paused[int(bus)] = isPaused;
    for (const Channel& channel : output->channels)
        if (channel.id && channel.voice.bus == bus) Apply(channel);
}

void Speakers::Update(SoundStore& store) {
    if (!output) return;
    store.TakeMade();
    for (Channel& channel : output->channels) {
        if (!channel.id) continue;
        if (IsHeard(channel)) {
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
