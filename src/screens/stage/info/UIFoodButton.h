#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class Image;

// Shows the food that the team takes into the battles of a content, and lets the player choose another.
class UIFoodButton final : public Component {
public:
    void Show(Consts::CONTENTS_TYPE_ID content);
    // Forgets a food that is used up.
    void UpdateFoodUI();
    void OnClickCook();

    FIELDS(UIFoodButton, _cookButtonEmptyIcon, _cookButtonIcon)
    OPERATIONS(UIFoodButton, OnClickCook)

private:
    Ref<Object> _cookButtonEmptyIcon;
    Ref<Image> _cookButtonIcon;
    Consts::CONTENTS_TYPE_ID _content{};
};
