#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"
#include "tests/engine/ui/InterfaceFixture.h"

namespace {
struct ControlsTest : InterfaceFixture {
    // Its middle stands at {540, 960}.
    SceneObject& AddWidget(const char* name) { return Assets::Get<Template>(name)->Instantiate(&root); }
};

struct Shop : Component {
    std::string bought;
    void Buy(std::string what) { bought = what; }
    FIELDS()
    METHODS(Buy)
};
REGISTER_COMPONENT(Shop);
}  // namespace

TEST_F(ControlsTest, AButtonCallsTheMethodThatItsTemplateNames) {
    Shop& shop = SceneObject::Create("shop").AddComponent<Shop>();
    Button& button = AddButton("buy", root, {0, 0, 200, 200});
    const ReadStyle style{.findObject = [&](std::string_view) { return &shop.Owner(); }};
    FieldsOf<Button>().Read(&button, json::object{{"target", "shop"}, {"method", "Buy"}, {"argument", "lives"}}, style);
    button.RemoveAllListeners();
    button.Click();
    EXPECT_EQ(shop.bought, "lives");
    EXPECT_TRUE(clicks.empty());
}

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
    Slider& slider = *AddWidget("widgets/ProgressBar").GetComponent<Slider>();
    RectTransform& fill = *slider.Owner().Find("Track/Fill")->GetComponent<RectTransform>();
    Frame();
    slider.SetValue(1);
    Frame(2);
    EXPECT_LT(fill.anchorMax.x, 0.6f);  // on its way
    Frame(60);
    EXPECT_EQ(fill.anchorMax.x, 1);

    std::vector<float> values;
    const Subscription told = slider.Changed().Subscribe([&](float value) { values.push_back(value); });
    slider.most = 4;
    slider.wholeNumbers = slider.interactable = true;
    Frame();
    Drag({540 - 250, 960}, {540 + 130, 960});
    EXPECT_EQ(values, (std::vector<float>{0, 1, 2, 3}));
}

TEST_F(ControlsTest, AToggleShowsItsState) {
    Toggle& toggle = *AddWidget("widgets/Toggle").GetComponent<Toggle>();
    Frame();
    Tap({540, 960});
    EXPECT_FALSE(toggle.IsOn());
    EXPECT_FALSE(toggle.Owner().Find("On")->IsActive());
    EXPECT_TRUE(toggle.Owner().Find("Off")->IsActive());
    toggle.Owner().Destroy();

    Toggle& tab = *AddWidget("widgets/Tab").GetComponent<Toggle>();
    Frame();
    Tap({540, 960});
    Tap({540, 960});
    EXPECT_TRUE(tab.IsOn());  // a tab can only be left for another
}

TEST_F(ControlsTest, ATextInputTakesLettersUntilItIsFull) {
    TextInput& input = AddArea("name", root, {0, 0, 400, 100}).Owner().AddComponent<TextInput>();
    input.mostLetters = 4;
    std::vector<std::string> ended;
    const Subscription told = input.OnEndEdit().Subscribe([&](const std::string& text) { ended.push_back(text); });
    Input::Type("lost");
    Frame();
    Tap({100, 50});
    Input::Type("Zoë\nIvy");
    Frame();
    EXPECT_EQ(input.Text(), "ZoëI");
    for (int i = 0; i < 2; ++i) {
        Input::SetKey("Backspace", true);
        Input::SetKey("Backspace", false);
        Frame();
    }
    EXPECT_EQ(input.Text(), "Zo");
    Tap({800, 800});
    EXPECT_EQ(ended, std::vector<std::string>{"Zo"});
    EXPECT_EQ(TextInput::Selected(), nullptr);
}

TEST_F(ControlsTest, ALabelFillsItsParametersAndKnowsItsSize) {
    Label& label = AddArea("label", root, {0, 0, 200, 50}).Owner().AddComponent<Label>();
    label.SetText("{[COUNT]} people");
    label.SetParameter("COUNT", "64");
    EXPECT_EQ(label.ShownText(), "64 people");
    const float width = label.PreferredSize().x;
    label.SetParameter("COUNT", "64000");
    EXPECT_EQ(label.ShownText(), "64000 people");
    EXPECT_GT(label.PreferredSize().x, width);
}
