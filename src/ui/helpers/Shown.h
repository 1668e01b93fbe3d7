#pragma once

#include "engine/base/Ref.h"

#include <vector>

// Showing and hiding the objects and widgets of a layout, which may leave some of them out.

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
