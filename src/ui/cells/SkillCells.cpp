/*
 * Fills the small cells of the skill screens: details, icons, reinforcement stats, stat
 * descriptions and the slots for customising skill keys. The plain cells are handed their values
 * directly, while those with ShowRecord draw from a list record. The two key cells also pass
 * presses to their record's callback together with their index.
 */
#include "ui/cells/SkillCells.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/SkillHelpers.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/Skill_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void SkillDetailCell::UpdateData(const std::string& skillTid) {
    const auto skill = Player().GetSkillInfo(skillTid);
    // An unknown skill leaves the cell as it was.
    if (!skill) return;
    // Icon and name come from the skill's first entry, whereas the description is put together by
    // the SkillInfo.
    const Skill_TableData& first = *skill->GetSkillData(0);
    ExtensionMethod::SetSprite(*_skillImage, first.skill_icon);
    _skillNameTMP->SetText(ExtensionMethod::ToTableText(first.str));
    _skillDescTMP->SetText(skill->GetSkillDesc());
}

void SkillDetailCell::ReSizingTitle() { _skillNameTMP->Box().SetWidth(_maxWidth); }

void SkillIconCell::UpdateData(const std::string& spriteName) {
    ExtensionMethod::SetSprite(*_icon, spriteName);
}

void SkillReinforceStatCell::UpdateCellData(const std::string& name, float share) {
    // An empty name hides the whole cell, so unused stat lines can be passed as they are.
    SetActive(!name.empty());
    _skillStatName->SetText(name);
    // The share is a fraction: 0.25 is shown as "+25%".
    _upStatValue->SetText(Format("+{0}%", SaturatingCast<int>(share * 100)));
}

void StatDescCell::ShowRecord(StatDescCellData& data) {
    _statTmp->SetText(ExtensionMethod::ToTableText(data.StatTid));
    _descTMp->SetText(ExtensionMethod::ToTableText(data.DescTid));
}

void CustomeSkillKeyMainCell::ShowRecord(CustomeSkillKeyMainData& slot) {
    for (const auto& label : _tabs) label->SetText(ExtensionMethod::ToSkillTypeTableString(slot.Tid));
    // A slot whose id has no row in the skill table keeps its former icon, though its labels are
    // still set.
    if (const auto* skill = Tables().Skill_Table().TryGetData(slot.Tid))
        ExtensionMethod::SetSprite(*_icon, skill->skill_icon);
}

void CustomeSkillKeyMainCell::ViewSwitch(bool isOn) {
    _on->SetActive(isOn);
    _off->SetActive(!isOn);
}

void CustomeSkillKeyMainCell::OnPointDown() {
    // The state is read from the record at the moment of the press, so a change made after drawing
    // counts.
    if (const auto slot = Record()) Call(slot->OnClickCallback, DataIndex(), slot->State);
}

void CustomeSkillKeySubCell::ShowRecord(CustomeSkillKeySubData&) {
    // Numbers start at 1 and have two digits, so index 0 reads "01".
    for (const auto& label : _indexs) label->SetText(ToText(DataIndex() + 1, "D2"));
}

void CustomeSkillKeySubCell::ViewSwitch(bool isOn) {
    _on->SetActive(isOn);
    _off->SetActive(!isOn);
}

void CustomeSkillKeySubCell::PointDown() {
    // Reports the index and not the label: the key marked "03" passes 2.
    if (const auto key = Record()) Call(key->OnClickCallback, DataIndex());
}
