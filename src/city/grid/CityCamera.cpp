#include "city/grid/CityCamera.h"

#include "city/settings/CitySettings.h"
#include "core/services/ServiceLocator.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "services/ads/AdsSystem.h"
#include "shooter/touches/TouchManager.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

using Touches::TouchManager;

REGISTER_COMPONENT(CityCamera);

CityCamera::CityCamera() = default;
CityCamera::~CityCamera() = default;

void CityCamera::Awake() {
    constexpr float kMargin = 10;  // of the board, that needn't come into the middle
    const float side = settings->gridSize * float(settings->size) - kMargin;
    bounds = {Vec3(0), Vec3(side / 2, 0, side / 2)};
    cachedCamera = Owner().GetComponent<::Camera>();
    cachedCamera->orthographicSize = UsualZoom();
    if (auto* ads = ServiceLocator::GetService<Corvex::AdsSystem>())
        _disposable += ads->AdsShown().Subscribe([this](bool areShown) { _adsShown = areShown; });
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        _disposable += main->PlayPanel().PlayState().Subscribe([this](PlayPanel::PlayStates state) {
            updateCamera = state == PlayPanel::PlayStates::CityMap;
            if (updateCamera)
                cachedCamera->SetEnabled(true);
            else
                LeaveWhenCovered();
        });
}

// The events fade in over the city, which is seen until they cover it.
Routine CityCamera::LeaveWhenCovered() {
    co_await NextFrame();
    co_await Until([] { return UiSystem::Instance()->IsAtRest(); });
    if (!updateCamera) cachedCamera->SetEnabled(false);
}

// --- fingers

void CityCamera::OnEnable() {
    _fingers += TouchManager::TouchBeganEvent.Subscribe([this](const TouchInfo& touch) { TouchBegan(touch); });
    _fingers += TouchManager::TouchMoveEvent.Subscribe([this](const TouchInfo& touch) { TouchMoved(touch); });
    _fingers += TouchManager::TouchHoldEvent.Subscribe([this](const TouchInfo& touch) { TouchMoved(touch); });
    _fingers += TouchManager::TouchEndedEvent.Subscribe([this](const TouchInfo& touch) { TouchEnded(touch); });
}

void CityCamera::OnDisable() {
    touches.clear();
    _fingers.Clear();
}

void CityCamera::OnApplicationFocus(bool) { touches.clear(); }

void CityCamera::TouchBegan(const TouchInfo& touch) {
    if (IsInSafeZone(touch)) return;
    cameraScrollSpeed = Vec3(0);
    if (touches.size() > 1) return;
    std::erase_if(touches, [&](const TouchInfo& followed) { return followed.id == touch.id; });
    touches.push_back(touch);
}

// The mirrored finger of a desktop says that it has ended before it moves.
void CityCamera::TouchMoved(const TouchInfo& touch) {
    const auto followed = std::ranges::find(touches, touch.id, &TouchInfo::id);
    if (followed != touches.end())
        *followed = touch;
    else if (touches.size() == 1 && !IsInSafeZone(touch))
        touches.push_back(touch);
}

// Where the buttons are, a finger beside them means one of them.
bool CityCamera::IsInSafeZone(const TouchInfo& touch) const {
    return touch.startPosition.y < settings->bottomSafeZone * Input::ScreenSize().y;
}

bool CityCamera::IsDragged(const TouchInfo& touch) {
    constexpr float kLeastMove = 10;  // pixels
    return glm::distance(touch.startPosition, touch.position) > kLeastMove;
}

void CityCamera::TouchEnded(const TouchInfo& touch) {
    std::erase_if(touches, [&](const TouchInfo& followed) { return followed.id == touch.id; });
    if (touches.empty() && IsDragged(touch)) ++cameraMoves;
}

int CityCamera::TouchesCount() const { return int(touches.size()); }

// A finger that came down on the city keeps hold of it, also where it passes under a button.
bool CityCamera::IsOverUI() const {
    const auto& fingers = Input::Touches();
    return EventSystem::IsBlocked() || (!fingers.empty() && EventSystem::BeganOnInterface(fingers[0].finger));
}

bool CityCamera::canTouch() const { return !LockTouches && !_adsShown && !IsOverUI(); }

// --- a frame, after the fingers have told where they are

void CityCamera::LateUpdate() {
    if (!updateCamera) return;
    if (touches.size() == 1 && canTouch())
        Scroll();
    else if (touches.size() == 2 && canTouch())
        Pinch();
    else if (focus)
        UpdateFocus(true);  // and again below: without a finger on it the view is led at twice the pace
    else
        Coast();
    UpdateFocus(true);
}

// Whoever drags the view has it from then on, wherever it was being led.
void CityCamera::Scroll() {
    if (IsDragged(touches[0])) focus.reset();
    if (_canScroll) MoveCamera(GroundAt(touches[0].previousPosition) - GroundAt(touches[0].position), true);
}

