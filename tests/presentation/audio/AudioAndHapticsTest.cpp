#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/audio/Music.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "tests/level/ServicesTest.h"
#include "ui/SettingsData.h"

namespace {
// What was heard and felt, in its order.
struct AudioAndHapticsTest : ServicesTest {
    std::vector<std::string> Take() { return std::exchange(names, {}); }

    std::vector<std::string> names;
    Subscription listening = Log::Events().Subscribe([this](const json::object& event) {
        const std::string_view kind = event.at("kind").as_string();
        if (kind == "sound" || kind == "haptic") names.emplace_back(event.at("name").as_string());
    });
    HapticManager& haptics = *ServiceLocator::GetService<HapticManager>();
};
using Names = std::vector<std::string>;
}  // namespace

TEST(SoundIdsTest, ChooseByWhatIsLeft) {
    struct Case {
        std::string_view (*choose)(int);
        std::string_view damaged, gone;
    };
    for (const auto& [choose, damaged, gone] :
         {Case{SoundIds::BoxTakeDamage, "wood_tear_off", "box_explode"},
          {SoundIds::IceTakeDamage, "ice_crack", "ice_explode"},
          {SoundIds::CageTakeDamage, "cage_brake", "cage_broken"},
          {SoundIds::BombTakeDamage, "bomb_fuse", "bomb_explode"},
          {SoundIds::TNTTakeDamage, "tnt_box_fuse", "tnt_box_explode"},
          {SoundIds::FlowerTakeDamage, "plants_grow", "plants_explode"},
          {SoundIds::GrassTakeDamage, "grass_remove_flowers", "grass_explode"},
          {SoundIds::WallTakeDamage, "wall_remove_grass", "wall_explode"},
          {SoundIds::StickyWallTakeDamage, "sticky_wall_remove_layer", "sticky_wall_destroy"}}) {
        EXPECT_EQ(choose(2), damaged);
        EXPECT_EQ(choose(0), gone);
    }
    for (const auto& [size, name] : {std::pair{0, "rock_explode_S"},
                                     {1, "rock_explode_M"},
                                     {2, "rock_explode_L"},
                                     {3, "rock_explode_XL"},
                                     {7, "rock_explode_XL"},
                                     {-1, "rock_explode_XL"}})
        EXPECT_EQ(SoundIds::RockTakeDamage(size), name);
    for (const auto& [star, number] : {std::pair{1, "01"}, {2, "02"}, {3, "03"}, {0, "01"}, {4, "01"}}) {
        EXPECT_EQ(SoundIds::StarPopup(star), fmt::format("star_pop_up_{}", number));
        EXPECT_EQ(SoundIds::StarHub(star), fmt::format("star_hub_appear_{}", number));
    }
    EXPECT_EQ(SoundIds::PizzaTakeDamage(true), "pizza_explode");
    EXPECT_EQ(SoundIds::Portal(false), "portal_exit");
}

TEST_F(AudioAndHapticsTest, ThePlayersSwitchSilencesAll) {
    SoundsSystem::RegisterBank(BankTypes::Level);
    for (int i = 0; i < 4; ++i) SoundsSystem::Play(SoundIds::BallReady);
    SoundsSystem::PlayMusic(SoundIds::MusicLevel);
    EXPECT_EQ(Take(), Names{"ball_ready"}) << "once for all that are ready at this moment";
    SoundsSystem::ToggleSounds();
    EXPECT_FALSE(Music::IsPlaying(SoundIds::MusicLevel));
    SoundsSystem::Play(SoundIds::BallMatch);
    SoundsSystem::PlayLooped(SoundIds::SpinnerLoop);
    EXPECT_EQ(Take(), Names{});
    SoundsSystem::ToggleSounds();
    EXPECT_TRUE(Music::IsPlaying(SoundIds::MusicLevel));
    SoundsSystem::PlayLooped(SoundIds::SpinnerLoop);
    EXPECT_TRUE(Audio::Instance(SoundIds::SpinnerLoop)->IsPlaying());
    SoundsSystem::StopLooped(SoundIds::SpinnerLoop);
    EXPECT_FALSE(Audio::Instance(SoundIds::SpinnerLoop)->IsPlaying());
}

TEST_F(AudioAndHapticsTest, OnlyTheBanksOfThePlaceAreReady) {
    const auto ready = [] {
        std::string names;
        for (const SoundBank* bank : Audio::Banks())
            if (bank->IsRegistered()) names += bank->AssetName() + " ";
        for (const MusicBank* bank : Music::Banks())
            if (bank->IsRegistered()) names += bank->AssetName() + " ";
        return names;
    };
    SoundsSystem::RegisterBank(BankTypes::Level);
    EXPECT_NE(ready().find("LevelBoard"), std::string::npos);
    EXPECT_EQ(ready().find("Journey"), std::string::npos);
    EXPECT_NE(ready().find("Interface"), std::string::npos) << "belongs to both";
    SoundsSystem::RegisterBank(BankTypes::Journey);
    EXPECT_EQ(ready().find("Level"), std::string::npos);
}

TEST_F(AudioAndHapticsTest, FivePatternsBuzzAtOnceAndMergesAlways) {
    using enum HapticManager::HapticDuration;
    for (int i = 0; i < 6; ++i) haptics.ApplyHaptic(CollisionEnter);
    EXPECT_EQ(Take(), Names(5, "SoftImpact"));
    haptics.AddMerge(0);
    haptics.AddMerge(7);
    EXPECT_EQ(Take(), (Names{"LightImpact", "HeavyImpact"}));
    Run(0.5);
    Take();
    haptics.ApplyHaptic(CollisionEnter);
    EXPECT_EQ(Take(), Names{"SoftImpact"}) << "all have ended";

    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->SettingsData().SetVibrationActive(false);
    haptics.AddMerge(1);
    haptics.ApplyHaptic(HapticKind::LightImpact);
    EXPECT_EQ(Take(), Names{});
}

TEST_F(AudioAndHapticsTest, AShotBallIsFeltWhenItLandsAndNotAtEveryTouch) {
    Board board;
    board.Shoot(1, 0);
    Run(2);
    EXPECT_NE(std::ranges::count(Take(), "SoftImpact"), 0);
    Piece& slow = board.Add(3, {1.2f, 0.5f, 0});
    slow.PiecePhysics().RigidBody()->SetVelocity({-1.2f, 0, 0});
    Run(1);
    EXPECT_LT(slow.Owner().Position().x, 1) << "they touch";
    EXPECT_EQ(std::ranges::count(Take(), "SoftImpact"), 0);
}
