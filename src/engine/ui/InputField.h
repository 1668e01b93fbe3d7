#pragma once

#include "engine/base/Enum.h"
#include "engine/object/CallEvent.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

#include <optional>
#include <string>
#include <string_view>

struct Typing;

ENUM(InputKind, Standard, Integer, Decimal, Email, Password)

// Takes typed text while it is selected.
class InputField : public Selectable, public PointerClickHandler, public UpdateSelectedHandler {
public:
    const std::string& GetText() const { return text; }
    // Raises the event once when this changes it; a handler may set the text again.
    void SetText(std::string to) { Set(std::move(to), true); }
    bool Selected() const { return _selected; }

    int characterLimit = 0;  // in UTF-16 units; 0: none
    InputKind kind = InputKind::Standard;
    bool multiLine = false;
    bool readOnly = false;
    Ref<Text> label;        // shows what was typed
    Ref<Text> placeholder;  // shown while there is nothing
    Ref<Object> submit;     // what Return presses in the last field of a form
    CallEvent<const std::string&> OnValueChanged;
    CallEvent<const std::string&> OnEndEdit;  // Return was pressed or something else selected
    FIELDS(InputField, text, characterLimit, kind, multiLine, readOnly, OnValueChanged, OnEndEdit)
    OPTIONAL_FIELDS(InputField, label, placeholder, submit)

    void OnCreated() override;
    void OnDisabled() override;
    void OnPointerClick(PointerEvent&) override {}  // stops the click here
    void OnSelect(PointerEvent& event) override;
    void OnDeselect(PointerEvent& event) override;
    void OnUpdateSelected(PointerEvent& event) override;

private:
    void Set(std::string to, bool tell);
    bool AskForText();  // unless it can't be typed into
    void TakeTyping();
    void Type(std::string_view typed, bool isComposed = false);
    bool Takes(char32_t character, bool isFirst) const;
    void TypeKey(const Typing& typed);
    void Erase();
    // Selects another field of the same form, and says whether there was one.
    bool MoveOn(int step) const;
    void Submit() const;
    void Choose(bool all);
    void KeepComposed();
    void EndEdit();
    void ShowText();

    std::string text;
    // The text without what an input method is still composing, which already belongs to it.
    std::optional<std::string> _beforeComposed;
    bool _selected = false;
    bool _allChosen = false;  // the next letter takes the place of all
};
