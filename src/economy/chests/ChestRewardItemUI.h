#pragma once
#include <functional>

#include "economy/chests/ChestRewardRarity.h"
#include "economy/rewards/ERewardType.h"
#include "engine/tasks/Routine.h"

class Animator;
class IconRewardData;
class Picture;
struct RewardDefinition;

// Hears the card's animation: the moment in which each flip shows its other side.
class CardAnimHandler : public Component {
public:
    void Init(std::function<void()> cardFlip, std::function<void()> commonToGoldFlip);
    void AddFlipEvent();
    void AddCommonToGoldEvent();

    METHODS(AddFlipEvent, AddCommonToGoldEvent)

private:
    std::function<void()> _cardFlip, _commonToGoldFlip;
};

// A card with a reward: it is thrown out of a chest, and turns around on its way.
class ChestRewardItemUI : public Component {
public:
    using RarityCard = ChestRewardRarity::RarityCard;
    using OnFlip = std::function<void(ChestRewardItemUI&)>;

    void SetupReward(const RewardDefinition& reward, const IconRewardData& info, const Vec3& finalPos,
                     OnFlip onCardFlip);
    void UpdateRarity(RarityCard rarity);
    void UpdateAmount(int multiplier);  // the card turns golden
    ERewardType Type() const { return _type; }
    int Amount() const { return _amount; }
    Picture& GetIconCopy() const { return *icon; }

    // Throws it from where it stands to its place. Each tap makes it twice as fast.
    Routine StartAnimation(std::function<void()> onFinished = {});
    void SpeedUpAnimation();
    void PlayFlipAnim();  // once more
    void PutAway();

    // The numbers by which animators know the rarities.
    static RarityCard GetRarity(int number);
    static int GetRarity(RarityCard rarity);

    FIELDS(icon, endlessSign, countLabel, nameLabel, animationDurationMultiplier, animator, cardAnimHandler, rarityCard)

protected:
    void Start() override;
    virtual void OnCardFlip();  // its front shows

    Link<Animator> animator;
    Link<ChestRewardRarity> rarityCard;
    Vec3 _destination{0};

private:
    void OnCommonToGold();
    void SetTimeScale(float scale);

    Link<Picture> icon;
    Link<SceneObject> endlessSign;
    Link<Label> countLabel, nameLabel;
    float animationDurationMultiplier = 1;
    Link<CardAnimHandler> cardAnimHandler;

    float _currentTimeScale = 1, _animationDuration = 0;
    ERewardType _type = ERewardType::None;
    int _amount = 0;
    RarityCard _rarity = RarityCard::Common;
    OnFlip _onCardFlipCallback;
};
