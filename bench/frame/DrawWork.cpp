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
        return game.CountWorkOnPhone();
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

double CallsOfFullBoard() { return WorkOfFullBoard().drawCalls; }
double DrawsOfFullBoard() { return WorkOfFullBoard().drawsPerPixel; }

PROMISE("draw calls of a full board", 25, CallsOfFullBoard);
PROMISE("draw calls of a screen with 100 buttons", 10, CallsOfButtons);
PROMISE("draws a pixel: full board", 2.5, DrawsOfFullBoard);
}  // namespace
