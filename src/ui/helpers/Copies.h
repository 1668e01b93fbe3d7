#pragma once

#include "engine/object/Object.h"
#include "ui/helpers/Shown.h"

#include <cstddef>
#include <vector>

// Leaves so many cells of a row or column in sight. The first is the layout's own; the others are copies of
// it, made beside it when they are first needed.
template <class T>
void ShowCopies(std::vector<Ref<T>>& cells, T& first, std::size_t count) {
    if (cells.empty()) cells.emplace_back(&first);
    while (cells.size() < count) cells.emplace_back(&Instantiate(first, first.GetObject().Parent()));
    ShowFirst(cells, static_cast<int>(count));
}
