#pragma once
#include "engine/animation/Animator.h"
#include "ui/main_screen/play_panel/FeatureTooltip.h"

class AchievementOfferData;
class Label;
class SimplifiedBezierPathProjectile;

// A golden ticket that the player has earned: it shines for a moment, then flies to where the others are.
class AchievementOfferNewTicket : public Component {
public:
    void ShowAnimation(const SceneObject& target, std::function<void()> finishCallback);
    void Hide() { Owner().SetActive(false); }

    FIELDS(_origin, _projectileTemplate)
    METHODS(OnAnimationDone)

private:
    void OnAnimationDone() { LaunchProjectile(); }
    void LaunchProjectile();
    void Finish();

    Link<SceneObject> _origin;
    Link<SimplifiedBezierPathProjectile> _projectileTemplate;
    std::function<void()> _finishCallback;
    Ref<const SceneObject> _target;
};

// Its bubble: how many tickets there are, or how long the offer lasts that they unlocked.
class AchievementOfferTooltip : public Tooltip {
public:
    void SetData(AchievementOfferData& data);
    void Show() override { UpdateLabel(); }
    void UpdateLabel();
    void ShowTicketAnimation(std::function<void()> finishCallback);

    FIELDS_OF(Tooltip, _label, _newTicketTemplate)

protected:
    void OnDestroy() override;

private:
    void Refresh();
    Routine LaunchTicketAnimation();

    Link<Label> _label;
    Link<AchievementOfferNewTicket> _newTicketTemplate;
    AchievementOfferData* _data = nullptr;
    Ref<AchievementOfferNewTicket> _newTicket;
    std::function<void()> _animationFinishCallback;
    Subscription _disposable;
};

// Tells of the offer while it is news, and lets tickets fly into its bubble at any time.
class AchievementOfferTooltipComponent : public FeatureTooltipComponent {
public:
    void SetOffer(AchievementOfferData& data);
    void TryShowTooltip() override { QueueTooltip("AchievementOfferTooltip", 1); }

    void UpdateLabel();
    void ShowTicketAnimation(std::function<void()> finishCallback);
    void ForceHide();

protected:
    bool HasNews() const override;
    void SetDataBeforeShow() override;

private:
    AchievementOfferTooltip* View() const { return dynamic_cast<AchievementOfferTooltip*>(Shown()); }

    AchievementOfferData* _data = nullptr;
};
