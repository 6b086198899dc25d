/*
 * Measures a group's children and places them in a line, a grid or wrapped rows. All walks go
 * through EachMember, which measures the children anew each time: PreferredSize adds them up,
 * while arranging first finds the total and then places them on a further walk. Both must count
 * sizes and spacing alike, or the group would ask for another size than it fills. Y points up, so
 * what starts at the top counts down.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/LayoutElement.h"

REGISTER_COMPONENT(LayoutGroup);

namespace {
struct Member {
    RectTransform* area;
    Vec2 size, flexible{0};
};

// Later sources win: the child's own size, its enabled fitter, the element's preferred size. The
// least size bounds them all from below: 80 preferred and 100 least give 100.
Member Measure(RectTransform& area, const LayoutElement* element) {
    Member member{&area, area.Size()};
    const auto* fitter = area.Owner().GetComponent<ContentFitter>();
    const Vec2 fitted = fitter && fitter->IsEnabled() ? fitter->FittedSize() : Vec2(-1);
    for (int axis = 0; axis < 2; ++axis) {
        if (fitted[axis] >= 0) member.size[axis] = fitted[axis];
        if (!element) continue;
        if (element->preferred[axis] >= 0) member.size[axis] = element->preferred[axis];
        // Otherwise the size it got from the last arrangement would count as its own, and it could
        // never give room back.
        if (element->flexible[axis] > 0 && element->preferred[axis] < 0) member.size[axis] = 0;
        member.size[axis] = std::max(member.size[axis], element->least[axis]);
        member.flexible[axis] = element->flexible[axis];
    }
    return member;
}

// Calls with each child that the group arranges.
template <class Call>
void EachMember(const SceneObject& group, Call call) {
    for (const SceneObject* child : group.Children()) {
        RectTransform* area = child->IsActiveSelf() ? child->GetComponent<RectTransform>() : nullptr;
        const LayoutElement* element = area ? child->GetComponent<LayoutElement>() : nullptr;
        if (area && !(element && element->ignoresLayout)) call(Measure(*area, element));
    }
}
int CountMembers(const SceneObject& group) {
    int count = 0;
    EachMember(group, [&](const Member&) { ++count; });
    return count;
}

// Calls with those that stand side by side, and the size of their row.
template <class Call>
void EachRow(const SceneObject& group, float width, const Vec2& spacing, Call call) {
    static std::vector<Member> row;  // kept, so that a frame needs no memory
    Vec2 size(0);
    const auto end = [&] {
        // The row is emptied right after the call, so the callee must not keep a reference to it.
        if (!row.empty()) call(row, size);
        row.clear();
        size = Vec2(0);
    };
    EachMember(group, [&](const Member& member) {
        constexpr float kRounding = 0.01f;
        // In a width of 300 with a spacing of 10, three members of 100 need 320, so the third
        // starts a new row. One wider than the whole room still gets a row, as a break needs
        // something in the row before it.
        if (!row.empty() && size.x + spacing.x + member.size.x > width + kRounding) end();
        size.x += member.size.x + (row.empty() ? 0 : spacing.x);
        size.y = std::max(size.y, member.size.y);
        row.push_back(member);
    });
    end();
}
}  // namespace

int LayoutGroup::Columns(int count, float room) const {
    if (columns > 0) return columns;
    // A row of n cells has n - 1 gaps, so one spacing is added to the room: (320 + 10) / (100 +
    // 10) gives 3. It is at least 1, as the callers divide by it.
    return std::clamp(int((room + spacing.x + 0.01f) / (cellSize.x + spacing.x)), 1, std::max(count, 1));
}

Vec2 LayoutGroup::PreferredSize() const {
    const Vec2 edges(padding.x + padding.z, padding.y + padding.w);
    if (direction == Direction::Grid) {
        const int count = CountMembers(Owner()), inRow = Columns(count, Area().Size().x - edges.x);
        // Seven cells, three in a row: (7 + 2) / 3 gives 3 rows. Without children the size would
        // be minus the spacing, which the maximum below raises to zero.
        const Vec2 cells(std::min(count, inRow), (count + inRow - 1) / inRow);
        return glm::max(cells * (cellSize + spacing) - spacing, Vec2(0)) + edges;
    }
    Vec2 size(0);
    int count = 0;
    if (direction == Direction::Rows) {
        EachRow(Owner(), Area().Size().x - edges.x, spacing, [&](const auto&, const Vec2& row) {
            size = Vec2(std::max(size.x, row.x), size.y + row.y + (count++ ? spacing.y : 0));
        });
        return size + edges;
    }
    const int main = MainAxis(), cross = 1 - main;
    EachMember(Owner(), [&](const Member& member) {
        size[main] += member.size[main] + (count++ ? spacing[main] : 0);
        size[cross] = std::max(size[cross], member.size[cross]);
    });
    return size + edges;
}

void LayoutGroup::Arrange() {
    const Vec2 size = Area().Size();
    const Rect room{padding.x, padding.y, size.x - padding.x - padding.z, size.y - padding.y - padding.w};
    switch (direction) {
        case Direction::Grid: return ArrangeGrid(room);
        case Direction::Rows: return ArrangeRows(room);
        default: ArrangeLine(room);
    }
}

void LayoutGroup::ArrangeLine(const Rect& room) {
    const int main = MainAxis(), cross = 1 - main;
    const Vec2 roomSize = room.Size(), corner(room.x, room.y);
    float length = 0, flexible = 0;
    int count = 0;
    EachMember(Owner(), [&](const Member& member) {
        length += member.size[main] + (count++ ? spacing[main] : 0);
        flexible += member.flexible[main];
    });
    // A line that is too long isn't shrunk; it sticks out as align says. Otherwise 200 left over
    // between shares of 1 and 3 become 50 and 150, and the line fills the room.
    const float left = std::max(roomSize[main] - length, 0.f);
    const float all = flexible > 0 ? length + left : length;

    // Along a row from the left, down a column from the top.
    float at = (roomSize[main] - all) * (main == 0 ? align.x : 1 - align.y);
    EachMember(Owner(), [&](Member member) {
        if (flexible > 0) member.size[main] += left * member.flexible[main] / flexible;
        if (stretches || member.flexible[cross] > 0) member.size[cross] = roomSize[cross];
        Vec2 place;
        // The position runs down from the top, but a rectangle is given by its lower edge: in a
        // height of 400 a first child 100 high goes to 300.
        place[main] = main == 0 ? at : roomSize.y - at - member.size.y;
        place[cross] = (roomSize[cross] - member.size[cross]) * align[cross];
        place += corner;
        member.area->SetRectInParent({place.x, place.y, member.size.x, member.size.y});
        at += member.size[main] + spacing[main];
    });
}

void LayoutGroup::ArrangeGrid(const Rect& room) {
    const int count = CountMembers(Owner()), inRow = Columns(count, room.width), rows = (count + inRow - 1) / inRow;
    const Vec2 step = cellSize + spacing;
    const Vec2 all = Vec2(std::min(count, inRow), rows) * step - spacing;
    const Vec2 corner = Vec2(room.x, room.y) + (room.Size() - all) * align;
    int index = 0;
    EachMember(Owner(), [&](const Member& member) {
        // Row 0 is the lowest, so the rows are counted backwards: of 7 children in 3 columns,
        // index 4 stands in column 1, row 1.
        const Vec2 place = corner + Vec2(index % inRow, rows - 1 - index / inRow) * step;
        member.area->SetRectInParent({place.x, place.y, cellSize.x, cellSize.y});
        ++index;
    });
}

void LayoutGroup::ArrangeRows(const Rect& room) {
    // PreferredSize breaks the rows at the same width, so this is the height of the rows placed
    // here.
    const float height = PreferredSize().y - padding.y - padding.w;
    float top = room.Top() - (room.height - height) * (1 - align.y);
    EachRow(Owner(), room.width, spacing, [&](const std::vector<Member>& row, const Vec2& size) {
        float left = room.x + (room.width - size.x) * align.x;
        for (const Member& member : row) {
            // Measured from the row's top: 40 to spare and an align.y of 0.5 put the member 20
            // below it.
            const float below = (size.y - member.size.y) * (1 - align.y);
            member.area->SetRectInParent({left, top - below - member.size.y, member.size.x, member.size.y});
            left += member.size.x + spacing.x;
        }
        top -= size.y + spacing.y;
    });
}
