#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/RectTransform.h"
#include "ui/lists/ScrollOffset.h"

#include <vector>

// A dot of a `UIPaging`.
class PagingRectItem final : public Component {
public:
    void Init(int num) { _rectNo = num; }
    void PagingOn() { Show(true); }
    void PagingOff() { Show(false); }
    bool IsOn = false;

    FIELDS(PagingRectItem, _on, _off)

private:
    void Show(bool isOn);

    int _rectNo = 0;
    Ref<Object> _on;
    Ref<Object> _off;
};

// A row or column of dots, one for each page, of which the one of the current page is lit.
class UIPaging final : public Component {
public:
    ENUM_IN_CLASS(Axis, Horizontal, Vertical)
    ENUM_IN_CLASS(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight,
                  BottomLeft, BottomCenter, BottomRight)

    // Shows this many dots, none of them lit.
    void ActivateCell(int count);
    // Lights the dot of a page.
    void UpdateCell(int index);
    int Index() const { return _index; }
    int Count() const { return static_cast<int>(_activatedCellList.size()); }

    void OnCreated() override;

    FIELDS(UIPaging, _cell, _axis, _alignment, _padding, _spacing, _cellScale)

private:
    void Align();

    Ref<PagingRectItem> _cell;
    Axis _axis = Axis::Horizontal;
    Alignment _alignment = Alignment::MiddleCenter;
    ScrollOffset _padding;
    float _spacing = 0;
    float _cellScale = 1;

    std::vector<Ref<PagingRectItem>> _activatedCellList;
    std::vector<Ref<PagingRectItem>> _cellPool;
    int _index = 0;
};
