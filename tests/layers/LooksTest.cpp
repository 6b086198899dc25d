#include "engine/render/Renderer.h"
#include "presentation/camera/RigCameraController.h"
#include "tests/level/PlayedLevel.h"

namespace {
// How far the brightest part of what stands there is from the rest, as eyes see it: 1 is not at all.
float Contrast(const Image& image, const Piece& piece) {
    const Vec3 middle = RigCameraController::GetCamera()->WorldToScreenPoint(piece.Owner().Position());
    constexpr int kReach = 30;
    std::vector<float> light;
    for (int y = -kReach; y <= kReach; ++y)
        for (int x = -kReach; x <= kReach; ++x) {
            const std::uint8_t* pixel = image.At(int(middle.x) + x, int(middle.y) + y);
            const auto part = [&](int i, float weight) { return weight * std::pow(float(pixel[i]) / 255, 2.2f); };
            light.push_back(part(0, 0.2126f) + part(1, 0.7152f) + part(2, 0.0722f) + 0.05f);
        }
    std::ranges::sort(light);
    return light[light.size() * 9 / 10] / light[light.size() / 10];
}
}  // namespace

// Which ball to thaw is what such a level asks.
TEST(LooksTest, NumbersAreReadThroughThickIce) {
    const TemporaryFolder data;
    PlayedLevel level(data.path);
    auto& gameplay = level.Play(PlayedLevel::FromSource("| 16+Ice3 . . 16 |"));
    const Image image = Renderer::Capture();
    if (image.Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    for (const Piece* piece : gameplay.PiecesManager().GameplayPieces())
        if (piece->PieceLogic().IsIdle()) EXPECT_GT(Contrast(image, *piece), 3);
}
