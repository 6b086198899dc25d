#include "ui/main_screen/IdleMainScreenCommandQueue.h"

#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Assets.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(IdleMainScreenCommandQueue);

namespace {
constexpr float kAfterMainQueue = 1, kAfterReturn = 0.5f;
}

void IdleMainScreenCommandQueue::SetMainScreen(MainScreen& mainScreen) {
    MainScreenCommandQueue::SetMainScreen(mainScreen);
    _isReady = false;
    _mainScreenActivated = UiSystem::WhenActivated<MainScreen>([this](MainScreen&) {
        if (_isReady) TryToExecuteCommandQueue(kAfterReturn);
    });
}

void IdleMainScreenCommandQueue::UnsetMainScreen() {
    MainScreenCommandQueue::UnsetMainScreen();
    _mainScreenActivated.End();
}

void IdleMainScreenCommandQueue::MainCommandQueueFinishes() {
    _isReady = true;
    TryToExecuteCommandQueue(kAfterMainQueue);
}

void IdleMainScreenCommandQueue::TryToExecuteCommandQueue(float delay) {
    if (UiSystem::GetStackedUiScreen<ShopScreen>() || UiSystem::GetStackedUiScreen<EventsScreen>()) return;
    ExecuteAfter(delay, {});
}
