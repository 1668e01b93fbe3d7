/*
 * Sets the length and position of a list of map nodes and repeats the last Focus when the view
 * changes its size while the side panel is open.
 */
#include "screens/stage/maps/NodeStrip.h"

#include "engine/object/Object.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "ui/UIBase.h"
#include "ui/lists/RecycleScroll.h"

RecycleScroll& NodeStrip::List() const { return *Get<RecycleScroll>(); }

void NodeStrip::Fill(int count) {
    Event<>& sizeChanged = List().ScrollRect()->Viewport().SizeChanged;
    // Removing the handler first keeps a repeated Fill from subscribing twice.
    sizeChanged.Remove(this, &NodeStrip::OnViewSizeChanged);
    sizeChanged.Add(this, &NodeStrip::OnViewSizeChanged);
    GiveRoomBack();
    List().ActivateCells(count);
}

void NodeStrip::MakeRoom(float nodes) {
    // One node takes its width and one gap: 2 nodes of 200 with a spacing of 20 make room for 440.
    List().SetRoom(nodes * (List().GetCellObjectWidth() + List().Spacing().x));
}

void NodeStrip::GiveRoomBack() { List().SetRoom(List().Padding().Right); }

void NodeStrip::Focus(int index, float share) {
    _focused = index;
    _share = share;
    List().FocusLine(index, -List().GetCustomAddValue(share), true, true);
}

// The panel has moved with the edge of the window, and may cover the node that it is about.
void NodeStrip::OnViewSizeChanged() {
    // With the panel closed nothing covers the node, so the list stays where it is.
    const auto* panel = GetInParent<UIBase>()->GetInChildren<UIStageInfoSide>();
    if (panel && panel->IsOpen()) List().FocusLine(_focused, -List().GetCustomAddValue(_share), true);
}
