#pragma once
#include <optional>

#include "economy/rewards/RewardDefinition.h"
#include "engine/tasks/Routine.h"
#include "features/events/duels/DuelsScreenParts.h"

class Animator;
class DuelsChallengeData;
class DuelsOpponentData;
class GameData;
class HapticManager;
class RewardPanel;
class RewardsAnimationInsideScreen;
class SettingsData;
class UiButton;
namespace Tamber::Data::Remote::Config::Model {
class RCM_DuelsRewards;
}
namespace UiPackage {
class RvButton;
}

// The two in a duel, face to face: whose turn it is, what it asks for, and what there is to win. It looks for an
// opponent, and shows how a turn or the whole duel ends. What it shows counts in the moment in which it is seen, or
// when the player leaves before.
class DuelsScreen : public UiScreen {
public:
    using Callback = std::function<void()>;
    struct Setup {
        const GameData& gameData;
        const SettingsData& settingsData;
        DuelsData& duelsData;
        const DuelsOpponentData& duelsOpponent;
        const Tamber::Data::Remote::Config::Model::RCM_DuelsRewards& duelsRewards;
        int extraTime = 0;            // in seconds, for a video
        Callback changeTurnCallback;  // the outcome counts now
        std::function<void(const RewardDefinition&)> giveRewardsCallback;
        Callback infoCallback, continueCallback;
        std::function<void(const std::string&)> emojiSentCallback;
    };
    void Init(Setup setup, bool wonTurn, bool lostTurn, const DuelsChallengeData& duelsChallengeData,
              int challengeIndex);
    void SetupChallenge(const DuelsChallengeData& duelsChallengeData);
    void SetupRewards(int challengeIndex);  // what there was grows to what there is now
    void UpdatePlayerAvatar(Sprite* sprite) { _playerAvatar->SetImage(sprite); }
    void UpdatePlayerName(std::string_view name) { _playerAvatar->SetName(name); }
    void StopShow();  // duels are over: nothing counts any more

    FIELDS_OF(UiScreen, _closeButton, _continueButton, _rvExtraTimeButton, _infoButton, _rvExtraTimeLbl, _playerAvatar,
              _opponentAvatar, _challengeLbl, _scrollImage, _scrollOpponentLbl, _rewardsAnimationInsideScreen, _loseLbl,
              _opponentChallengeCompletedLbl, _duelsEmojiTemplate, _scrollParent, _percentageToShowOpponentEmote,
              _challengePanel, _rewardAnimationTime, _rewardInfoButton, _rewardPanel, _rewardTooltipPanel,
              _animatorHandler, _animator)

private:
    // --- what it is about
    bool IsPlayerTurn() const;
    void SetupExtraTimeRV();
    void SetOpponentTexts();
    void SetTurnChallengeTexts();
    Routine CountReward(int from, int to);

    // --- the turn
    void ShowInitialState(bool wonTurn, bool lostTurn);
    void ShowPlayerTurn();
    void PlayNormalTurn();
    void HideTimers(bool doAnim);
    void OnExtraTimeButton();

    // --- the search
    void OnChangeAvatarRevealAnimation();
    void OnSetOpponent();
    void OnRevealOpponentCompleted();
    void ShowCandidate(Sprite* sprite, std::string_view name);

    // --- how it ends
    Routine ShowWonTurnState();
    Routine PlayWonEvent();
    Routine ShowOpponentEmote();
    void OnChangeTurn();
    void OnGiveRewards();
    void Settle();
    void OnEmoteClicked(DuelsEmoji& emoji);
    void OnEmoteFinish();
    void OnCloseButton();

    Link<UiButton> _closeButton, _continueButton, _infoButton, _rewardInfoButton;
    Link<UiPackage::RvButton> _rvExtraTimeButton;
    Link<DuelsAvatar> _playerAvatar, _opponentAvatar;
    Link<Picture> _scrollImage;
    Link<Label> _rvExtraTimeLbl, _challengeLbl, _scrollOpponentLbl, _loseLbl, _opponentChallengeCompletedLbl;
    Link<RewardsAnimationInsideScreen> _rewardsAnimationInsideScreen;
    Link<DuelsEmoji> _duelsEmojiTemplate;
    Link<SceneObject> _scrollParent;
    float _percentageToShowOpponentEmote = 75, _rewardAnimationTime = 1;
    Link<DuelsChallengePanel> _challengePanel;
    Link<RewardPanel> _rewardPanel, _rewardTooltipPanel;
    Link<DuelsScreenAnimatorHandler> _animatorHandler;
    Link<Animator> _animator;

    std::optional<Setup> _setup;
    bool _isDuelOver = false;
    RewardDefinition _currentReward;  // at stake
    std::vector<Ref<DuelsEmoji>> _emotes;
    HapticManager* _hapticManager = nullptr;
};
