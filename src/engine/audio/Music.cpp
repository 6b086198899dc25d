#include "engine/audio/Music.h"

#include "engine/assets/Assets.h"
#include "engine/audio/Audio.h"
#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
constexpr int kRounds = 2;          // of one tune before the next
constexpr float kSoftStart = 0.6f;  // seconds
constexpr float kChange = 2;        // seconds in which a tune makes way for the next

struct Player {
    std::vector<Sound*> tunes;
    std::size_t tune = 0;
    double played = 0;  // of this tune, in seconds
    float loudness = 0, wanted = 0, fadeSeconds = 0;
    bool isStarted = false, isOn = false;  // a paused one is started and not on
    Speakers::Id heard = 0;
};
std::map<std::string, Player, std::less<>> players;

Player* FindPlayer(std::string_view playlist) {
    const auto known = players.find(playlist);
    if (known != players.end()) return &known->second;
    const std::vector<Sound*>& tunes = Audio::Store().Playlist(playlist);
    if (tunes.empty()) {
        Assets::Complain(fmt::format("there is no music \"{}\"", playlist));
        return nullptr;
    }
    return &players.try_emplace(std::string(playlist), Player{.tunes = tunes}).first->second;
}

void Say(std::string_view playlist, std::string_view what) { Log::Event("music", playlist, {{"action", what}}); }

void FadeTo(Player& player, float wanted, float seconds) {
    player.wanted = wanted;
    player.fadeSeconds = seconds;
}

void End(Player& player) {
    Speakers::Stop(std::exchange(player.heard, 0));
    Audio::Store().Forget(*player.tunes[player.tune]);  // a tune is large
    player.played = 0;
    player.loudness = 0;
    player.isStarted = false;
}

void Begin(Player& player) {
    player.heard = Speakers::Play(*player.tunes[player.tune], {.bus = AudioBus::Music, .volume = 0, .loops = true});
    player.isStarted = true;
    FadeTo(player, 1, kSoftStart);
}

void AdvanceTune(Player& player) {
    if (player.tunes.size() < 2) return;
    player.played += Clock::UnscaledDelta();
    const double end = double(player.tunes[player.tune]->Length()) * kRounds;
    if (player.played < end) return;
    FadeTo(player, 0, kChange);
    if (player.loudness > 0) return;
    End(player);
    player.tune = (player.tune + 1) % player.tunes.size();
    Begin(player);
}

void AdvanceFade(Player& player) {
    if (player.loudness == player.wanted) return;
    const float step = player.fadeSeconds > 0 ? Clock::UnscaledDelta() / player.fadeSeconds : 1;
    player.loudness = MoveTowards(player.loudness, player.wanted, step);
    Speakers::SetVolume(player.heard, player.loudness);
    if (!player.isOn && player.loudness == 0) Speakers::SetPaused(player.heard, true);
}
}  // namespace

void Music::Play(std::string_view playlist) {
    Player* player = FindPlayer(playlist);
    if (!player || player->isOn) return;
    Say(playlist, "play");
    player->isOn = true;
    if (!player->isStarted) return Begin(*player);
    Speakers::SetPaused(player->heard, false);
    FadeTo(*player, 1, kSoftStart);
}

void Music::Pause(std::string_view playlist, float fadeSeconds) {
    Player* player = FindPlayer(playlist);
    if (!player || !player->isOn) return;
    Say(playlist, "pause");
    player->isOn = false;
    FadeTo(*player, 0, fadeSeconds);
}

void Music::Stop(std::string_view playlist) {
    Player* player = FindPlayer(playlist);
    if (!player || !player->isStarted) return;
    Say(playlist, "stop");
    End(*player);
    player->isOn = false;
}

bool Music::IsPlaying(std::string_view playlist) {
    const auto found = players.find(playlist);
    return found != players.end() && found->second.isOn;
}

std::vector<MusicBank*> Music::Banks() { return Assets::GetAll<MusicBank>("music"); }

void Music::Deregister(MusicBank& bank) {
    if (!std::exchange(bank._isRegistered, false)) return;
    for (const std::string& playlist : bank.Playlists())
        if (players.contains(playlist)) Stop(playlist);
}

void Music::Update() {
    for (auto& [name, player] : players) {
        AdvanceFade(player);
        if (player.isOn) AdvanceTune(player);
    }
}

void Music::Reset() { players.clear(); }
