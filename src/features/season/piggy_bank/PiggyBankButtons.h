#pragma once
#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "ui/main_screen/events/EventsButton.h"
#include "ui/main_screen/play_panel/FeatureTooltip.h"

class Animator;
class Label;
class UiButton;

// Where the player finds the piggy bank outside of levels: how much is in it, and whether it can be broken.

class PiggyBankEventsButton : public EventsButton {
public:
    void Init(const PiggyBankFeature& feature, std::function<void()> onOpen);
    void SetButton() override;
    void Deinit() { Owner().Destroy(); }

    FIELDS_OF(EventsButton, _fullRoot, _coinsRoot, _readyLoadedRoot, _readyFullRoot, _coinsText, _pigAnimator)

private:
    Link<SceneObject> _fullRoot, _coinsRoot, _readyLoadedRoot, _readyFullRoot;
    std::vector<Link<Label>> _coinsText;
    Link<Animator> _pigAnimator;
    const PiggyBankFeature* _piggyBankFeature = nullptr;
};

// On the main screen itself, when there are videos for it.
class PiggyBankMainScreenButton : public Component {
public:
    void Init(const PiggyBankFeature& feature, std::function<void()> onOpen);
    void UpdateState();
    void Deinit() { Owner().Destroy(); }

    FIELDS(_animator, _fullRoot, _normalRoot, _coinsText, _button)

private:
    Link<Animator> _animator;
    Link<SceneObject> _fullRoot, _normalRoot;
    Link<Label> _coinsText;
    Link<UiButton> _button;
    const PiggyBankFeature* _piggyBankFeature = nullptr;
};

class PiggyBankTooltip : public Tooltip {
public:
    void SetData(const PiggyBankFeature& feature) { _piggyBankFeature = &feature; }
    void Show() override;

    FIELDS_OF(Tooltip, _fullRoot, _coinsRoot, _coinsText, _pigAnimator)

private:
    Link<SceneObject> _fullRoot, _coinsRoot;
    Link<Label> _coinsText;
    Link<Animator> _pigAnimator;
    const PiggyBankFeature* _piggyBankFeature = nullptr;
};

// Says over the events' button that it can be broken.
class PiggyBankTooltipComponent : public FeatureTooltipComponent {
public:
    void SetFeature(const PiggyBankFeature& feature);
    void TryShowTooltip() override { QueueTooltip("PiggyBankTooltip", 1); }

protected:
    bool HasNews() const override;
    void SetDataBeforeShow() override;

private:
    const PiggyBankFeature* _feature = nullptr;
};
