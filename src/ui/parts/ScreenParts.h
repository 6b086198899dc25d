#pragma once
#include "core/util/EngineSerializedDictionary.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/controls/ScrollRect.h"

class ParticleSystem;
class Picture;
class Sprite;
class TextStyle;

// A scroll view that moves only while it may.
class CanScrollRect : public ScrollRect {
public:
    bool CanScroll() const { return _canScroll; }
    void SetCanScroll(bool canScroll) { _canScroll = canScroll; }

    bool WantsDrag(const Vec2& movement) const override { return _canScroll && ScrollRect::WantsDrag(movement); }

    FIELDS_OF(ScrollRect, _canScroll)

private:
    bool _canScroll = false;
};

// Scrolls its list until something in it stands in the middle of the window.
class ScrollRectEnsureVisible : public Component {
public:
    void CenterOnItem(RectTransform& target, float duration, AnimationCurve animationCurve, Vec2 offset,
                      std::function<void()> finishedCallback);

    FIELDS(_maskTransform)

protected:
    void Awake() override;

private:
    static Vec3 GetWidgetWorldPoint(RectTransform& target) { return target.Center(); }
    Vec2 GetWorldPointInWidget(const Vec3& worldPoint) const;
    Routine Move(Vec2 destination, float duration, AnimationCurve curve, std::function<void()> finishedCallback);

    Link<RectTransform> _maskTransform;
    Ref<ScrollRect> _scrollRect;
};

// An icon that changes with the set that the interface wears when it appears.
using IconsDic = EngineSerializedDictionary<std::string, Link<Sprite>>;  // by the set's id

class MutableIcon : public Component {
public:
    FIELDS(_icon, _icons)

protected:
    void Awake() override;

private:
    Link<Picture> _icon;
    IconsDic _icons;
};

// The same for a picture within a text, which comes with the text's style.
class MutableSubMeshUI : public Component {
public:
    FIELDS(_subMeshUIParent, _icons)

protected:
    void Update() override;

private:
    Link<SceneObject> _subMeshUIParent;                               // the text is on it or below
    EngineSerializedDictionary<std::string, Link<TextStyle>> _icons;  // by the set's id
    bool _updated = false;
};

// Particles of the level, which fall silent while a screen covers it.
class HideParticlesIfNotHUD : public Component {
public:
    FIELDS(_particleSystem)

protected:
    void Start() override;

private:
    Link<ParticleSystem> _particleSystem;
    Subscription _screenChangeDisposable;
};
