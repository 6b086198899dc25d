#pragma once
#include "engine/ui/InterfacePart.h"

// Puts its object's active children in a row, a column or a grid, in their order from the upper left; or in rows that
// hold as many of them as fit side by side, whatever their sizes. Switched off, it leaves them where they are.
class LayoutGroup final : public InterfacePart {
public:
    enum class Direction { Horizontal, Vertical, Grid, Rows };
    Direction direction = Direction::Vertical;
    Vec4 padding{0};  // left, bottom, right, top
    Vec2 spacing{0};
    Vec2 align{0.5f};        // where they stand together in the room left over: {0, 0} is the lower left
    bool stretches = false;  // a row's children get its whole height, a column's its whole width
    Vec2 cellSize{100};      // of a grid
    int columns = 0;         // of a grid; 0 for as many as fit

    Vec2 PreferredSize() const override;
    void Arrange() override;

    FIELDS(direction, padding, spacing, align, stretches, cellSize, columns)

private:
    int MainAxis() const { return direction == Direction::Vertical ? 1 : 0; }
    int Columns(int count, float room) const;
    void ArrangeLine(const Rect& room);
    void ArrangeGrid(const Rect& room);
    void ArrangeRows(const Rect& room);
};
ENUM_NAMES(LayoutGroup::Direction, Horizontal, Vertical, Grid, Rows)
