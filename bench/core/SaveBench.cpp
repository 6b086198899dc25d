#include <benchmark/benchmark.h>

#include "economy/currencies/CoinsData.h"
#include "engine/Engine.h"
#include "game/player/PlayerData.h"
#include "level/data/LevelProgressionData.h"
#include "level/data/progression/ProgressionSettings.h"
#include "tutorials/TutorialsData.h"

namespace {
// The record of somebody far in the game, in the middle of a level with a full board.
struct LongPlayer : PlayerData {
    LongPlayer() : PlayerData(5, nullptr, nullptr, *Assets::Get<ProgressionSettings>("settings/ProgressionSettings")) {
        InitAndLoad("", "1.2");
        LevelProgressionData().SetDataAndSave(
            "level", std::vector<BoardPieceData>(150, {1000, 512, {1.2345f, 6.789f, 0}}), 3, 2, 1, 12345);
        for (int i = 0; i < 60; ++i) TutorialsData().AddTutorial(fmt::format("tutorial {}", i));
    }
};
}  // namespace

// What a changed record costs the frame that saves it: at most 2 ms on a phone. The disk isn't in it.
static void SavingThePlayer(benchmark::State& state) {
    const Engine engine({.isHeadless = true, .seed = 1});
    LongPlayer player;
    JsonComposedPersistentData* const together[] = {&player};
    for (int coins = 0; auto _ : state) {
        player.CoinsData().SetCoins(++coins);
        JsonComposedPersistentData::StartSaving(together);
        state.PauseTiming();
        player.FinishSaving();
        state.ResumeTiming();
    }
}
BENCHMARK(SavingThePlayer)->Iterations(300)->Unit(benchmark::kMicrosecond);

// The same on the disk when the call returns, as it would be if the game waited for it.
static void SavingThePlayerToTheDisk(benchmark::State& state) {
    const Engine engine({.isHeadless = true, .seed = 1});
    LongPlayer player;
    for (auto _ : state) player.SaveToFile();
}
BENCHMARK(SavingThePlayerToTheDisk)->Iterations(300)->Unit(benchmark::kMicrosecond);
