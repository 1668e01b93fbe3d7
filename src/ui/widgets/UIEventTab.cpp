/*
 * Shows one banner at a time and lights its tab. Tabs and swipes both go through OnClickTab, which
 * keeps the index, tints the tabs and loads the large picture.
 */
#include "ui/widgets/UIEventTab.h"

#include "engine/ui/Button.h"
#include "ui/widgets/ExImage.h"

namespace {

constexpr float SwipeLength = 150;  // pixels

}  // namespace

std::vector<Button*> UIEventTab::Tabs() const { return _tabListObj->GetAllInChildren<Button>(); }

void UIEventTab::OnEnabled() {
    // Counted once; a number set in the layout wins.
    if (_maxCount == 0) _maxCount = static_cast<int>(Tabs().size());
    int banner = 0;
    for (const Button* button : _bannerListObj->GetAllInChildren<Button>()) {
        if (auto* picture = dynamic_cast<ExImage*>(button->TargetGraphic()))
            picture->SetLocalizeId("emoticon1_" + std::to_string(banner));
        // Counts buttons without a picture too, so the number stays the position in the list.
        ++banner;
    }
    OnClickTab(0);
}

void UIEventTab::OnClickTab(int index) {
    _index = index;
    int tab = 0;
    for (const Button* button : Tabs()) {
        const bool isSelected = tab++ == _index;
        if (Graphic* look = button->TargetGraphic())
            look->colour = isSelected ? glm::vec4(1) : glm::vec4(0.5f, 0.5f, 0.5f, 1);
    }
    _image->SetLocalizeId("emoticon0_" + std::to_string(_index));
}

void UIEventTab::OnEndDrag(PointerEvent& event) {
    // Positive when the finger went left: from 500 to 300 gives 200, which is beyond the limit and
    // leads to the next tab. The ends don't wrap.
    const float way = _beginPos - event.position.x;
    if (way > SwipeLength)
        OnClickTab(std::min(_index + 1, _maxCount - 1));
    else if (way < -SwipeLength)
        OnClickTab(std::max(_index - 1, 0));
}
