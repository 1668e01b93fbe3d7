/*
 * Makes lists and cells that have no layout of their own. ListMaker puts the list on the same
 * object as its scroll view, because the lists look for a ScrollView beside them. MakeFirstCell
 * supplies the object that a list then uses as its template.
 */
#include "ui/lists/PlainLists.h"

#include "engine/content/Assets.h"
#include "engine/object/ComponentClass.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/ChatRecycleScroll.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/SwipeScroll.h"

#include <algorithm>

namespace {

bool IsList(const ComponentClass& componentClass) {
    // Types are compared exactly, so a class derived from one of these doesn't count as a list.
    static const std::initializer_list<const std::type_info*> lists = {
        &typeid(RecycleScroll), &typeid(ChatRecycleScroll), &typeid(SwipeScroll)};
    return std::ranges::any_of(lists, [&](const auto* list) { return componentClass.Type() == *list; });
}

}  // namespace

Object& ListMaker::Make(const ComponentClass* componentClass, Object& parent, const std::string& name) {
    if (!componentClass || !IsList(*componentClass)) return WidgetMaker::Make(componentClass, parent, name);
    Object& view = WidgetMaker::Make(ComponentClass::Find(typeid(ScrollView)), parent, name);
    view.Add(*componentClass);
    return view;
}

bool ListMaker::IsWidget(const ComponentClass& componentClass) const {
    return IsList(componentClass) || WidgetMaker::IsWidget(componentClass);
}

Object* MakeFirstCell(const std::type_info& cellClass, RectTransform& content, glm::vec2 size) {
    const ComponentClass* known = ComponentClass::Find(cellClass);
    if (!known || known->IsAbstract()) return nullptr;
    Object* cell = Assets::Current().Instantiate(known->Name(), &content.GetObject());
    if (!cell) return nullptr;
    RectTransform& rect = RectTransform::Of(*cell);
    if (rect.AnchorMin() == rect.AnchorMax()) return cell;
    // Where it would stretch with the content, it takes the size.
    for (const int axis : {0, 1})
        if (rect.AnchorMin()[axis] == rect.AnchorMax()[axis]) size[axis] = rect.Size()[axis];
    // Only stretched axes take the given size. A cell 80 high that stretches across and is given
    // 600 by 150 becomes 600 by 80.
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetSizeDelta(size);
    return cell;
}
