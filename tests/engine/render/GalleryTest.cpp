#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/drawables/LineRenderer.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/SpriteRenderer.h"

namespace {
constexpr Vec2 kPage(1080, 1920);

Color Hex(std::string_view text) { return Color::FromHex(text); }
Sprite* Icon(const char* name) { return Assets::Get<Sprite>(name); }

// A page of all that the game's look is made of, in pixels from the lower left.
class GalleryPage : public Drawable {
public:
    Bounds WorldBounds() const override { return {}; }
    bool IsAlwaysSeen() const override { return true; }
    void Draw(const View&) override {
        Header();
        Board();
        Buttons();
        Popup();
    }

private:
    static void Card(const Rect& rect, float radius, const Color& color = {1, 1, 1, 1},
                     const Color& lip = Hex("#84B9E2")) {
        Painter::Draw(Mat4(1), Painter::Box{.rect = rect,
                                            .radius = Vec4(radius),
                                            .top = color,
                                            .bottom = color,
                                            .shadowColor = lip,
                                            .shadowOffset = {0, -9}});
    }
    static void Write(const std::string& text, const char* style, float size, const Vec2& center) {
        const TextStyle& look = *Assets::Get<TextStyle>(std::string("text/styles/") + style);
        const TextBlock block = Painter::Set(text, look, {.size = size});
        Painter::Draw(Mat4(1), center - block.size / 2.f, block, look);
    }
    static void Show(const char* icon, const Vec2& center, float size, float grey = 0) {
        Painter::Draw(Mat4(1), Painter::Picture{.sprite = Icon(icon),
                                                .rect = {center.x - size / 2, center.y - size / 2, size, size},
                                                .keepsAspect = true,
                                                .grey = grey});
    }
    static void Badge(const char* text, const Vec2& center) {
        Painter::Draw(Mat4(1), Painter::Box{.rect = {center.x - 32, center.y - 32, 64, 64},
                                            .radius = Vec4(32),
                                            .top = Hex("#3BB54F"),
                                            .bottom = Hex("#33A847"),
                                            .borderColor = {1, 1, 1, 1},
                                            .borderWidth = 6,
                                            .shadowColor = {0.1f, 0.2f, 0.4f, 0.25f},
                                            .shadowOffset = {0, -4},
                                            .shadowSoftness = 6});
        Write(text, "button", 38, center);
    }

