#include "../SpeedTable.h"
#include "FrameWork.h"
#include "PlayedGame.h"
#include "engine/assets/Template.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "engine/render/drawables/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"

// How much is drawn, whatever draws it.

namespace {
const std::string kLevels = ASSETS_FOLDER "/../tests/play/levels/";

const FrameWork& WorkOfFullBoard() {
    static const FrameWork work = [] {
        PlayedGame game(PlayedGame::Drawn);
        game.StartWithoutLessons();
        game.Play("level " + kLevels + "full_board.txt\nuntil state Playing 10\nuntil rest 10\nrun 2\n");
        return FrameWork::Count();
    }();
    return work;
}

// An engine with a window and nothing to see yet.
class Stage {
public:
    Stage() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Window::Open("", {540, 960})) throw std::runtime_error("nothing here can draw");
    }
    FrameWork Show() {
        engine.Frame(1 / 60.0);
        return FrameWork::Count();
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
};

// Half of them tiles with a picture and a caption, half buttons with a lip and a text.
double CallsOfButtons() {
    Stage stage;
    SceneObject& screen = SceneObject::Create("Screen");
    screen.AddComponent<Canvas>();
    for (int i = 0; i < 100; ++i) {
        const char* kind = i % 2 ? "widgets/GreenButton" : "widgets/IconTile";
        SceneObject& button = Assets::Get<Template>(kind)->Instantiate(&screen);
        button.SetLocalScale(Vec3(i % 2 ? 0.35f : 0.5f));
        button.GetComponent<RectTransform>()->anchoredPosition = {210 * (i % 5 - 2), 90 * (i / 5 - 9.5f)};
    }
    return stage.Show().drawCalls;
}

// 384 buildings, 1,248 pieces of road, a forest of 800 trees around them, and 60 people with a sign each.
class City {
public:
    City() {
        SceneObject& eye = SceneObject::Create("Eye");
        eye.SetPlace(Facing() * Vec3(0, 0, -100), Facing());
        auto& camera = eye.AddComponent<Camera>();
        camera.isOrthographic = true;
        camera.orthographicSize = 45;
        for (int x = -kAcross; x < kAcross; ++x)
            for (int z = -kUp; z < kUp; ++z) AddBlock({2.5f * float(x), 0, 2.5f * float(z)});
        for (int i = 0; i < 60; ++i)
            AddSign(AddPicture("emoji/walker", {float(i % 10 - 5) * 6, 0, float(i / 10 - 3) * 6}, 0.9f));
    }

    // As a forest is drawn that has no objects.
    void DrawTrees() const {
        for (int i = 0; i < 800; ++i) {
            const Vec3 place(float(i % 50 - 25) * 1.6f, 1, 2.5f * kUp + float(i / 50) * 1.6f);
            Graphics::DrawMesh(Mesh::Quad(), Placement(place, Facing(), Vec3(2.5f)), *_trees, 0);
        }
    }

private:
    static constexpr int kAcross = 12, kUp = 8;  // to each side

    static Quat Facing() { return Quat(glm::radians(Vec3(30, 45, 0))); }

    static std::unique_ptr<Material> Look(const char* picture, int queue, const char* color) {
        auto look = Assets::Get<Material>("materials/plain")->Copy();
        look->queue = queue;
        look->properties.SetColor("_TintColor", Color::FromHex(color));
        if (*picture) look->properties.SetTexture("_MainTex", Assets::Get<Texture>(picture));
        return look;
    }
    static SceneObject& AddPicture(const char* picture, const Vec3& place, float size) {
        SceneObject& object = SceneObject::Create(picture);
        object.SetPlace(place, Facing());
        auto& shown = object.AddComponent<SpriteRenderer>();
        shown.SetSprite(Assets::Get<Sprite>(picture));
        shown.size = Vec2(size);
        shown.pivot = Vec2(0.5f, 0.12f);
        return object;
    }
    void AddBlock(const Vec3& place) {
        static constexpr const char* kBuildings[] = {"emoji/house",  "emoji/garden-house", "emoji/houses",
                                                     "emoji/hotel",  "emoji/hospital",     "emoji/school",
                                                     "emoji/store",  "emoji/factory",      "emoji/castle",
                                                     "emoji/church", "emoji/bank",         "emoji/ferris-wheel"};
        AddPicture(kBuildings[_blocks++ * 7 % std::size(kBuildings)], place, 2);
        const int roads = _blocks % 4 ? 3 : 4;
        for (int i = 0; i < roads; ++i) {
            SceneObject& road = SceneObject::Create("Road");
            road.SetPlace(place + Vec3(1.25f, 0, float(i) * 0.8f), Quat(glm::radians(Vec3(90, 0, 0))));
            auto& shown = road.AddComponent<MeshRenderer>();
            shown.SetMesh(Assets::Get<Mesh>("meshes/quad"));
            shown.SetSharedMaterial(_roads.get());
        }
    }
    static void AddSign(SceneObject& over) {
        SceneObject& sign = SceneObject::CreateAsleep("Sign");
        sign.SetLocalPosition({0, 1.2f, 0});
        sign.SetLocalScale(Vec3(0.01f));
        auto& canvas = sign.AddComponent<Canvas>();
        canvas.space = Canvas::Space::World;
        sign.PutInPlace(&over, Keep::Local);
        Assets::Get<Template>("widgets/RedBadge")->Instantiate(&sign);
    }

    std::unique_ptr<Material> _roads = Look("", 2600, "#F2E3C2"), _trees = Look("emoji/tree", 3000, "#FFFFFF");
    int _blocks = 0;
};

double CallsOfCity() {
    Stage stage;
    City city;
    stage.engine.Frame(1 / 60.0);
    city.DrawTrees();
    return FrameWork::Count().drawCalls;
}

double CallsOfFullBoard() { return WorkOfFullBoard().drawCalls; }
double DrawsOfFullBoard() { return WorkOfFullBoard().drawsPerPixel; }

PROMISE("draw calls of a full board", 30, CallsOfFullBoard);
PROMISE("draw calls of a screen with 100 buttons", 10, CallsOfButtons);
PROMISE("draw calls of a full city", 20, CallsOfCity);
PROMISE("how often a pixel is drawn on a full board", 3, DrawsOfFullBoard);
}  // namespace
