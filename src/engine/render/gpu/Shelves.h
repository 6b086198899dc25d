#pragma once
#include <optional>
#include <vector>

#include "engine/base/Math.h"

// Finds room for small pictures on a big one, in rows.
class Shelves {
public:
    explicit Shelves(const Vec2Int& size) : _size(size) {}

    // Its lower left corner; none when it is full.
    std::optional<Vec2Int> Place(const Vec2Int& size) {
        Shelf* best = nullptr;
        for (Shelf& shelf : _shelves)
            if (shelf.height >= size.y && shelf.used + size.x <= _size.x && (!best || shelf.height < best->height))
                best = &shelf;
        const bool wastes = best && best->height > size.y * 5 / 4 && _top + size.y <= _size.y;
        if (!best || wastes) {
            if (_top + size.y > _size.y || size.x > _size.x) return std::nullopt;
            best = &_shelves.emplace_back(Shelf{_top, size.y, 0});
            _top += size.y;
        }
        const Vec2Int corner(best->used, best->bottom);
        best->used += size.x;
        return corner;
    }

private:
    struct Shelf {
        int bottom, height, used;
    };
    Vec2Int _size;
    int _top = 0;
    std::vector<Shelf> _shelves;
};
