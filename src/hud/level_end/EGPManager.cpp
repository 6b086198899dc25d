/*
 * Carries an offer to continue a lost level from its choice to the moment play resumes. ShowEGP
 * picks a video or a coin offer, and a refusal goes straight to onClosed. Once taken, AnimateEgp
 * raises the launcher into the interface, the extra balls play, then the power-ups if there are
 * some, and EGPFinishState continues the level and puts cameras and layers back. The payment kind,
 * the power-ups and the finish callback are kept as members because they are needed only after
 * those animations. Init has to come before the first offer.
 */
#include "hud/level_end/EGPManager.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "economy/shop/purchases/PurchaseHistory.h"
#include "engine/ui/Canvas.h"
#include "game/features/ABTestUtils.h"
#include "hud/HudController.h"
#include "hud/level_end/offers/EGPExtras.h"
#include "hud/level_end/offers/EGPScreenRV.h"
#include "hud/level_end/offers/EgpScreenController.h"
#include "hud/level_end/offers/EgpSettings.h"
#include "hud/panels/MovesUiController.h"
#include "layers/balls/FruitSkin.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "level/board/Level.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/camera/RigCameraController.h"
#include "services/ads/AdsSystem.h"
#include "shooter/launcher/Shooter.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(EGPManager);

namespace {
// Over all screens, and no longer than the level.
template <class Animation>
Animation& Play(const Animation& animation) {
    Animation& playing = Instantiate(animation, &UiSystem::Instance()->GetTooltipsCanvas()->Owner());
    AutoDestroyGameplaySceneObjects::Instance().Add(playing.Owner());
    return playing;
}
}  // namespace

// Constructor and destructor stand here because EgpScreenController, held by unique_ptr, is
// complete only in this file.
EGPManager::EGPManager() = default;
EGPManager::~EGPManager() = default;

void EGPManager::Init(LevelsBasedGameplay& gameplay) {
    _gameplay = gameplay;
    _egpScreenController = std::make_unique<EgpScreenController>(*_preLevelBoostersSystem);
}

// --- the offer

void EGPManager::ShowEGP(const Callback& onFinished, const Callback& onClosed) {
    // Only a coin offer fills the map again. Without this, a video offer could show the power-ups
    // of an earlier one, since ShowBallsAnimation decides by whether the map is empty.
    _currentPowerups.clear();
    _onFinishCallback = onFinished;
    if (IsVideoOffered())
        ShowRVEgp(onClosed);
    else
        ShowPaidEgp(onClosed);
}

// Not to beginners, nor to who has just paid for something.
bool EGPManager::IsVideoOffered() const {
    const auto* ads = ServiceLocator::GetService<Corvex::AdsSystem>();
    // The comparison with the grace level is strict: with a grace level of 10, level 10 gets the
    // coin offer and level 11 may get a video.
    return _levelSnapshot->CoinsEgpsDone().Get() == 0 && ABTestUtils::IsRvAvailable(RvType::GetEGP) &&
           !PurchaseHistory::IsPayerBonusApply(ads->EGPRVDelayForPayer()) &&
           ads->EGPRVGracePeriodLevel() < _gameplay->CurrentLevel()->LevelNumber();
}

void EGPManager::ShowRVEgp(const Callback& onClosed) {
    // A video is offered only while no coin offer has been taken, so package 1 is also the one
    // ShowPaidEgp would pick now.
    const SharedProduct offer = _settings->GetPackageByEGP(1);
    if (!offer) return onClosed();
    const auto* shown = UiSystem::ShowScreen<EGPScreenRV>([&](EGPScreenRV& screen) {
        screen.SetProductPackageDefinition(offer);
        screen.SetupCallbacks(
            [manager = Ref(this)](bool paidWithCoins) {
                // The screen holds this callback, so it goes through a Ref and does nothing once
                // the manager is gone.
                if (manager) manager->AnimateEgp(paidWithCoins);
            },
            onClosed);
    });
    // Without a screen neither callback would ever come, and the caller would wait forever.
    if (!shown) onClosed();
}

void EGPManager::ShowPaidEgp(const Callback& onClosed) {
    // Counts from 1: after two coin offers taken in this level, the third package is asked for.
    const int number = _levelSnapshot->CoinsEgpsDone().Get() + 1;
    const SharedProduct offer = _settings->GetPackageByEGP(number);
    if (!offer) return onClosed();
    // Chosen before the screen opens, so that the screen and the later animation present the same
    // set.
    _currentPowerups = _settings->GetPowerUpsForCurrentGoals(offer->GetAmount(ERewardType::EpgPowerUps),
                                                             _gameplay->GoalsSystem().CurrentGoals());
    _egpScreenController->ShowScreen(
        number, offer, _currentPowerups, [this] { AnimateEgp(true); }, onClosed);
}

// --- it was taken

void EGPManager::AnimateEgp(bool paidWithCoins) {
    _paidWithCoinsEgp = paidWithCoins;
    SoundsSystem::PlayMusic(SoundIds::MusicLevel);
    RigCameraController& cameras = _gameplay->CameraController();
    // If the rig's UI camera has depth 5, the interface gets 6. Without that camera the depth
    // stays as it is. EGPFinishState resets it in either case.
    if (const Camera* overInterface = cameras.GetUICamera())
        UiSystem::Instance()->SetCameraDepth(overInterface->depth + 1);
    cameras.EnableUICamera();
    _gameplay->Shooter().SetShooterLayer(Layers::UI_INT);
    ShowBallsAnimation();
}

void EGPManager::ShowBallsAnimation() {
    EGPExtraBalls& animation = Play(FruitSkin::IsOn() ? *_egpExtraBallsFruits : *_egpExtraBalls);
    animation.Init(
        _levelSnapshot->EGPMoves(),
        [this, playing = Ref(animation)](float timeLeft) { OnStartAddingBalls(*playing, timeLeft); },
        [this] { _currentPowerups.empty() ? EGPFinishState() : ShowPowerUpsAnimation(); });
}

// The last ball needs its time to fly.
void EGPManager::OnStartAddingBalls(EGPExtraBalls& animation, float timeLeft) {
    const int moves = _levelSnapshot->EGPMoves();
    // Also keeps the divisions below from dividing by zero.
    if (moves <= 0) return;
    ::MovesUiController& counter = _gameplay->HudController().MovesUiController();
    counter.AddBallsAnimatedRoutine(moves, timeLeft / float(moves));
    // The throws are packed into 60 percent of the time. With 5 moves and 2 seconds, the counter
    // steps every 0.4 seconds, but balls leave every 0.24, the last at 0.96, which leaves about a
    // second for its flight.
    if (const SceneObject* target = counter.TextTransform())
        animation.Throw(moves, timeLeft * 0.6f / float(moves), target->Position());
}

void EGPManager::ShowPowerUpsAnimation() {
    Play(*_egpExtraPowerUps).Init(_currentPowerups, [this] { EGPFinishState(); });
}

void EGPManager::EGPFinishState() {
    _gameplay->ContinueLevel(_paidWithCoinsEgp);
    UiSystem::Instance()->ResetCameraDepth();
    _gameplay->CameraController().DisableUICamera();
    _gameplay->Shooter().SetShooterLayer(Layers::DEFAULT_INT);
    // Comes last, so the caller finds the level continued and the cameras and launcher layer
    // already put back.
    _onFinishCallback();
}
