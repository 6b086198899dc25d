#include "features/events/fruit_levels/BonusLevelPopup.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "city/CityController.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/records/Events.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "engine/scene/Scene.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/boot/ReloadingView.h"
#include "game/boot/Scenes.h"
#include "hud/panels/GoalsUi.h"
#include "level/data/format/LevelDefinition.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BonusLevelPopup);

void BonusLevelPopup::Open(const BonusFruitLevelsFeature& feature) {
    if (UiSystem::GetStackedUiScreen<BonusLevelPopup>()) return;
    if (const auto level = feature.GetCurrentBonusLevel())
        UiSystem::ShowScreen<BonusLevelPopup>([&](BonusLevelPopup& popup) { popup.Init(*level); });
}

void BonusLevelPopup::Close() {
    auto* popup = UiSystem::GetStackedUiScreen<BonusLevelPopup>();
    if (popup && !popup->_isPlaying) popup->OnExit();
}

void BonusLevelPopup::Init(const LevelDefinition& levelToPlay) {
    _bonusFruitLevelsFeature->SetBonusLevelsActive(true);
    _goals = levelToPlay.LevelData().LevelGoalsData().Goals();
    _goalsUi->Init(_goals);
    _goalsUi->Show();
    _coinsCount->SetText(fmt::to_string(_bonusFruitLevelsFeature->Settings().Reward()));
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowHideAll().PlayForward();
}

void BonusLevelPopup::OnEnable() {
    UiScreen::OnEnable();
    _playButton->Init([this] { OnPlay(); });
    _exitButton->Init([this] { OnExit(); });
}

void BonusLevelPopup::OnDisable() {
    _playButton->Deinit();
    _exitButton->Deinit();
}

// Whoever closes it, the player's own levels are next again.
void BonusLevelPopup::OnRemove() {
    _goalsUi->Deinit();
    if (!_isPlaying) _bonusFruitLevelsFeature->SetBonusLevelsActive(false);
}

void BonusLevelPopup::OnExit() {
    _bonusFruitLevelsFeature->SetBonusLevelsActive(false);
    UiSystem::CloseScreen<BonusLevelPopup>();
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->ShowAllButtons();
}

// --- into the level

void BonusLevelPopup::OnPlay() {
    if (!ServiceLocator::GetService<LivesSystem>()->HasLives()) {
        UiSystem::ShowScreen<NoMoreLivesScreen>([popup = Ref(this)](NoMoreLivesScreen& screen) {
            screen.SetOnPurchaseAction([popup] {
                if (popup) popup->OnPlay();
            });
        });
        return;
    }
    if (std::exchange(_isPlaying, true)) return;
    ServiceLocator::GetService<PrelevelBoostersSystem>()->ClearActiveBoosters();  // they were for another level
    ReloadingView::Show(
        [popup = Ref(this)] {
            if (popup) popup->GoToGameplay();
        },
        /*animated=*/true, /*showSpinner=*/true, /*showLoadingBar=*/false);
    _bonusFruitLevelsFeature->StartCooldown();
}

// The loading screen goes when the level stands.
void BonusLevelPopup::GoToGameplay() {
    UiSystem::RemoveAllScreens();
    if (Scene* main = Scene::Find(Scenes::QNT_MAIN)) Scene::SetActive(*main);
    if (auto* city = World::FindFirst<CityController>()) city->Unload();
    Broker::Publish(GlobalGameMessages::GoToGameplayStateMessage{});
}
