/*
 * Plays a duel on its own screen: the search for an opponent, the turn, its end and the reward.
 * Init fills everything in and picks the starting animation; from there the animator's events call
 * back into the screen, while short routines wait and set the next trigger. The turn itself lives
 * in the duels data and changes when Settle runs the callback it was given. Code on either side of
 * Settle therefore gets different answers from IsPlayerTurn, and the order of these steps matters.
 */
#include "features/events/duels/DuelsScreen.h"

#include "core/remote_config/records/Challenges.h"
#include "core/services/ServiceLocator.h"
#include "core/util/ListExtensions.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardPanel.h"
#include "economy/rewards/flights/RewardsAnimationInsideScreen.h"
#include "engine/animation/Animator.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/events/duels/DuelsChallengeData.h"
#include "features/events/duels/DuelsData.h"
#include "level/data/GameData.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"
#include "ui/SettingsData.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(DuelsScreen);

void DuelsScreen::Init(Setup setup, bool wonTurn, bool lostTurn, const DuelsChallengeData& duelsChallengeData,
                       int challengeIndex) {
    // Has to come first, as everything below reads from _setup. ShowInitialState comes last,
    // because the animation it starts relies on the actions and panels set up before it.
    _setup.emplace(std::move(setup));
    _isDuelOver = lostTurn;
    _hapticManager = ServiceLocator::GetService<HapticManager>();
    const GameData& gameData = _setup->gameData;
    const SettingsData& player = _setup->settingsData;
    const DuelsOpponentData& opponent = _setup->duelsOpponent;

    _rvExtraTimeButton->Init([this] { OnExtraTimeButton(); });
    _closeButton->Init([this] { OnCloseButton(); });
    _continueButton->Init([this] { OnCloseButton(); });
    _rewardInfoButton->Init([this] { _rewardTooltipPanel->ShowRewardTooltip(); });
    _infoButton->Init(_setup->infoCallback);
    _animatorHandler->SetActions({.changeAvatar = [this] { OnChangeAvatarRevealAnimation(); },
                                  .opponentAvatar = [this] { OnSetOpponent(); },
                                  .revealCompleted = [this] { OnRevealOpponentCompleted(); },
                                  .changeTurn = [this] { OnChangeTurn(); },
                                  .giveReward = [this] { OnGiveRewards(); }});

    _playerAvatar->Init(_setup->duelsData, gameData.GetAvatarSprite(player.PlayerAvatar()), player.PlayerName());
    _opponentAvatar->Init(_setup->duelsData, gameData.GetAvatarSprite(opponent.OpponentAvatar()),
                          opponent.OpponentName());
    SetupRewards(challengeIndex);
    SetupChallenge(duelsChallengeData);
    SetupExtraTimeRV();
    SetOpponentTexts();
    ShowInitialState(wonTurn, lostTurn);
}

// Cuts the screen off from the duel. With the callbacks empty, Settle does nothing and closing
// reports to nobody; with actions and routines gone, no animation goes on to the next step. Needs
// Init to have run.
void DuelsScreen::StopShow() {
    _setup->changeTurnCallback = {};
    _setup->continueCallback = {};
    _animatorHandler->SetActions({});
    Routines::StopAll(*this);
    HideTimers(/*doAnim=*/false);
    DisableInput();
}

// --- what it is about

bool DuelsScreen::IsPlayerTurn() const { return _setup->duelsData.IsPlayerTurn(); }

