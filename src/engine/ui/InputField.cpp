/*
 * Edits a text at its end while the field is selected. `OnUpdateSelected` takes what was typed
 * from `Input` in order: text goes to `Type`, keys to `TypeKey`, and changes reach `Set`, which
 * limits, shows and reports them. `_beforeComposed` holds the text without unfinished letters of
 * an input method, and `_allChosen` makes the next input replace everything. `EndEdit` settles
 * both before it raises `OnEndEdit`.
 */
#include "engine/ui/InputField.h"

#include "engine/base/Utf8.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

#include <algorithm>

namespace {

// Phones put a blank behind a word that they have completed, in East Asian writing a wide one, and what is
// pasted often brings some.
std::string WithoutBlanksAround(std::string_view text) {
    constexpr std::u32string_view blanks = U" \u3000";
    const std::u32string letters = ToCharacters(text);
    // Text of nothing but blanks gives `npos`, for which `substr` would throw; the size gives an
    // empty string instead.
    const auto first = std::min(letters.find_first_not_of(blanks), letters.size());
    return FromCharacters(letters.substr(first, letters.find_last_not_of(blanks) + 1 - first));
}

bool EndsInKorean(std::string_view text) {
    const std::u32string letters = ToCharacters(text);
    return !letters.empty() && ((letters.back() >= U'가' && letters.back() <= U'힣') ||
                                (letters.back() >= U'ㄱ' && letters.back() <= U'ㅣ'));
}

}  // namespace

void InputField::OnCreated() {
    Box();
    ShowText();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    // This clears `_selected`, so an `OnDeselect` that follows from below doesn't end the edit a
    // second time.
    if (_selected) EndEdit();
    // When it shows again, it has to be chosen anew.
    EventSystem* events = EventSystem::Current();
    if (events && events->Selected() == &GetObject()) events->Select(nullptr);
}

void InputField::Set(std::string to, bool tell) {
    if (characterLimit > 0) to = CutToUtf16Length(to, static_cast<std::size_t>(characterLimit));
    // Compared after the cut, so typing into a full field raises nothing.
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
    // The caret is part of the label's string and never of `text`.
    if (_selected && !readOnly) shown += '|';
    label->SetText(std::move(shown));
}

void InputField::OnSelect(PointerEvent&) {
    // Set before `Choose`, which shows the text again and needs it for the caret and the
    // placeholder.
    _selected = true;
    AskForText();
    // Nobody can mend what he doesn't see.
    Choose(kind == InputKind::Password);
}

void InputField::Choose(bool all) {
    // An empty text can't be chosen, so `_allChosen` means that there is something to replace.
    _allChosen = all && !text.empty();
    if (label) label->SetTint(_allChosen ? glm::vec4(0.45f, 0.7f, 1, 1) : glm::vec4(1));
    ShowText();
}

void InputField::OnDeselect(PointerEvent&) {
    if (_selected) EndEdit();
}

void InputField::EndEdit() {
    // Cleared first, so that the texts shown from here on have no caret, and the loop in
    // `TakeTyping` stops.
    _selected = false;
    KeepComposed();
    Choose(false);
    // Goes through `SetText`, so `OnValueChanged` may be raised before `OnEndEdit`. A password
    // keeps its blanks, as they may belong to it.
    if (kind != InputKind::Password && !multiLine) SetText(WithoutBlanksAround(text));
    const std::string now = text;
    OnEndEdit.Raise(now);
}

void InputField::KeepComposed() {
    if (!_beforeComposed) return;
    // `text` already contains the composed letters; without the older text to go back to, they
    // stay.
    _beforeComposed.reset();
    Input::EndComposition();
}

bool InputField::Takes(char32_t character, bool isFirst) const {
    const bool digit = character >= '0' && character <= '9';
    switch (kind) {
        case InputKind::Integer: return digit || (character == '-' && isFirst);
        case InputKind::Decimal: return digit || character == '.' || (character == '-' && isFirst);
        case InputKind::Email: return character > ' ' && character < 0x7F;
        default: return (character >= ' ' && character != 0x7F) || (character == '\n' && multiLine);
    }
}

