#include "screens/stage/maps/NodeStrip.h"

#include "engine/object/Object.h"
#include "ui/lists/RecycleScroll.h"

RecycleScroll& NodeStrip::List() const { return *Get<RecycleScroll>(); }

void NodeStrip::Fill(int count) {
    List().ActivateCells(count);
    _originalScrollMinX = List().GetContentObjWidth();
    GiveRoomBack();
}

void NodeStrip::MakeRoom(float nodes) {
    List().ReSizeContent(_originalScrollMinX + nodes * (List().GetCellObjectWidth() + List().Spacing().x));
}

void NodeStrip::GiveRoomBack() { List().ReSizeContent(_originalScrollMinX + List().Padding().Right); }

void NodeStrip::Focus(int index, float share) {
    List().FocusLine(index, -List().GetCustomAddValue(share), true, true);
}
