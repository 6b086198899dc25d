#pragma once
#include <functional>

#include "boosters/prelevel/PreLevelBoosterDef.h"

class Animator;
class Label;
class Picture;
class RectTransform;
class UiButton;
struct ChangeSprite;
enum class LevelLabelingType : int;

// One power-up that can be taken along. A tap takes it, or leaves it here; where there is none, it leads to more.
class PreLevelBoosterSlot : public Component {
public:
    enum class State { Blocked, Empty, Available, Selected };
    using Callback = std::function<void(PreLevelBoosterSlot& slot)>;
    struct Callbacks {
        Callback available, unActive, empty;  // it was chosen, it no longer is, there is none to choose
    };

    PreLevelBoosterSlot();
    ~PreLevelBoosterSlot() override;

    // Endless until a game time, or 0.
    void Init(bool isBlocked, Sprite* icon, int amount, PreLevelBoosterType type, std::int64_t infiniteEnd, int level,
              Callbacks callbacks);
    void Deinit();

    PreLevelBoosterType BoosterType() const { return _type; }
    bool IsInfinite() const { return _isInfinite; }
    State GetState() const { return _state; }
    void SetAmount(int amount);
    void SetState(State state);
    void SetSelected() { SetState(State::Selected); }

    FIELDS(_animator, _availableBgList, _selectedBgList, _emptyBgList, _button, _background, _plus, _tick,
           _infiniteTimeLbl, _infiniteObj, _icon, _lockIcon, _amount, _amountBg, _amountBgRect, _smallBgSize,
           _bigBgSize)

protected:
    void Update() override { SetInfiniteTimeRemaining(); }

private:
    void OnClick();
    void UpdateStateVisuals();
    const std::vector<ChangeSprite>& GetBgByState() const;
    Sprite* GetSprite(const std::vector<ChangeSprite>& backgrounds) const;
    void SetInfiniteTimeRemaining();

    Link<Animator> _animator;
    std::vector<ChangeSprite> _availableBgList, _selectedBgList, _emptyBgList;  // by the difficulty of the level
    Link<UiButton> _button;
    Link<Picture> _background;
    Link<SceneObject> _plus, _tick, _infiniteObj, _lockIcon, _amountBg;
    Link<Label> _infiniteTimeLbl, _amount;
    Link<Picture> _icon;
    Link<RectTransform> _amountBgRect;
    float _smallBgSize = 80, _bigBgSize = 120;

    State _state = State::Blocked;
    Callbacks _callbacks;
    PreLevelBoosterType _type = PreLevelBoosterType::None;
    LevelLabelingType _levelLabelingType{};
    std::int64_t _infiniteTimeRemaining = 0;  // the game time when it ends
    bool _isInfinite = false;
    int _owned = 0;
};
