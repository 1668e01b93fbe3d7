/*
 * Fills the panel that describes a clan, on two pages of which one is visible at a time. InitData
 * sets up the tabs once per opening and then calls UpdateUI, which can be repeated alone whenever
 * the clan changes. UpdateUI stores the clan first because the helpers for experience, members and
 * skills read it from _clanData.
 */
#include "screens/social/clan/UIClanInfoObject.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanHelpers.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "tables/PlainTables.h"
#include "tables/content/Clan_Skill_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;
using ExtensionMethod::ToTableText;

void ClanSkillInfoCell::InitData(const std::string& skillGroupId, const ClanData& clan) {
    const auto& skills = Tables().Clan_Skill_Table();
    // A skill group that the clan has no entry for is shown at level 1.
    const int level = clan.SkillInfos.Contains(skillGroupId) ? clan.SkillInfos.Get(skillGroupId) : 1;
    const auto& row = skills.GetSkillData(skillGroupId, level);
    const std::string bonus = ClanSkillBonusText(row);
    if (const auto* item = Tables().Item_Table().TryGetData(skills.GetSkillIcon(skillGroupId)))
        ExtensionMethod::SetSprite(*_skillInfoIMG, item->icon_id);
    _skillLevelTMP->SetText("Lv." + ToText(level));
    _skillInfoTMP->SetText(ToTableText(row.skill_name_text_id) + (bonus.empty() ? "" : "  " + bonus));
}

void UIClanInfoObject::InitData(const std::shared_ptr<ClanData>& clan) {
    _cheatInputObj->SetActive(Player().UseCheat);
    _selectButtons->SetUITabMenu([this](int index) { OnClickSelectInfo(index); });
    _selectButtons->ReturnTab(0);
    // Sets the pages directly, so that the first one is visible whether or not ReturnTab calls the
    // handler.
    OnClickSelectInfo(0);
    UpdateUI(clan);
}

void UIClanInfoObject::OnClickSelectInfo(int index) {
    _selectInfoObj->SetActive(index == 0);
    // There are only two pages, so any index but 0 means the notice.
    _selectNoticeObj->SetActive(index != 0);
}

void UIClanInfoObject::UpdateUI(const std::shared_ptr<ClanData>& clan) {
    _clanData = clan;
    ShowContributionCaps();
    SetClanExp(clan->Exp);
    ShowClanEmblem(*_icon, clan->Icon);
    _nameTMP->SetText(clan->Name.empty() ? ToTableText("str_clan_name_none") : clan->Name);
    SetClanMember(static_cast<int>(clan->Members.size()));
    _joinTypeTMP->SetText(ToTableText(GameInfoManager::GetClanApproveString(clan->JoinType)));
    _noticeTMP->SetText(clan->Notice.empty() ? ToTableText("str_clan_notice_none") : clan->Notice);
    ShowSkills();
}

// They matter to members only.
void UIClanInfoObject::ShowContributionCaps() {
    // One table row holds both limits: the first number is for the day, the second for the week.
    const auto& most = Define("qn_clan_contribution_max_point");
    _levelInfoButton->SetActive(UIManager::Instance()->GetUIInSight<UIClanInfo>());
    // Folded away again at each update, even if the player had opened it. OnClickLevelInfo turns
    // it over.
    _levelInfoObj->SetActive(false);
    _dailyPointInfoTMP->SetText(ToTableArgs("str_clan_daily_contribution_01", {most.opt_01_int}));
    _weeklyPointInfoTMP->SetText(ToTableArgs("str_clan_weekly_contribution_01", {most.opt_02_int}));
}

void UIClanInfoObject::OnClickLevelInfo() { _levelInfoObj->SetActive(!_levelInfoObj->ActiveSelf()); }

void UIClanInfoObject::SetClanMember(int count) {
    // Without a clan the maximum reads 0.
    _memberTMP->SetText(
        ToTableArgs("str_ui_collection_monster_cost", {count, _clanData ? _clanData->MaxMemberCount : 0}));
}

void UIClanInfoObject::SetClanExp(int exp) {
    if (!_clanData) return;
    const bool isMax = GameInfoManager::IsMaxClanExp(_clanData->Level, exp);
    _expObj->SetActive(!isMax);
    _maxObj->SetActive(isMax);
    // At the top the level comes from GetMaxClanLevel and not from the clan.
    _levelTMP->SetText(
        ExtensionMethod::ToLevelText(isMax ? GameInfoManager::GetMaxClanLevel() : _clanData->Level));
    // Rows are keyed by level, so level 3 looks up "level_3". A level without a row gives a goal
    // of 0.
    const auto* level = Tables().Clan_Level_Table().TryGetData("level_" + ToText(_clanData->Level));
    const int goal = level ? level->clan_level_exp : 0;
    _expTMP->SetText(fmt::format("{}/{}", exp, goal));
    // Keeps the slider's range from being empty. With 120 points and a goal of 500 the text is
    // "120/500" and the bar runs to 500; with a goal of 0 the text is "120/0" and the bar runs to
    // 1.
    _expSlider->SetMax(static_cast<float>(std::max(goal, 1)));
    _expSlider->SetValue(static_cast<float>(exp));
}

void UIClanInfoObject::ShowSkills() {
    const auto groups = Tables().Clan_Skill_Table().GetSkillList();
    // Has to come before the loop, which expects a cell in _skillCells for each group.
    ShowCopies(_skillCells, *_skillObj, groups.size());
    for (std::size_t i = 0; i < groups.size(); ++i) _skillCells[i]->InitData(groups[i], *_clanData);
}

void UIClanInfoObject::OnClickCheatClanExp() {
    // Text that is no number counts as 0, and for 0 or less nothing is sent.
    const int exp = Parse<int>(_inputField->GetText()).value_or(0);
    if (exp <= 0 || !_clanData) return;
    Session().RequestClanAddExp(_clanData->Id, exp, Guard(this, [this](JToken) {
                                    // Draws from the player's state and not from the reply, and
                                    // leaves the panel alone if he has no clan there.
                                    if (const auto& clan = Player().ClanInfo.MyClanData) UpdateUI(clan);
                                }));
}
