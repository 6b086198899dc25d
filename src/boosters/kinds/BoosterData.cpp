#include "boosters/kinds/BoosterData.h"

#include "boosters/aiming/HighlightPiecesManager.h"
#include "core/services/ServiceLocator.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/camera/RigCameraController.h"

namespace Boosters {

REGISTER_COMPONENT(BoosterAnimationListener);
AWAITS_EVENTS(BoosterAnimationListener, "StartCrushingBoard", "ShowUI", "Remove");

void BoosterData::OnEnable() {
    if (!_ignorePieces.empty() && !_affectedPieces.empty())
        Log::Error("Only affected pieces array or ignore pieces array should be filled.");
}

std::string_view BoosterData::Name() const {
    return _productPackageDefinition ? std::string_view(_productPackageDefinition->Name()) : "";
}
std::string_view BoosterData::Description() const {
    return _productPackageDefinition ? std::string_view(_productPackageDefinition->Description()) : "";
}

// --- aimed

void BoosterData::ActivateInBoard(HighlightPiecesManager& highlight, ::PiecesManager& pieces,
                                  RigCameraController& camera, bool isTutorial) {
    _highlightPiecesManager = highlight;
    _piecesManager = pieces;
    _cameraController = camera;
    _isTutorial = isTutorial;
}

void BoosterData::DeactivateFromBoard() {
    DeactivatePiecesHighlight();
    if (_isAboutToStrike) DeselectPieces();
    _isAboutToStrike = false;
    if (_effect) _effect->Init(nullptr);
    _effect = nullptr;
    _onTriggerFinished = {};
    _selectedPieces.clear();
    _piecesManager = nullptr;
    _cameraController = nullptr;
}

// Minus this is how far before the camera a search looks: at the board, or at what a tutorial has lifted from it.
float BoosterData::CameraOffset() const {
    return _cameraController->GetCameraPos().z - (_isTutorial ? _cameraZOffset : 0);
}
std::vector<float> BoosterData::GetCameraOffsetList() const {
    const float board = _cameraController->GetCameraPos().z;
    return _isTutorial ? std::vector{CameraOffset(), board} : std::vector{board};
}
Vec3 BoosterData::WorldPoint(const Vec2& screenPosition, float offset) const {
    return _cameraController->GetWorldPosFromScreenPos(screenPosition, -offset);
}
Vec3 BoosterData::PointOnBoard() const { return WorldPoint(_screenPosition, _cameraController->GetCameraPos().z); }

const PieceList& BoosterData::SelectPieces(const Vec2& screenPosition, bool checkTutorialDepth) {
    _screenPosition = screenPosition;
    PieceList selected = CalculateSelectedPieces(checkTutorialDepth);
    for (const Ref<Piece>& piece : _selectedPieces)
        if (piece && std::ranges::find(selected, piece) == selected.end()) piece->DeactivateHighlight();
    _selectedPieces = std::move(selected);
    if (_selectedPieces.empty()) {
        _highlightPiecesManager->StopHighlight();
        return _selectedPieces;
    }
    _highlightPiecesManager->StartHighlight();
    for (const Ref<Piece>& piece : _selectedPieces)
        piece->ActivateHighlight(_highlightPiecesManager->HighlightMaterial());
    return _selectedPieces;
}

// A piece found at both depths is hit once.
PieceList BoosterData::CalculateSelectedPieces(bool checkTutorialDepth) const {
    PieceList found, selected;
    for (const float offset : checkTutorialDepth ? GetCameraOffsetList() : std::vector{CameraOffset()})
        GetPiecesByDepth(WorldPoint(_screenPosition, offset), found);
    for (const Ref<Piece>& piece : found)
        if (piece && std::ranges::find(selected, piece) == selected.end()) selected.push_back(piece);
    if (_pickFirstPiece && selected.size() > 1) selected.resize(1);
    return selected;
}

Piece* BoosterData::CalculatePieceUnderFinger(const Vec2& screenPosition) const {
    const PieceList& pieces = _piecesManager->PieceFinder().GetPiecesOverlapSphere(
        WorldPoint(screenPosition, CameraOffset()), _damageRadius,
        [this](const Piece& piece) { return CanCrushPiece(piece); });
    return pieces.empty() ? nullptr : pieces.front().Get();
}

bool BoosterData::CanCrushPiece(const Piece& piece) const {
    if (!piece.HasActiveLayer() || !piece.ActiveLayer()->HasTrigger(Blow()) || piece.PieceLogic().IsInShooter())
        return false;
    const auto holds = [kind = piece.ActiveLayer()->LayerType()](const auto& kinds) {
        return std::ranges::find(kinds, kind) != kinds.end();
    };
    if (_ignorePieces.empty()) return holds(_affectedPieces);
    return _affectedPieces.empty() && !holds(_ignorePieces);
}

void BoosterData::DeactivatePiecesHighlight() {
    if (_highlightPiecesManager) _highlightPiecesManager->StopHighlight();
    for (const Ref<Piece>& piece : _selectedPieces)
        if (piece) piece->DeactivateHighlight();
}

// --- used

void BoosterData::Trigger(std::function<void()> onFinished) {
    _onTriggerFinished = std::move(onFinished);
    if (_soundDelay > 0)
        CallAfter(*_piecesManager, _soundDelay, [this] { SoundsSystem::Play(_sound); });
    else
        SoundsSystem::Play(_sound);
    SceneObject& effect = Instantiate(*_triggeredBoosterTemplate, GetTriggerPosition(), kNoRotation);
    _effect = effect.GetComponent<BoosterAnimationListener>();
    _effect->Init(this);
    _isAboutToStrike = true;
    OnTrigger();
}

// In front of all balls.
Vec3 BoosterData::GetTriggerPosition() const {
    return WorldPoint(_screenPosition, 1 + _cameraController->GetCameraPos().z);
}

// What was aimed at may have merged since: then it hits what lies there now, since it is paid for.
void BoosterData::CrushBoardElements() {
    ServiceLocator::GetService<HapticManager>()->AddBoosterApplied();
    DeactivatePiecesHighlight();
    _isAboutToStrike = false;
    PieceList pieces = std::exchange(_selectedPieces, {});
    std::erase(pieces, nullptr);
    if (pieces.empty()) pieces = CalculateSelectedPieces(true);
    if (pieces.empty()) return DeselectPieces();
    DoCrushBoardElements(pieces);
    _cameraController->DoShake(_shakeIntensity, _shakeDuration);
}

void BoosterData::CrushFinished() {
    if (const auto onFinished = std::exchange(_onTriggerFinished, {})) onFinished();
}

// --- the effect that shows it

void BoosterAnimationListener::Awake() { AutoDestroyGameplaySceneObjects::Instance().Add(Owner()); }
void BoosterAnimationListener::OnDestroy() { AutoDestroyGameplaySceneObjects::Instance().Remove(Owner()); }
void BoosterAnimationListener::StartCrushingBoard() {
    if (_boosterData) _boosterData->CrushBoardElements();
}
void BoosterAnimationListener::ShowUI() {
    if (_boosterData) _boosterData->CrushFinished();
}

}  // namespace Boosters
