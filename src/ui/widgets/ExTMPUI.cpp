#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

void ExTMPUI::AutoSizeUpdate() {
    if (!_autoSizeSetting) return;
    const float width = PreferredWidth();
    Box().SetWidth(std::max(width, _fixedWidth));
    const bool squeeze = _fixedScale && width > _fixedWidth;
    if (squeeze || width <= _fixedWidth)
        GetTransform().SetLocalScale({squeeze ? _fixedWidth / width : 1, 1, 1});
}
