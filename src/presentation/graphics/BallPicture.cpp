/*
 * Draws a ball as a single quad, with number and colour handed to the shader through a property
 * block. ShowBall takes the tier from a piece, and Draw reads it on its next call.
 */
#include "presentation/graphics/BallPicture.h"

#include "engine/render/Graphics.h"
#include "pieces/PieceDefinition.h"

REGISTER_COMPONENT(BallPicture);

void BallPicture::ShowBall(const PieceDefinition* piece) {
    // The last layer alone decides. No piece, or one without layers, hides the owner and leaves
    // the tier as it was.
    const bool isBall = piece && !piece->PieceLayerDefinitions().empty() &&
                        piece->PieceLayerDefinitions().back()->LayerType() == PieceLayerTypes::Merge;
    Owner().SetActive(isBall);
    if (isBall) tier = piece->PieceValue().GetTierGlobal();
}

void BallPicture::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    static const ShaderProperty kNumber("_Number"), kColor("_Color");
    if (!material) return;
    _properties.SetFloat(kNumber, float(tier));
    _properties.SetColor(kColor, color * tint);
    // A rectangle of 80 by 50 gets a ball 50 wide in its middle.
    const float diameter = std::min(rect.width, rect.height);
    const Mat4 ball = place * Placement(Vec3(rect.Center(), 0), kNoRotation, Vec3(diameter));
    Graphics::Draw(Mesh::Quad(), ball, *material, &_properties);
}
