/*
 * Declares the common base of layer looks: it gives access to one main renderer and one mesh, and
 * keeps a private list of renderers that can grow and shrink at run time. Changes to number,
 * texture, grey scale and highlight enter through its public methods, and derived looks adapt it
 * by overriding the virtual ones. Effects around a piece can join the list with AddRenderers and
 * leave it with RemoveRenderers.
 */
#pragma once
#include <memory>

#include "engine/render/drawables/MeshRenderer.h"

class PieceHighlightComponent;
struct BallMaterialProperties;

// How a layer looks. Everything that differs from piece to piece is written to its renderers' own properties; materials
// are shared.
class PieceLayerRenderer : public Component {
public:
    // The constructor and destructor are only declared here, because the unique_ptr member points
    // to a type that is merely forward-declared in this header. Destroying it needs the complete
    // type, so both bodies belong where that type is included.
    PieceLayerRenderer();
    ~PieceLayerRenderer() override;

    ::Drawable* Renderer() const { return _renderer.Get(); }
    ::MeshRenderer* MeshFilter() const { return _meshFilter.Get(); }
    Material* PieceSharedMaterial() const;
    void SetMaterial(Material* material);
    void GenerateRendererMaterialPropertyBlocks();

    void SetActive(bool active);
    // Index 0 is taken by "no number", so ClearNumber() is the same as SetNumberIndex(0).
    static constexpr int NO_NUMBER_INDEX = 0;
    void SetNumberIndex(int index);
    void ClearNumber() { SetNumberIndex(NO_NUMBER_INDEX); }
    void SetMainTexture(Texture* texture);
    void SetPieceProperties(const BallMaterialProperties& properties, ::Drawable* only = nullptr);

    virtual void ActivateGreyScale(float worldY);  // above that height it is grey
    virtual void UpdateGreyScale(float worldY);
    virtual void DeactivateGreyScale();

    void ActivateHighlight(Material* material);
    void DeactivateHighlight();
    void CompensateRotationForTransform(SceneObject& target);
    void Disable();
    void AddRenderers(const std::vector<::Drawable*>& renderers);
    void RemoveRenderers(const std::vector<::Drawable*>& renderers);

    virtual void OnDeathAnimationFinished() {}

    FIELDS(_renderer, _meshFilter, _createsMaterialPropertyBlockInAwake)

protected:
    virtual void DoAwake() {}
    void Awake() override;
    void Update() override;

    Link<::Drawable> _renderer;
    Link<::MeshRenderer> _meshFilter;

private:
    template <class Change>
    void ForEachRenderer(Change change);  // that still exists

    bool _createsMaterialPropertyBlockInAwake = true;
    std::unique_ptr<PieceHighlightComponent> _pieceHighlightComponent;
    std::vector<Link<::Drawable>> _renderers;  // of it and of all below it
    Ref<SceneObject> _rotationCompensationTarget;
    Vec3 _targetRotation{0};
};
