#include "debug/panel/DebugPanelView.h"

#include "debug/panel/DebugOptionsPanel.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Label.h"

namespace DebugPanels {

REGISTER_COMPONENT(DebugOptionRow);
REGISTER_COMPONENT(DebugPanelView);

namespace {
// By any part of its label and name.
bool IsFound(const DebugOption& option, const std::string& wanted) {
    const std::string name = option.category + ' ' + option.name;
    const auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return wanted.empty() || !std::ranges::search(name, wanted, isSame).empty();
}
bool IsSwitch(const DebugOption& option) { return option.choices == TypedValue<bool>::Choices(); }
}  // namespace

// --- a row

void DebugOptionRow::Init(const DebugOption& option) {
    _category = option.category;
    _optionName = option.name;
    Owner().SetName(option.name);
    _name->SetText(option.name);
    const bool isTyped = option.write && option.choices.empty();
    _toggle->Owner().SetActive(option.write && IsSwitch(option));
    _input->Owner().SetActive(isTyped);
    _value->Owner().SetActive(option.read && !isTyped && !_toggle->Owner().IsActive());
    _button->interactable = option.press || (option.write && !isTyped);
    _disposable += _button->Clicked().Subscribe([this] { Use(); });
    _disposable += _toggle->Changed().Subscribe([this](bool isOn) { Write(TypedValue<bool>::Write(isOn)); });
    _disposable += _input->OnEndEdit().Subscribe([this](const std::string& text) { Write(text); });
    if (option.press) RectTransform::Of(_name->Owner()).anchorMax.x = 1;
    Refresh();
}

const DebugOption* DebugOptionRow::Find() const { return DebugOptionsPanel::Find(_category, _optionName); }

void DebugOptionRow::Refresh() {
    const DebugOption* option = Find();
    if (!option || !option->read || TextInput::Selected() == _input.Get()) return;
    const std::string text = option->read();
    _value->SetText(text);
    _input->SetText(text);
    _toggle->SetOnSilently(text == TypedValue<bool>::Write(true));
}

// A button is pressed, a choice goes on to the next.
void DebugOptionRow::Use() {
    const DebugOption* option = Find();
    if (!option) return;
    if (option->press) return option->press();
    const auto& choices = option->choices;
    const auto current = std::ranges::find(choices, option->read());
    Write(current == choices.end() || current + 1 == choices.end() ? choices.front() : *(current + 1));
}

void DebugOptionRow::Write(const std::string& text) {
    const DebugOption* option = Find();
    try {
        if (option && option->write) option->write(text);
    } catch (const std::invalid_argument& misfit) {
        Log::Warning(misfit.what());  // the row shows what it was
    }
    Refresh();
}

// --- the panel

void DebugPanelView::Start() {
    _disposable = _find->OnChanged().Subscribe([this](const std::string&) { Fill(); });
}

void DebugPanelView::Update() {
    if (Input::WasKeyPressed("F1")) Switch();
    if (!_sheet->IsActive() || Clock::UnscaledNow() < _nextRefresh) return;
    constexpr double kRefreshTime = 0.5;
    _nextRefresh = Clock::UnscaledNow() + kRefreshTime;
    for (const auto& row : _rows)
        if (row) row->Refresh();
}

void DebugPanelView::Switch() {
    _sheet->SetActive(!_sheet->IsActive());
    if (_sheet->IsActive()) Fill();
}

void DebugPanelView::Fill() {
    while (!_list->Children().empty()) _list->Children().back()->DestroyNow();
    _rows.clear();
    std::string category;
    for (const DebugOption* option : DebugOptionsPanel::Options()) {
        if (!IsFound(*option, _find->Text())) continue;
        if (std::exchange(category, option->category) != option->category)
            Instantiate(*_heading, _list.Get()).SetText(option->category);
        _rows.push_back(Instantiate(*_row, _list.Get()));
        _rows.back()->Init(*option);
    }
}

}  // namespace DebugPanels
