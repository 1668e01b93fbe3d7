/*
 * Spreads a count over a row of icons, giving each icon its look through LookOf.
 */
#include "screens/team/UICharacterLimitIcon.h"

#include "engine/base/Format.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

void LimitIcon::UpdateIcon(int type) { ShowOnly(_imageType, type); }

void LimitIcon::UpdateAwakenIcon(int type) {
    ShowFirst(_imageType, type + 1);
    SetShown(_obj, type != -1);
}

// With three icons and 4 lit, position 0 is below 4 - 3 and gets look 1, while positions 1 and 2
// get look 0. With 2 lit, position 2 gets -1.
int UICharacterLimitIcon::LookOf(int position, int lit) const {
    if (position >= lit) return -1;
    return position < lit - std::ssize(_limitIcons) ? 1 : 0;
}

void UICharacterLimitIcon::UpdateLimitIcon(int limit) {
    for (int position = 0; const auto& icon : _limitIcons) icon->UpdateIcon(LookOf(position++, limit));
    if (_countText) _countText->SetText(limit > 0 ? ToText(limit) : "");
}

void UICharacterLimitIcon::UpdateAwakenIcon(int awaken) {
    for (int position = 0; const auto& icon : _limitIcons)
        icon->UpdateAwakenIcon(LookOf(position++, awaken + 1));
}
