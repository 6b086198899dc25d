/*
 * Keeps the duels button on the main screen, opens the welcome, player info and duels screens, and
 * hides the main screen's panels meanwhile. It decides nothing about turns: a click goes to
 * DuelsFeature, and what has to happen when a turn changes or is paid is passed through to the
 * duels screen as callbacks. Button and screen are held by Ref and may be gone by the next call.
 * Panels that were hidden come back when the duels screen is continued, when it fails to open, or
 * in DeInit.
 */
#include "features/events/duels/DuelsFeatureUiController.h"

#include "core/util/ListExtensions.h"
#include "engine/render/Sprite.h"
#include "features/events/duels/DuelsButton.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsEventsController.h"
#include "features/events/duels/DuelsFeature.h"
#include "features/events/duels/DuelsOpponent.h"
#include "features/events/duels/DuelsScreen.h"
#include "level/data/GameData.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/PlayerInfoScreen.h"

DuelsFeatureUiController::DuelsFeatureUiController(DuelsFeature& duelsFeature, SettingsData& settingsData,
                                                   const GameData& gameData,
                                                   const AssetReference<Template>& duelsButtonTemplateReference)
    : _duelsFeature(duelsFeature),
      _settingsData(settingsData),
      _gameData(gameData),
      _duelsButtonTemplateHandle(duelsButtonTemplateReference) {
    // A new face or name can be chosen while the duels screen is open, so both are passed on at
    // once; without a screen there is nothing to update, since Init reads them from the settings.
    _disposable += settingsData.PlayerAvatarReactive().Subscribe([this](const std::string& avatar) {
        if (_duelsScreen) _duelsScreen->UpdatePlayerAvatar(_gameData.GetAvatarSprite(avatar));
    });
    _disposable += settingsData.PlayerNameReactive().Subscribe([this](const std::string& name) {
        if (_duelsScreen) _duelsScreen->UpdatePlayerName(name);
    });
    // The button belongs to the main screen, so it is put there again each time that one is
    // activated.
    _disposable += UiSystem::WhenActivated<::MainScreen>([this](::MainScreen&) { OnMainScreen(); });
}

// The order matters. Subscriptions go first, so that no activated main screen brings the button
// back. StopShow empties the screen's callbacks before it is closed, so closing neither changes
// the turn nor reports back; the panels, which the continue callback would have shown, are
// therefore brought back here.
void DuelsFeatureUiController::DeInit() {
    _disposable.Clear();
    RemoveDuelsButton();
    if (_duelsScreen) _duelsScreen->StopShow();
    UiSystem::CloseScreen<DuelsScreen>();
    UiSystem::CloseScreen<DuelsWelcomeScreen>();
    HidePanels(false);
}

MainScreen* DuelsFeatureUiController::MainScreen() { return UiSystem::GetStackedUiScreen<::MainScreen>(); }

void DuelsFeatureUiController::HidePanels(bool areHidden) {
    // The flag is swapped before anything else, so a second call with the same value plays
    // nothing: after the welcome screen has hidden the panels, ShowMainScreen can ask for it again
    // without a second animation. The flag changes even if there is no main screen to animate.
    if (std::exchange(_arePanelsHidden, areHidden) == areHidden || !MainScreen()) return;
    if (areHidden)
        MainScreen()->ShowHideAll().PlayForward();
    else
        MainScreen()->ShowHideAll().PlayBackward();
}

// --- the button

void DuelsFeatureUiController::OnMainScreen() {
    // Before a duel has started, the button comes from a direct call to CreateDuelsButton instead,
    // which can give it the tutorial's click.
    if (_duelsFeature.IsAvailable().Get() && _duelsFeature.Data().IsEventHasStarted())
        CreateDuelsButton(/*tutorial=*/false, {});
}

void DuelsFeatureUiController::CreateDuelsButton(bool tutorial, Callback infoClosed) {
    if (!MainScreen()) return;
    if (!_duelsButton) {
        SceneObject& button = MainScreen()->AddButton(_duelsButtonTemplateHandle.Load()->Original(), /*isLeft=*/true,
                                                      /*firstSibling=*/false, /*lastSibling=*/true);
        _duelsButton = button.GetComponent<DuelsButton>();
    }
    // Init runs for an existing button too, which is how the tutorial's click gives way to the
    // normal one without a second button.
    _duelsButton->Init(_duelsFeature, *MainScreen(), [this, tutorial, infoClosed = std::move(infoClosed)] {
        OnDuelsButtonClicked(tutorial, infoClosed);
    });
}

void DuelsFeatureUiController::RemoveDuelsButton() {
    if (_duelsButton) _duelsButton->Owner().Destroy();
}

void DuelsFeatureUiController::OnDuelsButtonClicked(bool tutorial, const Callback& infoClosed) {
    if (!tutorial) return _duelsFeature.OnDuelsClicked();
    // The tutorial is a chain: the welcome screen, then name and face, then infoClosed. The
    // controller may be gone by the time the first one closes, so the chain goes on only if it is
    // still there.
    ShowTutorialScreen([self = Ref(this), infoClosed] {
        if (self) self->ShowPlayerInfoScreen(infoClosed);
    });
}

