#include "ui/parts/ScreenParts.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "hud/Hud.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(CanScrollRect);
REGISTER_COMPONENT(ScrollRectEnsureVisible);
REGISTER_COMPONENT(MutableIcon);
REGISTER_COMPONENT(MutableSubMeshUI);
REGISTER_COMPONENT(HideParticlesIfNotHUD);

// --- lists

void ScrollRectEnsureVisible::Awake() { _scrollRect = Owner().GetComponent<ScrollRect>(); }

Vec2 ScrollRectEnsureVisible::GetWorldPointInWidget(const Vec3& worldPoint) const {
    return Vec2(Owner().WorldToLocal() * Vec4(worldPoint, 1));
}

void ScrollRectEnsureVisible::CenterOnItem(RectTransform& target, float duration, AnimationCurve animationCurve,
                                           Vec2 offset, std::function<void()> finishedCallback) {
    const Vec2 start = _scrollRect->Content()->anchoredPosition;
    if (offset.y > start.y) offset.y = 0;
    const Vec2 way = GetWorldPointInWidget(GetWidgetWorldPoint(*_maskTransform)) -
                     GetWorldPointInWidget(GetWidgetWorldPoint(target));
    const Vec2 destination =
        start + offset + Vec2(_scrollRect->horizontal ? way.x : 0, _scrollRect->vertical ? way.y : 0);
    Move(_scrollRect->KeptWithinEnds(destination), duration, std::move(animationCurve), std::move(finishedCallback));
}

Routine ScrollRectEnsureVisible::Move(Vec2 destination, float duration, AnimationCurve curve,
                                      std::function<void()> finishedCallback) {
    RectTransform& content = *_scrollRect->Content();
    const Vec2 start = content.anchoredPosition;
    for (float elapsed = 0; elapsed < duration;) {
        co_await NextFrame();
        elapsed += Clock::Delta();
        content.anchoredPosition = Lerp(start, destination, curve.Evaluate(std::min(elapsed / duration, 1.f)));
    }
    content.anchoredPosition = destination;
    if (finishedCallback) finishedCallback();
}

// --- sets of icons

void MutableIcon::Awake() {
    const auto found = _icons.find(UiSystem::Instance()->IconManager().GetCurrentIconId());
    if (found != _icons.end()) _icon->sprite = found->second;
}

void MutableSubMeshUI::Update() {
    if (_updated) return;
    const auto found = _icons.find(UiSystem::Instance()->IconManager().GetCurrentIconId());
    const auto labels = _subMeshUIParent->GetComponentsWithin<Label>();
    if (found == _icons.end() || labels.empty()) return;
    labels.front()->style = found->second;
    _updated = true;
}

// --- particles

void HideParticlesIfNotHUD::Start() {
    _screenChangeDisposable = UiSystem::OnScreenActivated().Subscribe(
        [this](UiScreen* screen) { _particleSystem->emits = dynamic_cast<Hud*>(screen) != nullptr; });
}
