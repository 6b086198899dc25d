#pragma once
#include "engine/ui/controls/Control.h"
#include "engine/ui/graphics/Label.h"

// A line of text that the player writes. One at a time has the keyboard.
class TextInput final : public Control {
public:
    int mostLetters = 0;  // 0 for no limit

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);  // tells nobody

    void Select();
    void Deselect();               // ends the editing
    static TextInput* Selected();  // whoever shows the keyboard wants to know

    Subject<>& OnSelected() { return _selected; }
    Subject<std::string>& OnChanged() { return _changed; }
    Subject<std::string>& OnEndEdit() { return _endEdit; }

    void OnClick() override { Select(); }

    FIELDS_OF(Control, mostLetters, (_text, "text"), (_label, "label"), (_placeholder, "placeholder"))

protected:
    void Awake() override;
    void OnDisable() override { Deselect(); }
    void Update() override;

private:
    void Show();
    void Add(std::string_view typed);
    void RemoveLast();

    std::string _text;
    Link<Label> _label, _placeholder;
    Subject<> _selected;
    Subject<std::string> _changed, _endEdit;
};
