#pragma once
#include <functional>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"

class Animator;
class UiButton;

// When a feature draws the player's attention, and with what.
class TooltipData : public DataAsset {
public:
    const AssetReference<Template>& TooltipTemplateReference() const { return _tooltipTemplateReference; }
    float OnScreenDurationSecs() const { return _onScreenDurationSecs; }
    bool ShowOnSessionStart() const { return _showOnSessionStart; }
    std::int64_t ShowEveryElapsedMinutes() const { return _showEveryElapsedMinutes; }  // 0 or less: not again
    int RequiredLevel() const { return _requiredLevel; }                               // for the feature to ask
    bool ShowAfterCityBuildStep() const { return _showAfterCityBuildStep; }            // of a FeatureTooltipComponent

    FIELDS(_tooltipTemplateReference, _onScreenDurationSecs, _showOnSessionStart, _showEveryElapsedMinutes,
           _requiredLevel, _showAfterCityBuildStep)

private:
    AssetReference<Template> _tooltipTemplateReference;
    float _onScreenDurationSecs = -1;
    bool _showOnSessionStart = false;
    std::int64_t _showEveryElapsedMinutes = -1;
    int _requiredLevel = -1;
    bool _showAfterCityBuildStep = false;
};

// A speech bubble over a button of the main screen. Features fill theirs.
class Tooltip : public Component {
public:
    void Init(std::function<void()> tooltipClicked);
    void Hide();
    virtual void Show() {}

    FIELDS(_animator, _button)

private:
    Link<Animator> _animator;
    Link<UiButton> _button;  // there may be none
};
