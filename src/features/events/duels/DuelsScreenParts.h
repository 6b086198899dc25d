#pragma once
#include "engine/animation/tweens/Tween.h"
#include "engine/streams/Subscription.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/settings/Avatar.h"

class CanvasGroup;
class DuelsData;
class Slider;

// One of the two in a duel: his face, how much time is left in his turn, and what he feels about it.
class DuelsAvatar : public Avatar {
public:
    void Init(const DuelsData& duelsData, Sprite* sprite, std::string_view name);
    void ShowTimer(bool active, bool doAnim);
    void ShowEmoteTooltip(Sprite* emote);

    FIELDS_OF(Avatar, _countdownLbl, _timerCanvasGroup, _emoteSprite, _emoteAnimator)

protected:
    void OnDisable() override { _disposable.End(); }

private:
    void UpdateCountdown();

    Link<Label> _countdownLbl;
    Link<CanvasGroup> _timerCanvasGroup;
    Link<Picture> _emoteSprite;
    Link<SceneObject> _emoteAnimator;  // the bubble, which pops up whenever it is switched on

    const DuelsData* _duelsData = nullptr;
    Tween _fade;
    Subscription _disposable;
};

// A face that the player can send to his opponent.
class DuelsEmoji : public Component {
public:
    void Init(Sprite* sprite, std::function<void(DuelsEmoji&)> onButton);
    void DisableButton();
    Sprite* EmojiSprite() const;

    FIELDS(_image, _button)

private:
    Link<Picture> _image;
    Link<Button> _button;
};

// What the turn asks for, and how much of it is done.
class DuelsChallengePanel : public Component {
public:
    void Init(bool playerTurn, std::string_view goalText, Sprite* goalSprite, int current, int total);
    void CompleteAnimation();

    FIELDS(_challengeImage, _progressBar, _progressBarLbl, _goalTypeLbl, _playerBarSprite, _opponentBarSprite)

private:
    void SetProgress(int current, int total);
    void Fill(float share);

    Link<Picture> _challengeImage;
    Link<Slider> _progressBar;
    Link<Label> _progressBarLbl, _goalTypeLbl;
    Link<SceneObject> _playerBarSprite, _opponentBarSprite;
};

// Tells the screen when its animation has come to something.
class DuelsScreenAnimatorHandler : public Component {
public:
    using Action = std::function<void()>;
    struct Actions {
        Action changeAvatar, opponentAvatar, revealCompleted, changeTurn, giveReward;
    };
    void SetActions(Actions actions) { _actions = std::move(actions); }

    void ChangeAvatarEvent() { Run(_actions.changeAvatar); }
    void OpponentAvatarEvent() { Run(_actions.opponentAvatar); }
    void RevealCompleted() { Run(_actions.revealCompleted); }
    void ChangeTurn() { Run(_actions.changeTurn); }
    void GiveRewardsEvent() { Run(_actions.giveReward); }

    FIELDS()
    METHODS(ChangeAvatarEvent, OpponentAvatarEvent, RevealCompleted, ChangeTurn, GiveRewardsEvent)

private:
    static void Run(const Action& action) {
        if (action) action();
    }
    Actions _actions;
};

// What a duel is, before the first one.
class DuelsWelcomeScreen : public CloseButtonPopup {
public:
    FIELDS_OF(CloseButtonPopup)
};
