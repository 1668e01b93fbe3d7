/*
 * Carries a change of a node's count up through its parents and updates the badges on the way.
 */
#include "state/RedDotInfo.h"

#include "ui/widgets/UIRedDot.h"

#include <utility>

void RedDotInfo::Switch(bool isOn) {
    if (std::exchange(_isOn, isOn) != isOn) ChangeValue(isOn ? 1 : -1);
}

void RedDotInfo::ChangeValue(int by) {
    Value += by;
    UpdateUIRedDot();
    for (const auto& parent : Parents)
        if (parent) parent->ChangeValue(by);
}

bool RedDotInfo::CheckChildValue() const {
    return std::ranges::none_of(Childs, [](const auto& child) { return child && child->Value > 0; });
}

void RedDotInfo::UpdateUIRedDot() {
    // Empty references go first, because the loop below calls through every one that is left.
    std::erase_if(UIRedDots, [](const auto& badge) { return !badge; });
    for (const auto& badge : UIRedDots) badge->SetEnableReddotImage(Value > 0);
}
