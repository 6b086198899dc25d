#pragma once
#include "ui/main_screen/play_panel/TooltipComponent.h"

class CityController;

// Tells of something that comes and goes: a bonus that is ready, a full piggy bank. It is shown while that is there and
// the main screen is on top, and its data may ask for it once more when the city has just grown.
class FeatureTooltipComponent : public TooltipComponent {
public:
    void Follow(const Reactive<bool>& hasNews);  // for as long as both live

    bool CanShow() const override { return HasNews() && TooltipComponent::CanShow(); }

protected:
    virtual bool HasNews() const { return _hasNews && _hasNews->Get(); }
    void FollowCity();  // Follow does it; for those that have no flag to follow

private:
    void OnCityLoaded(const CityController& city);
    void OnCityGrown();

    const Reactive<bool>* _hasNews = nullptr;
    Subscriptions _changes;
    Subscription _cityLoads, _cityGrows;
};
