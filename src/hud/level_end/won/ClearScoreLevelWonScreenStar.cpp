#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"

#include "engine/ui/graphics/Picture.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(ClearScoreLevelWonScreenStar);

void ClearScoreLevelWonScreenStar::Init(int index, std::function<void()> onStarFilled) {
    _internalIndex = index;
    _onStarFilled = std::move(onStarFilled);
}

void ClearScoreLevelWonScreenStar::SetFill(float fill, float speed) {
    _desiredFill = std::min(fill, 1.f);
    _fillSpeed = speed;
}

void ClearScoreLevelWonScreenStar::ForceFilled() {
    _slider->fillAmount = _desiredFill = 1;
    Shine();
}

void ClearScoreLevelWonScreenStar::Shine() {
    _uiEffect->grey = 0;
    _update = false;
}

// The tip stays empty until the star is won, however little is missing.
void ClearScoreLevelWonScreenStar::Update() {
    constexpr float kBelowTip = 0.8f;
    const float wanted = IsFill() ? 1 : _desiredFill * kBelowTip;
    if (!_update || wanted <= _slider->fillAmount) return;
    _slider->fillAmount = std::min(_slider->fillAmount + _fillSpeed * Clock::Delta(), wanted);
    if (_slider->fillAmount < 1) return _animator->SetTrigger(Bounce);
    Shine();
    _animator->SetTrigger(Filled);
    SoundsSystem::Play(SoundIds::StarPopup(_internalIndex + 1));
    if (_onStarFilled) _onStarFilled();
}

void ClearScoreLevelWonScreenStar::DEBUG_Reset() {
    _desiredFill = _slider->fillAmount = 0;
    _uiEffect->grey = 1;
    _update = true;
}
