/*
 * Two queued commands carry the extra moves from the bank to the player. In the city, the first
 * moves what was earned into the bank and opens the welcome popup, or only refreshes the number on
 * the play button if nothing is new. In a level, the second plays an animation over the interface,
 * adds the banked moves when it is done and lowers the bank by one. Both stay in their queues
 * after a run, so they have to leave everything ready for the next one.
 */
#include "features/events/resting_bonus/RestingBonusCommands.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/util/Layers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/resting_bonus/RestingBonusFeature.h"
#include "features/events/resting_bonus/RestingBonusParts.h"
#include "hud/HudController.h"
#include "hud/panels/MovesUiController.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace RestingBonus {

// --- in the city

ShowRestingBonusPresentationPopupCommand::ShowRestingBonusPresentationPopupCommand(RestingBonusFeature& feature)
    : MainScreenCommand("restingBonus", 1), _feature(feature) {}

// Doesn't ask whether there are moves to give: without any, OnExecute still has to bring the
// indicator up to date.
bool ShowRestingBonusPresentationPopupCommand::CanExecute() { return _feature.HasRequiredLevel(); }

void ShowRestingBonusPresentationPopupCommand::OnMainScreenSet() {
    _indicator = Instantiate(_feature.IndicatorTemplate(), &MainScreen()->PlayPanel().PlayButtonNotifications());
    // Hidden until SetMoves is called with a number above zero, either by UpdateIndicator or by
    // the token that flies from the popup.
    _indicator->Owner().SetActive(false);
}

void ShowRestingBonusPresentationPopupCommand::OnMainScreenUnSet() {
    if (_indicator) _indicator->Owner().Destroy();
}

void ShowRestingBonusPresentationPopupCommand::OnExecute() {
    if (_feature.Data().MovesToGive() <= 0) return UpdateIndicator();
    BreadcrumbsLogger::Log("[ShowRestingBonusPresentationPopupCommand] show RestingBonusWelcomePopup");
    // Before the popup, which reads the bank for its text: with 1 in the bank and 2 earned it
    // shows +3, if the maximum allows that. The moves are also banked already should the popup be
    // closed early.
    _feature.GiveExtraMoves();
    FinishWith(UiSystem::ShowScreen<RestingBonusWelcomePopup>([this](RestingBonusWelcomePopup& popup) {
        popup.Init(_feature, _indicator.Get(), MainScreen(), [this] { ClosePopup(); });
    }));
}

void ShowRestingBonusPresentationPopupCommand::UpdateIndicator() {
    if (_indicator) _indicator->SetMoves(_feature.ExtraMoves(), true);
    Finish();
}

// Called at the end of the popup's closing animation, not at the press of its button.
void ShowRestingBonusPresentationPopupCommand::ClosePopup() { UiSystem::CloseScreen<RestingBonusWelcomePopup>(); }

// --- in a level

ShowExtraMovesCommand::ShowExtraMovesCommand(RestingBonusFeature& feature,
                                             const RestingBonusGameplayAnim& indicatorTemplate,
                                             const BonusFruitLevelsFeature& bonusFruitLevelsFeature)
    : GamePlayCommand("ShowExtraMovesCommand"),
      _indicatorTemplate(indicatorTemplate),
      _feature(feature),
      _bonusFruitLevelsFeature(bonusFruitLevelsFeature) {}

// The test for more than zero also matters to the animation, which divides its time by the number
// of moves.
bool ShowExtraMovesCommand::CanExecute() {
    return _feature.HasRequiredLevel() && _feature.ExtraMoves() > 0 && !_bonusFruitLevelsFeature.ReSkinEnabled();
}

// The launcher stands before the interface meanwhile.
void ShowExtraMovesCommand::OnExecute() {
    HudController& hud = Gameplay()->HudController();
    hud.ShowHud();
    hud.RealHideHud(/*hideShooter=*/false);
    RigCameraController& cameras = Gameplay()->CameraController();
    // Puts the UiSystem camera one step above the UI camera, for example at 6 if that one is at 5.
    // EndAnimation resets it.
    if (const Camera* overInterface = cameras.GetUICamera())
        UiSystem::Instance()->SetCameraDepth(overInterface->depth + 1);
    cameras.EnableUICamera();
    Gameplay()->Shooter().SetShooterLayer(Layers::UI_INT);

    _animation = Instantiate(_indicatorTemplate, &UiSystem::Instance()->GetTooltipsCanvas()->Owner());
    // The second number is a forecast: with 20 moves left and 3 extra it is 23, though the level
    // gets the 3 only in OnAnimationDone.
    _animation->Init(_feature.ExtraMoves(), LevelSnapshot()->MovesAvailableInLevel().Get() + _feature.ExtraMoves(), hud,
                     [this] { OnAnimationDone(); });
    AutoDestroyGameplaySceneObjects::Instance().Add(_animation->Owner());
}

void ShowExtraMovesCommand::OnAnimationDone() {
    BreadcrumbsLogger::Log("[ShowExtraMovesCommand] OnAnimationDone");
    // The level gets the whole bank, and only then does the bank shrink. A bank of 3 gives 3, 2
    // and 1 moves to three levels, then nothing, unless more is earned in between.
    Gameplay()->AddExtraMoves(_feature.ExtraMoves());
    _feature.Data().SetExtraMoves(_feature.ExtraMoves() - 1);
    EndAnimation();
}

// They were switched off in the middle of it: the level begins without them.
void ShowExtraMovesCommand::OnLevelUnset() {
    // The bank is left alone here, so the moves remain for a later level.
    if (_animation) EndAnimation();
}

// Undoes what OnExecute set up, for both ways out. When the animation has run its course, the
// moves are added before this, so that the counter is refreshed from a level that already has
// them.
void ShowExtraMovesCommand::EndAnimation() {
    _animation->Owner().Destroy();
    UiSystem::Instance()->ResetCameraDepth();
    Gameplay()->CameraController().DisableUICamera();
    Gameplay()->Shooter().SetShooterLayer(Layers::DEFAULT_INT);
    HudController& hud = Gameplay()->HudController();
    hud.MovesUiController().SetRemainingMoves();  // it may have run ahead of the level
    hud.RealHideHud(/*hideShooter=*/true);
    Finish();
}

}  // namespace RestingBonus
