#include "debug/gallery/Gallery.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/haptics/Haptics.h"
#include "engine/ui/controls/Toggle.h"
#include "presentation/graphics/BallPicture.h"

REGISTER_COMPONENT(Gallery);

namespace {
// What is hidden switches itself off once its animation is over.
void Show(SceneObject& part, bool isShown) {
    if (isShown) part.SetActive(true);
    if (part.IsActive()) part.GetComponent<Animator>()->SetFlag("visible", isShown);
}
}  // namespace

void Gallery::Start() {
    for (std::size_t i = 0; i < _tabs.size(); ++i)
        _listening += _tabs[i]->Changed().Subscribe([this, i](bool isOn) {
            if (isOn) ShowPage(i);
        });
}

void Gallery::Open() {
    if (_wall->Children().empty()) FillWall();
    Audio::Play("window_open");
    Show(*_sheet, true);
}

void Gallery::Close() {
    Audio::Play("window_close");
    Show(*_sheet, false);
}

void Gallery::ShowPage(std::size_t page) {
    Audio::Play("button_click");
    Haptics::Play(HapticKind::Selection);
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        if (i != page) _tabs[i]->SetOnSilently(false);
        Show(*_pages[i], i == page);
    }
}

void Gallery::FillWall() {
    const auto balls = int(_ball->material->labels.size());
    for (int tier = 1; tier < balls; ++tier) Instantiate(*_ball, _wall.Get()).tier = tier;
}
