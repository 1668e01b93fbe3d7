/*
 * Shows a row or column of dots and lights one of them. ActivateCell brings the number of dots to
 * the count asked for, taking them from a pool and putting spare ones back, and UpdateCell then
 * moves the light. Both end in Align, which places the dots anew.
 */
#include "ui/lists/UIPaging.h"

void PagingRectItem::Show(bool isOn) {
    IsOn = isOn;
    if (_on) _on->SetActive(isOn);
    if (_off) _off->SetActive(!isOn);
}

void UIPaging::OnCreated() {
    // The original is no dot of its own.
    if (_cell && _cell->GetObject().IsBelow(GetObject())) _cell->SetActive(false);
}

void UIPaging::ActivateCell(int count) {
    if (count < 0 || !_cell) return;
    while (Count() < count) {
        if (_cellPool.empty()) {
            auto& dot = Instantiate(*_cell, &GetObject());
            RectTransform& rect = RectTransform::Of(dot.GetObject());
            rect.SetAnchors({0, 1}, {0, 1});
            rect.SetPivot({0, 1});
            _cellPool.emplace_back(&dot);
        }
        _activatedCellList.push_back(_cellPool.back());
        _cellPool.pop_back();
        _activatedCellList.back()->Init(Count() - 1);
        _activatedCellList.back()->SetActive(true);
    }
    while (Count() > count) {
        _activatedCellList.back()->SetActive(false);
        _cellPool.push_back(_activatedCellList.back());
        _activatedCellList.pop_back();
    }
    for (const auto& dot : _activatedCellList) dot->PagingOff();
    // UpdateCell reads the dot at _index unchecked, so the index has to fit the new count.
    _index = 0;
    Align();
}

void UIPaging::UpdateCell(int index) {
    if (index < 0 || index >= Count()) return;
    _activatedCellList[_index]->PagingOff();
    _activatedCellList[index]->PagingOn();
    _index = index;
    Align();
}

// Needs _cell: ActivateCell has checked it, and UpdateCell gets here only when there are dots.
void UIPaging::Align() {
    const glm::vec2 dot = RectTransform::Of(_cell->GetObject()).Size() * _cellScale;
    const int along = _axis == Axis::Horizontal ? 0 : 1;
    const float step = dot[along] + _spacing;
    glm::vec2 all = dot;
    // Five dots of 20 with a spacing of 10 take 30 * 5 - 10 = 140, as no gap follows the last one.
    all[along] = step * static_cast<float>(Count()) - _spacing;
    // The upper left corner of all dots together, by the share of the free room that lies before them.
    const int place = ToInt(_alignment);
    const glm::vec2 free = RectTransform::Of(GetObject()).Size() - all;
    // If the box is 300 wide, 160 are free, and MiddleCenter, number 4, puts 160 * (4 % 3) / 2 =
    // 80 before the dots.
    glm::vec2 corner(_padding.Left - _padding.Right + free.x * static_cast<float>(place % 3) / 2,
                     _padding.Bottom - _padding.Top - free.y * static_cast<float>(place / 3) / 2);
    for (const auto& one : _activatedCellList) {
        RectTransform::Of(one->GetObject()).SetAnchoredPosition(corner);
        one->GetTransform().SetLocalScale(glm::vec3(_cellScale));
        corner[along] += along == 0 ? step : -step;
    }
}
