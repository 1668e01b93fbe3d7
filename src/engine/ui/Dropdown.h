/*
 * Keeps the texts, the index of the chosen one and a reference to the open list. Both public
 * setters end in Set and differ in whether OnValueChanged is raised; the list is built by Show and
 * destroyed by Hide.
 */
#pragma once

#include "engine/object/CallEvent.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

#include <string>
#include <vector>

// Shows one of several texts and opens a list of all of them to choose another.
class Dropdown : public Selectable, public PointerClickHandler {
public:
    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> to);

    int Value() const { return value; }
    void SetValue(int to) { Set(to, true); }
    void SetValueWithoutNotice(int to) { Set(to, false); }

    void Show();
    void Hide();
    bool IsShown() const { return static_cast<bool>(_list); }

    Ref<Text> caption;
    CallEvent<int> OnValueChanged;
    FIELDS(Dropdown, options, value, OnValueChanged)
    OPTIONAL_FIELDS(Dropdown, caption)

    void OnCreated() override;
    void OnDisabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void Set(int to, bool tell);
    void ShowCaption();

    std::vector<std::string> options;
    // An index into the options; 0 also when there are none.
    int value = 0;
    // Empty while the list is closed, which is what IsShown goes by.
    Ref<Object> _list;
};
