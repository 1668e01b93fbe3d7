#pragma once

#include "engine/base/Fields.h"
#include "engine/ui/RectTransform.h"

#include <string>

class Image;

// One position of a formation in the arena, onto which heroes are dragged. It stands beside a `RectSensor`.
class UIPvpFormationSlot final : public Component {
public:
    int SlotIndex() const { return _slotIndex; }
    bool IsSupport() const { return _isSupport; }
    RectTransform& Rect() const { return RectTransform::Of(GetObject()); }
    // The hero that stands on it; empty for none.
    const std::string& PcTid() const { return _pcTid; }
    void SetPcTid(std::string tid) { _pcTid = std::move(tid); }

    // Whether a dragged hero is over it.
    bool IsEnter() const { return _isEnter; }
    void Select();
    void DeSelect();

    void OnCreated() override;

    FIELDS(UIPvpFormationSlot, _slot, _slotIndex, _isSupport)

private:
    Ref<Image> _slot;
    int _slotIndex = 0;
    bool _isSupport = false;
    bool _isEnter = false;
    std::string _pcTid;
};
