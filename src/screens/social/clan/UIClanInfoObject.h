#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <memory>
#include <string>
#include <vector>

class ClanData;
class ExTMPUI;
class Image;
class InputField;
class Slider;
class UITabMenu;

// What a clan skill does at the clan's level.
class ClanSkillInfoCell final : public Component {
public:
    void InitData(const std::string& skillGroupId, const ClanData& clan);

    FIELDS(ClanSkillInfoCell, _skillInfoIMG, _skillInfoTMP, _skillLevelTMP)

private:
    Ref<Image> _skillInfoIMG;
    Ref<ExTMPUI> _skillInfoTMP;
    Ref<ExTMPUI> _skillLevelTMP;
};

// All about a clan but its members: a page with its level and skills, and one with its notice.
class UIClanInfoObject final : public Component {
public:
    // Starts on the first page.
    void InitData(const std::shared_ptr<ClanData>& clan);
    void UpdateUI(const std::shared_ptr<ClanData>& clan);
    void SetClanMember(int count);
    void SetClanExp(int exp);

    // What a member can contribute in a day and in a week.
    void OnClickLevelInfo();
    // For developers.
    void OnClickCheatClanExp();

    FIELDS(UIClanInfoObject, _selectButtons, _selectInfoObj, _selectNoticeObj, _levelInfoButton,
           _levelInfoObj, _dailyPointInfoTMP, _weeklyPointInfoTMP, _icon, _nameTMP, _levelTMP, _expTMP,
           _expSlider, _memberTMP, _joinTypeTMP, _noticeTMP, _expObj, _maxObj, _skillObj, _cheatInputObj,
           _inputField)
    OPERATIONS(UIClanInfoObject, OnClickLevelInfo, OnClickCheatClanExp)

private:
    void OnClickSelectInfo(int index);
    void ShowContributionCaps();
    void ShowSkills();

    Ref<UITabMenu> _selectButtons;
    Ref<Object> _selectInfoObj;
    Ref<Object> _selectNoticeObj;
    Ref<Object> _levelInfoButton;
    Ref<Object> _levelInfoObj;
    Ref<ExTMPUI> _dailyPointInfoTMP;
    Ref<ExTMPUI> _weeklyPointInfoTMP;
    Ref<Image> _icon;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _expTMP;
    Ref<Slider> _expSlider;
    Ref<ExTMPUI> _memberTMP;
    Ref<ExTMPUI> _joinTypeTMP;
    Ref<ExTMPUI> _noticeTMP;
    Ref<Object> _expObj;
    Ref<Object> _maxObj;               // instead, at the highest level
    Ref<ClanSkillInfoCell> _skillObj;  // the first of them
    Ref<Object> _cheatInputObj;
    Ref<InputField> _inputField;

    std::shared_ptr<ClanData> _clanData;
    std::vector<Ref<ClanSkillInfoCell>> _skillCells;
};
