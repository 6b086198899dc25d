#include "features/season/piggy_bank/PiggyBankButtons.h"

#include "economy/rewards/StringExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(PiggyBankEventsButton);
REGISTER_COMPONENT(PiggyBankMainScreenButton);
REGISTER_COMPONENT(PiggyBankTooltip);

namespace {
using enum PiggyBankFeature::PiggyBankState;

std::string CoinsText(const PiggyBankFeature& feature) {
    return "<sprite index=0>" + StringExtensions::WithGroups(feature.Coins());
}

bool IsShown(const PiggyBankFeature& feature) { return feature.State() >= AlmostEmpty && feature.State() <= Full; }

// One of the two; neither for a pig that isn't there.
void ShowPig(const PiggyBankFeature& feature, SceneObject& fullRoot, SceneObject& coinsRoot, Animator& pig) {
    fullRoot.SetActive(feature.IsFullState());
    coinsRoot.SetActive(IsShown(feature) && !feature.IsFullState());
    if (!IsShown(feature)) return;
    pig.SetFlag("Loaded", feature.HasEnoughCoinsToBreak().Get());
    pig.SetFlag("Full", feature.IsFullState());
}
}  // namespace

// --- among the events

void PiggyBankEventsButton::Init(const PiggyBankFeature& feature, std::function<void()> onOpen) {
    _piggyBankFeature = &feature;
    Owner().SetActive(feature.IsEnabled());
    CommonInit(std::move(onOpen));
}

void PiggyBankEventsButton::SetButton() {
    for (const Link<Label>& text : _coinsText) text->SetText(CoinsText(*_piggyBankFeature));
    _readyLoadedRoot->SetActive(_piggyBankFeature->State() == Loaded);
    _readyFullRoot->SetActive(_piggyBankFeature->IsFullState());
    ShowPig(*_piggyBankFeature, *_fullRoot, *_coinsRoot, *_pigAnimator);
}

// --- on the main screen

void PiggyBankMainScreenButton::Init(const PiggyBankFeature& feature, std::function<void()> onOpen) {
    _piggyBankFeature = &feature;
    _button->Init(std::move(onOpen));
    UpdateState();
}

// While there is no pig its place is free for others.
void PiggyBankMainScreenButton::UpdateState() {
    Owner().SetActive(IsShown(*_piggyBankFeature));
    ShowPig(*_piggyBankFeature, *_fullRoot, *_normalRoot, *_animator);
    _coinsText->SetText(_piggyBankFeature->IsFullState() ? "ID_FULL" : CoinsText(*_piggyBankFeature));
}

// --- the tooltip

void PiggyBankTooltip::Show() {
    _coinsText->SetText(CoinsText(*_piggyBankFeature));
    ShowPig(*_piggyBankFeature, *_fullRoot, *_coinsRoot, *_pigAnimator);
}

void PiggyBankTooltipComponent::SetFeature(const PiggyBankFeature& feature) {
    _feature = &feature;
    Follow(feature.HasEnoughCoinsToBreak());
}

bool PiggyBankTooltipComponent::HasNews() const {
    return FeatureTooltipComponent::HasNews() && _feature->ShowBadgeIfNeeded();
}

void PiggyBankTooltipComponent::SetDataBeforeShow() {
    if (auto* tooltip = dynamic_cast<PiggyBankTooltip*>(Shown())) tooltip->SetData(*_feature);
}
