#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "tests/engine/ui/InterfaceFixture.h"

namespace {
using LayoutTest = InterfaceFixture;

std::vector<Rect> RectsIn(const SceneObject& group) {
    std::vector<Rect> rects;
    for (const SceneObject* child : group.Children())
        if (child->IsActiveSelf()) rects.push_back(child->GetComponent<RectTransform>()->RectInParent());
    return rects;
}

void ExpectNear(const Vec3& a, const Vec3& b) { EXPECT_LT(glm::distance(a, b), 1e-4f) << a.x << ", " << a.y; }
}  // namespace

TEST_F(LayoutTest, RectanglesAreRightWhileHidden) {
    SceneObject& hidden = SceneObject::Create("hidden", &root);
    hidden.SetActive(false);
    hidden.AddComponent<RectTransform>().Stretch();
    RectTransform& corner = SceneObject::Create("corner", &hidden).AddComponent<RectTransform>();
    corner.anchorMin = corner.anchorMax = {1, 1};
    corner.anchoredPosition = {-40, -60};
    ExpectNear(corner.Center(), {5, 9, 0});
    Frame();
    ExpectNear(corner.Owner().Position(), {5, 9, 0});
    EXPECT_EQ(Interface::ScreenRect(corner).Center(), Vec2(520, 930));

    Input::SetScreen({540, 1200}, 160);  // a taller screen shows more
    Frame();
    EXPECT_EQ(Interface::CanvasSize(), Vec2(1080, 2400));
    ExpectNear(corner.Owner().Position(), {5, 11.4f, 0});
}

TEST_F(LayoutTest, ARectangleFollowsWhoMovesItsObject) {
    RectTransform& a = AddArea("a", root, {0, 0, 400, 400});
    RectTransform& b = AddArea("b", root, {600, 0, 200, 200});
    RectTransform& coin = AddArea("coin", a.Owner(), {0, 0, 50, 50});
    Frame();
    const Vec3 start = coin.Owner().Position();
    coin.Owner().SetPosition(start + Vec3(1, 0, 0));
    Frame();
    EXPECT_NEAR(coin.RectInParent().x, 100, 0.01f);
    coin.Owner().SetParent(&b.Owner(), Keep::World);
    Frame();
    ExpectNear(coin.Owner().Position(), start + Vec3(1, 0, 0));

    // A copy put at a place in the world stays there.
    RectTransform& copy =
        *Instantiate(coin.Owner(), Vec3(2, 3, 0), kNoRotation, &a.Owner()).GetComponent<RectTransform>();
    Frame();
    ExpectNear(copy.Owner().Position(), {2, 3, 0});
}

TEST_F(LayoutTest, GroupsArrangeTheirChildren) {
    RectTransform& box = AddArea("box", root, {0, 0, 500, 300});
    LayoutGroup& group = box.Owner().AddComponent<LayoutGroup>();
    for (const char* name : {"a", "b", "c"}) AddArea(name, box.Owner(), {0, 0, 100, 50});
    SceneObject& b = *box.Owner().Find("b");

    struct Case {
        const char* what;
        json::object fields;
        std::vector<Rect> expected;
    };
    const Case cases[] = {
        {"row",
         {{"direction", "Horizontal"}, {"spacing", {10, 0}}},
         {{90, 125, 100, 50}, {200, 125, 100, 50}, {310, 125, 100, 50}}},
        {"column from the top",
         {{"direction", "Vertical"}, {"spacing", {0, 20}}, {"align", {0, 1}}, {"padding", {5, 0, 5, 10}}},
         {{5, 240, 100, 50}, {5, 170, 100, 50}, {5, 100, 100, 50}}},
        {"grid",
         {{"direction", "Grid"}, {"spacing", {0, 0}}, {"padding", {0, 0, 0, 0}}, {"cellSize", {200, 100}}},
         {{0, 200, 200, 100}, {200, 200, 200, 100}, {0, 100, 200, 100}}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        FieldsOf<LayoutGroup>().Read(&group, one.fields);
        Interface::Layout(root);
        EXPECT_EQ(RectsIn(box.Owner()), one.expected);
    }

    // What is left over goes to the one that wants it; hidden ones leave no gap.
    FieldsOf<LayoutGroup>().Read(&group,
                                 json::object{{"direction", "Horizontal"}, {"align", {0, 0}}, {"stretches", true}});
    b.AddComponent<LayoutElement>().flexible = {1, 0};
    box.Owner().Find("a")->SetActive(false);
    Frame();
    EXPECT_EQ(RectsIn(box.Owner()), (std::vector<Rect>{{0, 0, 300, 300}, {300, 0, 200, 300}}));

    group.SetEnabled(false);
    b.GetComponent<RectTransform>()->SetRectInParent({7, 7, 7, 7});
    Frame();
    EXPECT_EQ(RectsIn(box.Owner())[0], (Rect{7, 7, 7, 7}));
}

TEST_F(LayoutTest, AFitterFollowsItsContent) {
    RectTransform& list = AddArea("list", root, {0, 0, 300, 10});
    list.Owner().AddComponent<LayoutGroup>();
    list.Owner().AddComponent<ContentFitter>();
    for (int i = 0; i < 4; ++i) AddArea("row", list.Owner(), {0, 0, 100, 50});
    Frame();
    EXPECT_EQ(list.Size(), Vec2(300, 200));
    list.Owner().Children()[0]->Destroy();
    Frame();
    EXPECT_EQ(list.Size(), Vec2(300, 150));
}

// As when a screen fills a list, scrolls to the player's row, and lets a reward fly from there.
TEST_F(LayoutTest, NewRowsHaveTheirPlacesAtOnce) {
    RectTransform& window = AddArea("window", root, {100, 100, 400, 300});
    RectTransform& content = AddArea("content", window.Owner(), {0, 300, 400, 0});
    content.Owner().AddComponent<LayoutGroup>().align = {0.5f, 1};
    content.Owner().AddComponent<ContentFitter>();
    ScrollRect& scroll = window.Owner().AddComponent<ScrollRect>();
    const ReadStyle style{.findObject = [&](std::string_view) { return &content.Owner(); }};
    FieldsOf<ScrollRect>().Read(&scroll, json::object{{"content", "content"}}, style);
    Frame();

    std::vector<RectTransform*> rows;
    for (int i = 0; i < 10; ++i) rows.push_back(&AddArea("row", content.Owner(), {0, 0, 400, 100}));
    scroll.CenterOn(*rows[5]);
    std::vector<Vec3> places;
    for (RectTransform* row : rows) places.push_back(row->Center());
    ExpectNear(places[5], window.Center());
    Frame();
    for (std::size_t i = 0; i < rows.size(); ++i) ExpectNear(rows[i]->Center(), places[i]);
}

TEST_F(LayoutTest, SparksOnACanvasAreSeenByItsCamera) {
    const SceneObject& sparks = SceneObject::Create("sparks", &AddArea("card", root, {0, 0, 100, 100}).Owner());
    Frame();
    EXPECT_TRUE(Interface::GetCamera().Sees(sparks));
}