void InputField::Type(std::string_view typed, bool isComposed) {
    // Each step of a composition replaces the one before: with "ab" in the field, composing "k"
    // and then "ka" shows "abk" and then "abka", both built on "ab". An empty step takes the
    // composed letters away again.
    const std::string before = _beforeComposed ? *_beforeComposed : _allChosen ? "" : text;
    const bool composes = isComposed && !typed.empty();
    std::string now = before;
    while (!typed.empty())
        if (const char32_t character = TakeCharacter(typed); Takes(character, now.empty()))
            AppendCharacter(now, character);
    // If all is chosen and no typed letter is accepted, the text stays and remains chosen. During
    // a composition it must go on even when equal, since `text` may still hold composed letters.
    if (now == before && !_beforeComposed) return;
    _beforeComposed = composes ? std::optional(before) : std::nullopt;
    Choose(false);
    SetText(now);
}

void InputField::Erase() {
    // Takes away the last whole character, not a byte, or everything if all is chosen.
    std::u32string left = ToCharacters(_allChosen ? "" : text);
    if (!left.empty()) left.pop_back();
    Choose(false);
    SetText(FromCharacters(left));
}

bool InputField::AskForText() {
    if (readOnly || !IsInteractable()) return false;
    const auto corners = Box().WorldCorners();
    Input::AskForText(corners[0], corners[2]);
    return true;
}

void InputField::OnUpdateSelected(PointerEvent&) {
    if (!AskForText()) return;
    if (!Input::Focused()) KeepComposed();
    TakeTyping();
}

void InputField::TakeTyping() {
    // `MoveOn` and `Submit` deselect the field, which ends the loop and leaves the rest of the
    // typing to others.
    while (_selected) {
        const std::optional<Typing> typed = Input::TakeTyping();
        // What follows a click may be meant for another field.
        if (!typed || typed->key == KeyCode::Mouse0) return;
        if (typed->key == KeyCode::None) {
            Type(typed->text, typed->isComposed);
        } else {
            // The game answers none of these keys, also if the field is left in the same frame.
            const bool types = ToInt(typed->key) < 128 && typed->key != KeyCode::Escape;
            if (types) Input::Consume(typed->key);
            TypeKey(*typed);
        }
    }
}

void InputField::TypeKey(const Typing& typed) {
    using enum KeyCode;
    const bool ends = typed.key == Tab || typed.key == Return || typed.key == KeypadEnter;
    const bool pastes = (typed.withControl && typed.key == V) || (typed.withShift && typed.key == Insert);
    // An input method needs the keys itself while it composes, but a Korean one leaves these to the field.
    if (_beforeComposed && !((ends || pastes) && EndsInKorean(text))) return;
    // Ends the composition first, so that the key works on finished text.
    KeepComposed();
    // Tab is tested before the other ending keys, so it leaves even a multi-line field, where
    // Return starts a new line. In a single line Return moves on, and submits if there is no next
    // field.
    if (pastes)
        Type(Device::Clipboard());
    else if (typed.withControl && typed.key == A)
        Choose(true);
    else if (typed.key == Backspace || (typed.key == Delete && _allChosen))
        Erase();
    else if (typed.key == Tab)
        MoveOn(typed.withShift ? -1 : 1);
    else if (ends && multiLine)
        Type("\n");
    else if (ends && !MoveOn(1))
        Submit();
}

void InputField::Submit() const {
    EventSystem* events = EventSystem::Current();
    if (!events) return;
    // Copied before deselecting, because handlers of `OnEndEdit` may change this field. The button
    // is tapped after the edit has ended, so it finds the final text.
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
        // Fewer than two usable fields in the parent means that each may have its own row, so the
        // grandparent is searched too.
        if (fields.size() < 2) continue;
        const auto next = std::ranges::find(fields, this) - fields.begin() + step;
        // There is no way round from the last field to the first; for Return this leads to
        // `Submit`.
        if (next < 0 || next >= std::ssize(fields)) return false;
        EventSystem::Current()->Select(&fields[next]->GetObject());
        // Letters typed after the Tab in the same frame land in the new field.
        fields[next]->TakeTyping();
        return true;
    }
    return false;
}
