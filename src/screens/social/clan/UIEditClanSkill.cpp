/*
 * Lets the player move skill points between clan skills and sends the resulting levels in one
 * request. A cell changes its own level and reports the step to the page, which books it in
 * _skillLevels and _skillPoint and then has all cells work out their buttons again. The level is
 * thus held twice, in the cell and in the page, and ChangeLevel keeps the two equal.
 */
#include "screens/social/clan/UIEditClanSkill.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "tables/content/Clan_Skill_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void ClanSkillCell::InitClanSkill(UIEditClanSkill& page, const std::string& skillGroup, int level) {
    _uIEditClanSkill = &page;
    _skillGroupId = skillGroup;
    _level = level;
    // The group needs at least one row, and its rows must rise by level: the first gives the lower
    // limit, the last the upper one.
    const auto& levels = Tables().Clan_Skill_Table().GetSkillDatas(skillGroup);
    _minLevel = levels.front()->clan_skill_level;
    _maxLevel = levels.back()->clan_skill_level;
    _titleTMP->SetText(ExtensionMethod::ToTableText(levels.front()->skill_name_text_id));
    if (const auto* item = Tables().Item_Table().TryGetData(levels.front()->clan_item_tid))
        ExtensionMethod::SetSprite(*_icon, item->icon_id);
    SetLevelUI();
    EnableChangeSkillPoint();
}

void ClanSkillCell::SetLevelUI() {
    const std::string bonus =
        ClanSkillBonusText(Tables().Clan_Skill_Table().GetSkillData(_skillGroupId, _level));
    _levelTMP->SetText("Lv." + ToText(_level));
    _buffTMP->SetText(bonus.empty() ? "-" : bonus);
}

void ClanSkillCell::EnableChangeSkillPoint() {
    // Rising takes a point to spend and a level below the highest; lowering takes no points. With
    // 0 points at level 3 of 1 to 10, up is dimmed and down is not.
    const bool canRise = _uIEditClanSkill && _uIEditClanSkill->SkillPoint() > 0 && _level < _maxLevel;
    ExtensionMethod::SetColor(*_pointTMP, canRise ? "#B9C5E6" : "#FF6B6B");
    _upButtonDimd->SetActive(!canRise);
    _downButtonDimd->SetActive(_level <= _minLevel);
}

void ClanSkillCell::ChangeLevel(int step) {
    _level += step;
    SetLevelUI();
    if (_uIEditClanSkill) _uIEditClanSkill->OnClickPointUP(step > 0, _skillGroupId);
}

void UIEditClanSkill::InitClanSkills(const std::shared_ptr<ClanData>& clan) {
    _data = clan;
    // Set before the cells, which read it through SkillPoint() while they are filled.
    _skillPoint = clan->SkillPoint;
    const auto groups = Tables().Clan_Skill_Table().GetSkillList();
    ShowCopies(_skillCells, *_skillObj, groups.size());
    for (std::size_t i = 0; i < groups.size(); ++i) {
        // A skill the clan has no entry for starts at level 1.
        const int level = clan->SkillInfos.Contains(groups[i]) ? clan->SkillInfos.Get(groups[i]) : 1;
        _skillLevels.Set(groups[i], level);
        _skillCells[i]->InitClanSkill(*this, groups[i], level);
    }
    SetSkillPointUI();
}

void UIEditClanSkill::OnClickPointUP(bool up, const std::string& skillGroup) {
    // A level costs one point, and lowering gives it back: with 5 points, going from level 2 to 3
    // leaves 4, and going back makes it 5 again.
    const int step = up ? 1 : -1;
    _skillLevels[skillGroup] += step;
    _skillPoint -= step;
    SetSkillPointUI();
}

void UIEditClanSkill::SetSkillPointUI() {
    _skillPointTMP->SetText(ExtensionMethod::ToTableArgs("str_clan_left_skill_point", {_skillPoint}));
    // The points are shared, so spending the last one must dim the up button in every cell.
    for (const auto& cell : _skillCells) cell->EnableChangeSkillPoint();
}

void UIEditClanSkill::SubmitEditClanSkill(const std::function<void()>& onSaved) {
    if (!_request.Ended()) return;
    // The joining settings go along as the clan has them, and the levels go as a whole map, not as
    // differences.
    const EditClanData settings{.ConditionType = _data->ConditionType,
                                .ConditionValue = _data->ConditionValue,
                                .JoinType = _data->JoinType,
                                .SkillInfos = _skillLevels};
    const auto show = [this, onSaved] {
        // Without a clan the page keeps its levels, but onSaved is still called.
        if (const auto& clan = Player().ClanInfo.MyClanData) {
            InitClanSkills(clan);
            if (auto* screen = UIManager::Instance()->GetUIInSight<UIClanInfo>()) screen->UpdateUI(clan);
        }
        Call(onSaved);
    };
    _request = Session().RequestClanSetSettings(_data->Id, settings, Guard(this, [show](JToken reply) {
                                                    Session().CheckIsEmptyResult(reply, show);
                                                }));
}
