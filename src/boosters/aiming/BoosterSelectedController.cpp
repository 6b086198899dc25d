#include "boosters/aiming/BoosterSelectedController.h"

#include "boosters/BoostersSystem.h"
#include "boosters/aiming/BoosterSelectedUI.h"
#include "boosters/aiming/HighlightPiecesManager.h"
#include "boosters/kinds/BoosterData.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/ERewardType.h"
#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "hud/HudController.h"
#include "level/board/Level.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/touches/TouchManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BoosterSelectedUI);

using Touches::TouchManager;

void BoosterSelectedUI::SetUsable(bool isUsable) {
    constexpr float kFaint = 0.45f;
    _useButton->SetInteractable(isUsable);
    _useButton->Owner().GetComponent<CanvasGroup>()->alpha = isUsable ? 1 : kFaint;
}

void BoosterSelectedController::Init(HudController& hudController, LevelsBasedGameplay& gameplay,
                                     std::function<void(Boosters::BoosterTypes)> onTriggerBooster) {
    _hudController = &hudController;
    _gameplay = &gameplay;
    _onTriggerBooster = std::move(onTriggerBooster);
}

void BoosterSelectedController::Deinit() {
    RemoveBoosterSelectedScreen();
    if (const Call onFinished = std::exchange(_onSelectionFinished, {})) onFinished();
    _onTriggerBooster = {};
}

// --- it opens

void BoosterSelectedController::SelectBooster(Boosters::BoosterData& booster, Call onSelectionFinished) {
    if (_selectedBooster) return;
    _selectedBooster = &booster;
    _onSelectionFinished = std::move(onSelectionFinished);
    Log("SelectBooster - Selecting ");
    _boosterSelectedUI = UiSystem::ShowScreen<BoosterSelectedUI>();
    if (!_boosterSelectedUI) return RemoveBoosterSelectedScreen();

    _boardBounds = _gameplay->CurrentLevel()->GetBoardCurrentBounds(0);  // of the room that the player is in by now
    BindToBoard(IsTutorial());
    ShowScreen();
    _hudController->RealHideHud(false);
    Subscribe();
}

// A guide's piece lies above the darkened board, and only it can be struck.
void BoosterSelectedController::BindToBoard(bool isGuided) {
    _isGuided = isGuided;
    _selectedBooster->ActivateInBoard(_boosterSelectedUI->HighlightPiecesManager(), _gameplay->PiecesManager(),
                                      _gameplay->CameraController(), isGuided);
    _boosterSelectedUI->CancelButton().Owner().SetActive(!isGuided);
    _hudController->ShowLevelBackgroundOverlay(isGuided);
}

void BoosterSelectedController::ShowScreen() {
    BoosterSelectedUI& screen = *_boosterSelectedUI;
    screen.BoosterImage().sprite = _selectedBooster->IngameSelectedImage();
    screen.BoosterName().SetText(_selectedBooster->Name());
    screen.BoosterDescription().SetText(_selectedBooster->Description());
    screen.UseButton().Init([this] { OnUseBoosterButtonPressed(); });
    screen.CancelButton().Init([this] { OnCancelBoosterButtonPressed(); });
    if (SceneObject* preview = _selectedBooster->PreviewTemplate())
        Instantiate(*preview, &screen.SelectorRoot().Owner());
    screen.SelectorRoot().Owner().SetActive(true);
    UpdateBoosterUIPosition(Vec2(0));
    SelectPieces();
}

// The first use of each booster is guided. Whoever has no guide keeps the way out.
bool BoosterSelectedController::IsTutorial() const {
    const auto* system = ServiceLocator::GetService<TutorialSystem>();
    const ERewardType reward = Boosters::BoostersSystem::GetRewardType(_selectedBooster->Type());
    const std::string lesson = fmt::format("Tutorial_{}", EnumText(reward));
    const TutorialSequence* active = system->ActiveTutorialSequence().Get();
    if (!active || active->TutorialID() != lesson) return false;
    if (ServiceLocator::GetService<GameSettings>()->DebugSettings().testLevelDefinition) return false;
    using Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;
    const auto* tutorials = ServiceLocator::GetService<RemoteSettingsSystem>()->GetConfigModel<RCM_GameplayTutorials>();
    const bool isTaught = tutorials && std::ranges::any_of(tutorials->Boosters(), [reward](const auto* booster) {
                              return EnumFromText<ERewardType>(booster->Id()) == reward;
                          });
    return isTaught && !system->IsFinishedTutorial(lesson);
}

void BoosterSelectedController::Subscribe() {
    for (Subject<Touches::TouchInfo>* touches :
         {&TouchManager::TouchMoveEvent, &TouchManager::TouchHoldEvent, &TouchManager::TouchEndedEvent})
        _touches += touches->Subscribe([this](const Touches::TouchInfo& touch) { TouchMoveEvent(touch); });
}

// --- aimed

