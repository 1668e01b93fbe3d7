#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

enum class CharacterState : std::int32_t;

// The button of one skill of the selected hero.
class SkillButton : public Component {
public:
    void ChangeNeedDp(float /*cost*/, float /*tableCost*/) { NOT_BUILT(); }
    Ref<Object> PassibleDim;
    void CustomDimmedImage(bool /*isActive*/) { NOT_BUILT(); }
    void SkillOnView(bool /*isOn*/) { NOT_BUILT(); }
    void RemoveEvents() { NOT_BUILT(); }
    void UpdateSkillIcon(CharacterState /*slot*/, CharacterState /*shown*/, int /*step*/) { NOT_BUILT(); }
    void OnSkillComboTimeStartEvent() { NOT_BUILT(); }
};
