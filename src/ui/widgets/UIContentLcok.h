#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

// Covers the button of a content that the player has not reached yet.
class UIContentLcok : public Component {
public:
    bool IsCovered() const { return _lockBtn && _lockBtn->ActiveInHierarchy(); }

    FIELDS(UIContentLcok, _lockBtn)

protected:
    Ref<Object> _lockBtn;  // the cover
};