void BoosterSelectedController::Update() {
    if (!_selectedBooster || _triggeringBooster) return;
    if (!_boosterSelectedUI) return RemoveBoosterSelectedScreen();
    if (_isGuided && !IsTutorial()) BindToBoard(false);  // a pop-up has ended the lesson
    FollowFinger();
    _checkSelectedBallsTime -= Clock::Delta();
    if (_checkSelectedBallsTime > 0) return;
    SelectPieces();
    if (Piece* piece = _selectedBooster->CalculatePieceUnderFinger(_lastMousePos)) piece->ActivateUnderBoosterFinger();
}

void BoosterSelectedController::SelectPieces() {
    constexpr float kBetweenLooks = 0.1f;
    _checkSelectedBallsTime = kBetweenLooks;
    _boosterSelectedUI->SetUsable(!_selectedBooster->SelectPieces(_lastMousePos, false).empty());
}

void BoosterSelectedController::TouchMoveEvent(const Touches::TouchInfo& touch) {
    const SceneObject* blocker = UiSystem::Instance()->TouchBlocker();
    if (_triggeringBooster || (blocker && blocker->IsActive()) || !IsInsideBoard(touch.position)) return;
    if (touch.position != _lastMousePos) _checkSelectedBallsTime = 0;
    _lastMousePos = touch.position;
}

bool BoosterSelectedController::IsInsideBoard(const Vec2& screenPosition) const {
    const RigCameraController& camera = _gameplay->CameraController();
    if (!RigCameraController::GetCamera()) return false;
    const Vec3 point = camera.GetWorldPosFromScreenPos(screenPosition, -camera.GetCameraPos().z);
    return _boardBounds.Contains({point.x, point.y, _boardBounds.center.z});
}

// Also after a short tap, so that it always ends where the booster will strike.
void BoosterSelectedController::FollowFinger() {
    constexpr float kSpeed = 30;
    RectTransform& selector = _boosterSelectedUI->SelectorRoot();
    const Vec2 aim = Interface::ScreenToPoint(_lastMousePos, *selector.Parent());
    selector.anchoredPosition += (aim - selector.anchoredPosition) * std::min(Clock::Delta() * kSpeed, 1.0f);
}

void BoosterSelectedController::UpdateBoosterUIPosition(const Vec2& point) {
    if (!_boosterSelectedUI) return;
    RectTransform& selector = _boosterSelectedUI->SelectorRoot();
    selector.anchoredPosition = point;
    _lastMousePos = Interface::WorldToScreen(selector.Center());
}

// --- used or not

// A ball may have rolled away since the last look: what strikes nothing isn't paid for.
void BoosterSelectedController::OnUseBoosterButtonPressed() {
    if (!_selectedBooster || _triggeringBooster) return;
    SelectPieces();
    if (!_boosterSelectedUI->UseButton().Interactable()) return;
    Log("OnUseBoosterButtonPressed - ");
    _triggeringBooster = true;
    _hudController->ShowLevelBackgroundOverlay(false);
    _selectedBooster->Trigger([this] { OnTriggerFinished(); });
    _onTriggerBooster(_selectedBooster->Type());
    _selectedBooster->SelectPieces(_lastMousePos, true);
    _boosterSelectedUI->SelectorRoot().Owner().SetActive(false);
    _boosterSelectedUI->Owner().GetComponent<Animator>()->SetTrigger("hide");
    _boosterSelectedUI->DisableInput();
}

void BoosterSelectedController::OnCancelBoosterButtonPressed() {
    if (_triggeringBooster) return;
    Log("OnCancelBoosterButtonPressed - ");
    RemoveBoosterSelectedScreen();
}

void BoosterSelectedController::OnTriggerFinished() {
    Log("OnTriggerFinished - ");
    RemoveBoosterSelectedScreen();
}

// The launcher was there all the time. Whoever hid it meanwhile, at a level's end, wants it hidden.
void BoosterSelectedController::RemoveBoosterSelectedScreen() {
    if (!_selectedBooster) return;
    _touches.Clear();
    _hudController->HideLevelBackgroundOverlay();
    _hudController->RealShowHud(false);
    std::exchange(_selectedBooster, nullptr)->DeactivateFromBoard();
    _triggeringBooster = false;

    const auto finish = [self = Ref(this)] {
        if (!self || self->_selectedBooster) return;
        if (const Call onFinished = std::exchange(self->_onSelectionFinished, {})) onFinished();
    };
    BoosterSelectedUI* screen = _boosterSelectedUI.Get();
    _boosterSelectedUI = nullptr;
    if (!screen) return finish();
    screen->SelectorRoot().Owner().SetActive(false);
    screen->UseButton().Deinit();
    screen->CancelButton().Deinit();
    UiSystem::CloseScreen<BoosterSelectedUI>(finish);
}

void BoosterSelectedController::Log(std::string_view what) const {
    const std::string_view name = _selectedBooster ? _selectedBooster->Name() : "";
    BreadcrumbsLogger::Log(fmt::format("BoosterSelectedController::{}{}", what, name));
}
