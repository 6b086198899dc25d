#pragma once
#include "economy/chests/ChestRewardItemUI.h"
#include "economy/rewards/RewardDefinition.h"

class UiButton;
namespace UiPackage {
class RvButton;
}

// A card of the daily bonus: face down until the player turns it, some of them for a video.
class DailyBonusItemCard : public ChestRewardItemUI {
public:
    using OnCardClicked = std::function<void(DailyBonusItemCard&)>;

    void SetupReward(const RewardDefinition& reward, const IconRewardData& icon, const Vec3& finalPosition,
                     OnCardClicked onClicked);
    void UpdateRarity(int rarity, bool isBack, bool updateFontColor);

    // --- how it lies
    void PlayHideCard() { Play("HideCard"); }  // face up
    void PlayBackIdleScroll(int rarity);       // face down in the list
    void PlayBackIdleReward(int rarity);       // face down before the player
    Routine StartAnimation(int rarity, std::function<void()> onFinished = {});
    void SetDestinationPos(const Vec3& position) { _destination = position; }

    // --- for a video
    void ShowRvRoot();
    void HideRvRoot();

    const RewardDefinition& RewardData() const { return _rewardData; }
    UiButton& CardButton() const { return *_cardClicked; }
    int RarityIndex() const { return _rarityIndex; }

    FIELDS_OF(ChestRewardItemUI, _cardClicked, _rvButton, _rvRoot, _sparks)

protected:
    void OnCardFlip() override;

private:
    void Play(std::string_view trigger);

    Link<UiButton> _cardClicked;  // there are none on the cards of the list
    Link<UiPackage::RvButton> _rvButton;
    Link<SceneObject> _rvRoot, _sparks;
    OnCardClicked _onCardClicked;
    int _rarityIndex = 0;
    RewardDefinition _rewardData;
};
