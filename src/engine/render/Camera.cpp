#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>
#include <ranges>

#include "engine/base/Guard.h"
#include "engine/input/Input.h"
#include "engine/render/Drawable.h"
#include "engine/render/Graphics.h"
#include "engine/render/Painter.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/surfaces/RenderTexture.h"

REGISTER_COMPONENT(Camera);

namespace {
std::vector<Camera*>& LiveCameras() {
    static std::vector<Camera*> live;
    return live;
}

struct DrawItem {
    std::array<int, 5> rank;  // queue, sorting order, nearness, material and age: the lowest is drawn first
    const Material* material;
    Drawable* drawable;
    const Graphics::FrameMesh* mesh;
};

// Not measured from the eye: whenever that moves, rounding would make equally far things change places.
int DistanceOf(const View& view, const Vec3& point) {
    return int(glm::clamp(glm::dot(point, view.forward), -1e6f, 1e6f) * 1000);
}

// All that the camera sees, in the order in which it is drawn.
const std::vector<DrawItem>& ListItems(const Camera& camera, const View& view) {
    static std::vector<DrawItem> items;  // kept, so that a resting frame allocates nothing
    items.clear();
    const auto add = [&](int queue, int order, const Vec3& place, const Material* material, Drawable* drawable,
                         const Graphics::FrameMesh* mesh) {
        const int number = material ? material->Number() : 0;
        items.push_back(
            {{queue, order, -DistanceOf(view, place), number, int(items.size())}, material, drawable, mesh});
    };
    for (Drawable* drawable : Drawable::All()) {
        if (!camera.Sees(drawable->Owner()) || drawable->Owner().IsGone()) continue;
        const Bounds bounds = drawable->WorldBounds();
        if (drawable->IsAlwaysSeen() || view.Sees(bounds))
            add(drawable->Queue(), drawable->sortingOrder, drawable->SortingPoint(bounds), drawable->SharedMaterial(),
                drawable, nullptr);
    }
    for (const Graphics::FrameMesh& mesh : Graphics::FrameMeshes())
        if (mesh.mesh && mesh.material && camera.cullingMask >> mesh.layer & 1 &&
            view.Sees(mesh.mesh->LocalBounds().Transformed(mesh.place)))
            add(mesh.material->queue, 0, Vec3(mesh.place[3]), mesh.material.Get(), nullptr, &mesh);
    std::ranges::sort(items, {}, &DrawItem::rank);

    // Solid things of one kind hide each other whatever their order: with the nearest first less of them is drawn.
    for (auto first = items.begin(), end = first; first != items.end(); first = end) {
        end = std::find_if(first + 1, items.end(), [&](const DrawItem& i) { return i.material != first->material; });
        if (first->material && first->material->IsSolid()) std::reverse(first, end);
    }
    return items;
}

void FindPlanes(View& view) {
    const Mat4 rows = glm::transpose(view.viewProjection);
    for (int i = 0; i < 3; ++i) {
        view.planes[i * 2] = rows[3] + rows[i];
        view.planes[i * 2 + 1] = rows[3] - rows[i];
    }
    for (Vec4& plane : view.planes) plane /= glm::length(Vec3(plane));
}
}  // namespace

// --- what it sees

View View::Flat(const Vec2& size) {
    View view;
    view.projection = view.viewProjection = glm::ortho(0.f, size.x, 0.f, size.y, -1000.f, 1000.f);
    view.pixels = {0, 0, size.x, size.y};
    FindPlanes(view);
    return view;
}

Vec2 View::PixelOf(const Vec4& clip) const {
    return (Vec2(clip) / std::max(0.0001f, clip.w) / 2.f + 0.5f) * pixels.Size() + Vec2(pixels.x, pixels.y);
}

Rect View::PixelsBehind(const Mat4& place, const Rect& solid) const {
    constexpr float kWorthIt = 1 / 300.f;  // of the view
    constexpr float kRounding = 0.01f;
    if (solid.width <= 0 || solid.height <= 0) return {};
    const auto pixelOf = [&](float x, float y) { return PixelOf(viewProjection * (place * Vec4(x, y, 0, 1))); };
    const Vec2 least = pixelOf(solid.x, solid.y), most = pixelOf(solid.Right(), solid.Top());
    const bool isTurned = glm::distance(pixelOf(solid.Right(), solid.y), Vec2(most.x, least.y)) > kRounding;
    const Vec2 from = glm::ceil(least - kRounding), size = glm::floor(most + kRounding) - from;
    if (isTurned || size.x <= 0 || size.x * size.y <= kWorthIt * pixels.width * pixels.height) return {};
    return {from.x, from.y, size.x, size.y};
}

