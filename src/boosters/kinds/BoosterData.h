#pragma once
#include <functional>
#include <memory>

#include "boosters/BoosterTypes.h"
#include "pieces/PieceFinder.h"

class HighlightPiecesManager;
class PiecesManager;
class ProductPackageDefinition;
class RigCameraController;
class Sprite;

namespace Boosters {

class BoosterAnimationListener;

// What one kind of booster is, and what it does to the board while the player aims and uses it.
class BoosterData : public DataAsset {
public:
    BoosterTypes Type() const { return _type; }
    Sprite* IngameSelectedImage() const { return _ingameSelectedImage.Get(); }
    Sprite* ButtonIcon() const { return _buttonIcon.Get(); }
    SceneObject* PreviewTemplate() const { return _previewTemplate.Get(); }

    // --- what sells it; both texts are terms
    const std::string& ProductPackageDefinitionId() const { return _productDefinitionId; }
    const std::shared_ptr<::ProductPackageDefinition>& ProductPackageDefinition() const {
        return _productPackageDefinition;
    }
    void SetProductDefinition(std::shared_ptr<::ProductPackageDefinition> product) {
        _productPackageDefinition = std::move(product);
    }
    std::string_view Name() const;
    std::string_view Description() const;

    // --- aimed. A tutorial lifts its target towards the player.
    void ActivateInBoard(HighlightPiecesManager& highlight, PiecesManager& pieces, RigCameraController& camera,
                         bool isTutorial);
    void DeactivateFromBoard();  // what has not struck by now won't
    bool IsActiveOnBoard() const { return _piecesManager != nullptr; }
    const PieceList& SelectPieces(const Vec2& screenPosition, bool checkTutorialDepth);
    Piece* CalculatePieceUnderFinger(const Vec2& screenPosition) const;
    bool CanCrushPiece(const Piece& piece) const;  // one that would feel it
    void DeactivatePiecesHighlight();

    // --- used: the animation of its effect says when it strikes and when the player may go on
    void Trigger(std::function<void()> onFinished);
    void CrushBoardElements();
    void CrushFinished();

    FIELDS(_type, _ingameSelectedImage, _buttonIcon, _damageRadius, _previewTemplate, _damage, _productDefinitionId,
           _ignorePieces, _affectedPieces, _triggeredBoosterTemplate, _shakeIntensity, _shakeDuration, _pickFirstPiece,
           _sound, _soundDelay, _cameraZOffset)

protected:
    void OnEnable() override;
    virtual TriggerTypes Blow() const = 0;    // what a piece gets of it
    virtual void OnTrigger() {}               // at once
    virtual Vec3 GetTriggerPosition() const;  // of its effect
    virtual void DoCrushBoardElements(const PieceList& pieces) = 0;
    virtual void GetPiecesByDepth(const Vec3& point, PieceList& pieces) const = 0;
    virtual void DeselectPieces() {}  // it was used, and then cut off before it struck

    Vec3 PointOnBoard() const;  // where the player aims

    float _damageRadius = 0.5f;
    int _damage = 1;
    PieceList _selectedPieces;
    Vec2 _screenPosition{0};
    Ref<::PiecesManager> _piecesManager;  // while it is aimed and used
    Ref<RigCameraController> _cameraController;

private:
    Vec3 WorldPoint(const Vec2& screenPosition, float offset) const;
    float CameraOffset() const;
    std::vector<float> GetCameraOffsetList() const;
    PieceList CalculateSelectedPieces(bool checkTutorialDepth) const;

    BoosterTypes _type{};
    Link<Sprite> _ingameSelectedImage, _buttonIcon;
    Link<SceneObject> _previewTemplate, _triggeredBoosterTemplate;
    std::string _productDefinitionId;
    std::vector<PieceLayerTypes> _ignorePieces, _affectedPieces;  // only one of them is filled
    float _shakeIntensity = 0, _shakeDuration = 0;
    bool _pickFirstPiece = false;
    std::string _sound;
    float _soundDelay = 0;
    float _cameraZOffset = 0;

    std::function<void()> _onTriggerFinished;
    Ref<HighlightPiecesManager> _highlightPiecesManager;
    Ref<BoosterAnimationListener> _effect;
    std::shared_ptr<::ProductPackageDefinition> _productPackageDefinition;
    bool _isTutorial = false, _isAboutToStrike = false;
};

// On the effect of a booster: its animation calls these, in this order.
class BoosterAnimationListener : public Component {
public:
    void Init(BoosterData* boosterData) { _boosterData = boosterData; }

    FIELDS()
    METHODS(StartCrushingBoard, ShowUI, Remove)

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void StartCrushingBoard();
    void ShowUI();
    void Remove() { Owner().Destroy(); }

    BoosterData* _boosterData = nullptr;  // none once the aim is closed
};

}  // namespace Boosters
