#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/ui/PointerEvents.h"

#include <vector>

class Button;
class ExImage;

// One large banner of several, chosen by its tab or with a swipe.
class UIEventTab final : public Component,
                         public BeginDragHandler,
                         public DragHandler,
                         public EndDragHandler {
public:
    void OnClickTab(int index);

    void OnEnabled() override;
    void OnBeginDrag(PointerEvent& event) override { _beginPos = event.position.x; }
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override;

    FIELDS(UIEventTab, _image, _tabListObj, _bannerListObj, _maxCount)
    OPERATIONS(UIEventTab, OnClickTab)

private:
    std::vector<Button*> Tabs() const;

    Ref<ExImage> _image;
    Ref<Object> _tabListObj;     // with a button for each tab
    Ref<Object> _bannerListObj;  // with a small picture for each
    int _maxCount = 0;           // 0: as many as there are tabs
    int _index = 0;
    float _beginPos = 0;
};
