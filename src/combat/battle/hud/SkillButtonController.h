#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

class SkillButton;
enum class CharacterState : std::int32_t;

// The skill buttons of the selected hero.
class SkillButtonController : public Component {
public:
    void Initialize() { NOT_BUILT(); }
    void Dispose() { NOT_BUILT(); }
    bool HasSkillCash(CharacterState /*slot*/) const { return NOT_BUILT(), false; }
    void SetActiveSkill(CharacterState /*slot*/, bool /*shown*/) { NOT_BUILT(); }
    void RemoveSkillCash(CharacterState /*slot*/) { NOT_BUILT(); }
    SkillButton* GetSkillButton(CharacterState /*slot*/) const { return NOT_BUILT(), nullptr; }
};
