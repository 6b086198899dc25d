#include <gtest/gtest.h>

#include <ranges>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/SpriteRenderer.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/surfaces/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Clip.h"
#include "engine/ui/graphics/Picture.h"

namespace {
// A screen of 540 x 960 pixels with a scene whose middle is at the origin, 40 pixels a unit.
class SurfacesTest : public testing::Test {
protected:
    void SetUp() override {
        Input::SetScreen({540, 960}, 160);
        SceneObject& eye = SceneObject::Create("eye");
        eye.SetPosition({0, 0, -20});
        camera = &eye.AddComponent<Camera>();
        camera->isOrthographic = true;
        camera->orthographicSize = 12;
        camera->background = {0, 0, 1, 1};
        if (Renderer::Capture().Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    }
    static SpriteRenderer& AddSprite(const Vec3& position, const char* sprite) {
        SceneObject& object = SceneObject::Create(sprite);
        object.SetPosition(position);
        auto& shown = object.AddComponent<SpriteRenderer>();
        shown.SetSprite(Assets::Get<Sprite>(sprite));
        shown.size = {4, 4};
        return shown;
    }
    static MeshRenderer& AddQuad(const Vec3& position, float size, const char* material) {
        SceneObject& object = SceneObject::Create(material);
        object.SetPosition(position);
        object.SetLocalScale(Vec3(size));
        auto& shown = object.AddComponent<MeshRenderer>();
        shown.SetMesh(&Mesh::Quad());
        shown.SetSharedMaterial(Assets::Get<Material>(material));
        return shown;
    }
    static Picture& AddPicture(SceneObject& parent, const Rect& rect, const Color& color) {
        RectTransform& area = SceneObject::Create("picture", &parent).AddComponent<RectTransform>();
        area.SetRectInParent(rect);
        auto& picture = area.Owner().AddComponent<Picture>();
        picture.color = color;
        return picture;
    }
    Image Draw() {
        engine.Frame(1.0 / 60);
        return Renderer::Capture();
    }
    static Color At(const Image& image, int x, int y) {
        const std::uint8_t* pixel = image.At(x, y);
        return {pixel[0] / 255.f, pixel[1] / 255.f, pixel[2] / 255.f, pixel[3] / 255.f};
    }

    static int MostDifferent(const Image& one, const Image& other) {
        int most = 0;
        for (std::size_t i = 0; i < one.pixels.size(); ++i)
            most = std::max(most, std::abs(one.pixels[i] - other.pixels[i]));
        return most;
    }

    Engine engine{{.isHeadless = true}};
    Camera* camera = nullptr;
};

TEST_F(SurfacesTest, PiecesGreyAndFlashEachForItself) {
    Material& plain = *Assets::Get<Material>("materials/plain");
    const char* effects[] = {"_Contrast", "_GrayScaleForce", "_WhiteScaleForce"};
    for (int i = 0; i < 3; ++i) {
        SpriteRenderer& piece = AddSprite({(i - 1) * 4, 0, 0}, "emoji/1f9ca");
        piece.SetSharedMaterial(&plain);
        piece.Properties().SetFloat(effects[i], 1);
    }
    const Image image = Draw();
    const Color usual = At(image, 110, 480), grey = At(image, 270, 480), white = At(image, 430, 480);
    EXPECT_GT(usual.b - usual.r, 0.1f);
    EXPECT_NEAR(grey.b, grey.r, 0.02f);
    EXPECT_EQ(white, Color());
}

TEST_F(SurfacesTest, ThingsOfTheSceneStandOverTheInterface) {
    SceneObject& root = SceneObject::Create("canvas");
    root.AddComponent<Canvas>();
    AddPicture(root, {0, 0, 1080, 1920}, {0, 1, 0, 1});
    // One in front of the canvas, as if it flew there; one that only a camera above the interface shows.
    MeshRenderer* balls[2];
    for (int i = 0; i < 2; ++i) {
        balls[i] = &AddQuad({i ? 3 : -3, 0, -5}, 3, "materials/ball");
        balls[i]->Owner().SetLayer(i ? 9 : Interface::kLayer);
        balls[i]->Properties().SetColor("_TintColor", {1, 0, 0, 1});
    }
    SceneObject& eye = SceneObject::Create("over the interface");
    eye.SetPosition({0, 0, -20});
    auto& over = eye.AddComponent<Camera>();
    over.isOrthographic = true;
    over.orthographicSize = 12;
    over.depth = 20;
    over.clear = Camera::Clear::Depth;
    over.cullingMask = 1u << 9;
    const Image image = Draw();
    EXPECT_EQ(At(image, 270, 700), (Color{0, 1, 0, 1}));
    EXPECT_GT(At(image, 390, 480).r, 0.9f);
    const Vec2 inFront = Interface::WorldToScreen(balls[0]->Owner().Position());
    EXPECT_GT(At(image, int(inFront.x), int(inFront.y)).r, 0.9f);
}

TEST_F(SurfacesTest, ASoftPictureOfTheSceneStandsBehindAPopUp) {
    AddQuad({0, 0, 0}, 12, "materials/plain");
    RenderTexture sharp({270, 480}), soft({270, 480});
    camera->SetTarget(&sharp);
    camera->Render();
    camera->SetTarget(nullptr);
    Graphics::Blit(sharp, &soft, Assets::Get<Material>("materials/blur"));
    const auto sprite = Sprite::Of(soft);

    SceneObject& root = SceneObject::Create("canvas");
    root.AddComponent<Canvas>();
    Picture& behind = AddPicture(root, {0, 0, 1080, 1920}, {1, 1, 1, 1});
    const Image before = Draw();
    behind.sprite = *sprite;
    const Image image = Draw();
    EXPECT_EQ(At(before, 270, 480), Color());
    EXPECT_EQ(At(image, 20, 20), (Color{0, 0, 1, 1}));
    EXPECT_EQ(At(image, 270, 480), Color());
    EXPECT_GT(At(image, 36, 480).r, 0.4f);  // where the edge was sharp
    EXPECT_LT(At(image, 36, 480).r, 0.95f);
}

TEST_F(SurfacesTest, EffectsWorkOnWhatThoseBeforeThemMade) {
    struct Tint : Component, CameraEffect {
        Material material;
        bool ChangesPicture() const override { return true; }
        void ChangePicture(RenderTexture& source, RenderTexture* target) override {
            Graphics::Blit(source, target, &material);
        }
    };
    camera->background = {1, 1, 1, 1};
    for (const Color& color : {Color{1, 1, 0, 1}, Color{0, 1, 1, 1}})
        camera->Owner().AddComponent<Tint>().material.properties.SetColor("_TintColor", color);
    EXPECT_EQ(At(Draw(), 270, 480), (Color{0, 1, 0, 1}));
}

TEST_F(SurfacesTest, PicturesWithAMaterialAreClippedLikeOthers) {
    SceneObject& root = SceneObject::Create("canvas");
    root.AddComponent<Canvas>();
    RectTransform& window = SceneObject::Create("window", &root).AddComponent<RectTransform>();
    window.SetRectInParent({0, 0, 540, 1920});
    window.Owner().AddComponent<Clip>();
    AddPicture(window.Owner(), {0, 0, 1080, 1920}, {1, 0, 0, 1}).material = Assets::Get<Material>("materials/plain");
    const Image image = Draw();
    EXPECT_EQ(At(image, 100, 480), (Color{1, 0, 0, 1}));
    EXPECT_EQ(At(image, 400, 480), (Color{0, 0, 1, 1}));
}

// What is drawn together keeps its order wherever it overlaps.
TEST_F(SurfacesTest, ManyThingsAtOnceLookLikeOneAfterTheOther) {
    const char* pictures[] = {"emoji/house", "emoji/gift", "emoji/tree"};
    const TextStyle style;
    const auto drawAll = [&](bool oneByOne) {
        Random::Seed(7);
        RenderTexture target({270, 480});
        Graphics::SetTarget(&target);
        Graphics::Begin(View::Flat({270, 480}));
        for (int i = 0; i < 400; ++i) {
            const Rect rect{Random::Range(-20.f, 240.f), Random::Range(-20.f, 440.f), Random::Range(8.f, 60.f), 30};
            const Color color{Random::Range(0.f, 1.f), 0.5f, 1, Random::Range(0.3f, 1.f)};
            if (i % 50 == 0) Painter::PushClip(Mat4(1), rect);
            if (i % 50 == 10) Painter::PopClip();
            if (i % 3 == 0)
                Painter::Draw(Mat4(1), Painter::Box{.rect = rect, .radius = Vec4(8), .top = color, .bottom = color});
            else if (i % 3 == 1)
                Painter::Draw(Mat4(1), {.sprite = Assets::Get<Sprite>(pictures[i % 7 % 3]), .rect = rect});
            else
                Painter::Draw(Mat4(1), {rect.x, rect.y}, Painter::Set("Play", style, {}), style);
            if (oneByOne) Painter::Flush();
        }
        Graphics::End();
        return target.Pixels().pixels;
    };
    EXPECT_TRUE(drawAll(false) == drawAll(true));
}

// More than one sheet takes: the first ones move with it into a larger texture.
TEST_F(SurfacesTest, PicturesStayWhenOthersJoinThem) {
    AddSprite({0, 0, 0}, "emoji/house");
    const Image before = Draw();
    for (const std::string& name : Assets::NamesIn("emoji") | std::views::take(70))
        AddSprite({0, 100, 0}, name.c_str());
    camera->orthographicSize = 120;
    Draw();
    camera->orthographicSize = 12;
    EXPECT_TRUE(Draw().pixels == before.pixels);
}

// In a window that was opened without them as well.
TEST_F(SurfacesTest, EdgesAreSmoothOrRoughAsTestersWant) {
    MeshRenderer& square = AddQuad({3, 0, 0}, 8, "materials/plain");
    square.Owner().SetRotation(Euler(0, 0, 20));
    const auto isSmooth = [](const Image& image) {
        for (int x = 0; x < image.width; ++x)
            if (const int red = image.At(x, 480)[0]; red > 20 && red < 235) return true;
        return false;
    };
    EXPECT_TRUE(isSmooth(Draw()));
    Renderer::SetSamples(0);
    EXPECT_FALSE(isSmooth(Draw()));

    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ASSERT_TRUE(Window::Open("", {540, 960}));
    unsetenv("SDL_VIDEODRIVER");
    for (const int samples : {0, 4}) {
        Renderer::SetSamples(samples);
        engine.Frame(1.0 / 60);
        Image shown = Image::Blank(540, 960);
        Gpu::SetScreenTarget();
        glReadPixels(0, 0, 540, 960, GL_RGBA, GL_UNSIGNED_BYTE, shown.pixels.data());
        EXPECT_EQ(isSmooth(shown), samples > 0);
        EXPECT_EQ(At(shown, 30, 480), (Color{0, 0, 1, 1}));
        EXPECT_EQ(At(shown, 390, 480), Color());
    }
}

// A panel that is a trace less than solid looks the same, but hides nothing: all that lies behind it is drawn.
TEST_F(SurfacesTest, WhatSolidPanelsHideIsMissedNowhere) {
    Random::Seed(7);
    const auto between = [](float least, float most) { return Random::Range(least, most); };
    for (int i = 0; i < 12; ++i) AddSprite({between(-6, 6), between(-10, 10), 0}, "emoji/1f9ca");
    SceneObject& screen = SceneObject::Create("screen");
    screen.AddComponent<Canvas>();
    std::vector<Box*> panels;
    for (int i = 0; i < 40; ++i) {
        AddPicture(screen, {between(-500, 300), between(-900, 700), between(50, 400), 120},
                   {between(0, 1), 1, 0.5f, 1});
        RectTransform& area = SceneObject::Create("panel", &screen).AddComponent<RectTransform>();
        area.SetRectInParent({between(-540, 200), between(-900, 400), between(80, 600), between(80, 600)});
        Box& panel = *panels.emplace_back(&area.Owner().AddComponent<Box>());
        panel.top = {between(0, 1), between(0, 1), 1, 1};
        panel.bottom = {1, between(0, 1), between(0, 1), 1};
        panel.radius = Vec4(between(0, 90));
        panel.lipHeight = between(0, 20);
        if (i % 5 == 0) area.Owner().SetLocalRotation(Euler(0, 0, between(-40, 40)));
    }
    const Image drawn = Draw();
    for (Box* panel : panels) panel->top.a = panel->bottom.a = 0.999f;
    EXPECT_LE(MostDifferent(Draw(), drawn), 4);
}

// Nor what pictures hide of the ground and of each other, though something solid flies over them.
TEST_F(SurfacesTest, WhatSolidPicturesHideIsMissedNowhere) {
    Random::Seed(7);
    AddQuad({0, 0, 9}, 20, "city/land/Grass");
    AddQuad({0, 0, 9}, 9, "city/rewards/CampGround");
    std::vector<SpriteRenderer*> houses;
    for (int i = 0; i < 60; ++i)
        houses.push_back(&AddSprite({Random::Range(-6.f, 6.f), Random::Range(-10.f, 10.f), Random::Range(0.f, 5.f)},
                                    i % 2 ? "emoji/house" : "emoji/gift"));
    AddQuad({0, 0, 7}, 8, "city/land/CloudLook");
    const Image drawn = Draw();
    for (SpriteRenderer* house : houses) house->color.a = 0.99f;
    EXPECT_LE(MostDifferent(Draw(), drawn), 8);
}
}  // namespace