void DuelsScreen::SetupRewards(int challengeIndex) {
    const int before = _currentReward.Amount;
    // A copy, so raising the amount leaves the configured reward as it is. With 100 as the base
    // and 50 as the increase, index 2 gives 100 + 2 * 50 = 200.
    _currentReward = RewardDefinition(*_setup->duelsRewards.Reward());
    _currentReward.Amount += challengeIndex * _setup->duelsRewards.RewardIncrease();
    Sprite* icon = _setup->gameData.IconRewardsData().GetIconByType(_currentReward.Type);
    // On a refill the panel starts from the old amount, and CountReward brings it to the new one:
    // from 200 to 250 when the index goes from 2 to 3. The first time there is nothing to count
    // from, so the full amount stands there at once.
    _rewardPanel->Init(icon, _currentReward.Type, before > 0 ? before : _currentReward.Amount,
                       /*showIncrement=*/false);
    _rewardTooltipPanel->Init(icon, _currentReward.Type, _setup->duelsRewards.RewardIncrease(), /*showIncrement=*/true);
    if (before > 0) CountReward(before, _currentReward.Amount);
}

Routine DuelsScreen::CountReward(int from, int to) {
    constexpr float kScaleTime = 0.2f, kLarge = 1.2f;
    // Halfway from 200 to 250 the panel shows 225. An animation time of 0 skips the loop and with
    // it the division.
    for (float elapsed = 0; elapsed < _rewardAnimationTime; elapsed += Clock::kPhysicsStep) {
        _rewardPanel->SetAmount(int(Lerp(float(from), float(to), elapsed / _rewardAnimationTime)));
        co_await PhysicsStep();
    }
    // The loop ends short of the full time and cuts off fractions, so the exact amount is set
    // here.
    _rewardPanel->SetAmount(to);
    Tween::ScaleTo(_rewardPanel->Owner(), Vec3(kLarge), kScaleTime);
    co_await Seconds(0.5);
    Tween::ScaleTo(_rewardPanel->Owner(), Vec3(1), kScaleTime);
}

void DuelsScreen::SetupChallenge(const DuelsChallengeData& duelsChallengeData) {
    // The turn may have changed since the last call, and the heading depends on it.
    SetTurnChallengeTexts();
    _challengePanel->Init(IsPlayerTurn(), duelsChallengeData.GoalText(), duelsChallengeData.GoalSprite(),
                          duelsChallengeData.GetProgress(), duelsChallengeData.GoalTotal());
}

void DuelsScreen::SetupExtraTimeRV() {
    constexpr int kHour = 3600, kHoursOfDay = 24;
    _rvExtraTimeLbl->SetText(Terms::Format("ID_DUELS_EXTRA_TIME", _setup->extraTime / kHour % kHoursOfDay));
}

void DuelsScreen::SetOpponentTexts() {
    // Taken from the real opponent, not from the face and name that the search happens to show.
    const std::string& name = _setup->duelsOpponent.OpponentName();
    _loseLbl->SetText(Terms::Format("ID_DUELS_OPPONENT_WINS", name));
    _opponentChallengeCompletedLbl->SetText(Terms::Format("ID_DUELS_OPPONENT_CHALLENGE_COMPLETE", name));
}

void DuelsScreen::SetTurnChallengeTexts() {
    _challengeLbl->SetText(IsPlayerTurn()
                               ? Terms::Get("ID_DUELS_CHALLENGE_PLAYER")
                               : Terms::Format("ID_DUELS_USER_CHALLENGES_YOU", _setup->duelsOpponent.OpponentName()));
}

// --- the turn

void DuelsScreen::ShowInitialState(bool wonTurn, bool lostTurn) {
    // Without a started duel the search is played, and wonTurn and lostTurn do not count. A random
    // candidate takes the place of the real opponent, whom Init has already put in, so that he is
    // not given away before the reveal.
    if (!_setup->duelsData.IsEventHasStarted()) {
        _rvExtraTimeButton->Owner().SetActive(IsPlayerTurn());
        HideTimers(/*doAnim=*/false);
        OnChangeAvatarRevealAnimation();
        return _animator->SetTrigger("findOpponent");
    }
    ShowPlayerTurn();
    PlayNormalTurn();
    // The result is played on top of the normal turn, which has to be in place first.
    if (wonTurn) ShowWonTurnState();
    if (lostTurn) PlayWonEvent();
}

