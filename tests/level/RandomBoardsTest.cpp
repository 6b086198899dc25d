#include <random>

#include "engine/input/Input.h"
#include "tests/level/PlayedLevel.h"

namespace {
// Makes up a board of anything that there is.
class BoardMaker {
public:
    explicit BoardMaker(int seed) : _chance(seed) {}

    // A board that no level may have, with something in the place of a lock, is made up anew.
    std::string Make() {
        const std::string wanted = Pick(kPieces);
        std::string source = fmt::format("moves 8\nballs 2:2 4:2 8\n");
        if (Share() < 0.3f) source += Room(wanted, 1, /*hasLock=*/true) + "room\n";
        source += Room(wanted, 2, /*hasLock=*/false);
        try {
            AuthoredLevel::Read(source);
            return source;
        } catch (const AuthoredLevelError&) {
            return Make();
        }
    }
    float Share() { return std::uniform_real_distribution<float>()(_chance); }

private:
    std::string Room(const std::string& wanted, int amount, bool hasLock) {
        std::string source = fmt::format("goal collect {} {}\n", wanted, amount);
        for (const std::string& line : kFixtures)
            if (Share() < 0.2f) source += Place(line) + "\n";
        for (int row = 0; row < 3; ++row) {
            source += "|";
            for (int column = 0; column < 7; ++column) {
                const std::string cell = Cell(wanted);
                const bool isPlaceOfLock = hasLock && row == 2 && column == 3;
                source += " " + (isPlaceOfLock ? "." : cell);
            }
            source += " |\n";
        }
        return source;
    }
    // X, Y and @ stand for any place above the pieces, and any angle.
    std::string Place(const std::string& line) {
        std::string placed;
        for (const char letter : line) {
            if (letter == 'X')
                placed += fmt::format("{:.2f}", Share() * 6.8f - 3.4f);
            else if (letter == 'Y')
                placed += fmt::format("{:.2f}", 3.6f + Share() * 3);
            else if (letter == '@')
                placed += fmt::format("{:.0f}", Share() * 360);
            else
                placed += letter;
        }
        return placed;
    }
    std::string Cell(const std::string& wanted) {
        const float share = Share();
        if (share < 0.2f) return ".";
        if (share < 0.6f) return Pick({"2", "4", "8", "16"});
        return share < 0.7f ? wanted : Pick(kPieces);
    }
    std::string Pick(const std::vector<std::string>& from) {
        return from[std::size_t(Share() * 0.999f * float(from.size()))];
    }

    inline static const std::vector<std::string> kPieces = {
        "Box2",
        "PaperBox",
        "Fan",
        "8+Ice2",
        "16+Cage",
        "BirdCage2",
        "Dynamite:8",
        "Star:4",
        "Firework:8",
        "SuperStar:4",
        "Golden:2",
        "Pig:4,8",
        "Goal:8",
        "Barrel2",
        "Rock2",
        "YarnBall2",
        "Trunk",
        "Butterfly2",
        "Grass2",
        "Grass",
        "WatterBottle",
        "Golden:4",
        "Butterfly+Ice",
        "Grass+Ice2",
        "TNT+Ice",
        "Cannon+Ice",
        "Bomb+Cage",
        "WatterBottle+Cage",
        "WaterSponge2",
        "Bomb2",
        "Bomb",
        "TNT2",
        "TNT",
        R"(Cannon{"_health":2,"_rotation":-60,"_turnBasedRotationParams":{"_rotationJumpAfterTurn":50}})",
        R"(PhysicsCannon{"_health":3,"_initialRotation":80})"};
    inline static const std::vector<std::string> kFixtures = {"water 0 0 7.4 5 0.5 0.2",
                                                              "flowerbox -2 4.2 2 1 3",
                                                              "bricks 1.6 4.2 2 2",
                                                              "wall -3.6 4 2 -30",
                                                              "obstacle 0 5 Two Rigid 1.2 ConstantRotation 120",
                                                              "obstacle 2 5.6 Three Flexible 3 PhysicsBased",
                                                              "obstacle -2 5.6 Four Rigid 0.9 TurnBased 45",
                                                              "spawner 0 6.8 1 2 2*2 Bomb*1 Box*1 Rock2*1",
                                                              "wall X Y 2 @",
                                                              "curve X Y @ Short",
                                                              "run DestructibleBoardWall2 X Y @ Straight2 ShortCurve",
                                                              "run StickyBoardWall X Y @ Straight2 -LongFitCurve",
                                                              "run StickyBoardWall -3.4 4 0 Straight7",
                                                              "caterpillar X Y @ 2.4 4 8 4",
                                                              "water X 1 3 4 0.6 0.3",
                                                              "portals X Y @ X Y @",
                                                              "portals -2 3.6 0 2 6.5 180",
                                                              "chain X Y X Y 0.2",
                                                              "chain X 0.5 X Y 0.1",
                                                              "goldchain X 0.5 X 1.5 0.3 Any",
                                                              "goldchain X 2.6 X 0.5 0.2 All",
                                                              "balloon X Y",
                                                              "balloon X Y",
                                                              "ribbon X Y @"};
    std::minstd_rand _chance;
};

GameplayState Shoot(PlayedLevel& game, float share) {
    const Vec2 screen = Input::ScreenSize();
    Input::Press(0, screen * 0.5f);
    game.PassSeconds(0.05);
    for (int i = 0; i < 6; ++i) {
        Input::Move(0, {screen.x * (0.5f + (share - 0.5f) * float(i) / 6), screen.y / 2});
        game.PassSeconds(0.02);
    }
    Input::Release(0);
    game.PassSeconds(0.1);
    return game.State();
}
}  // namespace

// Whatever a level is made of, its player can always shoot until it is won or lost. BOARDS=200 plays more of them.
TEST(RandomBoardsTest, EachOneIsPlayedToItsEnd) {
    constexpr double kPatience = 25;
    const char* wanted = std::getenv("BOARDS");
    const int boards = wanted ? std::atoi(wanted) : 6;
    for (int seed = 1; seed <= boards && !testing::Test::HasFailure(); ++seed) {
        BoardMaker maker(seed);
        const std::string source = maker.Make();
        SCOPED_TRACE(fmt::format("board {}\n{}", seed, source));
        const TemporaryFolder folder;
        std::optional<PlayedLevel> game;
        const bool isKept = maker.Share() < 0.3f;
        const auto play = [&] {
            game.reset();
            game.emplace(folder.path);
            const auto level = LevelDefinition::Deserialize(AuthoredLevel::Read(source).file, "made_up");
            level->LevelData().LevelLayout().SetNeedsToLoadFromPlayerData(isKept);
            game->Play(level);
        };
        const auto isOver = [&game] { return game->State() != GameplayState::Playing; };
        const auto mayGoOn = [&] {
            const LevelsBasedGameplay& level = PlayedLevel::Gameplay();
            return isOver() || (level.Shooter().CanDoAction() && level.LevelSnapshot().HasPlayerMoves());
        };
        play();
        bool isInterrupted = false;
        while (!isOver() && game->PassUntil(mayGoOn, kPatience)) {
            if (!isOver()) Shoot(*game, maker.Share());
            if (isOver() || isInterrupted || maker.Share() > 0.15f) continue;
            isInterrupted = true;
            if (isKept) {  // the game is closed, and goes on later
                game->PassSeconds(maker.Share() * 4);
                if (isOver()) continue;
                play();
            } else {
                PlayedLevel::Gameplay().RetryLevel(false);
                game->PassUntilPlayed();
            }
        }
    }
}