bool View::Sees(const Vec3& center, float radius) const {
    return std::all_of(planes.begin(), planes.end(),
                       [&](const Vec4& plane) { return glm::dot(Vec3(plane), center) + plane.w >= -radius; });
}

bool View::Sees(const Bounds& bounds) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vec4& plane) {
        const Vec3 normal(plane);
        return glm::dot(normal, bounds.center) + plane.w >= -glm::dot(glm::abs(normal), bounds.extents);
    });
}

const std::vector<Camera*>& Camera::All() {
    auto& live = LiveCameras();
    std::sort(live.begin(), live.end(), [](const Camera* a, const Camera* b) {
        return a->depth != b->depth ? a->depth < b->depth : a->Order() < b->Order();
    });
    return live;
}

Camera* Camera::Main() {
    for (Camera* camera : std::views::reverse(All()))
        if (camera->Owner().Tag() == "MainCamera" && !camera->Owner().IsGone()) return camera;
    return nullptr;
}

Camera::Camera() = default;
Camera::~Camera() = default;
void Camera::OnEnable() { LiveCameras().push_back(this); }
void Camera::OnDisable() { std::erase(LiveCameras(), this); }

RenderTexture* Camera::Target() const { return _target.Get(); }
void Camera::SetTarget(RenderTexture* target) { _target = target; }

// --- places

Rect Camera::PixelRect() const {
    const Vec2 whole = _target ? Vec2(_target->Size()) : glm::max(Input::ScreenSize(), Vec2(1));
    return {viewport.x * whole.x, viewport.y * whole.y, viewport.width * whole.x, viewport.height * whole.y};
}

Vec2 Camera::PixelSize() const { return PixelRect().Size(); }

Mat4 Camera::Projection() const {
    const Vec2 size = PixelSize();
    const float aspect = size.x / size.y;
    if (!isOrthographic) return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect, nearPlane, farPlane);
    const float height = orthographicSize, width = height * aspect;
    return glm::orthoLH_NO(-width, width, -height, height, nearPlane, farPlane);
}

View Camera::GetView() const {
    View view;
    const Quat rotation = Owner().Rotation();
    view.eye = Owner().Position();
    view.right = rotation * Vec3(1, 0, 0);
    view.up = rotation * Vec3(0, 1, 0);
    view.forward = rotation * Vec3(0, 0, 1);
    view.view = glm::inverse(Placement(view.eye, rotation, Vec3(1)));
    view.projection = Projection();
    view.viewProjection = view.projection * view.view;
    view.pixels = PixelRect();
    FindPlanes(view);
    return view;
}

Vec3 Camera::WorldToViewportPoint(const Vec3& world) const {
    const View view = GetView();
    const Vec4 clip = view.viewProjection * Vec4(world, 1);
    const float w = clip.w == 0 ? 1e-6f : clip.w;
    return {clip.x / w / 2 + 0.5f, clip.y / w / 2 + 0.5f, glm::dot(world - view.eye, view.forward)};
}

Vec3 Camera::ViewportToWorldPoint(const Vec3& point) const {
    const View view = GetView();
    const float w = isOrthographic ? 1 : point.z;
    const Vec2 flat = (Vec2(point) * 2.f - 1.f) * w / Vec2(view.projection[0][0], view.projection[1][1]);
    return view.eye + view.right * flat.x + view.up * flat.y + view.forward * point.z;
}

Vec3 Camera::ViewportToScreenPoint(const Vec3& point) const {
    const Rect pixels = PixelRect();
    return {pixels.x + point.x * pixels.width, pixels.y + point.y * pixels.height, point.z};
}

Vec3 Camera::ScreenToViewportPoint(const Vec3& screen) const {
    const Rect pixels = PixelRect();
    return {(screen.x - pixels.x) / pixels.width, (screen.y - pixels.y) / pixels.height, screen.z};
}

Vec3 Camera::WorldToScreenPoint(const Vec3& world) const { return ViewportToScreenPoint(WorldToViewportPoint(world)); }
Vec3 Camera::ScreenToWorldPoint(const Vec3& screen) const {
    return ViewportToWorldPoint(ScreenToViewportPoint(screen));
}
Ray Camera::ScreenPointToRay(const Vec2& screen) const {
    return ViewportPointToRay(Vec2(ScreenToViewportPoint(Vec3(screen, 0))));
}

