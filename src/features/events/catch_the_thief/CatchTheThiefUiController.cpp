#include "features/events/catch_the_thief/CatchTheThiefUiController.h"

#include "features/events/catch_the_thief/CatchTheThiefScreens.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

// --- he is presented

void CatchTheThiefUiController::ShowOnBoardingScreen(Callback closeCallback) {
    const Callback onClosed = [this, closeCallback = std::move(closeCallback)] {
        _onBoardingCloseCallback();
        closeCallback();
    };
    auto* screen = UiSystem::ShowScreen<CatchTheThiefPresentationScreen>(
        [this](CatchTheThiefPresentationScreen& shown) { shown.Init([this] { CloseOnBoardingScreen(); }); });
    if (!screen) return onClosed();
    _onBoardingGone = screen->RegisterOnDestroyListener([onClosed](UiScreen&) { onClosed(); });
}

void CatchTheThiefUiController::CloseOnBoardingScreen() { UiSystem::CloseScreen<CatchTheThiefPresentationScreen>(); }

// --- he is caught

void CatchTheThiefUiController::ShowThiefCaughtScreen(int coins, int multiplier, const Callback& fineCallback,
                                                      const Callback& arrestCallback) {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) {
        main->ShowFade(true);
        main->ShowOnlyCoins(false);
    }
    auto* screen = UiSystem::ShowScreen<ThiefCaughtScreen>([&](ThiefCaughtScreen& shown) {
        shown.Init(
            coins, multiplier,
            [=, this, &shown] {
                fineCallback();
                FlyCoins(coins, shown.FineButtonRect());
            },
            [=, this, &shown] {
                arrestCallback();
                FlyCoins(coins * multiplier, shown.ArrestButtonRect());
            });
    });
    if (!screen) return CloseThiefCaughtScreen();
    _caughtGone = screen->RegisterOnDestroyListener([this](UiScreen&) { CloseThiefCaughtScreen(); });
}

void CatchTheThiefUiController::FlyCoins(int coins, const Vec3& from) {
    const auto close = [] { UiSystem::CloseScreen<ThiefCaughtScreen>(); };
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return close();
    main->SpawnCoins(coins, Vec2(UiSystem::UiToScreen(from)), close);
}

// However it was closed.
void CatchTheThiefUiController::CloseThiefCaughtScreen() {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return;
    main->ShowAllButtons();
    main->ShowFade(false);
}

void CatchTheThiefUiController::CloseAll() {
    UiSystem::InstantCloseScreen<CatchTheThiefPresentationScreen>();
    UiSystem::InstantCloseScreen<ThiefCaughtScreen>();
}
