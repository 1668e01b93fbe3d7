#include "state/RedDotInfo.h"

#include "ui/widgets/UIRedDot.h"

void RedDotInfo::ChangeValue(int by) {
    Value += by;
    UpdateUIRedDot();
    for (const auto& parent : Parents)
        if (parent) parent->ChangeValue(by);
}

void RedDotInfo::UpdateUIRedDot() {
    std::erase_if(UIRedDots, [](const auto& badge) { return !badge; });
    for (const auto& badge : UIRedDots) badge->SetEnableReddotImage(Value > 0);
}