// One timer runs at a time, that of whoever has the turn; extra time is on offer only to the
// player.
void DuelsScreen::ShowPlayerTurn() {
    _rvExtraTimeButton->Owner().SetActive(IsPlayerTurn());
    _playerAvatar->ShowTimer(IsPlayerTurn(), /*doAnim=*/true);
    _opponentAvatar->ShowTimer(!IsPlayerTurn(), /*doAnim=*/true);
}

void DuelsScreen::PlayNormalTurn() { _animator->SetTrigger(IsPlayerTurn() ? "playerTurn" : "opponentTurn"); }

void DuelsScreen::HideTimers(bool doAnim) {
    _playerAvatar->ShowTimer(false, doAnim);
    _opponentAvatar->ShowTimer(false, doAnim);
}

void DuelsScreen::OnExtraTimeButton() {
    // The time is added before the timer is shown again.
    _setup->duelsData.AddExtraTime(_setup->extraTime);
    _playerAvatar->ShowTimer(true, /*doAnim=*/false);
}

// --- the search

// Never the same face twice in a row, if there is another one.
void DuelsScreen::OnChangeAvatarRevealAnimation() {
    // Works on a copy of the list. The name is drawn apart from the face, so the two are combined
    // anew each time.
    auto faces = _setup->gameData.AvatarImages();
    std::erase_if(faces, [this](const auto& face) { return face == _opponentAvatar->AvatarSprite(); });
    const Link<Sprite> face = ListExtensions::GetRandomObject(faces);
    ShowCandidate(face ? face.Get() : _opponentAvatar->AvatarSprite(), _setup->gameData.GetRandomOpponentName());
    _hapticManager->ApplyHaptic(HapticManager::HapticDuration::UICounter);
    SoundsSystem::Play(SoundIds::DuelOpponentSelection);
}

void DuelsScreen::OnSetOpponent() {
    // Ends the search: the last candidate gives way to the opponent who was really drawn.
    const DuelsOpponentData& opponent = _setup->duelsOpponent;
    ShowCandidate(_setup->gameData.GetAvatarSprite(opponent.OpponentAvatar()), opponent.OpponentName());
    SetTurnChallengeTexts();
}

void DuelsScreen::ShowCandidate(Sprite* sprite, std::string_view name) {
    _opponentAvatar->SetImage(sprite);
    _opponentAvatar->SetName(name);
    _scrollImage->sprite = sprite;
    _scrollOpponentLbl->SetText(name);
}

void DuelsScreen::OnRevealOpponentCompleted() {
    // From here the screen stands as it would for a duel that was already running.
    ShowPlayerTurn();
    PlayNormalTurn();
}

// --- how a turn ends

Routine DuelsScreen::ShowWonTurnState() {
    // Read before the first wait, because the animation may call OnChangeTurn meanwhile, and after
    // that the turn can be the other one's. If the player won, the routine ends after the trigger
    // and his click on an emoji leads on; the opponent's side goes on by itself.
    const bool isByPlayer = IsPlayerTurn();
    _rvExtraTimeButton->Owner().SetActive(false);
    HideTimers(/*doAnim=*/false);
    _challengePanel->CompleteAnimation();
    co_await Seconds(0.5);
    _animator->SetTrigger(isByPlayer ? "playerWonTurn" : "opponentWonTurn");
    co_await Seconds(1);
    if (!isByPlayer) co_await ShowOpponentEmote();
}

Routine DuelsScreen::ShowOpponentEmote() {
    const Link<Sprite> emote = ListExtensions::GetRandomObject(_setup->gameData.EmoteImages());
    // The draw lies between 0 and 100, so a setting of 30 shows an emote in about 30 of 100 cases.
    // The wait is the same with or without one.
    if (emote && Random::Range(0.f, 100.f) <= _percentageToShowOpponentEmote)
        _opponentAvatar->ShowEmoteTooltip(emote.Get());
    co_await Seconds(1);
    OnEmoteFinish();
    co_await Seconds(1.2);
    // The timers come back only after the change of turn has had time to play.
    ShowPlayerTurn();
}

