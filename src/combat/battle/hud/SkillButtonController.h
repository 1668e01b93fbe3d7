#pragma once

#include "combat/units/UnitStates.h"
#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class AIModule;
class SkillButton;

// The skill buttons, which it hands from one selected hero to the next. The buttons of a hero's other forms
// lie in the places of the usual ones, and show in their stead.
class SkillButtonController : public Component {
public:
    OrderedMap<CharacterState, Ref<SkillButton>> SkillButtonDic;
    Curve _skillIconScale = Curve::Constant(1);  // by the seconds since a skill has become ready
    std::string _buttonCancelSoundKey = "sfx_button_cant_use_001";
    FIELDS(SkillButtonController, SkillButtonDic, _skillIconScale, _buttonCancelSoundKey)

    // Binds the buttons to the selected hero, and unbinds them.
    void Initialize();
    void Dispose();
    void AddSkillButtonData(CharacterState slot);
    // The striker's special skill drives the button.
    void AddStrikerSkillButtonData(CharacterState slot, AIModule& striker);

    bool HasSkillButton(CharacterState slot) const { return SkillButtonDic.Contains(slot); }
    SkillButton* GetSkillButton(CharacterState slot) const { return SkillButtonDic.Get(slot); }
    void SetActiveSkill(CharacterState slot, bool shown);
    // Hides all buttons but that of Skill11, or shows again those that it has hidden.
    void ButtonSwitch(bool shown);
    // The slots whose buttons are bound.
    bool HasSkillCash(CharacterState slot) const { return _skillCash.Contains(slot); }
    void RemoveSkillCash(CharacterState slot) { _skillCash.Remove(slot); }

    void PlayCancelSound();
    OPTIONAL_OPERATIONS(SkillButtonController, PlayCancelSound)

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void ShowCurrentForms(const AIModule& hero);

    OrderedSet<CharacterState> _skillCash;
    std::vector<CharacterState> _switchedOff;
};
