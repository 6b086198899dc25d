/*
 * Edits a line of UTF-8 text for the one input that holds selectedInput. Update applies the
 * frame's keys, then ends the editing on Return or a press elsewhere. Show redraws from _text and
 * the selection, so it follows each change of either.
 */
#include "engine/ui/controls/TextInput.h"

#include "engine/ui/EventSystem.h"

REGISTER_COMPONENT(TextInput);

namespace {
Ref<TextInput> selectedInput;

bool StartsLetter(char c) { return (c & 0xC0) != 0x80; }  // in UTF-8
}  // namespace

TextInput* TextInput::Selected() { return selectedInput.Get(); }

void TextInput::Awake() {
    if (_label) _label->isWritten = true;
    Show();
}

void TextInput::SetText(std::string_view text) {
    _text = text;
    Show();
}

void TextInput::Select() {
    if (Selected() == this) return;
    // The other one ends first, since its Deselect clears selectedInput.
    if (TextInput* other = Selected()) other->Deselect();
    selectedInput = this;
    Show();
    _selected.Emit();
}

void TextInput::Deselect() {
    if (Selected() != this) return;
    // Cleared before listeners hear of it, so that a Deselect from one of them returns at once.
    selectedInput = nullptr;
    Show();
    _endEdit.Emit(_text);
}

void TextInput::Update() {
    if (Selected() != this) return;
    const std::string before = _text;
    if (Input::WasKeyPressed("Backspace")) RemoveLast();
    Add(Input::TypedText());
    if (_text != before) {
        Show();
        _changed.Emit(_text);
    }
    // Without a press the input itself stands in, which counts as inside; a press on nothing gives
    // null and ends the editing.
    const SceneObject* under = Input::WasPointerPressed() ? EventSystem::Under(Input::PointerPosition()) : &Owner();
    if (Input::WasKeyPressed("Return") || !under || !under->IsWithin(Owner())) Deselect();
}

void TextInput::Add(std::string_view typed) {
    for (const char c : typed) {
        const bool isFull = mostLetters > 0 && std::ranges::count_if(_text, StartsLetter) >= mostLetters;
        // Only a new letter is refused, so the remaining bytes of the last one still get in: with
        // a limit of 1, both bytes of "é" are kept.
        if (StartsLetter(c) && isFull) return;
        // Unsigned, because bytes above 127 may be negative as char and would be dropped with the
        // control characters.
        if (static_cast<unsigned char>(c) >= ' ') _text += c;
    }
}

void TextInput::RemoveLast() {
    while (!_text.empty()) {
        const bool wasStart = StartsLetter(_text.back());
        _text.pop_back();
        if (wasStart) return;
    }
}

void TextInput::Show() {
    const bool isSelected = Selected() == this;
    // The cursor is only in the label, never in _text.
    if (_label) _label->SetText(isSelected ? _text + "|" : _text);
    if (_placeholder) _placeholder->Owner().SetActive(_text.empty() && !isSelected);
}
