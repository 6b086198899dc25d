/*
 * Checks the shapes that animations follow: easings, keyed curves, gradients and paths. Known
 * points are compared with worked values, and Read also takes what a codec wrote, so a curve or
 * gradient must be the same after a trip through text.
 */
#include <gtest/gtest.h>

#include "engine/animation/AnimationCurve.h"
#include "engine/animation/Gradient.h"
#include "engine/animation/tweens/BezierPath.h"

namespace {
template <class T>
T Read(std::string_view text) {
    T value;
    EXPECT_TRUE(Codec<T>::Read(value, ParseJson(text).value(), {})) << text;
    return value;
}
}  // namespace

TEST(CurveTest, EasesStartAt0EndAt1AndMirrorEachOther) {
    for (const auto& [name, ease] : EnumNames<Ease>::kAll) {
        const AnimationCurve curve = ease;
        EXPECT_EQ(curve.Evaluate(-1), 0) << name;
        EXPECT_EQ(curve.Evaluate(2), 1) << name;
        // Hold jumps at its end, so it isn't near 1 shortly before it.
        if (ease == Ease::Hold) continue;
        EXPECT_NEAR(curve.Evaluate(0.0001f), 0, 0.02) << name;
        EXPECT_NEAR(curve.Evaluate(0.9999f), 1, 0.02) << name;
    }
    EXPECT_NEAR(Eased(Ease::OutBack, 0.3f), 1 - Eased(Ease::InBack, 0.7f), 0.0001);
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1.05f);
    EXPECT_NEAR(Eased(Ease::OutCircular, 0.5f), 0.8660f, 0.0001);
    EXPECT_NEAR(Eased(Ease::InOutBounce, 0.5f), 0.5f, 0.0001);
}

TEST(CurveTest, PassesThroughItsKeysAndKeepsItsShapeInFiles) {
    const auto curve = Read<AnimationCurve>(R"([[0, 1], [1, 3], [2, 3], [3, 0, "Hold"], [4, 1, 0, 0]])");
    const auto again = Read<AnimationCurve>(ToText(Codec<AnimationCurve>::Write(curve, {})));
    // Hold on the key at 3 keeps the 3 until then, so 2.9 gives 3 and 3 gives 0. Outside the keys
    // the first and last values go on.
    for (const auto& [time, value] :
         {std::pair{-1.f, 1.f}, {0.f, 1.f}, {1.f, 3.f}, {1.5f, 3.f}, {2.9f, 3.f}, {3.f, 0.f}, {9.f, 1.f}}) {
        EXPECT_NEAR(curve.Evaluate(time), value, 0.0001) << time;
        EXPECT_NEAR(again.Evaluate(time), value, 0.0001) << time;
    }
    // Both inner slopes equal the rise of 2, which makes a straight line: 0.3 * 2 = 0.6.
    const AnimationCurve line({{0, 0, 0, 2}, {1, 2, 2, 0}});
    EXPECT_NEAR(line.Evaluate(0.3f), 0.6f, 0.0001);
    AnimationCurve untouched = Ease::Linear;
    for (const char* wrong : {"[[1, 0], [0, 1]]", R"("OutOfBounds")", "[[0]]", "[[0, 1, 2]]"})
        EXPECT_FALSE(Codec<AnimationCurve>::Read(untouched, ParseJson(wrong).value(), {})) << wrong;
    EXPECT_EQ(untouched.Evaluate(0.5f), 0.5f);
}

TEST(CurveTest, GradientsKeepColorsAndAlphaApart) {
    const auto gradient = Read<Gradient>(R"({"colors": ["#FF0000", "#0000FF"], "alphas": [[0.5, 1], [1, 0]]})");
    EXPECT_EQ(gradient.Evaluate(0.5f), (Color{0.5f, 0, 0.5f, 1}));
    // Halfway between the alpha keys at 0.5 and 1.
    EXPECT_EQ(gradient.Evaluate(0.75f).a, 0.5f);
    EXPECT_EQ(gradient.Evaluate(7), (Color{0, 0, 1, 0}));
    const auto again = Read<Gradient>(ToText(Codec<Gradient>::Write(gradient, {})));
    EXPECT_EQ(again.Evaluate(0.75f), gradient.Evaluate(0.75f));
    EXPECT_EQ(Read<Gradient>(R"("#00FF0080")").Evaluate(0.3f).g, 1);
}

TEST(CurveTest, PathsAreWalkedEvenly) {
    // The first piece has both control points near its start, so its raw parameter 0.5 would lie
    // at x = 1.36. Walked by length, a quarter of 20 is 5.
    const BezierPath path({0, 0, 0}, {{{10, 0, 0}, {0.1f, 0, 0}, {0.2f, 0, 0}}, {{10, 10, 0}, {10, 3, 0}, {10, 7, 0}}});
    EXPECT_NEAR(path.Length(), 20, 0.01);
    EXPECT_NEAR(path.At(0.25f).x, 5, 0.1);
    EXPECT_NEAR(path.At(0.75f).y, 5, 0.1);
    EXPECT_EQ(path.At(1.1f), Vec3(10, 10, 0));
}
