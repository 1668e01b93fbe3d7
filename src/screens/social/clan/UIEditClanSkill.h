#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class ClanData;
class ExTMPUI;
class Image;
class UIEditClanSkill;

// One clan skill with the buttons that raise and lower it.
class ClanSkillCell final : public Component {
public:
    void InitClanSkill(UIEditClanSkill& page, const std::string& skillGroup, int level);
    // Whether its buttons can be used.
    void EnableChangeSkillPoint();

    void OnClickLevelUP() { ChangeLevel(1); }
    void OnClickLevelDown() { ChangeLevel(-1); }

    FIELDS(ClanSkillCell, _icon, _levelTMP, _titleTMP, _pointTMP, _buffTMP, _upButtonDimd, _downButtonDimd)
    OPERATIONS(ClanSkillCell, OnClickLevelUP, OnClickLevelDown)

private:
    void ChangeLevel(int step);
    void SetLevelUI();

    Ref<Image> _icon;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _titleTMP;
    Ref<ExTMPUI> _pointTMP;  // what a level costs
    Ref<ExTMPUI> _buffTMP;
    Ref<Object> _upButtonDimd;
    Ref<Object> _downButtonDimd;

    Ref<UIEditClanSkill> _uIEditClanSkill;
    std::string _skillGroupId;
    int _level = 0;
    int _minLevel = 0;
    int _maxLevel = 0;
};

// The page where the master spreads the clan's points over its skills. Nothing is sent before he submits it.
class UIEditClanSkill final : public Component {
public:
    void InitClanSkills(const std::shared_ptr<ClanData>& clan);
    void SubmitEditClanSkill(const std::function<void()>& onSaved);
    // One of the cells has gone up or down.
    void OnClickPointUP(bool up, const std::string& skillGroup);
    int SkillPoint() const { return _skillPoint; }

    FIELDS(UIEditClanSkill, _skillObj, _skillPointTMP)

private:
    void SetSkillPointUI();

    Ref<ClanSkillCell> _skillObj;  // the first of them
    Ref<ExTMPUI> _skillPointTMP;

    std::shared_ptr<ClanData> _data;
    std::vector<Ref<ClanSkillCell>> _skillCells;
    OrderedMap<std::string, int> _skillLevels;
    int _skillPoint = 0;  // left to spend
    RestRequest _request;
};
