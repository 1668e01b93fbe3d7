/*
 * Shows one skill of a hero, either as a description or as a list of numbers, and sends the
 * request that raises its level. Show stores the hero, the skill and its category in fields that
 * the drawing and cost methods read, so it has to run before them. UpdateTabUI picks the view and
 * then calls UpdateUI, which fills the parts both views share and shows one of three layers:
 * material cost, end of growth, or the skill that a swap skill follows. A raise goes from
 * OnClickSubmit through CheckReinforceAble to the server, and ReinforceSuccess redraws from the
 * shared _skillInfo.
 */
#include "screens/character/skill/UISkillInfo.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "net/RestApiManager.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "screens/character/skill/UICustomeSkill.h"
#include "state/Shorthands.h"
#include "state/helpers/SkillHelpers.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Skill_Info_Table.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

using Consts::SKILL_CATEGORY;
using Consts::SKILL_TYPE;
using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

namespace {

// What the best blow of a step brings.
float EnergyOfBlow(const Skill_TableData& step) {
    // Hits are compared, not added up: a step with charge_dp 5 and hits of 2, 7 and 3 gives 12. A
    // step without hits gives its own 5.
    float most = 0;
    for (const auto* hit : step._hitData) most = std::max(most, hit->charge_dp);
    return static_cast<float>(step.charge_dp) + most;
}

// The levels that equipment adds in battle. Passives get none, a swap skill those of the skill that it
// follows.
int ExtraLevels(const SkillInfo& skill) { return skill.TotalSkillReinforce() - skill.Reinforce(); }

}  // namespace

void SkillDetailStatSlot::ActiveUI(const Skill_Info_TableData& line, const SkillInfo& skill) {
    SetActive(true);
    // Reinforce() counts raises from 0, so an active skill shown as Lv.3 passes 2 to the table,
    // with the extra levels as a separate argument.
    _typeText->SetText(ToTableText(line.str_skill_desc_value_01));
    _valueText->SetText(
        Tables().Skill_Info_Table().GetSkillInfoString(line, skill.Reinforce(), ExtraLevels(skill)));
}

void UISkillInfo::OnCreated() {
    for (const auto& button : _tabButton) button->InitButton([this](int index) { UpdateTabUI(index); });
}

void UISkillInfo::Show(const std::string& heroTid, const std::string& skillTid, SKILL_CATEGORY category) {
    SetActive(true);
    _characterTid = heroTid;
    _skillTid = skillTid;
    _skillType = category;
    // May be null; the methods that read it check it first or run only after such a check.
    _skillInfo = Player().GetSkillInfo(skillTid);
    // A scroll position left over from the previous skill would otherwise stay.
    _skillDescScrollRect->SetNormalisedPosition({0, 1});
    UpdateTabUI(TabIndex);
}

void UISkillInfo::Close() {
    SetActive(false);
    Call(CloseCallback);
}

void UISkillInfo::UpdateTabUI(int index) {
    // Keeps the tab that was asked for even if this skill can't show it. After a skill without
    // numbers, the next one that has them opens on the numbers again.
    TabIndex = index;
    const bool hasNumbers = HasNumbers(), showsNumbers = hasNumbers && index != 0;
    for (const auto& button : _tabButton) {
        // The buttons light up for the view really shown: index 1 on a skill without numbers
        // lights button 0, and the next line hides the others.
        button->SetOnOffImage(showsNumbers ? index : 0);
        button->SetActive(hasNumbers || button->Index == 0);
    }
    _skillDescLayer->SetActive(!showsNumbers);
    _skillDetailLayer->SetActive(showsNumbers);
    // The cost belongs to the description. ShowDescription turns it on again for the types that
    // have one.
    _costLayer->SetActive(false);
    showsNumbers ? UpdateSkillDetailStat() : ShowDescription();
    UpdateUI();
}

bool UISkillInfo::HasNumbers() const {
    const auto& lines = Tables().Skill_Info_Table().GetSkillInfoData(_skillTid);
    // The first line decides for the whole skill. Lines can exist just for the name and the
    // description, so a list that isn't empty proves nothing yet.
    return !lines.empty() && !lines.front()->str_skill_desc_value_01.empty();
}

