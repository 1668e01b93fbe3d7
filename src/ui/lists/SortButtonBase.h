#pragma once

#include "engine/base/Fields.h"
#include "ui/widgets/ExButton.h"

// A button that stands for one way of sorting and tells its listeners when it is pressed. A derived class
// says what happens to its own look.
//
//     class RankSortButton final : public SortButtonBase<RankSortType> { ... };
//     REGISTER_COMPONENT(SortButtonBase<RankSortType>, Component);
//     REGISTER_COMPONENT(RankSortButton, SortButtonBase<RankSortType>);
template <class T>
class SortButtonBase : public Component {
public:
    virtual void OnClickButton() = 0;
    // Listeners are given as an event takes them: a callback, or a receiver and its operation.
    template <class... Listener>
    void AddListner(Listener&&... listener) {
        _onClickButton.Add(std::forward<Listener>(listener)...);
    }
    template <class... Listener>
    void RemoveListner(Listener&&... listener) {
        _onClickButton.Remove(std::forward<Listener>(listener)...);
    }
    void ClearListner() { _onClickButton.Clear(); }
    // Replaces all listeners.
    template <class... Listener>
    void SetListner(Listener&&... listener) {
        ClearListner();
        AddListner(std::forward<Listener>(listener)...);
    }

    T SortType() const { return _sortType; }

    void OnCreated() override {
        if (!_button) _button = Get<ExButton>();
        if (_button) _button->OnClick.Add(this, &SortButtonBase::Press);
    }

    FIELDS(SortButtonBase, _sortType)
    OPTIONAL_FIELDS(SortButtonBase, _button)

private:
    void Press() {
        OnClickButton();
        _onClickButton.Raise(_sortType);
    }

    T _sortType{};
    Ref<ExButton> _button;
    Event<T> _onClickButton;
};
