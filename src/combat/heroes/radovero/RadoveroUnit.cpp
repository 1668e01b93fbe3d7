#include "combat/heroes/radovero/RadoveroUnit.h"

#include "combat/skills/SkillChangeBuffs.h"
#include "tables/heroes/CharacterRows.h"

namespace {

int MostOfOneAttribute(const std::vector<AIModule*>& heroes) {
    OrderedMap<Consts::ATTRIBUTE, int> counts;
    int most = 0;
    for (const AIModule* hero : heroes)
        if (const auto* row = hero->CharacterTableData();
            row && row->character_style != Consts::ATTRIBUTE::none)
            most = std::max(most, ++counts[row->character_style]);
    return most;
}

}  // namespace

void RadoveroUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    _discountCooltimeValue = ArgsOf(CharacterState::Skill1).Breakthrough(0, _discountCooltimeValue);
    // His special reads its times with each shot; what is wrong with them is reported now.
    ArgsOf(CharacterState::Skill4, 0, 1).CustomTime(1, 1);
    _owesAwakenBuff = IsAwaken();
    StartRoutine(AwakenInitCo());
}

// The rest of the team is there by the end of the frame.
Routine RadoveroUnit::AwakenInitCo() {
    co_await EndOfFrame();
    Awaken6PassiveActive();
}

// Hiding him ends that wait.
void RadoveroUnit::OnDisabled() {
    HeroUnit::OnDisabled();
    if (!IsPvp()) Awaken6PassiveActive();
}

void RadoveroUnit::ActiveEvent(bool active) {
    HeroUnit::ActiveEvent(active);
    if (active && IsPvp()) Awaken6PassiveActive();
}

void RadoveroUnit::Awaken6PassiveActive() {
    if (!std::exchange(_owesAwakenBuff, false)) return;
    const Buff_TableData* buff = BuffRow("buff_radovero_max_awaken_damage_up_01");
    const int stacks = MostOfOneAttribute(GetMyTeamList(false));
    for (AIModule* member : GetMyTeamList(true))
        for (int i = 0; i < stacks; ++i) member->This().AddBuff({.row = buff, .source = this});
}

void RadoveroUnit::ToggleSkillSetting() { SetSkillSetChanged(*this, IsYangState()); }

void RadoveroUnit::HitCheck(const HitReport& report) {
    HeroUnit::HitCheck(report);
    if (Breakthrough < 1 || report.count < 1 || !IsNormalSkill(report.skill->Slot)) return;
    if (SkillData* special = GetSkillData(CharacterState::Skill4))
        special->CoolTimeFixValueDiscound(_discountCooltimeValue);
}

// His choice doesn't start the wait for the next one over.
void RadoveroUnit::SkillRandomSelect() { SetCurrentActiveSkill(ChooseSkill()); }

bool RadoveroUnit::MayDraw(CharacterState slot, bool attacksToo) const {
    return slot != CharacterState::Skill4 || !attacksToo || IsPvp();
}
