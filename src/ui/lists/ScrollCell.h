#pragma once

#include "engine/ui/RectTransform.h"

class RecycleScroll;

// A line or tile of a `RecycleScroll`. The list has few of them and shows one record after the other in each,
// so a cell sets everything that depends on the record and keeps nothing that belongs to it.
//
// The screen gives all cells of a list the same records.
class ScrollCell : public Component {
public:
    // Once, when the cell comes into being.
    virtual void Init() {}
    // Shows the record with this index, which the list has noted as `DataIndex` already.
    virtual void UpdateCellData(int dataIndex) = 0;

    int DataIndex() const { return _dataIndex; }
    // Notes an index without showing its record.
    void UpdateDateIndex(int index) { _dataIndex = index; }
    // None for a cell that stood in the list's content from the start.
    RecycleScroll* Scroll() const { return _recycleScroll; }
    void SetScroll(RecycleScroll* scroll);
    RectTransform& Rect() const { return RectTransform::Of(GetObject()); }

    bool Created = false;  // the list has made it

    void OnCreated() override { Init(); }

protected:
    Ref<RecycleScroll> _recycleScroll;
    int _dataIndex = 0;
};
