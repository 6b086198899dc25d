/*
 * Collects the highlight objects below a piece's look, or makes one from the given mesh, and gives
 * them all the same material. They start switched off, and StartEffect and EndEffect then switch
 * them together, acting only when the state really changes.
 */
#include "pieces/looks/PieceHighlightComponent.h"

#include "core/util/SceneObjectExtensions.h"
#include "core/util/SceneObjectUtils.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

PieceHighlightComponent::PieceHighlightComponent(PieceLayerRenderer& pieceLayerRenderer, Material* material,
                                                 const MeshRenderer* meshFilter) {
    std::vector<SceneObject*> highlights;
    SceneObjectUtils::FindAllChildRecursive(pieceLayerRenderer.Owner(), "highlight", highlights);
    if (highlights.empty()) highlights.push_back(&MakeHighlight(pieceLayerRenderer.Owner(), meshFilter));
    for (SceneObject* highlight : highlights) {
        // An object found by name may come without a renderer, so one is added where needed.
        auto& renderer = SceneObjectExtensions::AddComponentIfNotFound<MeshRenderer>(*highlight);
        renderer.SetSharedMaterial(material);
        _highlightRenderers.emplace_back(renderer);
    }
    // Called directly because _active is still false, so EndEffect would change nothing and leave
    // the rims lit.
    EnableHighlight(false);
}

SceneObject& PieceHighlightComponent::MakeHighlight(SceneObject& parent, const MeshRenderer* meshFilter) {
    constexpr float kRim = 1.05f;
    SceneObject& highlight = SceneObject::Create("highlight", &parent);
    highlight.SetLayer(parent.Layer());
    auto& renderer = highlight.AddComponent<MeshRenderer>();
    // Without a mesh to copy, the highlight keeps an empty renderer, which still receives the
    // material and is switched like the others.
    if (!meshFilter) return highlight;
    highlight.SetLocalRotation(meshFilter->Owner().LocalRotation());
    // The copy is 5 percent larger than the mesh, which leaves a rim around it: a scale of 2
    // becomes 2.1.
    highlight.SetLocalScale(meshFilter->Owner().LocalScale() * kRim);
    renderer.SetMesh(meshFilter->GetMesh());
    // A ball or a picture: the light follows its outline.
    const PropertyBlock& look = meshFilter->Properties();
    renderer.Properties().SetFloat("_Number", look.GetFloat("_Number"));
    if (Texture* picture = look.GetTexture("_MainTex")) renderer.Properties().SetTexture("_MainTex", picture);
    renderer.sortingOrder = meshFilter->sortingOrder - 1;  // behind it, so that only the rim is seen
    return highlight;
}

void PieceHighlightComponent::StartEffect() {
    // The exchange returns the former state, so a second start in a row does nothing.
    if (!std::exchange(_active, true)) EnableHighlight(true);
}

void PieceHighlightComponent::EndEffect() {
    if (std::exchange(_active, false)) EnableHighlight(false);
}

void PieceHighlightComponent::EnableHighlight(bool on) {
    for (const auto& renderer : _highlightRenderers)
        if (renderer) renderer->SetEnabled(on);
}
