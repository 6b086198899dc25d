#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/surfaces/Mesh.h"

// Draws shapes at once or for one frame, without an object in the scene. Equal shapes in a row become one call.
class Graphics {
public:
    // In this frame, in every camera that shows the layer. The color, if any, becomes "_Color".
    static void DrawMesh(Mesh& mesh, const Mat4& place, Material& material, int layer,
                         const std::optional<Color>& color = std::nullopt);

    // One full-screen pass: the source is "_MainTex" of the material. No target: the screen. No material: a plain copy.
    static void Blit(Texture& source, RenderTexture* target, Material* material = nullptr);

    // --- inside Drawable::Draw: now, in its place in the order
    static void Draw(Mesh& mesh, const Mat4& place, Material& material, const PropertyBlock* properties = nullptr);

    // --- for cameras
    static void SetTarget(RenderTexture* target);   // none: the screen
    static void SetScreen(RenderTexture* instead);  // what stands for the screen while a picture is taken
    static Vec2Int ScreenSize();
    static void Begin(const View& view);
    static void End();
    static const View& CurrentView();
    static void Flush(bool isHidden = false);  // draws what waits; some of it may be behind what is there already
    static bool HasGround();                   // what waits is flat, and lies below all that will be drawn
    struct FrameMesh {
        Link<Mesh> mesh;
        Link<Material> material;
        Mat4 place;
        int layer;
        std::optional<Color> color;
    };
    static const std::vector<FrameMesh>& FrameMeshes();  // of this frame
    static void Draw(const FrameMesh& mesh);
};
