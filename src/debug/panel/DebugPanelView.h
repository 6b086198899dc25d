#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class Button;
class Label;
class TextInput;
class Toggle;

namespace DebugPanels {

struct DebugOption;

// One option as testers see it: its name, and a way to press, switch, choose or type it.
class DebugOptionRow : public Component {
public:
    void Init(const DebugOption& option);
    void Refresh();  // to its value of the moment

    FIELDS(_name, _value, _button, _toggle, _input)

private:
    const DebugOption* Find() const;  // it may have gone with its scene
    void Use();
    void Write(const std::string& text);

    Link<Label> _name, _value;
    Link<Button> _button;
    Link<Toggle> _toggle;
    Link<TextInput> _input;
    std::string _category, _optionName;
    Subscriptions _disposable;
};

// The panel that testers open, by F1 or by the handle at the edge of the screen.
class DebugPanelView : public Component {
public:
    void Switch();

    FIELDS(_sheet, _find, _list, _heading, _row)
    METHODS(Switch)

protected:
    void Start() override;
    void Update() override;

private:
    void Fill();  // with those that the tester looks for

    Link<SceneObject> _sheet, _list;
    Link<TextInput> _find;
    Link<Label> _heading;
    Link<DebugOptionRow> _row;
    std::vector<Ref<DebugOptionRow>> _rows;
    double _nextRefresh = 0;
    Subscription _disposable;
};

}  // namespace DebugPanels
