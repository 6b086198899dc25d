/*
 * Holds what the look of a piece needs apart from its body: the renderer lent by a layer, the
 * colours for particles and aiming line, the trail and the effects laid over it. Creation code
 * fills in the colours and switches the trail, and effects such as a power-up's smoke read
 * material and colour back from here. Several calls come in pairs that set a state and undo it, as
 * for grey scale, highlight, piece number, water and interface use.
 */
#pragma once
#include "engine/animation/Gradient.h"
#include "engine/scene/SceneObject.h"
#include "presentation/effects/ParticlesManager.h"

class AnimatorWrapper;
class Material;
class ParticlesManager;
class PieceLayerRenderer;
class PieceRenderAnimatorHandler;
class RotationHelper;
class StickyBoardWallContactVisualLayerController;
class TrailRenderer;
class WaterVFXForPieceController;

// The visible side of a piece. What is seen is the look that its active layer lends it.
class PieceRenderer : public Component {
public:
    void Init();
    void DeInit();

    ::PieceLayerRenderer* PieceLayerRenderer() const { return _pieceLayerRenderer; }
    // Inside this class the name PieceLayerRenderer means the getter, so the type needs its
    // leading "::". The pointer is kept without ownership and is null until the first call.
    void SetMeshRenderer(::PieceLayerRenderer* renderer) { _pieceLayerRenderer = renderer; }
    // Dereferences the link unchecked, so _animationHandler must be set before anyone asks for it.
    PieceRenderAnimatorHandler& AnimatorHandler() const { return *_animationHandler; }
    ::RotationHelper* RotationHelper() const { return _rotationHelper; }
    ::TrailRenderer* TrailRenderer() const { return _trail.Get(); }
    Material* PieceMaterial() const;

    const Color& GetParticlesColor() const { return _particlesColor; }
    void SetParticlesColor(const Color& color) { _particlesColor = color; }
    // GameplayPieceCreator copies this gradient from the base template's renderer to each piece
    // that it sets up for the game.
    const Gradient& GetAimingLineColor() const { return _aimingLineGradientColor; }
    void SetAimingLineColor(const Gradient& color) { _aimingLineGradientColor = color; }

    // --- animations
    void GoToIdle();
    void InShooter();
    void GoToDeathHint();
    void GoToDissapear();
    void SetSticked();
    void PlayParticle(ParticlesManager::EParticleType type);

    void RotateTo(const Quat& rotation);  // only what is seen, not the body
    void AddChild(SceneObject& child);
    void SetMaterial(Material* material);
    void ActivateGreyScale(float height);
    void UpdateGreyScale(float height);
    void DeactivateGreyScale();
    void SetPieceNumber(::PieceLayerRenderer* renderer, int index);
    void RemovePieceNumber();
    void ActivateHighlight(Material* material);
    void DeactivateHighlight();
    void InitForUi();
    void ResetFromUi();

    void SetStickyBoardWallContactVisualLayer(StickyBoardWallContactVisualLayerController* effect);
    void RemoveStickyBoardWallContactVisualLayer();
    // The effect itself is the state: there is no separate flag that could disagree with
    // _waterVFXForPieceController.
    bool IsInWater() const { return bool(_waterVFXForPieceController); }
    void SetInWater(WaterVFXForPieceController* effect);
    void SetOutOfWater();

    FIELDS(_animationHandler, _aimingLineGradientColor, _particlesColor, _trail)

protected:
    void Awake() override;

private:
    std::vector<::PieceLayerRenderer*> ShownLooks() const;

    Link<PieceRenderAnimatorHandler> _animationHandler;
    Gradient _aimingLineGradientColor;
    Color _particlesColor{1};
    Link<::TrailRenderer> _trail;

    ::PieceLayerRenderer* _pieceLayerRenderer = nullptr;
    AnimatorWrapper* _animatorWrapper = nullptr;
    ::RotationHelper* _rotationHelper = nullptr;
    Ref<ParticlesManager> _particlesManager;
    Ref<StickyBoardWallContactVisualLayerController> _stickyBoardWallContactVisualLayerController;
    Ref<WaterVFXForPieceController> _waterVFXForPieceController;
    bool _isDeathHint = false;
};
