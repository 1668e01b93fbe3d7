#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class ExTMPUI;

// One icon of the row, with an image for each of its looks.
class LimitIcon final : public Component {
public:
    // Shows one look alone, or all up to one on top of each other; -1 is none.
    void UpdateIcon(int type);
    void UpdateAwakenIcon(int type);
    void UnActive() { UpdateIcon(-1); }

    FIELDS(LimitIcon, _imageType)
    OPTIONAL_FIELDS(LimitIcon, _obj)

private:
    std::vector<Ref<Object>> _imageType;
    Ref<Object> _obj;  // shown with any step of awakening
};

// A hero's breakthroughs or awakening as a row of icons. When the row is full, it begins again in its second
// look. A layout may count the breakthroughs beside a single icon instead.
class UICharacterLimitIcon final : public Component {
public:
    void UpdateLimitIcon(int limit);
    // Step 0 lights one icon.
    void UpdateAwakenIcon(int awaken);

    FIELDS(UICharacterLimitIcon, _limitIcons)
    OPTIONAL_FIELDS(UICharacterLimitIcon, _countText)

private:
    int LookOf(int position, int lit) const;

    std::vector<Ref<LimitIcon>> _limitIcons;
    Ref<ExTMPUI> _countText;
};
