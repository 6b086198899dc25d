#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Material.h"

// Something in a scene that cameras see: a mesh, a sprite, a trail, a canvas. Cameras draw by queue, then by sorting
// order, then the farthest first, then the oldest first.
class Drawable : public Component {
public:
    int sortingOrder = 0;

    virtual int Queue() const { return _material ? _material->queue : 3000; }
    virtual Bounds WorldBounds() const = 0;                                       // valid without a window
    virtual bool IsAlwaysSeen() const { return false; }                           // drawn wherever it is
    virtual bool Fills(const View& view) const { return false; }                  // hides all that was drawn before it
    virtual void AddHidden(const View& view, std::vector<Rect>& pixels) const {}  // where it does so, if only there
    virtual Vec3 SortingPoint(const Bounds& bounds) const { return bounds.center; }  // its distance is measured there

    // Draws itself: with Painter, or with Graphics.
    virtual void Draw(const View& view) = 0;

    // The material that it shares with others; or a copy of its own, made on first use and kept.
    Material* SharedMaterial() const { return _material.Get(); }
    void SetSharedMaterial(Material* material);
    Material& OwnMaterial();

    // Inputs of its shader for this one alone. Read, change and write back as a whole, or change one in place.
    PropertyBlock& Properties() { return _properties; }
    const PropertyBlock& Properties() const { return _properties; }
    void SetProperties(const PropertyBlock& properties) { _properties = properties; }

    static const std::vector<Drawable*>& All();  // live ones, the oldest first

    FIELDS(sortingOrder, (_material, "material"), (_properties, "properties"))

protected:
    void OnEnable() override;
    void OnDisable() override;

    Link<Material> _material;
    PropertyBlock _properties;

private:
    std::unique_ptr<Material> _ownMaterial;
};
