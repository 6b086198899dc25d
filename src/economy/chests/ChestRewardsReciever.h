#pragma once
#include "economy/rewards/ERewardType.h"
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subject.h"

class Animator;
class BezierPathAnimationCreator;
class Picture;

// The icon of a reward on its way.
class ChestRewardIcon : public Component {
public:
    Picture& Icon() const { return *icon; }
    void PlayFlyAnimation();

    FIELDS(icon, animator)

private:
    Link<Picture> icon;
    Link<Animator> animator;
};

class ChestRewardIconSettings : public DataAsset {
public:
    Link<ChestRewardIcon> rewardTemplate;
    float flyDelay = 0, rewardDelay = 0;  // in seconds: before the first, and before each

    FIELDS(rewardTemplate, flyDelay, rewardDelay)
};

// A place of the interface that collects certain rewards of a chest, whichever screen shows them: they fly to it when
// somebody announces them.
class ChestRewardsReciever : public Component {
public:
    // A reward with the picture that the player sees of it, or only with its place in the world.
    struct ImageNType {
        ERewardType RewardType = ERewardType::None;
        Ref<Picture> Image;
        Vec3 Position{0};
    };
    struct ChestRewardsRecieverList {
        std::vector<ImageNType> RewardList;
        float FlyDelay = 0;
    };

    static Subject<ChestRewardsRecieverList>& OnRewardsReceiver();
    static Subject<ImageNType>& OnRewardReceiver();
    static Subject<>& OnRewardAnimFinishes();  // all that were announced together have landed

    FIELDS(_acceptedRewards, _flyAnimationCreator, settings)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Listen();
    void AnimateRewards(const ChestRewardsRecieverList& rewards);
    void Animate(const ImageNType& reward, int number, float delay, std::function<void()> onArrived);
    ChestRewardIcon& MakeIcon(const ImageNType& reward) const;
    bool Accepts(ERewardType type) const;

    std::vector<ERewardType> _acceptedRewards;
    Link<BezierPathAnimationCreator> _flyAnimationCreator;
    Link<ChestRewardIconSettings> settings;
    Subscription _activated, _announced, _oneAnnounced;
};