void UISkillInfo::ShowDescription() {
    const auto& lines = Tables().Skill_Info_Table().GetSkillInfoData(_skillTid);
    if (!lines.empty()) _skillDescText->SetText(ToTableText(lines.front()->str_skill_detail_desc));
    const auto* skill = Tables().Skill_Table().TryGetData(_skillTid);
    // A skill missing from the table counts as passive. That hides the cost and keeps the branches
    // below, which dereference the row, from running.
    const SKILL_TYPE type = skill ? skill->skill_type : SKILL_TYPE::s_passive;
    const auto showCost = [&](const char* label, const std::string& value) {
        _costTypeText->SetText(ToTableText(label));
        _costValueText->SetText(value);
    };
    _costLayer->SetActive(type == SKILL_TYPE::s_special || type == SKILL_TYPE::s_active ||
                          type == SKILL_TYPE::s_normal);
    // The cooltime is stored in thousandths of a second: 12500 shows as 12.5.
    if (type == SKILL_TYPE::s_special)
        showCost("str_ui_skill_cooltime_01",
                 ToTableArgs("str_ui_skill_second", {static_cast<float>(skill->cooltime) * 0.001f}));
    if (type == SKILL_TYPE::s_active) showCost("str_ui_skill_mana_use_01", ToText(skill->cost_dp));
    // A normal skill shows the energy it brings, not a price.
    if (type == SKILL_TYPE::s_normal) showCost("str_ui_skill_mana_recovery_01", ToText(EnergyOfBlow(*skill)));
}

void UISkillInfo::UpdateSkillDetailStat() {
    const auto& lines = Tables().Skill_Info_Table().GetSkillInfoData(_skillTid);
    // ReinforceSuccess calls this whichever view is open, so a skill without numbers has to be
    // turned away here too.
    if (!HasNumbers() || !_skillInfo) return;
    // The loop indexes the slots by line and relies on this call to bring the list to at least
    // that length.
    ShowCopies(_skillDetailStatSlotList, *_skillDetailStatSlotPrefab, lines.size());
    for (std::size_t i = 0; i < lines.size(); ++i)
        _skillDetailStatSlotList[i]->ActiveUI(*lines[i], *_skillInfo);
}

void UISkillInfo::UpdateUI() {
    const auto* skill = Tables().Skill_Table().TryGetData(_skillTid);
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    if (!skill || !hero || !_skillInfo) return;
    const auto& lines = Tables().Skill_Info_Table().GetSkillInfoData(_skillTid);
    _skillNameText->SetText(ToTableText(lines.empty() ? skill->str : lines.front()->str_skill_name));
    ExtensionMethod::SetSprite(*_skillIcon, skill->skill_icon);
    _skillTypeText->SetText(ExtensionMethod::ToSkillTypeTableString(_skillTid));

    const bool isPassive = _skillType == SKILL_CATEGORY::Passive;
    const int extra = ExtraLevels(*_skillInfo);
    // With 2 raises and a total of 4 this reads Lv.3 and a coloured +2. Passives stay at 1
    // whatever their count says.
    _currentSkillLevel->SetText(Format(extra != 0 ? "Lv.{0}<color=#4affd7>+{1}</color>" : "Lv.{0}",
                                       isPassive ? 1 : _skillInfo->Reinforce() + 1, extra));

    const bool isSwap = _skillType == SKILL_CATEGORY::Swap;
    const bool canGrow = skill->skill_type == SKILL_TYPE::s_normal ||
                         skill->skill_type == SKILL_TYPE::s_active ||
                         skill->skill_type == SKILL_TYPE::s_special;
    // Types that can't be raised count as finished, so they get the same layer as a skill at its
    // highest level.
    const bool isAtEnd = !canGrow || _skillInfo->IsMaxLevel();
    _swapSkillLayer->SetActive(isSwap);
    _maxLevelLayer->SetActive(!isSwap && isAtEnd);
    _materialLayer->SetActive(!isSwap && !isAtEnd);
    if (isSwap) {
        if (const auto* followed = Tables().Skill_Table().TryGetData(hero->skill_swap_reinforce))
            _swapSkillMatText->SetText(
                ToTableArgs("str_ui_swap_skill_cant_reinforce_01", {ToTableText(followed->str)}));
    } else if (!isAtEnd) {
        UpdateMaterialUI();
    }
    SetShown(_customButtonObj, UICustomeSkill::HasChoice(_characterTid, _skillType));
    // Comes last, because the texts and layers set above change what the groups have to arrange.
    for (const auto& group : _layoutGroupList) group->UpdateLayoutGroup();
}

