#include "ui/main_screen/MainScreen.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "engine/streams/Broker.h"
#include "engine/ui/graphics/Label.h"
#include "game/boot/ReloadingView.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(MainScreen);

void MainScreen::Start() {
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    _levelLabel->SetText(fmt::format("{} {}", Terms::Get("ID_LEVEL"), progression.CurrentLevel()));
}

void MainScreen::OnPlayButton() {
    if (!ServiceLocator::GetService<LivesSystem>()->HasLives()) {
        UiSystem::ShowScreen<NoMoreLivesScreen>([this](NoMoreLivesScreen& screen) {
            screen.SetOnPurchaseAction([main = Ref(this)] {
                if (main) main->OnPlayButton();
            });
        });
        return;
    }
    SoundsSystem::Play("button_next_level");
    ReloadingView::Show([] { Broker::Publish(GlobalGameMessages::GoToGameplayStateMessage{}); }, true, true, false);
}
