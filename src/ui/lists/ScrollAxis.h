#pragma once

#include "engine/ui/RectTransform.h"

// The way a list scrolls: down or to the right. Places on it are counted from where the content starts, so
// that a list need not tell the two apart.
class ScrollAxis {
public:
    explicit ScrollAxis(bool isVertical) : _index(isVertical ? 1 : 0), _sign(isVertical ? -1.0f : 1.0f) {}

    int Index() const { return _index; }
    // A cell hangs at the content's upper left corner.
    float PlaceOf(const RectTransform& cell) const { return cell.AnchoredPosition()[_index] * _sign; }
    void Place(RectTransform& cell, float place) const {
        glm::vec2 position = cell.AnchoredPosition();
        position[_index] = place * _sign;
        cell.SetAnchoredPosition(position);
    }
    // How far a content has moved out of its view.
    float Scrolled(const RectTransform& content) const { return -PlaceOf(content); }
    void Scroll(RectTransform& content, float way) const { Place(content, -way); }

private:
    int _index;
    float _sign;
};