// What was between the fingers stays between them.
void CityCamera::Pinch() {
    focus.reset();
    const TouchInfo &one = touches[0], &other = touches[1];
    const float before = glm::distance(one.previousPosition, other.previousPosition);
    const float now = glm::distance(one.position, other.position);
    const Vec3 held = GroundAt((one.previousPosition + other.previousPosition) / 2.f);
    float& zoom = cachedCamera->orthographicSize;
    if (before > 0 && now > 0) zoom = glm::clamp(zoom * before / now, settings->minZoom, settings->maxZoom);
    MoveCamera(held - GroundAt((one.position + other.position) / 2.f), true);
}

void CityCamera::Coast() {
    constexpr float kStandsStill = 0.01f;
    const float time = Clock::Delta();
    cameraScrollSpeed = Lerp(cameraScrollSpeed, Vec3(0), settings->damping * time);
    if (glm::length(cameraScrollSpeed) < kStandsStill) cameraScrollSpeed = Vec3(0);
    MoveCamera(cameraScrollSpeed * time, false);
}

// --- movement

void CityCamera::MoveCamera(const Vec3& move, bool withInertia) {
    const Vec3 from = Owner().Position();
    const float time = Clock::Delta();
    if (withInertia && time > 0) cameraScrollSpeed = move / time;
    HoldBack(from, move);
}

// Beyond the border a finger moves the view less and less; without one it comes back.
void CityCamera::HoldBack(const Vec3& from, const Vec3& move) {
    const Vec3 middle = GroundInMiddle() + move;
    const Vec3 outside = middle - glm::clamp(middle, bounds.Min(), bounds.Max());
    if (touches.empty()) {
        const float share = Clamp01(settings->damping * Clock::Delta());
        return Owner().SetPosition(from + move - Vec3(outside.x, 0, outside.z) * share);
    }
    const auto yields = [this](float distance) {
        return std::sqrt(1 - Clamp01(std::abs(distance) / settings->boundsStretch));
    };
    Owner().SetPosition(from + Vec3(move.x * yields(outside.x), 0, move.z * yields(outside.z)));
}

// Towards each border by which the finger is, as it is seen from above.
void CityCamera::MovingOutOfScreen(const Vec2& touchPosition) {
    constexpr float kBorder = 100;  // pixels
    constexpr Vec3 kRight{1, 0, 1}, kUp{-1, 0, 1};
    const Vec2 size = Input::ScreenSize();
    Vec3 way(0);
    if (touchPosition.x >= size.x - kBorder) way += kRight;
    if (touchPosition.x <= kBorder) way -= kRight;
    if (touchPosition.y >= size.y - kBorder) way += kUp;
    if (touchPosition.y <= kBorder) way -= kUp;
    MoveCamera(way * Clock::Delta() * settings->damping, false);
}

void CityCamera::SetFocus(const Vec3& target, float targetZoom, bool animated) {
    focus = Focus{{target.x, 0, target.z}, targetZoom == kDefaultZoom ? UsualZoom() : targetZoom};
    cameraScrollSpeed = Vec3(0);  // else it would coast on from there
    UpdateFocus(animated);
}

void CityCamera::UpdateFocus(bool animated) {
    constexpr float kSpeed = 5, kNear = 0.1f;
    if (!focus) return;
    const Vec3 way = focus->target - GroundInMiddle();
    float& zoom = cachedCamera->orthographicSize;
    const float change = focus->zoom - zoom;
    const bool arrives = glm::length(way) < kNear && std::abs(change) < kNear;
    const float share = animated && !arrives ? Clamp01(Clock::Delta() * kSpeed) : 1;
    Owner().SetPosition(Owner().Position() + way * share);
    zoom += change * share;
    if (arrives) focus.reset();
}

// --- the ground

bool CityCamera::GroundCast(const Vec2& screen, Vec3& position) const {
    const Ray ray = cachedCamera->ScreenPointToRay(screen);
    const float distance = ray.direction.y == 0 ? -1 : -ray.origin.y / ray.direction.y;
    position = distance > 0 ? ray.At(distance) : Vec3(0);
    return distance > 0;
}

Vec3 CityCamera::GroundAt(const Vec2& screen) const {
    Vec3 position;
    GroundCast(screen, position);
    return position;
}

Vec3 CityCamera::GroundInMiddle() const { return GroundAt(Input::ScreenSize() / 2.f); }

float CityCamera::UsualZoom() const {
    constexpr float kWide = 16 / 9.f;
    const Vec2 screen = Input::ScreenSize();
    return std::min(settings->defaultZoom * std::max(1.f, screen.y / screen.x / kWide), settings->maxZoom);
}
