#pragma once
#include "engine/render/Drawable.h"
#include "engine/ui/InterfacePart.h"

// A sheet on which a part of the interface is drawn, in the order of its tree. The outermost one fills the screen, or
// stands in the scene like anything else. One inside another can have an order of its own: that lifts its part above
// the rest. Switched off, it shows nothing and takes no touches, and everything below it lives on.
class Canvas final : public Drawable {
public:
    enum class Space { Screen, World };
    Space space = Space::Screen;
    bool overridesSorting = false;  // inside another canvas: drawn by its own sortingOrder
    bool takesTouches = true;

    Canvas();
    ~Canvas() override;

    bool IsOutermost() const;
    Camera* SeenBy() const;  // the camera that shows it

    // What it showed last, lowest first.
    struct Item {
        Ref<InterfacePart> part;
        Mat4 place;
        Rect rect;
        Color tint;
        int clip;
        bool takesTouches;
    };
    const std::vector<Item>& Items() const { return _items; }
    bool IsInsideClip(const Item& item, const Ray& ray) const;

    Bounds WorldBounds() const override;
    bool IsAlwaysSeen() const override { return true; }
    bool Fills(const View& view) const override { return FindFilling(view) != _items.end(); }
    void AddHidden(const View& view, std::vector<Rect>& pixels) const override;
    void Draw(const View& view) override;

    // --- for the interface
    static const std::vector<Canvas*>& Existing();  // hidden ones too
    void Clear();
    void Add(InterfacePart& part, const Rect& rect, const Surroundings& surroundings);
    int AddClip(const Mat4& place, const Rect& rect, int outer);
    void FillScreen();

    FIELDS_OF(Drawable, space, overridesSorting, takesTouches)

protected:
    void Awake() override;

private:
    struct Clip {
        Mat4 place, toLocal;
        Rect rect;
        int outer;
    };
    static Rect PixelsBehind(const Item& item, const View& view);           // where it hides what lies behind it
    std::vector<Item>::const_iterator FindFilling(const View& view) const;  // the last one that hides all before it
    static bool IsFarOutside(const Clip& clip, const Mat4& place, const Rect& rect);
    void ChangeClip(int from, int to);
    Mat4 WayToDrawnPlace() const;

    Mat4 _arrangedAt{1}, _way{1};  // where it stood when its items were listed; and from there to where it is drawn
    std::vector<Item> _items;
    std::vector<Clip> _clips;
};
ENUM_NAMES(Canvas::Space, Screen, World)

// The point where a ray meets the plane of a rectangle, in the rectangle's own space.
Vec2 PointOnPlane(const Mat4& place, const Ray& ray);
