#include "ui/main_screen/play_panel/MainScreenNotificationsCanvasOrder.h"

#include "engine/ui/Canvas.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(MainScreenNotificationsCanvasOrder);

void MainScreenNotificationsCanvasOrder::Start() {
    Lift(true);
    _screenActivatedDisposable = UiSystem::OnScreenActivated().Subscribe(
        [this](const UiScreen* screen) { Lift(dynamic_cast<const MainScreen*>(screen)); });
}

// Else it is part of what surrounds it.
void MainScreenNotificationsCanvasOrder::Lift(bool isLifted) {
    _canvas->overridesSorting = isLifted;
    _canvas->sortingOrder = isLifted;
}