void DuelsScreen::OnChangeTurn() {
    // The player gets one button for each emote image; a click on one of them goes on to
    // OnEmoteFinish.
    for (const Link<Sprite>& image : _setup->gameData.EmoteImages()) {
        DuelsEmoji& emoji = *Instantiate(_duelsEmojiTemplate->Owner(), _scrollParent.Get()).GetComponent<DuelsEmoji>();
        emoji.Init(image.Get(), [this](DuelsEmoji& clicked) { OnEmoteClicked(clicked); });
        _emotes.push_back(emoji);
    }
    Settle();
}

void DuelsScreen::OnEmoteClicked(DuelsEmoji& emoji) {
    _setup->emojiSentCallback(emoji.EmojiSprite()->AssetName());
    // All of them are switched off, so that one change of turn sends one emoji and sets one
    // trigger.
    for (const auto& emote : _emotes) emote->DisableButton();
    _playerAvatar->ShowEmoteTooltip(emoji.EmojiSprite());
    ShowPlayerTurn();
    OnEmoteFinish();
}

void DuelsScreen::OnEmoteFinish() {
    // Expects Settle to have run: a turn that is now the player's has come from the opponent.
    _animator->SetTrigger(IsPlayerTurn() ? "changeTurnOpponentToPlayer" : "changeTurnPlayerToOpponent");
}

// --- how a duel ends

Routine DuelsScreen::PlayWonEvent() {
    // Whoever has the turn when it is lost loses the duel. Kept from before the waits, since the
    // turn may change during them.
    const bool isLostByPlayer = IsPlayerTurn();
    _continueButton->Owner().SetActive(false);
    _rvExtraTimeButton->Owner().SetActive(false);
    HideTimers(/*doAnim=*/true);
    co_await Seconds(0.5);
    SoundsSystem::Play(isLostByPlayer ? SoundIds::DuelFailedJingle : SoundIds::DuelWonJingle);
    _animator->SetTrigger(isLostByPlayer ? "playerLost" : "opponentLost");
    co_await Seconds(1);
    // Continue is held back for 0.5 + 1 = 1.5 seconds, so that the result is seen first.
    _continueButton->Owner().SetActive(true);
}

void DuelsScreen::OnGiveRewards() {
    // Comes before the winner is looked up: the loser had the turn, and once it has passed on,
    // IsPlayerTurn tells who won. The flight is only for show; the reward itself is given in
    // Settle.
    Settle();
    DuelsAvatar& winner = IsPlayerTurn() ? *_playerAvatar : *_opponentAvatar;
    _rewardsAnimationInsideScreen->SpawnEarnedRewards(
        _currentReward.Amount, Interface::WorldToScreen(_rewardInfoButton->Owner().Position()),
        RectTransform::Of(winner.Owner()), {}, {},
        _setup->gameData.IconRewardsData().GetIconByType(_currentReward.Type));
}

// Once, whoever comes first. A won duel is paid in the frame in which it ends: no kill can come between.
void DuelsScreen::Settle() {
    // Taken out before it is called, so a later call finds it empty and returns: after
    // OnGiveRewards has settled, the close button changes no turn and pays nothing more.
    const Callback changeTurn = std::exchange(_setup->changeTurnCallback, {});
    if (!changeTurn) return;
    changeTurn();
    // Asked after the change of turn. If the opponent missed his, the turn is now the player's and
    // he is paid; if the player missed it, he is not.
    if (_isDuelOver && IsPlayerTurn()) _setup->giveRewardsCallback(_currentReward);
}

void DuelsScreen::OnCloseButton() {
    // Someone who closes before the animation gets to its event still has his turn counted. Settle
    // comes first, so that the continue callback finds the new state.
    Settle();
    UiSystem::CloseScreen<DuelsScreen>(_setup->continueCallback);
}
