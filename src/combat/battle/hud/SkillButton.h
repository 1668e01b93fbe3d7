#pragma once

#include "combat/units/UnitStates.h"
#include "core/pools/ObjectPool.h"
#include "engine/base/Fields.h"
#include "engine/input/KeyCode.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec4.hpp>

#include <memory>
#include <vector>

class AIModule;
class Buff;
class ExImage;
class KeyHint;
class SkillData;
class Text;
struct Skill_TableData;
struct Sprite;

// The button of one skill of the selected hero. It shows the skill's cooldown, stacks, combo window and cost,
// and what keeps the hero from using it, but never refuses a press: that is for the hero to do.
class SkillButton : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    // Only the buttons of skills that cost something follow the hero's DP.
    enum class SkillButtonType { None, Combo, Dp };

    Ref<ExImage> _active;       // the skill can be used
    Ref<ExImage> _deactive;     // it cools down
    Ref<ExImage> _coolTimeDim;  // filled by what is left of that
    Ref<Text> _skillCoolTime;
    std::vector<Ref<ExImage>> _skillIcons;
    Ref<ExImage> _gage;  // filled by the combo window
    Ref<KeyHint> _keyHint;
    Ref<Object> _bliendness, _silence;  // in one frame, which shows with them
    Ref<Object> _mpObj;                 // holds the cost
    Ref<Object> _typeIcon, _comboIcon, _holdIcon;
    Ref<Object> _originStack;  // a pip, whose first child is its filling
    float _stackGap = 50;
    glm::vec4 _comboColor{0.3882353f, 0.9019608f, 0.4117647f, 1};
    glm::vec4 _dpColor{0.23921569f, 0.88235295f, 1, 1};
    FIELDS(SkillButton, _active, _deactive, _coolTimeDim, _skillCoolTime, _skillIcons, _gage, _keyHint,
           _bliendness, _silence, _mpObj, _typeIcon, _comboIcon, _holdIcon, _originStack, _stackGap,
           _comboColor, _dpColor)
    Ref<Object> _mpDim1, _mpDim2;  // the hero lacks the DP
    Ref<Text> _displayDp;
    Ref<Object> _customDimmed, _skillOn, PassibleDim;  // heroes switch these
    OPTIONAL_FIELDS(SkillButton, _mpDim1, _mpDim2, _displayDp, _customDimmed, _skillOn, PassibleDim)

    static bool IsStrikerSlot(CharacterState slot);
    CharacterState SkillState() const { return _skillState; }
    ::AIModule* AIModule() const { return _aiModule; }

    // The button stands for `slot` and follows the unit's `skill`; they differ only for strikers, whose
    // buttons keep their first unit for good. An `index` other than -1 names the hero whose key is shown.
    virtual void AddEventsBaisc(::AIModule& unit, CharacterState slot, CharacterState skill, int index);
    void AddEvents(::AIModule& unit, CharacterState slot, int index) {
        AddEventsBaisc(unit, slot, slot, index);
    }
    void RemoveEvents();

    // Icon, key, cost and marks of the unit's skill in a slot; says whether there is one.
    bool UpdateSkillIcon(CharacterState slot, int index = -1);
    void UpdateSkillIcon(const std::shared_ptr<const Sprite>& sprite);
    void UpdateSkill4Key(int index);
    // What the skill costs now, and what its row says.
    void ChangeNeedDp(float needDp, float originNeedDp);
    void MpDimSwitch(bool isShort);
    // Pips for what the hero himself gathers for this skill.
    void ShowGathered(int count, int most);
    void CustomDimmedImage(bool isActive);
    void SkillOnView(bool isOn);
    void OnSkillComboTimeStartEvent();

    void SetGageComboFillAmount(float value);
    void SetGageDpFillAmount(float currentDp) { SetGageComboFillAmount(currentDp / _needDp); }
    void SkillButtonTypeChangeEvent();
    void DisplayActive();
    OPTIONAL_OPERATIONS(SkillButton, SkillButtonTypeChangeEvent, DisplayActive)

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDisabled() override;

protected:
    virtual void StackUpdate(int stacks);
    virtual void OnSkillCoolTimeStartEvent();
    virtual void OnSkillCoolTimeChangeEvent(float weight, float seconds);
    virtual void OnSkillCoolTimeEndEvent();
    void ShowPips(int stacks);

    Ref<SkillData> _skillData;

private:
    bool IsSelectModule() const;
    void FollowSkill(SkillData& skill);
    void LayOutPips(int count);
    void StackClear();
    void ShowCost(float needDp, float originNeedDp);
    void ShowTypeMarks(const Skill_TableData& row);
    void OnDpChangeEvent(float dp);
    void SkillCoolTimeImage(bool shown);
    void ShowReadiness();
    Routine SkillCoolTimeRoutine();
    void SkillCoolTimePrograss(float seconds);
    void OnSkillComboTimeEndEvent();
    Object* OverlayFor(const Buff& buff) const;
    void OnBuffStartEvent(Buff& buff);
    void OnBuffEndEvent(Buff& buff);
    void ShowCrowdControl(const Object* overlay);
    void Release();

    Ref<::AIModule> _aiModule;
    CharacterState _skillState = CharacterState::None;
    SkillButtonType _skillButtonType = SkillButtonType::None;
    float _needDp = 0;
    float _currentDp = 0;
    bool _isShortOfDp = false;
    bool _comboTimeEnd = true;
    bool _isPressed = false;
    ObjectPool<Object> _stackPool;
    std::vector<Ref<Object>> _stacks;
    RoutineSlot _readyAnimation;
};
