#include "engine/render/Graphics.h"

#include <span>

#include "engine/base/Clock.h"
#include "engine/platform/Window.h"
#include "engine/render/Painter.h"
#include "engine/render/gpu/PaintBatch.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/surfaces/RenderTexture.h"
#include "engine/render/text/LabelAtlas.h"

namespace {
// Equal shapes in a row, waiting to be drawn by one call.
struct MeshBatch {
    Mesh* mesh = nullptr;
    Material* material = nullptr;
    Shader* shader = nullptr;
    PropertyBlock properties;  // of the first one
    Rect clip;
    std::vector<float> instances;
    int count = 0;
};
std::vector<MeshBatch> meshBatches;  // kept, so that a resting frame allocates nothing
std::size_t waitingBatches = 0;
bool isGround = false;  // all of them are flat, and so is what was drawn before
unsigned instanceBuffer = 0;
int instanceLife = 0;
View currentView;
std::vector<Graphics::FrameMesh> frameMeshes;
RenderTexture* screenStandIn = nullptr;

void SetUniform(const Shader::Input& input, const Vec4& v) {
    switch (input.type) {
        case GL_FLOAT: glUniform1f(input.location, v.x); break;
        case GL_INT:
        case GL_BOOL: glUniform1i(input.location, int(v.x)); break;
        case GL_FLOAT_VEC2: glUniform2f(input.location, v.x, v.y); break;
        case GL_FLOAT_VEC3: glUniform3f(input.location, v.x, v.y, v.z); break;
        default: glUniform4f(input.location, v.x, v.y, v.z, v.w);
    }
}

void SetMaterial(const Shader& shader, Material& material, const PropertyBlock& own) {
    for (const Shader::Input& input : shader.Uniforms()) {
        if (input.textureUnit < 0) {
            SetUniform(input, material.ValueOf(input.property, &own));
            continue;
        }
        Texture* texture =
            input.isLabels ? LabelAtlas::Find(material.labels) : material.TextureOf(input.property, &own);
        const unsigned name = (texture ? *texture : Texture::White()).Name();
        glActiveTexture(GL_TEXTURE0 + input.textureUnit);
        glBindTexture(GL_TEXTURE_2D, name);
    }
}

void DescribeInstances(const Shader& shader, bool isOn) {
    const int stride = int((12 + shader.InstanceInputs().size() * 4) * sizeof(float));
    std::size_t offset = 0;
    const auto describe = [&](int place) {
        if (isOn) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, 4, GL_FLOAT, GL_FALSE, stride, reinterpret_cast<void*>(offset));
            offset += 4 * sizeof(float);
        } else {
            glDisableVertexAttribArray(place);
        }
        glVertexAttribDivisor(place, isOn ? 1 : 0);
    };
    for (const int place : {Shader::PlaceX, Shader::PlaceY, Shader::PlaceZ}) describe(place);
    for (const Shader::Input& input : shader.InstanceInputs()) describe(input.location);
}

// Whether one more can join: what isn't given instance by instance must be the same.
bool Continues(const Mesh& mesh, const Material& material, const PropertyBlock& own) {
    if (waitingBatches == 0 || !PaintBatch::IsEmpty()) return false;
    const MeshBatch& meshBatch = meshBatches[waitingBatches - 1];
    if (meshBatch.mesh != &mesh || meshBatch.material != &material) return false;
    if (own.Textures() != meshBatch.properties.Textures() || !(Painter::Clip() == meshBatch.clip)) return false;
    const auto& uniforms = meshBatch.shader->Uniforms();
    return std::all_of(uniforms.begin(), uniforms.end(), [&](const Shader::Input& input) {
        return input.textureUnit >= 0 ||
               material.ValueOf(input.property, &own) == material.ValueOf(input.property, &meshBatch.properties);
    });
}
}  // namespace

void Graphics::SetTarget(RenderTexture* target) {
    if (!target) target = screenStandIn;
    if (!target || !target->Bind()) Gpu::SetScreenTarget();
    Gpu::SetDepth(Gpu::Depth::Solid);  // there may be some from before
}
void Graphics::SetScreen(RenderTexture* instead) { screenStandIn = instead; }
Vec2Int Graphics::ScreenSize() { return screenStandIn ? screenStandIn->Size() : Window::PixelSize(); }

const View& Graphics::CurrentView() { return currentView; }

void Graphics::Begin(const View& view) {
    currentView = view;
    glViewport(int(view.pixels.x), int(view.pixels.y), int(view.pixels.width), int(view.pixels.height));
    Painter::Begin(view);
}

void Graphics::End() {
    Painter::End();
    Flush();
    Gpu::SetClip(nullptr);
    Gpu::SetDepth(Gpu::Depth::Solid);
}