Ray Camera::ViewportPointToRay(const Vec2& point) const {
    const Vec3 start = ViewportToWorldPoint(Vec3(point, nearPlane));
    if (isOrthographic) return {start, Owner().Forward()};
    return {start, glm::normalize(start - Owner().Position())};
}

// --- drawing

bool Camera::HasEffect() const {
    return std::ranges::any_of(Owner().Components(), [](const Component* component) {
        return component->IsLive() && dynamic_cast<const CameraEffect*>(component);
    });
}

void Camera::AddHidden(const Camera& other, std::vector<Rect>& pixels) const {
    if (Target() != other.Target() || other.HasEffect()) return;
    const View view = GetView();
    if (clear == Clear::Color) return pixels.push_back(view.pixels);
    for (const Drawable* drawable : Drawable::All())
        if (Sees(drawable->Owner()) && !drawable->Owner().IsGone()) drawable->AddHidden(view, pixels);
}

bool Camera::IsSeen(std::span<const Rect> hidden) const {
    return std::ranges::none_of(hidden, [own = PixelRect()](const Rect& pixels) { return pixels.Contains(own); });
}

void Camera::Render(std::span<const Rect> hidden) {
    if (!Gpu::IsReady()) return;
    _effects.clear();
    for (Component* component : Owner().Components())
        if (auto* effect = dynamic_cast<CameraEffect*>(component); effect && component->IsLive())
            _effects.push_back(effect);

    const auto each = [&](auto&& call) {
        for (CameraEffect* effect : _effects) Guard("camera effect", [&] { call(*effect); });
    };
    each([&](CameraEffect& effect) { effect.BeforeDrawing(*this); });
    const auto last =
        std::find_if(_effects.rbegin(), _effects.rend(), [](CameraEffect* e) { return e->ChangesPicture(); });
    if (last == _effects.rend()) {
        _picture.reset();
        DrawScene(Target(), hidden);
    } else {
        const Vec2Int size = Target() ? Target()->Size() : Graphics::ScreenSize();
        if (!_picture || _picture->Size() != size) _picture = std::make_unique<RenderTexture>(size);
        DrawScene(_picture.get());
        each([&](CameraEffect& effect) {
            if (!effect.ChangesPicture()) return;
            if (&effect == *last) return effect.ChangePicture(*_picture, Target());
            auto changed = std::make_unique<RenderTexture>(size);
            effect.ChangePicture(*_picture, changed.get());
            _picture = std::move(changed);
        });
    }
    each([&](CameraEffect& effect) { effect.AfterDrawing(*this); });
}

void Camera::DrawScene(RenderTexture* target, std::span<const Rect> hidden) {
    Graphics::SetTarget(target);
    const View view = GetView();
    ClearTarget(view, hidden);

    const std::vector<DrawItem>& items = ListItems(*this, view);
    const auto fills = [&](const DrawItem& item) { return item.drawable && item.drawable->Fills(view); };
    const auto lastThatFills = std::find_if(items.rbegin(), items.rend(), fills);
    const auto firstSeen = lastThatFills == items.rend() ? items.begin() : lastThatFills.base() - 1;

    Graphics::Begin(view);
    for (const DrawItem& item : std::ranges::subrange(firstSeen, items.end())) {
        if (item.mesh) {
            Graphics::Draw(*item.mesh);
            continue;
        }
        Guard(TypeNameOf(*item.drawable), [&] { item.drawable->Draw(view); });
        Painter::PopAllClips();
    }
    Graphics::End();
    if (target) target->Resolve();
}

void Camera::ClearTarget(const View& view, std::span<const Rect> hidden) const {
    Gpu::ClearDepth(view.pixels);
    for (const Rect& pixels : hidden) Gpu::Hide(pixels);
    Gpu::SetClip(&view.pixels);
    if (clear != Clear::Color) return;
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT);
    if (backgroundTop.a <= 0) return;
    View flat = View::Flat(view.pixels.Size());
    flat.pixels = view.pixels;
    Graphics::Begin(flat);
    Painter::Draw(Mat4(1), Painter::Box{.rect = {0, 0, flat.pixels.width, flat.pixels.height},
                                        .top = backgroundTop,
                                        .bottom = background});
    Graphics::End();
}
