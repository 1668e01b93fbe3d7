#include "engine/ui/InputField.h"

#include "engine/base/Clock.h"
#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

#include <algorithm>

namespace {

// Seconds after which a held key begins to repeat, and between two repeats.
constexpr double RepeatDelay = 0.45;
constexpr double RepeatStep = 0.04;

}  // namespace

void InputField::OnCreated() {
    Box();
    ShowText();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    if (_selected) EndEdit();
}

void InputField::Set(std::string to, bool tell) {
    if (characterLimit > 0) to = CutToUtf16Length(to, static_cast<std::size_t>(characterLimit));
    if (to == text) return;
    text = std::move(to);
    ShowText();
    if (!tell) return;
    const std::string now = text;  // a handler may set the text again
    OnValueChanged.Raise(now);
}

void InputField::ShowText() {
    if (placeholder) placeholder->SetEnabled(text.empty() && !_selected);
    if (!label) return;
    label->richText = false;  // what the player types is never taken for tags
    std::string shown = kind == InputKind::Password ? std::string() : text;
    if (kind == InputKind::Password)
        for (std::size_t i = CountCharacters(text); i > 0; --i) AppendCharacter(shown, U'•');
    if (_selected && !readOnly) shown += '|';
    label->SetText(std::move(shown));
}

void InputField::OnSelect(PointerEvent&) {
    _selected = true;
    ShowText();
}

void InputField::OnDeselect(PointerEvent&) {
    if (_selected) EndEdit();
}

void InputField::EndEdit() {
    _selected = false;
    ShowText();
    const std::string now = text;
    OnEndEdit.Raise(now);
}

bool InputField::Takes(char32_t character) const {
    const bool digit = character >= '0' && character <= '9';
    switch (kind) {
        case InputKind::Integer: return digit || (character == '-' && text.empty());
        case InputKind::Decimal: return digit || character == '.' || (character == '-' && text.empty());
        case InputKind::Email: return character > ' ' && character < 0x7F;
        default: return character >= ' ' && character != 0x7F;
    }
}

void InputField::Type(std::string_view typed) {
    std::string more;
    while (!typed.empty())
        if (const char32_t character = TakeCharacter(typed); Takes(character))
            AppendCharacter(more, character);
    if (!more.empty()) SetText(text + more);
}

void InputField::Erase() {
    std::u32string characters = ToCharacters(text);
    if (characters.empty()) return;
    characters.pop_back();
    SetText(FromCharacters(characters));
}

void InputField::OnUpdateSelected(PointerEvent&) {
    if (readOnly || !IsInteractable()) return;
    Type(Input::TypedText());
    const double now = Clock::UnscaledTime();
    if (Input::KeyDown(KeyCode::Backspace)) {
        Erase();
        _nextErase = now + RepeatDelay;
    } else if (Input::KeyHeld(KeyCode::Backspace) && now >= _nextErase) {
        Erase();
        _nextErase = now + RepeatStep;
    }
    if (Input::KeyDown(KeyCode::Tab)) {
        const bool goesBack = Input::KeyHeld(KeyCode::LeftShift) || Input::KeyHeld(KeyCode::RightShift);
        MoveOn(goesBack ? -1 : 1);
        return;
    }
    if (!Input::KeyDown(KeyCode::Return) && !Input::KeyDown(KeyCode::KeypadEnter)) return;
    if (multiLine) return SetText(text + '\n');
    EventSystem* events = EventSystem::Current();
    if (!events || MoveOn(1)) return;
    const Ref<Object> button = submit;
    events->Select(nullptr);
    if (button) events->Tap(*button);
}

// The fields of a form stand side by side, or each in a row of its own.
bool InputField::MoveOn(int step) const {
    const Object* form = GetObject().Parent();
    for (int level = 0; form && level < 2; ++level, form = form->Parent()) {
        auto fields = form->GetAllInChildren<InputField>();
        std::erase_if(fields, [](const InputField* field) {
            return !field->ActiveAndEnabled() || !field->IsInteractable() || field->readOnly;
        });
        if (fields.size() < 2) continue;
        const auto next = std::ranges::find(fields, this) - fields.begin() + step;
        if (next < 0 || next >= std::ssize(fields)) return false;
        EventSystem::Current()->Select(&fields[next]->GetObject());
        return true;
    }
    return false;
}