void Graphics::Draw(Mesh& shape, const Mat4& place, Material& material, const PropertyBlock* properties) {
    static const PropertyBlock kNone;
    if (shape.IsSquare() && Painter::Draw(place, material, properties)) return;
    Mesh& mesh = shape.IsSquare() && material.isRound ? Mesh::Octagon() : shape;
    if (!Continues(mesh, material, properties ? *properties : kNone)) {
        Painter::Flush();
        Shader* shader = Shader::Find(material.shader);
        if (!shader) return;
        isGround = !material.HasDepth() && (waitingBatches ? isGround : Gpu::IsDepthFree());
        if (++waitingBatches > meshBatches.size()) meshBatches.emplace_back();
        MeshBatch& meshBatch = meshBatches[waitingBatches - 1];
        meshBatch.shader = shader;
        meshBatch.mesh = &mesh;
        meshBatch.material = &material;
        meshBatch.properties = properties ? *properties : kNone;
        meshBatch.clip = Painter::Clip();
    }
    MeshBatch& meshBatch = meshBatches[waitingBatches - 1];
    const Mat4 rows = glm::transpose(place);
    const float* first = &rows[0][0];
    meshBatch.instances.insert(meshBatch.instances.end(), first, first + 12);
    for (const Shader::Input& input : meshBatch.shader->InstanceInputs()) {
        Vec4 value = input.numbers.empty() ? material.ValueOf(input.property, properties) : Vec4(0);
        for (std::size_t i = 0; i < input.numbers.size() && i < 4; ++i)
            value[int(i)] = material.ValueOf(input.numbers[i], properties).x;
        meshBatch.instances.insert(meshBatch.instances.end(), &value.x, &value.x + 4);
    }
    ++meshBatch.count;
}

bool Graphics::HasGround() { return waitingBatches > 0 && isGround; }

void Graphics::Flush(bool isHidden) {
    for (MeshBatch& meshBatch : std::span(meshBatches).first(waitingBatches)) {
        const Material& material = *meshBatch.material;
        Gpu::SetBlend(material.blend);
        Gpu::SetDepth(material.HasDepth() ? Gpu::Depth::Solid : isHidden ? Gpu::Depth::Ground : Gpu::Depth::Flat);
        Gpu::SetClip(&meshBatch.clip);
        meshBatch.shader->Use(currentView);
        SetMaterial(*meshBatch.shader, *meshBatch.material, meshBatch.properties);

        meshBatch.mesh->Upload();
        glBindVertexArray(meshBatch.mesh->_array);
        if (!Gpu::Knows(instanceBuffer, instanceLife)) {
            glGenBuffers(1, &instanceBuffer);
            instanceLife = Gpu::Life();
        }
        glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
        glBufferData(GL_ARRAY_BUFFER, meshBatch.instances.size() * sizeof(float), meshBatch.instances.data(),
                     GL_STREAM_DRAW);
        DescribeInstances(*meshBatch.shader, true);
        glDrawElementsInstanced(GL_TRIANGLES, meshBatch.mesh->_indices, GL_UNSIGNED_INT, nullptr, meshBatch.count);
        DescribeInstances(*meshBatch.shader, false);
        glBindVertexArray(0);
        meshBatch.instances.clear();
        meshBatch.count = 0;
    }
    waitingBatches = 0;
}

void Graphics::DrawMesh(Mesh& mesh, const Mat4& place, Material& material, int layer,
                        const std::optional<Color>& color) {
    FrameMeshes();
    frameMeshes.push_back({&mesh, &material, place, layer, color});
}

void Graphics::Draw(const FrameMesh& mesh) {
    static const ShaderProperty kColor("_Color");
    static PropertyBlock colored;  // kept, so that a resting frame allocates nothing
    if (mesh.color) colored.SetColor(kColor, *mesh.color);
    Draw(*mesh.mesh, mesh.place, *mesh.material, mesh.color ? &colored : nullptr);
}

const std::vector<Graphics::FrameMesh>& Graphics::FrameMeshes() {
    static std::int64_t frame = -1;
    if (frame != Clock::Frame()) frameMeshes.clear();
    frame = Clock::Frame();
    return frameMeshes;
}

void Graphics::Blit(Texture& source, RenderTexture* target, Material* material) {
    if (!Gpu::IsReady()) return;
    static Material* const plain = [] {
        auto* made = new Material;
        made->shader = "copy";
        made->blend = BlendMode::Opaque;
        return made;
    }();
    const unsigned isThere = source.Name();
    if (!isThere) return;
    SetTarget(target);
    const Vec2 size = target ? target->Size() : ScreenSize();
    Gpu::ClearDepth({0, 0, size.x, size.y});
    static const ShaderProperty kTexture("_MainTex"), kTexel("_TexelSize");
    PropertyBlock properties;
    properties.SetTexture(kTexture, &source);
    properties.SetVector(kTexel, {1.f / source.Size().x, 1.f / source.Size().y, source.Size().x, source.Size().y});
    Begin(View::Flat(size));
    Draw(Mesh::Quad(), Placement(Vec3(size / 2.f, 0), kNoRotation, Vec3(size, 1)), material ? *material : *plain,
         &properties);
    End();
    if (target) target->Resolve();
}
