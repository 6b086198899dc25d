#pragma once
#include "city/grid/CityEntity.h"
#include "engine/render/Material.h"

class ITree : public ICityEntity {
public:
    virtual void IsGonnaBeRemoved(const Color& color) = 0;  // takes that colour; white is its own
};

// One kind of tree: its pictures are looked at to draw all of that kind.
class Tree : public Component, public ITree {
public:
    Vec3Int size{1, 0, 1};
    Link<::Material> Material;  // of the season

    void Destroy() override { Owner().Destroy(); }
    void SetActive(bool active) override { Owner().SetActive(active); }
    bool isActive() const override { return Owner().IsActiveSelf(); }
    void IsGonnaBeRemoved(const Color&) override {}

    FIELDS(size)
};

// A tree that stands in the city without an object of its own.
class FakeTree : public ITree {
public:
    FakeTree(const Mat4& place, const Vec3& foot, ::Material* look) : matrix(place), foot(foot), material(look) {}

    Mat4 matrix;
    Vec3 foot;
    Link<Material> material;
    std::optional<Color> property;

    void Destroy() override {}
    void SetActive(bool isActive) override { active = isActive; }
    bool isActive() const override { return active; }
    void IsGonnaBeRemoved(const Color& color) override { property = color; }

private:
    bool active = true;
};
