/*
 * Writes colours, textures, numbers and grey scale into the property blocks of the drawables below
 * a layer, not into their materials, which other pieces may share. The list of drawables is
 * gathered in Awake or at the first write, and ForEachRenderer is the way to all of them. Apart
 * from that it starts and ends a highlight and can hold a rotation steady while another object
 * turns.
 */
#include "pieces/layers/looks/PieceLayerRenderer.h"

#include "pieces/looks/PieceHighlightComponent.h"
#include "pieces/looks/PiecesSkinData.h"

REGISTER_COMPONENT(PieceLayerRenderer);

namespace {
// Materials know them by one spelling or the other.
const ShaderProperty kGreyEnabled[] = {"_GrayScaleEnabled", "_GreyScaleEnabled"};
const ShaderProperty kGreyWorldPosY[] = {"_GrayScaleWorldPosY", "_GreyScaleWorldPosY"};
const ShaderProperty kMainTexture = "_MainTex", kNumber = "_Number", kContrast = "_Contrast";
const ShaderProperty kTintColor = "_TintColor", kSpecularColor = "_SpecularColor", kEmissionColor = "_EmissionColor";
}  // namespace

PieceLayerRenderer::PieceLayerRenderer() = default;
// Defined here, where PieceHighlightComponent is a complete class, as destroying the pointer to it
// requires.
PieceLayerRenderer::~PieceLayerRenderer() = default;

void PieceLayerRenderer::Awake() {
    if (_createsMaterialPropertyBlockInAwake) GenerateRendererMaterialPropertyBlocks();
    DoAwake();
}

// Starts from an empty list, so drawables that came through AddRenderers are gone after it.
// Inactive ones are included, so that they look right once they are shown.
void PieceLayerRenderer::GenerateRendererMaterialPropertyBlocks() {
    _renderers.clear();
    for (::Drawable* renderer : Owner().GetComponentsWithin<::Drawable>(SceneObject::Inactive))
        if (renderer->Owner().Name() != "highlight") _renderers.emplace_back(renderer);  // that has its own colour
}

template <class Change>
void PieceLayerRenderer::ForEachRenderer(Change change) {
    if (_renderers.empty()) GenerateRendererMaterialPropertyBlocks();  // it hasn't woken yet
    // Links to drawables that no longer exist compare equal to null and go before their blocks are
    // asked for.
    std::erase(_renderers, nullptr);
    for (const Link<::Drawable>& renderer : _renderers) change(renderer->Properties());
}

Material* PieceLayerRenderer::PieceSharedMaterial() const { return _renderer ? _renderer->SharedMaterial() : nullptr; }

void PieceLayerRenderer::SetMaterial(Material* material) {
    if (_renderer) _renderer->SetSharedMaterial(material);
}

void PieceLayerRenderer::SetActive(bool active) {
    Owner().SetActive(active);
    // An empty list means that nothing has been written yet, so it isn't gathered just to turn the
    // grey off.
    if (!active && !_renderers.empty()) DeactivateGreyScale();
}

void PieceLayerRenderer::SetNumberIndex(int index) {
    ForEachRenderer([&](PropertyBlock& block) { block.SetFloat(kNumber, float(index)); });
}

void PieceLayerRenderer::SetMainTexture(Texture* texture) {
    ForEachRenderer([&](PropertyBlock& block) { block.SetTexture(kMainTexture, texture); });
}

void PieceLayerRenderer::SetPieceProperties(const BallMaterialProperties& properties, ::Drawable* only) {
    const auto write = [&properties](PropertyBlock& block) {
        block.SetColor(kTintColor, properties.TintColor);
        block.SetColor(kSpecularColor, properties.SpecularColor);
        block.SetColor(kEmissionColor, properties.EmissionColor);
        block.SetFloat(kContrast, properties.Contrast);
    };
    // A single drawable is written directly and need not be on the list.
    only ? write(only->Properties()) : ForEachRenderer(write);
}

void PieceLayerRenderer::ActivateGreyScale(float worldY) {
    ForEachRenderer([](PropertyBlock& block) {
        // Both spellings are set, since it isn't checked which of them the material knows.
        for (const ShaderProperty& property : kGreyEnabled) block.SetFloat(property, 1);
    });
    UpdateGreyScale(worldY);
}

void PieceLayerRenderer::UpdateGreyScale(float worldY) {
    ForEachRenderer([&](PropertyBlock& block) {
        for (const ShaderProperty& property : kGreyWorldPosY) block.SetFloat(property, worldY);
    });
}

void PieceLayerRenderer::DeactivateGreyScale() {
    ForEachRenderer([](PropertyBlock& block) {
        for (const ShaderProperty& property : kGreyEnabled) block.SetFloat(property, 0);
    });
}

void PieceLayerRenderer::ActivateHighlight(Material* material) {
    // Made at the first call, with the material of that call; later calls start the same effect
    // again.
    if (!_pieceHighlightComponent)
        _pieceHighlightComponent = std::make_unique<PieceHighlightComponent>(*this, material, MeshFilter());
    _pieceHighlightComponent->StartEffect();
}

void PieceLayerRenderer::DeactivateHighlight() {
    if (_pieceHighlightComponent) _pieceHighlightComponent->EndEffect();
}

void PieceLayerRenderer::CompensateRotationForTransform(SceneObject& target) {
    _rotationCompensationTarget = target;
    // Remembers how the target is turned at this moment; Update holds to that.
    _targetRotation = EulerAngles(target.LocalRotation());
}

// Ends the compensation but leaves the rotation as it last was.
void PieceLayerRenderer::Disable() { _rotationCompensationTarget = nullptr; }

void PieceLayerRenderer::Update() {
    if (!_rotationCompensationTarget) return;
    // Undoes the target's present turn and applies the remembered one. If the target stood at 10
    // degrees and is now at 40 around the same axis, this gives -30, so a child of it still
    // appears at 10.
    Owner().SetLocalRotation(glm::inverse(_rotationCompensationTarget->LocalRotation()) * Euler(_targetRotation));
}

// Comes after the layer's own drawables have been gathered, because ForEachRenderer gathers them
// only while the list is empty. Duplicates are not filtered out.
void PieceLayerRenderer::AddRenderers(const std::vector<::Drawable*>& renderers) {
    _renderers.insert(_renderers.end(), renderers.begin(), renderers.end());
}

void PieceLayerRenderer::RemoveRenderers(const std::vector<::Drawable*>& renderers) {
    for (const ::Drawable* renderer : renderers) {
        const auto found = std::find(_renderers.begin(), _renderers.end(), renderer);
        // Takes out one entry for each drawable given, so one that was added twice has to be
        // removed twice. One that isn't listed is passed over.
        if (found != _renderers.end()) _renderers.erase(found);
    }
}
