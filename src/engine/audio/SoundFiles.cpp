#include "engine/audio/SoundFiles.h"

#include <cstring>
#include <system_error>

#include "engine/assets/Files.h"

// What the samples in a file were made from.
std::string SoundFiles::HeadOf(const Sound& sound) {
    return fmt::format("{:x} {}\n", Synthesizer::Fingerprint(), ToText(WriteFields(sound.Recipe())));
}

Samples SoundFiles::Get(const Sound& sound) {
    const std::filesystem::path file = Files::DataFolder() / "sounds" / (sound.Name() + ".pcm");
    const std::string head = HeadOf(sound);
    if (const auto kept = Files::Read(file); kept && kept->starts_with(head)) {
        Samples samples((kept->size() - head.size()) / sizeof(Samples::value_type));
        std::memcpy(samples.data(), kept->data() + head.size(), samples.size() * sizeof(Samples::value_type));
        return samples;
    }
    Samples samples = Synthesizer::Render(sound.Recipe());
    try {
        const auto* bytes = reinterpret_cast<const char*>(samples.data());
        Files::Replace(file, head + std::string(bytes, samples.size() * sizeof(Samples::value_type)));
    } catch (const std::system_error&) {
        // On a full disk it is made anew at each start.
    }
    return samples;
}
