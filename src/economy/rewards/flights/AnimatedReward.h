#pragma once
#include <functional>

#include "economy/rewards/RewardDefinition.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"

class Label;

// A reward that the player was given: it shows up in the middle with its amount, then flies to where it belongs.
class AnimatedReward : public Component {
public:
    // The picture that stands for a kind of reward.
    struct Item {
        ERewardType type = ERewardType::None;
        Link<SceneObject> icon;
        FIELDS(type, icon)
    };

    float SpawnDelayInterval() const { return _spawnDelayInterval; }
    float ItemsAppearRadius() const { return _itemsAppearRadius; }
    float ItemsAppearDirection() const { return _itemsAppearDirection; }
    bool ContainsReward(ERewardType type) const { return FindIcon(type) != nullptr; }

    // From a point within its parent to one of the world; without a destination it goes where it stands.
    void Animate(const Vec2& position, const std::optional<Vec3>& destination, ERewardType type, int amount,
                 std::function<void()> onFinished);

    static std::string AmountText(ERewardType type, int amount);  // empty for what needs none

    FIELDS(_itemsAppearRadius, _itemsAppearDirection, _spawnDelayInterval, _amountLbl, _items, _initialTextScale,
           _textPauseScaleTime, _textScaleTime, _flyingTime, _flyScaleCurve, _flyAnimationCurve)

protected:
    void OnDisable() override;

private:
    SceneObject* FindIcon(ERewardType type) const;
    Routine Run(std::optional<Vec3> destination);

    float _itemsAppearRadius = 340;    // of the circle on which several appear
    float _itemsAppearDirection = -1;  // clockwise
    float _spawnDelayInterval = 0.05f;
    Link<Label> _amountLbl;
    std::vector<Item> _items;
    float _initialTextScale = 0.75f, _textPauseScaleTime = 2.25f, _textScaleTime = 0.75f;
    float _flyingTime = 1;
    AnimationCurve _flyScaleCurve = AnimationCurve::Constant(1), _flyAnimationCurve = Ease::InOutQuad;
    std::function<void()> _onFinished;
};

// Shows several rewards together, on a circle.
class AnimatedRewardsController {
public:
    struct AnimatedRewardData {
        RewardDefinition Reward;
        std::optional<Vec3> Destination;  // in the world
    };

    AnimatedRewardsController(SceneObject& root, const AnimatedReward& original) : _root(root), _original(original) {}

    // The callback comes when the last one is there; at once when there is nothing to show, or no picture for it.
    void SpawnAnimatedRewards(const std::vector<AnimatedRewardData>& rewards, std::function<void()> onFinished);

private:
    Ref<SceneObject> _root;
    const AnimatedReward& _original;
};
