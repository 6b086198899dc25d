#pragma once
#include "engine/render/Drawable.h"
#include "presentation/animation/IAnimationData.h"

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
