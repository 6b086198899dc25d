#include "tutorials/observers/BoosterObservers.h"

#include "boosters/aiming/BoosterSelectedUI.h"
#include "boosters/bar/BoosterBarController.h"
#include "core/util/Layers.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/scene/World.h"
#include "engine/streams/Timers.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "hud/HudController.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/PieceLayers.h"
#include "pieces/making/PiecesManager.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/touches/TouchManager.h"
#include "tutorials/overlay/TutorialOverlay.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiScreen.h"

REGISTER_COMPONENT(BoosterTutorialWaitOverPieceActionObserver);
REGISTER_COMPONENT(BoosterTutorialWaitHitButtonClicked);

namespace {
constexpr float kLifted = -1, kOnBoard = 0;

Ref<SceneObject> keptPlace;  // of the lifted piece, so that its neighbours don't fall into it

void KeepPlace(const Piece& piece) {
    keptPlace = SceneObject::Create("KeptPlace");
    keptPlace->SetLayer(Layers::WALL_INT);
    keptPlace->SetPosition(piece.Owner().Position());
    keptPlace->AddComponent<SphereCollider>().SetRadius(piece.PiecePhysics().PieceCollider()->BoundingSphereRadius());
}

void FreePlace() {
    if (keptPlace) std::exchange(keptPlace, nullptr)->Destroy();
}

void MoveToDepth(Piece& piece, float z) {
    constexpr const char* kReason = BoosterTutorialWaitOverPieceActionObserver::TutorialBooster;
    piece.ReserveAndLockPhysics(kReason);
    const Vec3 place = piece.Owner().Position();
    piece.Owner().SetPosition({place.x, place.y, z});
    piece.UnReserveAndUnlockPhysics(kReason);
}
}  // namespace

Piece* BoosterTutorialWaitOverPieceActionObserver::FindPiece(const TutorialActionDefinition& definition) {
    const auto* gameplay = World::FindFirst<LevelsBasedGameplay>();
    if (!gameplay) return nullptr;
    const auto* action = dynamic_cast<const TutorialBoosterActionDefinition*>(&definition);
    const std::string name = action ? action->LevelPieceName : "";
    Piece* piece = gameplay->PiecesManager().PieceFinder().GetPieceByName(name);
    if (!piece) Log::Info(fmt::format("Tutorial Piece {} not found in the board", name));  // it has merged meanwhile
    return piece;
}

void BoosterTutorialWaitOverPieceActionObserver::Lift(Piece& piece) {
    KeepPlace(piece);
    MoveToDepth(piece, kLifted);
    piece.PiecePhysics().SetIsKinematic(true);
}

// Boxes hang on the wall again.
void BoosterTutorialWaitOverPieceActionObserver::LayBack(const Ref<Piece>& piece) {
    FreePlace();
    if (!piece) return;
    MoveToDepth(*piece, kOnBoard);
    const PieceProperties& properties = piece->PieceLayers().Properties();
    piece->PiecePhysics().SetIsKinematic(properties.HasStackedProperty<PiecePropertyKinematic>());
}

// --- over the piece

void BoosterTutorialWaitOverPieceActionObserver::OnActionStarted() {
    TutorialActionObserver::OnActionStarted();
    _piece = FindPiece(*_definition);
    if (!_piece) return Owner().GetComponent<BoosterSelectedUI>()->CancelButton().Owner().SetActive(true);
    Lift(*_piece);
    _disposable += _piece->PieceHighlighted.Subscribe([this] { OnPieceHighlighted(); });
    const auto& gameplay = *World::FindFirst<LevelsBasedGameplay>();
    ShowPointer(gameplay);
    _boosterBarController = &gameplay.HudController().BoosterBarController();
    _disposable += Touches::TouchManager::TouchEndedEvent.Subscribe([this](const Touches::TouchInfo&) {
        _boosterBarController->UpdateBoosterUIPosition(Vec2(_piece2dPosition));  // also for a finger that missed it
    });
}

void BoosterTutorialWaitOverPieceActionObserver::ShowPointer(const LevelsBasedGameplay& gameplay) {
    HidePointer();
    _activeUITemplate = TutorialTemplate::Show(_uiTemplate, &Owner());
    if (!_activeUITemplate) return;
    auto& area = RectTransform::Of(*_activeUITemplate);
    const Vec3 onScreen = gameplay.CameraController().GetWorldToScreenPoint(_piece->Owner().Position());
    _piece2dPosition = Vec3(Interface::ScreenToPoint(Vec2(onScreen), area), 0);
    area.anchoredPosition = Vec2(_piece2dPosition);
}

void BoosterTutorialWaitOverPieceActionObserver::OnPieceHighlighted() {
    _boosterBarController->UpdateBoosterUIPosition(Vec2(_piece2dPosition));
    HidePointer();
    OnActionCompleted();
}

// The player has left without using it: the piece belongs to the board again.
void BoosterTutorialWaitOverPieceActionObserver::OnActionCancelled() {
    TutorialActionObserver::OnActionCancelled();
    HidePointer();
    LayBack(std::exchange(_piece, nullptr));
}

void BoosterTutorialWaitOverPieceActionObserver::OnDisable() {
    if (isActive) LayBack(std::exchange(_piece, nullptr));
    TutorialActionObserver::OnDisable();
}

void BoosterTutorialWaitOverPieceActionObserver::HidePointer() {
    TutorialTemplate::HideAndRelease(std::exchange(_activeUITemplate, nullptr));
}

// --- the strike

void BoosterTutorialWaitHitButtonClicked::OnActionStarted() {
    TutorialActionObserverCreateUiTemplateUntilButtonClicked::OnActionStarted();
    _piece = BoosterTutorialWaitOverPieceActionObserver::FindPiece(*_definition);
    _disposable += Timers::EveryFrame([this] { AimAgain(); });
}

// Whoever has moved the booster away from the piece finds it there again.
void BoosterTutorialWaitHitButtonClicked::AimAgain() {
    const auto* gameplay = World::FindFirst<LevelsBasedGameplay>();
    if (!gameplay || !_piece || targetButton->interactable || !Input::Touches().empty()) return;
    const Vec3 onScreen = gameplay->CameraController().GetWorldToScreenPoint(_piece->Owner().Position());
    auto& screen = RectTransform::Of(Owner().GetComponentInParents<UiScreen>()->Owner());
    gameplay->HudController().BoosterBarController().UpdateBoosterUIPosition(
        Interface::ScreenToPoint(Vec2(onScreen), screen));
}

void BoosterTutorialWaitHitButtonClicked::OnActionCancelled() {
    TutorialActionObserverCreateUiTemplateUntilButtonClicked::OnActionCancelled();
    BoosterTutorialWaitOverPieceActionObserver::LayBack(std::exchange(_piece, nullptr));
}

void BoosterTutorialWaitHitButtonClicked::ButtonClicked() {
    TutorialActionObserverCreateUiTemplateUntilButtonClicked::ButtonClicked();
    BoosterTutorialWaitOverPieceActionObserver::LayBack(std::exchange(_piece, nullptr));
}

void BoosterTutorialWaitHitButtonClicked::OnDisable() {
    BoosterTutorialWaitOverPieceActionObserver::LayBack(std::exchange(_piece, nullptr));
    TutorialActionObserverCreateUiTemplateUntilButtonClicked::OnDisable();
}