// The button may go meanwhile, and with it what it does.
Routine DuelsFeatureUiController::GiveRewardWhenLevelUpCoroutine(Sprite* goalSprite, int oldProgress, int newProgress,
                                                                 int total) {
    // Held as a Ref because the main screen may go during the wait. The button's routine is polled
    // rather than awaited, so the wait also ends if it is stopped halfway, and the fade is lifted
    // again.
    const Ref main = MainScreen();
    if (!_duelsButton || !main) co_return;
    main->ShowFade(true);
    const Routine shown = _duelsButton->GiveRewardWhenLevelUpCoroutine(goalSprite, oldProgress, newProgress, total);
    co_await Until([shown] { return !shown.IsRunning(); });
    if (main) main->ShowFade(false);
}

// --- before the first duel

void DuelsFeatureUiController::ShowTutorialScreen(Callback tutorialClosed) {
    // Closing the welcome screen does not bring the panels back; they stay hidden for the duels
    // screen that may follow.
    HidePanels(true);
    UiSystem::ShowScreen<DuelsWelcomeScreen>(
        [&](DuelsWelcomeScreen& screen) { screen.Init(std::move(tutorialClosed)); });
}

void DuelsFeatureUiController::ShowPlayerInfoScreen(Callback infoClosed) {
    _onPlayerInfoCloseCallback = std::move(infoClosed);
    UiSystem::ShowScreen<PlayerInfoScreen>([this](PlayerInfoScreen& screen) {
        // The settings are captured apart from the controller, so the chosen name is saved even if
        // the controller has gone. The callback is taken out before it is called: it runs once,
        // and may itself open this screen with a new one.
        const auto onClosed = [self = Ref(this), &settings = _settingsData](const auto& name, const auto& avatar) {
            settings.SetPlayerName(name, avatar);
            const Callback then = self ? std::exchange(self->_onPlayerInfoCloseCallback, {}) : Callback();
            if (then) then();
        };
        screen.Init(_settingsData, _gameData.GetAvatarSprite(_settingsData.PlayerAvatar()), _gameData.AvatarImages(),
                    onClosed);
    });
}

void DuelsFeatureUiController::NamePlayer() {
    const auto& faces = _gameData.AvatarImages();
    // An empty name means that none was chosen. The check for faces also keeps the draw below from
    // an empty list, whose result is used unchecked.
    if (!_settingsData.PlayerName().empty() || faces.empty()) return;
    _settingsData.SetPlayerName(PlayerInfoScreen::NameForNow(), ListExtensions::GetRandomObject(faces)->AssetName());
}

// --- the screen

bool DuelsFeatureUiController::ShowMainScreen(bool wonTurn, bool lostTurn, Callback changeTurn,
                                              RewardCallback giveRewards, Callback mainScreenClosed) {
    const DuelsEventsController& events = _duelsFeature.EventsController();
    // Refused while a duels screen is already open or no challenge exists, before the panels are
    // touched or a callback is handed over.
    if (UiSystem::GetStackedUiScreen<DuelsScreen>() || !events.DuelsChallengeData()) return false;
    HidePanels(true);
    _duelsScreen = UiSystem::ShowScreen<DuelsScreen>([&](DuelsScreen& screen) {
        screen.Init({.gameData = _gameData,
                     .settingsData = _settingsData,
                     .duelsData = _duelsFeature.Data(),
                     .duelsOpponent = events.DuelsOpponent().GetData(),
                     .duelsRewards = events.CurrentRewards(),
                     .extraTime = events.BonusTimeDuration(),
                     .changeTurnCallback = std::move(changeTurn),
                     .giveRewardsCallback = std::move(giveRewards),
                     .infoCallback = [this] { ShowPlayerInfoScreen({}); },
                     .continueCallback =
                         [self = Ref(this), mainScreenClosed] {
                             // The caller is told first, and that may end the controller, hence
                             // the check after it.
                             if (mainScreenClosed) mainScreenClosed();
                             if (self) self->HidePanels(false);
                         },
                     .emojiSentCallback = [this](const std::string& emoji) { _duelsFeature.OnEmojiSent(emoji); }},
                    wonTurn, lostTurn, *events.DuelsChallengeData(), events.ChallengeIndex());
    });
    // The panels were hidden before the screen was asked for, so a failure has to undo that.
    if (!_duelsScreen) HidePanels(false);
    return bool(_duelsScreen);
}

void DuelsFeatureUiController::UpdateTurnNChallenge() {
    const DuelsEventsController& events = _duelsFeature.EventsController();
    if (!_duelsScreen || !events.DuelsChallengeData()) return;
    // The same screen is refilled for the new turn; as it already shows a reward, SetupRewards
    // counts up from that amount.
    _duelsScreen->SetupChallenge(*events.DuelsChallengeData());
    _duelsScreen->SetupRewards(events.ChallengeIndex());
}