    void Header() {
        Card({32, 1700, 184, 184}, 50);
        Write("MOVES", "caption", 32, {124, 1840});
        Write("18", "number", 84, {124, 1774});
        Card({244, 1700, 592, 184}, 50);
        Show("emoji/1f4e6", {354, 1814}, 96);
        Show("emoji/1f9ca", {534, 1814}, 96);
        for (const auto& [text, x] : {std::pair("6", 354.f), {"4", 534.f}, {"1", 714.f}})
            Write(text, "number", 48, {x, 1734});
        Card({864, 1700, 184, 184}, 50);
        Show("emoji/gear", {956, 1792}, 100);
    }
    void Board() {
        const Rect frame{36, 700, 1008, 920};
        Painter::Draw(Mat4(1), Painter::Box{.rect = frame,
                                            .radius = Vec4(56),
                                            .top = Hex("#F9B75C"),
                                            .bottom = Hex("#F4AE52"),
                                            .shadowColor = Hex("#B08A5A66"),
                                            .shadowOffset = {0, -14},
                                            .shadowSoftness = 3,
                                            .rimColor = Hex("#FFDDA0"),
                                            .rimWidth = 5});
        Painter::Draw(Mat4(1), Painter::Box{.rect = {56, 720, 968, 880},
                                            .radius = Vec4(36),
                                            .top = Hex("#E8F6FE"),
                                            .bottom = Hex("#FEF6E8"),
                                            .borderColor = Hex("#D98A2B"),
                                            .borderWidth = 8});
    }
    void Buttons() {
        Painter::Draw(Mat4(1), Painter::Box{.rect = {60, 500, 520, 170},
                                            .radius = Vec4(60),
                                            .top = Hex("#8BE65A"),
                                            .bottom = Hex("#3FAE2C"),
                                            .shadowColor = Hex("#2B7E1C"),
                                            .shadowOffset = {0, -14},
                                            .rimColor = {1, 1, 1, 0.5f},
                                            .rimWidth = 6});
        Write("Play", "button", 74, {320, 586});
        for (int i = 0; i < 3; ++i) {
            const float x = 620 + float(i) * 146;
            const char* icons[] = {"emoji/1f528", "emoji/1f94a", "emoji/1fa84"};
            const char* counts[] = {"3", "2", "+"};
            Painter::Draw(Mat4(1), Painter::Box{.rect = {x, 530, 130, 130},
                                                .radius = Vec4(36),
                                                .top = {1, 1, 1, 1},
                                                .bottom = Hex("#E8F2FF"),
                                                .shadowColor = Hex("#A3BAD1"),
                                                .shadowOffset = {0, -8}});
            Show(icons[i], {x + 65, 595}, 92);
            Badge(counts[i], {x + 118, 652});
        }
    }
    void Popup() {
        Painter::Draw(Mat4(1), Painter::Box{.rect = {60, 50, 960, 400},
                                            .radius = Vec4(50),
                                            .top = Hex("#FFFBF0"),
                                            .bottom = Hex("#FFFAEE"),
                                            .shadowColor = Hex("#D9B98A"),
                                            .shadowOffset = {0, -12}});
        Painter::Draw(Mat4(1), Painter::Box{.rect = {60, 330, 960, 120},
                                            .radius = {0, 0, 50, 50},
                                            .top = Hex("#AC66FF"),
                                            .bottom = Hex("#7A3FE0")});
        Write("Level 27", "title", 72, {540, 392});
        Write("Уровень <color=#FF5C5C>27</color> ★ <sprite=0> 1 250", "caption", 44, {540, 280});
        Write("outlined", "outlined", 64, {240, 200});
        Write("small text stays crisp", "body", 24, {240, 140});
        Show("emoji/1f381", {470, 170}, 130);
        Show("emoji/1f381", {610, 170}, 130, 1);
        for (const auto fill : {Painter::Fill::Radial, Painter::Fill::Horizontal}) {
            const float x = fill == Painter::Fill::Radial ? 690 : 830;
            Painter::Draw(
                Mat4(1),
                Painter::Picture{
                    .sprite = Icon("emoji/2b50"), .rect = {x, 105, 130, 130}, .fill = fill, .fillAmount = 0.7f});
        }
    }
};

class GalleryTest : public testing::Test {
protected:
    void SetUp() override {
        Input::SetScreen(kPage, 320);
        SceneObject& eye = SceneObject::Create("Camera");
        eye.SetPosition({kPage.x / 2, kPage.y / 2, -100});
        camera = &eye.AddComponent<Camera>();
        camera->isOrthographic = true;
        camera->orthographicSize = kPage.y / 2;
        camera->background = Hex("#FCE8CD");
        camera->backgroundTop = Hex("#8BD0FF");
        SceneObject::Create("Page").AddComponent<GalleryPage>();
    }
    MeshRenderer& Add(const char* mesh, const char* material, const Vec3& position, float size) {
        SceneObject& object = SceneObject::Create(mesh);
        object.SetPosition(position);
        object.SetLocalScale(Vec3(size));
        auto& shown = object.AddComponent<MeshRenderer>();
        shown.SetMesh(Assets::Get<Mesh>(std::string("meshes/") + mesh));
        shown.SetSharedMaterial(Assets::Get<Material>(std::string("materials/") + material));
        shown.sortingOrder = 1;
        return shown;
    }
    void AddBalls() {
        Add("quad", "ball", {714, 1814, 0}, 104).Properties().SetFloat("_Number", 6);
        for (int i = 0; i < 22; ++i) {
            const Vec3 place(134 + (i % 7) * 135, 790 + (i / 7) * 137, 0);
            MeshRenderer& ball = Add("quad", "ball", place, 132);
            ball.Properties().SetFloat("_Number", float(i + 1));
            ball.Owner().SetLocalRotation(Euler(0, 0, float(i * 40)));
        }
        const char* effects[] = {"_WhiteScaleForce", "_GrayScaleForce", "_EmissionColor"};
        for (int i = 0; i < 3; ++i) {
            MeshRenderer& ball = Add("quad", "ball", {404 + i * 135, 1201, 0}, 132);
            ball.Properties().SetFloat("_Number", 3);
            if (i == 2)
                ball.Properties().SetColor(effects[i], Hex("#FF400080"));
            else
                ball.Properties().SetFloat(effects[i], 0.6f);
            ball.Properties().SetFloat("_WhiteScaleEnabled", 1);
        }
        const char* shapes[] = {"sphere", "cube", "roundedBox", "cylinder", "roundedBox"};
        for (int i = 0; i < 5; ++i) {
            MeshRenderer& solid = Add(shapes[i], i == 4 ? "glass" : "solid", {180 + i * 180, 1430, 0}, 110);
            solid.Owner().SetLocalRotation(Euler(-25, 35, 0));
            if (i < 4) solid.Properties().SetColor("_TintColor", Hex(i % 2 ? "#FFB347" : "#4FA8FF"));
            solid.OwnMaterial().queue = 3200;
            solid.OwnMaterial().usesDepth = true;
        }
    }
    void AddLooseThings() {
        for (const char* material : {"plain", "glow"}) {
            MeshRenderer& star = Add("quad", material, {material[0] == 'p' ? 130 : 250, 1545, 0}, 90);
            star.Properties().SetTexture("_MainTex", Assets::Get<Texture>("emoji/sparkles"));
        }
        auto& line = SceneObject::Create("Line").AddComponent<LineRenderer>();
        line.points = {{330, 1520, 0}, {430, 1575, 0}, {530, 1520, 0}, {630, 1575, 0}};
        line.startWidth = 26;
        line.endWidth = 6;
        line.gradient.colors = {{0, Hex("#FF5C5C")}, {1, Hex("#FFC61E")}};
        line.sortingOrder = 1;
        auto& dashes = SceneObject::Create("Dashes").AddComponent<SpriteRenderer>();
        dashes.SetSprite(Icon("emoji/drop"));
        dashes.size = {6.4f, 2.56f};
        dashes.Owner().SetPosition({840, 1545, 0});
        dashes.Owner().SetLocalScale(Vec3(40, 30, 1));
        dashes.isTiled = true;
        dashes.sortingOrder = 1;
    }

    Engine engine{{.isHeadless = true}};
    Camera* camera = nullptr;
};

TEST_F(GalleryTest, EverythingIsDrawnAgainAfterItsMemoryWasGivenBackOrLost) {
    AddBalls();
    AddLooseThings();
    const std::filesystem::path file = std::filesystem::temp_directory_path() / "look.png";
    if (!Renderer::Picture(file)) GTEST_SKIP() << "nothing here can draw";
    const Image first = Renderer::Capture();
    EXPECT_EQ(Vec2(first.width, first.height), kPage);
    Assets::FreeMemory();
    EXPECT_EQ(Renderer::Capture().pixels, first.pixels);
    Window::LoseContext();
    EXPECT_EQ(Renderer::Capture().pixels, first.pixels);
}
}  // namespace