// Both the key for the cost tables and the number sent to the server: a skill with 2 raises gives
// 3. It dereferences _skillInfo, so callers make sure of that first.
int UISkillInfo::NextRaise() const { return _skillInfo->Reinforce() + 1; }

OrderedMap<std::string, int> UISkillInfo::Materials() const {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_characterTid);
    // An empty map stands for no possible raise, and callers stop on it.
    if (!hero || !_skillInfo) return {};
    return Tables().Skill_Reinforce_Cost_Table().GetMaterialData(hero->attribute, hero->class_type,
                                                                 _skillType, NextRaise());
}

int UISkillInfo::GoldCost() const {
    // Has no null check of its own. Callers ask for Materials first and go on only if it isn't
    // empty, which proves that _skillInfo is there.
    return Tables().Skill_Reinforce_Cost_Table().GetCostGold(_skillType, NextRaise());
}

void UISkillInfo::UpdateMaterialUI() {
    // The previous skill may have needed more cells than this one.
    SetShown(_needItemCells, false);
    const auto materials = Materials();
    if (materials.empty()) return;
    for (std::size_t i = 0; const auto& [tid, count] : materials) {
        const auto* item = Tables().Item_Table().TryGetData(tid);
        if (i == _needItemCells.size() || !item) break;
        _needItemCells[i]->SetActive(true);
        _needItemCells[i++]->UpdateData(tid, item->item_type, Consts::ItemCustomValueType::NeedAmount, count);
    }
    const int cost = GoldCost();
    _goldAmount->SetText(ToText(cost));
    // The colour speaks for the gold alone, while the dimming below also covers missing materials.
    const bool isShort = Player().GetCurrency("i_gold") < cost;
    ExtensionMethod::SetColor(*_goldAmount, isShort ? "#BE3D40" : "#FFFFFF");
    _reinforceDimmedImage->SetActive(!CheckReinforceAble(false));
}

// Materials are checked before gold, so a player short of both is told about the materials. With
// no materials listed it refuses without a message.
bool UISkillInfo::CheckReinforceAble(bool showAlert) const {
    const auto refuse = [&](const char* reason) {
        if (showAlert) Toast(reason);
        return false;
    };
    const auto materials = Materials();
    if (materials.empty()) return false;
    for (const auto& [tid, count] : materials)
        if (Player().GetAmount(tid) < count) return refuse("str_ui_chat_skill_itemplz");
    return Player().GetCurrency("i_gold") >= GoldCost() || refuse("str_ui_stage_failed_goldshortage");
}

void UISkillInfo::OnClickSubmit() {
    // A press while the last raise is still under way does nothing, so one level isn't asked for
    // twice.
    if (!_raise.Ended() || !CheckReinforceAble(true)) return;
    _raise = Session().CharacterSkillReinforce(_characterTid, ExtensionMethod::ToSkillTypeString(_skillTid),
                                               NextRaise(), _skillInfo,
                                               Guard(this, [this] { ReinforceSuccess(); }));
}

void UISkillInfo::ReinforceSuccess() {
    UIManager::Instance()->Show<UIReinforceResultUI>(
        {{UIOption::EnumType, ReinforceUIType::Skill}, {UIOption::Name, _skillTid}});
    // The skill isn't fetched again: the redraw relies on the _skillInfo handed to the request
    // carrying the new level by now. The cost of the following level is worked out here as well.
    UpdateUI();
    UpdateSkillDetailStat();
    Call(DataUpdateCallback);
}
