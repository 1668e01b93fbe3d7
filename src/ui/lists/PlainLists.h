#pragma once

#include "engine/ui/WidgetMaker.h"

#include <typeinfo>

// Lists that nobody has laid out. They get a scroll view, and their cells are what the class of the cells
// makes by itself.
class ListMaker final : public WidgetMaker {
public:
    Object& Make(const ComponentClass* componentClass, Object& parent, const std::string& name) override;
    bool IsWidget(const ComponentClass& componentClass) const override;
};

// The first cell of a list that has none to copy: the template that is named like the class. One without a
// layout takes the size. None for a class that can't be made.
Object* MakeFirstCell(const std::type_info& cellClass, RectTransform& content, glm::vec2 size);
