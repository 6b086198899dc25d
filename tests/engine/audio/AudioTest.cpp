/*
 * Drives the audio engine headless and judges it by the samples it renders, by what its instances
 * report while frames pass, and by the events it logs. The fixture subscribes to the log and keeps
 * events as lines of text, so tests can compare what was logged and in which order. Time is
 * simulated: it passes by the frames that Run asks the engine for.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Music.h"
#include "engine/audio/SoundFiles.h"
#include "engine/audio/SoundStore.h"
#include "tests/ExpectedProblems.h"

namespace {
struct AudioTest : testing::Test {
    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1) engine.Frame(0.1);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    std::vector<std::string> log;
    // Declared last, so it is destroyed first and no event can reach a log that is already gone.
    // Events from the engine's own construction come too early to be kept.
    Subscription listening = Log::Events().Subscribe([this](const json::object& event) {
        log.push_back(fmt::format("{} {}", std::string_view(event.at("kind").as_string()),
                                  std::string_view(event.at("name").as_string())));
        if (const json::value* action = event.if_contains("action")) log.back() += " " + ToText(*action);
    });
};

int LoudestIn(const Samples& samples, std::size_t from, std::size_t to) {
    int loudest = 0;
    for (std::size_t i = from; i < to; ++i) loudest = std::max(loudest, std::abs(int(samples[i])));
    return loudest;
}

// What would be heard as a fault: a recipe that can't be read, silence, clipping, a click at the end or at the seam.
std::string FaultsOf(const Sound& sound) {
    // The first check that fails gives the answer, and an empty text means no fault. Later checks
    // build on earlier ones: the last 200 values can be looked at because at least 2000 are there.
    const SoundRecipe& recipe = sound.Recipe();
    for (const SoundLayer& layer : recipe.layers)
        if (layer.Notes().empty()) return "a layer without notes";
    const Samples samples = Synthesizer::Render(recipe);
    if (samples.size() < 2000) return "too short to be heard";
    // Two values, left and right, make one moment; the 1 leaves room for a length that was rounded
    // up.
    if (samples.size() > std::size_t(sound.Length() * Synthesizer::kRate + 1) * 2) return "longer than it says";
    const int loudest = LoudestIn(samples, 0, samples.size());
    if (loudest < 2500) return "silent";
    if (loudest > 32767 * Synthesizer::kLoudest + 1) return "too loud";
    if (LoudestIn(samples, 0, samples.size() / 2) < loudest / 4) return "comes too late";
    // Where a loop starts over, its last left value is followed by its first, so the two must lie
    // close. Loops leave here and are spared the checks on length and fading out.
    if (recipe.loops)
        return std::abs(samples.front() - samples[samples.size() - 2]) > 1500 ? "a click at its seam" : "";
    if (sound.Length() > 3) return "too long";
    return LoudestIn(samples, samples.size() - 200, samples.size()) > 150 ? "cut off" : "";
}
}  // namespace

TEST_F(AudioTest, EverySoundAndTuneIsFitToBeHeard) {
    std::vector<Sound*> all;
    for (const SoundBank* bank : Audio::Banks())
        for (const std::string& name : bank->Sounds()) all.push_back(Audio::Store().Find(name));
    for (const MusicBank* bank : Music::Banks())
        for (const std::string& playlist : bank->Playlists())
            for (Sound* tune : Audio::Store().Playlist(playlist)) all.push_back(tune);
    // Without this, empty banks would let the loop below pass with nothing checked.
    EXPECT_GT(all.size(), 100u);
    for (const Sound* sound : all) EXPECT_EQ(FaultsOf(*sound), "") << sound->Name();
    EXPECT_EQ(log, std::vector<std::string>());  // every member of every entry is known
}

TEST_F(AudioTest, SoundsAreMadeOnceAndAgainWhenTheirRecipeChanges) {
    SoundRecipe recipe = Audio::Store().Find("jingle_start")->Recipe();
    const std::filesystem::path file = Files::DataFolder() / "sounds/jingle.pcm";
    // Takes the recipe by reference, so a change made to it below counts in the next call.
    const auto get = [&] { return SoundFiles::Get(Sound("jingle", recipe)); };
    const Samples made = get();
    EXPECT_EQ(made, Synthesizer::Render(recipe));
    const auto written = std::filesystem::last_write_time(file);
    EXPECT_EQ(get(), made);
    EXPECT_EQ(std::filesystem::last_write_time(file), written);

    recipe.volume /= 2;
    EXPECT_EQ(get(), Synthesizer::Render(recipe));
    EXPECT_NE(std::filesystem::last_write_time(file), written);
    EXPECT_EQ(get(), Synthesizer::Render(recipe));
}

TEST_F(AudioTest, InstancesPlayForTheirLengthOrUntilStopped) {
    SoundInstance& spinner = *Audio::Instance("spinner_loop");
    EXPECT_EQ(Audio::Instance("spinner_loop"), &spinner);
    EXPECT_FALSE(spinner.IsPlaying());
    spinner.Play();
    Run(2);
    EXPECT_FALSE(spinner.IsPlaying());

    spinner.SetLooped(true);
    spinner.Play();
    Run(60);
    EXPECT_TRUE(spinner.IsPlaying());
    spinner.Stop();
    EXPECT_FALSE(spinner.IsPlaying());

    SoundInstance& jingle = *Audio::Instance("jingle_start");
    jingle.Play();
    // A paused sound still counts as playing, and the 10 seconds don't use up its length.
    Audio::PauseAll();
    Run(10);
    EXPECT_TRUE(jingle.IsPlaying());
    Audio::ResumeAll();
    Run(3);
    EXPECT_FALSE(jingle.IsPlaying());
}

TEST_F(AudioTest, EveryPlayIsLoggedAndUnknownNamesOnce) {
    const ExpectedProblems problems;
    Audio::Play("coin_add");
    Audio::Play("no_such_sound");
    Audio::Play("no_such_sound");
    EXPECT_EQ(Audio::Instance("no_such_sound"), nullptr);
    Music::Play("music_level");
    Music::Play("music_level");
    Music::Pause("music_level", 1);
    EXPECT_FALSE(Music::IsPlaying("music_level"));
    Music::Play("music_level");
    Music::Stop("music_level");
    Music::Stop("music_level");
    // One line for the coin, one for the three requests of an unknown name, and four for the
    // music, whose repeated play and repeated stop add nothing.
    ASSERT_EQ(log.size(), 6u);
    EXPECT_EQ(log[0], "sound coin_add");
    EXPECT_NE(log[1].find("no_such_sound"), std::string::npos);
    log.erase(log.begin(), log.begin() + 2);
    EXPECT_EQ(log, (std::vector<std::string>{"music music_level \"play\"", "music music_level \"pause\"",
                                             "music music_level \"play\"", "music music_level \"stop\""}));
}

TEST_F(AudioTest, AChainOfMergesClimbsAndSwells) {
    Sound& merge = *Audio::Store().Find("ball_match");
    // The sound remembers its last call: calls 0.5 apart climb, and after a gap of 9 the pitch
    // starts over and the volume falls back.
    const float first = merge.NextPitch(10), second = merge.NextPitch(10.5), third = merge.NextPitch(11);
    EXPECT_LT(first, second);
    EXPECT_LT(second, third);
    const float loud = merge.Volume();
    EXPECT_EQ(merge.NextPitch(20), first);
    EXPECT_LT(merge.Volume(), loud);
}
