#pragma once

#include "core/SharedList.h"
#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class Button;

// A plain row of tabs: remembers which one was tapped and tells all who listen. The layout binds each button
// to `OnClickTab` with the tab's number.
class UISarnTalkTab final : public Component {
public:
    // Who listens, as an object and its operation for the number.
    template <class T, class Operation>
    void AddOnClickTab(T* receiver, Operation operation) {
        _onClick.Add(receiver, operation);
    }
    template <class T, class Operation>
    void RemoveOnClickTab(T* receiver, Operation operation) {
        _onClick.Remove(receiver, operation);
    }
    // In place of all others.
    template <class T, class Operation>
    void SetOnClickTab(T* receiver, Operation operation) {
        _onClick.Clear();
        AddOnClickTab(receiver, operation);
    }
    void OnClickTab(int index) {
        _selectedTabIndex = index;
        _onClick.Raise(index);
    }

    Button* SelectedTab() const { return ItemAt(_exButtonArray, _selectedTabIndex); }
    int TabCount() const { return static_cast<int>(_exButtonArray.size()); }

    FIELDS(UISarnTalkTab, _exButtonArray)
    OPERATIONS(UISarnTalkTab, OnClickTab)

private:
    std::vector<Ref<Button>> _exButtonArray;
    int _selectedTabIndex = 0;
    Event<int> _onClick;
};
