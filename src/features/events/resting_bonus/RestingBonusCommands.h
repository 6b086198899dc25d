#pragma once
#include "ui/main_screen/GamePlayCommand.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class BonusFruitLevelsFeature;

namespace RestingBonus {

class RestingBonusFeature;
class RestingBonusGameplayAnim;
class RestingBonusIndicator;

// Hands the player what his rest has earned, each time he stands in his city, and shows on the play button what he has.
class ShowRestingBonusPresentationPopupCommand : public MainScreenCommand {
public:
    explicit ShowRestingBonusPresentationPopupCommand(RestingBonusFeature& feature);

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

protected:
    void OnMainScreenSet() override;
    void OnMainScreenUnSet() override;

private:
    void UpdateIndicator();
    void ClosePopup();

    RestingBonusFeature& _feature;
    Ref<RestingBonusIndicator> _indicator;
};

// Adds the moves to a level that begins. Fruit levels are played without them.
class ShowExtraMovesCommand : public CommandQueue::GamePlayCommand {
public:
    ShowExtraMovesCommand(RestingBonusFeature& feature, const RestingBonusGameplayAnim& indicatorTemplate,
                          const BonusFruitLevelsFeature& bonusFruitLevelsFeature);

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

protected:
    void OnLevelUnset() override;

private:
    void OnAnimationDone();
    void EndAnimation();

    const RestingBonusGameplayAnim& _indicatorTemplate;
    RestingBonusFeature& _feature;
    const BonusFruitLevelsFeature& _bonusFruitLevelsFeature;
    Ref<RestingBonusGameplayAnim> _animation;
};

}  // namespace RestingBonus
