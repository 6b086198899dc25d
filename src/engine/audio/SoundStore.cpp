#include "engine/audio/SoundStore.h"

#include "engine/assets/Assets.h"
#include "engine/audio/SoundFiles.h"

namespace {
SoundRecipe ReadRecipe(std::string_view name, const json::value& from) {
    SoundRecipe recipe;
    ReadFields(recipe, from, {.report = [&](const std::string& problem) {
                   Assets::Complain(fmt::format("sound {}: {}", name, problem));
               }});
    return recipe;
}
}  // namespace

SoundStore::SoundStore() {
    for (const auto& [name, recipe] : Assets::ReadTable("sounds"))
        _sounds.try_emplace(std::string(name), std::string(name), ReadRecipe(name, recipe));

    for (const auto& [name, tunes] : Assets::ReadTable("music")) {
        if (!tunes.is_array()) {
            Assets::Complain(fmt::format("music {} isn't a list of tunes", std::string_view(name)));
            continue;
        }
        std::vector<Sound*>& playlist = _playlists[std::string(name)];
        for (const json::value& tune : tunes.get_array()) {
            const std::string tuneName = fmt::format("{}/{}", std::string_view(name), playlist.size() + 1);
            playlist.push_back(&_sounds.try_emplace(tuneName, tuneName, ReadRecipe(tuneName, tune)).first->second);
        }
    }
}

Sound* SoundStore::Find(std::string_view name) {
    const auto found = _sounds.find(name);
    if (found != _sounds.end()) return &found->second;
    Assets::Complain(fmt::format("there is no sound \"{}\"", name));
    return nullptr;
}

const std::vector<Sound*>& SoundStore::Playlist(std::string_view name) const {
    static const std::vector<Sound*> kNone;
    const auto found = _playlists.find(name);
    return found == _playlists.end() ? kNone : found->second;
}

void SoundStore::Make(Sound& sound, bool isUrgent) {
    const auto wanted = isUrgent ? Sound::kUrgent : Sound::kAsked;
    if (sound._samples || sound._state >= wanted) return;
    sound._state = wanted;
    const auto make = [this, &sound] {
        auto samples = std::make_shared<const Samples>(SoundFiles::Get(sound));
        const std::lock_guard lock(_mutex);
        _made.push_back({&sound, std::move(samples)});
    };
    isUrgent ? _worker.DoNext(make) : _worker.Do(make);
}

void SoundStore::TakeMade() {
    const std::lock_guard lock(_mutex);
    for (Made& made : _made) {
        made.sound->_samples = std::move(made.samples);
        made.sound->_state = Sound::kNotAsked;
    }
    _made.clear();
}
