/*
 * Runs the popup that offers retry, quit and resume, and shows either the cost of leaving or the
 * time left of infinite lives. Init wires the three buttons and picks the view, then UpdateTimer
 * runs every frame until the time is up. Each answer ends in Close, which passes the chosen
 * callback on to UiSystem.
 */
#include "hud/settings/RetryQuitLevelPopup.h"

#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "level/flow/LevelSnapshot.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(RetryQuitLevelPopup);

namespace {
constexpr int kMostTimeParts = 3;
}

void RetryQuitLevelPopup::Init(std::function<void(bool)> onRetry, std::function<void()> onQuit,
                               std::function<void()> onResume) {
    _onRetry = std::move(onRetry);
    _onQuit = std::move(onQuit);
    _onResume = std::move(onResume);
    _livesSystem = ServiceLocator::GetService<LivesSystem>();
    _livesData = &ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->LivesData();
    _option1Button->Init([this] { RetryLevel(false); });
    _option2Button->Init([this] { Close(_onQuit); });
    _closeButton->Init([this] { Close(_onResume); });
    _updateTimer = _livesSystem->HasInfiniteLives();
    ShowLives(_updateTimer);
    // Fills the label at once instead of leaving it until the first Update.
    UpdateTimer();
}

void RetryQuitLevelPopup::ShowLives(bool infinite) {
    _infiniteLivesRoot->SetActive(infinite);
    _noLivesRoot->SetActive(!infinite);
}

void RetryQuitLevelPopup::UpdateTimer() {
    if (!_updateTimer) return;
    // With the end at 1000 and the clock at 940, 60 seconds are left. At 0 or below, the views are
    // swapped once and the cleared flag ends further work.
    const std::int64_t left = _livesData->EndOfInfiniteLivesTimeStampSeconds() - GameTime::CurrentGameTimeTimestamp();
    if (left > 0) return _infiniteLivesTimer->SetText(TimeUtils::FormatTime(float(left), kMostTimeParts));
    _updateTimer = false;
    ShowLives(false);
}

void RetryQuitLevelPopup::RetryLevel(bool livesPurchased) {
    // Lives are asked for only after a move has been made. A purchase calls this again with true,
    // which skips the question.
    if (_levelSnapshot->HasDoneAnyMove() && !livesPurchased && !_livesSystem->HasLives()) {
        UiSystem::ShowScreen<NoMoreLivesScreen>([this](NoMoreLivesScreen& screen) {
            // The Ref lets the purchase find out whether this popup still exists.
            screen.SetOnPurchaseAction([popup = Ref(this)] {
                if (popup) popup->RetryLevel(true);
            });
        });
        return;
    }
    // The lambda takes copies, so it needs nothing from the popup when it runs.
    Close([retry = _onRetry, livesPurchased] { retry(livesPurchased); });
}

void RetryQuitLevelPopup::Close(std::function<void()> onRemoved) {
    for (const auto& button : {_option1Button, _option2Button, _closeButton}) button->Deinit();
    UiSystem::CloseScreen<RetryQuitLevelPopup>(std::move(onRemoved));
}
