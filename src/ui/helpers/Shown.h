#pragma once

#include "engine/base/Ref.h"

#include <utility>
#include <vector>

// Showing and hiding the objects and widgets of a layout, which may leave some of them out.

// Wraps a callback that opens something once the server has answered: it runs only while the widget can still
// be seen that asked for it. The player may have gone back meanwhile.
template <class T, class Callback>
auto WhileInSight(T* asker, Callback callback) {
    return [asker = Ref<T>(asker), callback = std::move(callback)](auto&&... args) {
        if (asker && asker->ActiveInHierarchy()) callback(std::forward<decltype(args)>(args)...);
    };
}

template <class T>
void SetShown(const Ref<T>& part, bool shown) {
    if (part) part->SetActive(shown);
}

template <class T>
void SetShown(const std::vector<Ref<T>>& parts, bool shown) {
    for (const Ref<T>& part : parts) SetShown(part, shown);
}

// Shows the first few, as of the stars of a grade, and hides the rest.
template <class T>
void ShowFirst(const std::vector<Ref<T>>& parts, int count) {
    for (const Ref<T>& part : parts) SetShown(part, count-- > 0);
}

// Shows the one at a position, if there is one, and hides the rest.
template <class T>
void ShowOnly(const std::vector<Ref<T>>& parts, int position) {
    for (const Ref<T>& part : parts) SetShown(part, position-- == 0);
}
