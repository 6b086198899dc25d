#pragma once
#include <vector>

#include "engine/data/FieldTable.h"
#include "engine/render/Drawable.h"
#include "engine/scene/DataAsset.h"

// How a renderer changes its look for a while.
class IAnimationData : public DataAsset {};

enum class EAnimationType { Color, Number };
ENUM_NAMES(EAnimationType, Color, Number)

// One change of look that runs on some renderers, and gives them back what they had.
class CommonAnimation {
public:
    virtual ~CommonAnimation() = default;

    virtual bool Running() const = 0;
    virtual void Update() = 0;
    virtual void Override(const IAnimationData& animationData) = 0;  // goes on from what is seen now
    virtual void ResetToDefaultValues() = 0;

    EAnimationType Type() const { return _type; }
    bool AffectsSameMaterials(const std::vector<Link<Drawable>>& renderers) const { return renderers == Renderers; }

protected:
    CommonAnimation(EAnimationType type, std::vector<Link<Drawable>> renderers, ShaderProperty property)
        : Renderers(std::move(renderers)), _colorName(property), _type(type) {}

    float ElapsedShare(float duration) const { return duration > 0 ? _elapsedTime / duration : 1; }

    std::vector<Link<Drawable>> Renderers;
    ShaderProperty _colorName;
    float _elapsedTime = 0;

private:
    EAnimationType _type;
};

// What one renderer goes through.
template <class T>
struct AnimatedObject {
    Link<Drawable> Renderer;
    T StartValue, EndValue, OriginalValue;

    void Override(const T& newStart, const T& newEnd) {
        StartValue = newStart;
        EndValue = newEnd;
    }
};

// A value at a share of an animation's time.
struct AnimationKeyFrame {
    float _animationProportion = 0;
    float _value = 0;
    FIELDS(_animationProportion, _value)
};

// A curve of straight lines between its keys, which stand in the order of time.
class KeyFrameAnimation {
public:
    KeyFrameAnimation() = default;
    explicit KeyFrameAnimation(std::vector<AnimationKeyFrame> keyFrames) : _keyFrames(std::move(keyFrames)) {}

    float GetCurrentValue(float animationProportion) const;  // 0 without keys
    int GetCurrentKeyFrameIndex(float animationProportion) const;

    FIELDS(_keyFrames)

private:
    std::vector<AnimationKeyFrame> _keyFrames;
};

enum class EColorType { Tint, Emission };
ENUM_NAMES(EColorType, Tint, Emission)

// Changes a colour. What isn't set is the colour that the renderer has.
class ColorAnimationData : public IAnimationData {
public:
    float Duration() const { return _duration; }
    EColorType ColorType() const { return _colorType; }
    bool HasStarColor() const { return _setStartColor; }
    const Color& StartColor() const { return _startColor; }
    bool HasEndColor() const { return _setEndColor; }
    const Color& EndColor() const { return _endColor; }
    const ::KeyFrameAnimation& KeyframeAnimation() const { return _keyframeAnimation; }

    FIELDS(_duration, _colorType, _setStartColor, _startColor, _setEndColor, _endColor, _keyframeAnimation)

private:
    float _duration = 0;
    EColorType _colorType = EColorType::Tint;
    bool _setStartColor = false;
    Color _startColor;
    bool _setEndColor = false;
    Color _endColor;
    ::KeyFrameAnimation _keyframeAnimation;
};

// Tints something or lets it glow for a moment.
class ColorAnimation : public CommonAnimation {
public:
    ColorAnimation(const std::vector<Link<Drawable>>& renderers, const ColorAnimationData& animationData);

    bool Running() const override { return _elapsedTime <= _animationData->Duration(); }
    void Update() override;
    void Override(const IAnimationData& animationData) override;
    void ResetToDefaultValues() override;

private:
    Color CurrentColor(const Drawable& renderer) const;
    void FindAnimatedObjects();

    const ColorAnimationData* _animationData;
    std::vector<AnimatedObject<Color>> _animatedObjects;
};

enum class ENumberColorType { WhiteScale };
ENUM_NAMES(ENumberColorType, WhiteScale)

// Changes a number of a shader, like how white a ball is. What isn't set is the number that the renderer has.
class NumberAnimationData : public IAnimationData {
public:
    float Duration() const { return _duration; }
    bool HasStarNumber() const { return _setStartNumber; }
    float StartNumber() const { return _startNumber; }
    bool HasEndNumber() const { return _setEndNumber; }
    float EndNumber() const { return _endNumber; }
    ENumberColorType NumberColorType() const { return _numberColorType; }
    const ::KeyFrameAnimation& KeyframeAnimation() const { return _keyframeAnimation; }

    FIELDS(_duration, _setStartNumber, _startNumber, _setEndNumber, _endNumber, _numberColorType, _keyframeAnimation)

private:
    float _duration = 0;
    bool _setStartNumber = false;
    float _startNumber = 0;
    bool _setEndNumber = false;
    float _endNumber = 0;
    ENumberColorType _numberColorType = ENumberColorType::WhiteScale;
    ::KeyFrameAnimation _keyframeAnimation;
};

// Lets something flash white for a moment.
class NumberAnimation : public CommonAnimation {
public:
    NumberAnimation(const std::vector<Link<Drawable>>& renderers, const NumberAnimationData& animationData);

    bool Running() const override { return _elapsedTime <= _animationData->Duration(); }
    void Update() override;
    void Override(const IAnimationData& animationData) override;
    void ResetToDefaultValues() override { EnableWhiteScale(false); }

private:
    void EnableWhiteScale(bool enable);

    const NumberAnimationData* _animationData;
    std::vector<AnimatedObject<float>> _animatedObjects;
};
