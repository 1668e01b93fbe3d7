#pragma once

#include "combat/units/UnitStates.h"
#include "core/SharedList.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <string>
#include <vector>

class CanvasGroup;
class CustomeSkillKeyMainCell;
class CustomeSkillKeySubCell;
class ExTMPUI;
class RecycleScroll;
class SarnInfo;
struct CustomeSkillKeyMainData;
struct CustomeSkillKeySubData;
struct Skill_TableData;

// Where the player says how a hero aims: by itself, by hand, or by hand while the time stands still. Each
// step of the normal attack, the two active skills and the special has its own choice.
//
// The choices are those of the hero's record, which battles read. They stay on this device once they are
// saved; whoever leaves without saving finds the old ones.
class UICustomeSkill final : public Component {
public:
    // A choice with its looks: chosen, not chosen, and not possible.
    struct SettingTab {
        Ref<Object> On;
        Ref<Object> Off;
        Ref<Object> Diable;
        Ref<::CanvasGroup> CanvasGroup;
        FIELDS(SettingTab, On, Off, Diable, CanvasGroup)
    };

    // Whether the player's hero has anything to choose for a skill.
    static bool HasChoice(const std::string& heroTid, Consts::SKILL_CATEGORY category);
    // The steps of a skill that the player aims, as the table has them.
    static void SetCustomeSkill(SarnInfo& hero, CharacterState slot,
                                const std::vector<const Skill_TableData*>& steps);

    void Show(const std::string& heroTid, Consts::SKILL_CATEGORY category);
    void MainTabTouch(int position, CharacterState slot);
    void SubTabTouch(int position);

    void SettingButtonEvent(Consts::SKILL_ACTION_TYPE aim);
    void Save();
    void OnClickCloseAim();

    FIELDS(UICustomeSkill, _mainScroll, _subScroll, _subContext, _settingTabs)
    OPERATIONS(UICustomeSkill, Save, OnClickCloseAim)
    OPTIONAL_OPERATIONS(UICustomeSkill, SettingButtonEvent)

private:
    void Init();
    void ShowSkills(CharacterState selected);
    void UpdateSettingButton(Consts::SKILL_ACTION_TYPE aim);

    Ref<RecycleScroll> _mainScroll;
    Ref<RecycleScroll> _subScroll;
    Ref<ExTMPUI> _subContext;
    OrderedMap<Consts::SKILL_ACTION_TYPE, SettingTab> _settingTabs;

    std::vector<Ref<CustomeSkillKeyMainCell>> _mainCells;
    SharedList<CustomeSkillKeyMainData> _mainCellDatas;
    std::vector<Ref<CustomeSkillKeySubCell>> _subCells;
    SharedList<CustomeSkillKeySubData> _subCellDatas;
    std::shared_ptr<SarnInfo> _sarnInfo;
    CharacterState _mainState{};
    int _step = 0;  // of the chosen skill
    bool _isInit = false;
};
