#include "boosters/prelevel/popup/PreLevelBoosterSlot.h"

#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "engine/animation/Animator.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/features/ABTestUtils.h"
#include "level/data/LevelInfo.h"
#include "presentation/labeling/LevelLabelings.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(PreLevelBoosterSlot);

PreLevelBoosterSlot::PreLevelBoosterSlot() = default;
PreLevelBoosterSlot::~PreLevelBoosterSlot() = default;

void PreLevelBoosterSlot::Init(bool isBlocked, Sprite* icon, int amount, PreLevelBoosterType type,
                               std::int64_t infiniteEnd, int level, Callbacks callbacks) {
    _icon->sprite = icon;
    _type = type;
    _infiniteTimeRemaining = infiniteEnd;
    _isInfinite = infiniteEnd > 0;
    _callbacks = std::move(callbacks);
    _levelLabelingType = ABTestUtils::GetLevelLabeling(level);
    _infiniteObj->SetActive(false);
    _button->Init([this] { OnClick(); });
    SetAmount(amount);
    SetState(isBlocked ? State::Blocked : amount <= 0 ? State::Empty : State::Available);
}

void PreLevelBoosterSlot::Deinit() {
    _button->Deinit();
    _callbacks = {};
}

void PreLevelBoosterSlot::SetAmount(int amount) {
    _owned = amount;
    _amount->SetText(fmt::to_string(amount));
    _amountBgRect->sizeDelta.x = amount < 10 ? _smallBgSize : _bigBgSize;
}

void PreLevelBoosterSlot::OnClick() {
    _animator->SetTrigger("Click");
    switch (_state) {
        case State::Blocked: return;
        case State::Empty: return _callbacks.empty(*this);
        case State::Available: SetState(State::Selected); return _callbacks.available(*this);
        case State::Selected:
            if (_isInfinite) return;
            SetState(State::Available);
            return _callbacks.unActive(*this);
    }
}

void PreLevelBoosterSlot::SetState(State state) {
    _state = state;
    UpdateStateVisuals();
}

void PreLevelBoosterSlot::UpdateStateVisuals() {
    const bool isBlocked = _state == State::Blocked;
    _plus->SetActive(_state == State::Empty);
    _icon->Owner().SetActive(!isBlocked);
    _lockIcon->SetActive(isBlocked);
    _amountBg->SetActive(_state == State::Available);
    _tick->SetActive(_state == State::Selected);
    _button->SetInteractable(!isBlocked);
    _background->sprite = GetSprite(GetBgByState());
    SetInfiniteTimeRemaining();
}

const std::vector<ChangeSprite>& PreLevelBoosterSlot::GetBgByState() const {
    if (_state == State::Selected) return _selectedBgList;
    return _state == State::Available ? _availableBgList : _emptyBgList;
}

Sprite* PreLevelBoosterSlot::GetSprite(const std::vector<ChangeSprite>& backgrounds) const {
    const ChangeSprite* background = FindLabeled(backgrounds, EnumText(_levelLabelingType));
    return background && _levelLabelingType != LevelLabelingType::None ? background->_sprite.Get() : nullptr;
}

// When its time is over it counts again, and may be missing.
void PreLevelBoosterSlot::SetInfiniteTimeRemaining() {
    if (!_isInfinite) return;
    const std::int64_t left = _infiniteTimeRemaining - GameTime::CurrentGameTimeTimestamp();
    _isInfinite = left > 0;
    _infiniteObj->SetActive(_isInfinite);
    if (!_isInfinite) return SetState(_state == State::Selected && _owned <= 0 ? State::Empty : _state);
    _amountBg->SetActive(false);
    _tick->SetActive(false);
    _infiniteTimeLbl->SetText(TimeUtils::FormatTime(float(left), 2));
}
