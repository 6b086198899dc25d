#include "engine/assets/SceneLoad.h"
#include "tests/engine/assets/AssetFolder.h"

struct TestPlate : Component {
    std::string text = "none";
    int size = 1;
    Link<SceneObject> target;
    Link<TestPlate> other;
    FIELDS(text, size, target, other)
};
REGISTER_COMPONENT(TestPlate);

struct TestSeasonPlate : TestPlate {
    int bonus = 0;
    FIELDS_OF(TestPlate, bonus)
};
REGISTER_COMPONENT(TestSeasonPlate);

namespace {
const TestPlate& PlateAt(const SceneObject& root, std::string_view path) {
    const SceneObject* object = root.Find(path);
    if (!object) throw std::runtime_error("no object " + std::string(path));
    return *object->GetComponent<TestPlate>();
}

using TemplateTest = AssetFolder;
}  // namespace

TEST_F(TemplateTest, StartsFromAnotherAndChangesIt) {
    Begin({{"widgets/Button.json",
            R"({"layer": 5, "components": [{"type": "TestPlate", "text": "OK", "size": 3, "other": "Face"}],
                "children": [{"name": "Face", "position": [1, 2, 3], "components": [{"type": "TestPlate", "target": "/"}]}]})"},
           {"screens/Shop.json", R"({"children": [
                {"name": "Buy", "use": "widgets/Button", "active": false,
                 "components": [{"type": "TestPlate", "text": "Buy"}, {"type": "TestPlate", "text": "second"}],
                 "children": [{"name": "Face", "rotation": [0, 0, 90], "components": [{"type": "TestPlate", "other": "../../Bar"}]},
                              {"name": "Badge"}]},
                {"name": "Bar", "components": [{"type": "TestPlate", "enabled": false, "target": "./Deep", "other": "Buy/Face"}],
                 "children": [{"name": "Deep"}]}]})"}});
    const Template* shop = Assets::Get<Template>("screens/Shop");
    ASSERT_TRUE(shop);
    const SceneObject& copy = shop->Instantiate();
    EXPECT_TRUE(problems.empty()) << problems.front();
    EXPECT_EQ(copy.Name(), "Shop");

    const SceneObject& buy = *copy.Find("Buy");
    const TestPlate& plate = PlateAt(copy, "Buy");
    EXPECT_FALSE(buy.IsActiveSelf());
    EXPECT_EQ(buy.Layer(), 5);
    EXPECT_EQ(plate.text + std::to_string(plate.size), "Buy3");
    EXPECT_EQ(buy.Components().size(), 2u);
    EXPECT_EQ(buy.Children().size(), 2u);
    EXPECT_EQ(plate.other, &PlateAt(copy, "Buy/Face"));

    const TestPlate& face = PlateAt(copy, "Buy/Face");
    EXPECT_EQ(face.Owner().LocalPosition(), Vec3(1, 2, 3));
    EXPECT_EQ(face.target, &buy);  // the root of the file that says so
    EXPECT_EQ(face.other, &PlateAt(copy, "Bar"));
    EXPECT_EQ(PlateAt(copy, "Bar").target, copy.Find("Bar/Deep"));
    EXPECT_EQ(PlateAt(copy, "Bar").other, &face);
    EXPECT_FALSE(PlateAt(copy, "Bar").IsEnabled());
}

TEST_F(TemplateTest, DerivedClassTakesThePlaceOfItsBase) {
    Begin({{"Offer.json", R"({"components": [{"type": "TestPlate", "text": "Buy", "target": "Card"}], "children": [
                {"name": "Card", "components": [{"type": "TestPlate", "other": "/"}]}]})"},
           {"SeasonOffer.json",
            R"({"use": "Offer", "components": [{"type": "TestSeasonPlate", "size": 2, "bonus": 7}]})"}});
    const SceneObject& offer = Assets::Get<Template>("SeasonOffer")->Instantiate();
    EXPECT_TRUE(problems.empty()) << problems.front();
    ASSERT_EQ(offer.Components().size(), 1u);
    const auto* plate = offer.GetComponent<TestSeasonPlate>();
    ASSERT_TRUE(plate);
    EXPECT_EQ(plate->text + std::to_string(plate->size) + std::to_string(plate->bonus), "Buy27");
    EXPECT_EQ(plate->target, offer.Find("Card"));
    EXPECT_EQ(PlateAt(offer, "Card").other, plate);
}

TEST_F(TemplateTest, NamesWhatDoesNotExist) {
    Begin({{"a.json", R"({"colour": 1, "use": "b", "layer": "Sky", "components": [{"type": "TestPlat"},
                {"type": "TestPlate", "target": "Nobody", "texts": "x", "other": "@c"}]})"},
           {"b.json", R"({"use": "a"})"},
           {"c.json", R"({"components": [{"type": "TestPlate", "other": "@a"}]})"},
           {"settings/layers.json", "{}"}});
    const Template* a = Assets::Get<Template>("a");
    ASSERT_TRUE(a);
    const TestPlate& plate = *a->Original().GetComponent<TestPlate>();
    EXPECT_EQ(plate.other->other, &plate);
    EXPECT_EQ(problems, (std::vector<std::string>{
                            "assets/a.json: there is no field \"colour\"",
                            "assets/a.json uses itself",
                            "assets/a.json: there is no layer \"Sky\"",
                            "assets/a.json: there is no component class \"TestPlat\"",
                            "assets/a.json, TestPlate: the value of \"target\" doesn't fit and is skipped: there is "
                            "no object \"Nobody\"",
                            "assets/a.json, TestPlate: there is no field \"texts\"",
                        }));
}

TEST_F(TemplateTest, ScenesComeOnALaterFrameAndGoThroughTheirHandle) {
    Begin({{"scenes/City.json",
            R"({"children": [{"name": "House", "components": [{"type": "TestPlate", "other": "Tree"}]},
                                                 {"name": "Tree", "components": [{"type": "TestPlate"}]}]})"},
           {"scenes/Main.json", R"({"children": [{"name": "Board"}]})"}});
    std::vector<std::string> loaded;
    const Subscription told = Scene::OnLoaded().Subscribe([&](const std::string& name) { loaded.push_back(name); });
    SceneLoad city = SceneLoad::Additive({"scenes/City"});
    EXPECT_TRUE(city.IsValid());
    EXPECT_FALSE(city.IsDone() || city.GetScene());
    Frame();
    ASSERT_TRUE(city.IsDone() && city.GetScene());
    const auto& roots = city.GetScene()->Roots();
    ASSERT_EQ(roots.size(), 2u);
    EXPECT_TRUE(roots[0]->IsActive());
    EXPECT_EQ(roots[0]->GetComponent<TestPlate>()->other, roots[1]->GetComponent<TestPlate>());

    SceneLoad again = SceneLoad::Additive({"scenes/City"});
    again.Unload();
    const SceneLoad main = SceneLoad::Single("Main");
    Frame();
    EXPECT_FALSE(city.IsValid() || again.IsValid());
    EXPECT_EQ(&Scene::Active(), main.GetScene());
    EXPECT_EQ(loaded, (std::vector<std::string>{"City", "Main"}));
    Frame();
    EXPECT_EQ(Scene::Find("City"), nullptr);

    const SceneLoad missing = SceneLoad::Single("Nowhere");
    Frame();
    EXPECT_TRUE(missing.IsDone());
    EXPECT_FALSE(missing.IsValid());
    EXPECT_EQ(&Scene::Active(), main.GetScene());
}
