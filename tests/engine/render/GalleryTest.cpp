#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/drawables/LineRenderer.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"

namespace {
constexpr Vec2 kPage(1080, 1920);

Color Hex(std::string_view text) { return Color::FromHex(text); }

// All that can be drawn, in hundredths of a unit from the lower left.
class GalleryTest : public testing::Test {
protected:
    void SetUp() override {
        Input::SetScreen(kPage / 2.f, 160);
        SceneObject& eye = SceneObject::Create("Camera");
        eye.SetPosition({kPage.x / 2, kPage.y / 2, -100});
        camera = &eye.AddComponent<Camera>();
        camera->isOrthographic = true;
        camera->orthographicSize = kPage.y / 2;
        camera->background = Hex("#FCE8CD");
        camera->backgroundTop = Hex("#8BD0FF");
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
        dashes.SetSprite(Assets::Get<Sprite>("emoji/drop"));
        dashes.size = {6.4f, 2.56f};
        dashes.Owner().SetPosition({840, 1545, 0});
        dashes.Owner().SetLocalScale(Vec3(40, 30, 1));
        dashes.isTiled = true;
        dashes.sortingOrder = 1;
    }

    void AddPage(const char* page) {
        SceneObject& canvas = SceneObject::Create(page);
        canvas.AddComponent<Canvas>();
        Assets::Get<Template>(page)->Instantiate(&canvas);
        for (int frame = 0; frame < 10; ++frame) engine.Frame(1 / 60.0);
    }
    static void ExpectTheSameAgain() {
        const Image first = Renderer::Capture();
        Assets::FreeMemory();
        EXPECT_EQ(Renderer::Capture().pixels, first.pixels);
        Window::LoseContext();
        EXPECT_EQ(Renderer::Capture().pixels, first.pixels);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    Camera* camera = nullptr;
};
}  // namespace

TEST_F(GalleryTest, EverythingIsDrawnAgainAfterItsMemoryWasGivenBackOrLost) {
    if (Renderer::Capture().Average().a == 0) GTEST_SKIP() << "nothing here can draw";
    AddBalls();
    AddLooseThings();
    ExpectTheSameAgain();
    AddPage("gallery/Loading");
    AddPage("gallery/Parts");
    ExpectTheSameAgain();
}
