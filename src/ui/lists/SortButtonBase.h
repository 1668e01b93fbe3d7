#pragma once

#include "engine/base/Fields.h"
#include "ui/widgets/ExButton.h"

#include <functional>
#include <vector>

// A button that stands for one way of sorting and tells its listeners when it is pressed. A derived class
// says what happens to its own look.
//
//     class RankSortButton final : public SortButtonBase<RankSortType> { ... };
//     REGISTER_COMPONENT(SortButtonBase<RankSortType>, Component);
//     REGISTER_COMPONENT(RankSortButton, SortButtonBase<RankSortType>);
template <class T>
class SortButtonBase : public Component {
public:
    using Listener = std::function<void(T)>;

    virtual void OnClickButton() = 0;
    // Replaces all listeners.
    virtual void SetListner(Listener listener) {
        ClearListner();
        AddListner(std::move(listener));
    }
    virtual void AddListner(Listener listener) { _onClickButton.Add(std::move(listener)); }
    virtual void ClearListner() { _onClickButton.Clear(); }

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
