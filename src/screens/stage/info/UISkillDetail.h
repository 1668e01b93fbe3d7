/*
 * Declares a window that its owner opens with a list of skill ids and that the player closes
 * again.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ScrollView;
class SkillDetailCell;

// The window that explains the skills of a boss.
class UISkillDetail final : public Component {
public:
    void Show(const std::vector<std::string>& skillTids);
    void OnClickClose();

    FIELDS(UISkillDetail, _scrollRect, _skillObj)
    OPERATIONS(UISkillDetail, OnClickClose)

private:
    Ref<ScrollView> _scrollRect;
    Ref<SkillDetailCell> _skillObj;
    // Kept from one Show to the next, which passes them to ShowCopies with the new count.
    std::vector<Ref<SkillDetailCell>> _cells;
};
