/*
 * Gives a unit the extra skill of its infinity pack and fires it by chance when its other skills
 * hit. Setting up looks up the row for the pack's type and level, adds the skill as Skill100,
 * tunes it through PackSkill and keeps the number of shots. That number is also the switch: at
 * zero nothing fires.
 */
#include "combat/units/AIUnit.h"
#include "combat/skills/SkillData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "state/GameInfoManager.h"
#include "state/items/EquipInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/StageRows.h"
#include "tables/items/InfinityPack_Option_Table.h"

#include <array>

namespace {

using PackType = Consts::INFINITY_PACK_TYPE;

// By the kind of pack; those behind them bring no skill.
constexpr std::array PackSkills{"CH_chain_01_skill_normal_01", "CH_bombing_01_skill_normal_01",
                                "CH_chase_01_skill_normal_01", "CH_void_01_skill_normal_01"};

// The skill of one pack, made as strong as its level says. Every ten levels add something to it.
struct PackSkill {
    PackType type;
    int reinforce;
    float awakenMul;
    AIModule& unit;
    SkillData& skill;

    const InfinityPack_Option_TableData* Row(int level) const {
        return TableManager::Instance()->InfinityPack_Option_Table().GetTableData(NameOf(type), level);
    }
    // Level 27 gives tier 2, and everything from 30 upwards gives tier 3.
    int Tier() const { return std::min(reinforce / 10, 3); }
    // Empty when the level has no row or the row has too few values, so each caller chooses what
    // happens then.
    std::optional<float> Enhance(int level, std::size_t index) const {
        const auto* row = Row(level);
        return row && index < row->enhance_value.size() ? std::optional(row->enhance_value[index])
                                                        : std::nullopt;
    }
    int Multiplier(float factor) const {
        // The row is used without a test, so it must exist for this level; InfinityPackInfoInit
        // makes sure of that before it builds a PackSkill.
        return SaturatingCast(awakenMul * static_cast<float>(Row(reinforce)->multiply) * factor);
    }
    void EnhanceHit(int hit, int level) const {
        // Without a value in the table the hit keeps the multiplier it had.
        if (const auto factor = Enhance(level, 0)) skill.OverrideMultiplier(0, hit, Multiplier(*factor));
    }
    SkillData::SkillCustomData& Customise(int hit, SkillData::SkillCustomType how) const {
        skill.CustomSelectType = SkillData::SkillCustomSelectType::Hit;
        SkillData::SkillCustomData& data = skill.InitCustomData(0, hit);
        data.CustomType = how;
        return data;
    }

    // Each says how many shots the skill fires at a time.
    int SetUpChain() const {
        // Four at first and eight from level 10 on; the second shot comes at level 20 and the
        // changed hit at level 30.
        unit.InfinityCustomInt1 = Tier() >= 1 ? 8 : 4;
        unit.InfinityCustomBool1 = Tier() >= 3;
        if (Tier() >= 3) {
            Customise(1, SkillData::SkillCustomType::Override);
            EnhanceHit(1, 30);
        }
        return Tier() >= 2 ? 2 : 1;
    }
    int SetUpBombing() const {
        // From tier 2 on the values come from the row of the full ten, below that from the level
        // itself: 27 reads row 20, 14 reads row 14.
        const int level = Tier() >= 2 ? Tier() * 10 : reinforce;
        unit.InfinityCustomInt1 = Tier();
        unit.InfinityCustomInt2 = SaturatingCast(Enhance(level, 1).value_or(0));
        if (Tier() >= 2) EnhanceHit(Tier(), level);
        return 1;
    }
    int SetUpChase() const {
        unit.InfinityCustomBool1 = Tier() >= 2;
        // Tier 3 reads row 20 too, and a missing value leaves the strength as it was. The shots go
        // from one to two at level 10 and to four at level 30.
        if (Tier() >= 2) skill.OverrideMultiplier(Multiplier(Enhance(20, 0).value_or(1)));
        return Tier() >= 3 ? 4 : Tier() >= 1 ? 2 : 1;
    }
    int SetUpVoid() const {
        unit.InfinityCustomInt1 = std::min(Tier(), 2);
        unit.InfinityCustomBool1 = Tier() >= 3;
        // The first and the third hit are charged from level 10 on, while the second gets its own
        // multiplier only at level 30.
        if (Tier() >= 1)
            for (const int hit : {0, 2}) Customise(hit, SkillData::SkillCustomType::Charge).Scale = 1.5f;
        if (Tier() >= 3) EnhanceHit(1, 30);
        return 1;
    }
    int SetUp() const {
        // Must keep the order and length of PackSkills, since the type picks from both and only
        // the length of that list is checked.
        constexpr std::array byType{&PackSkill::SetUpChain, &PackSkill::SetUpBombing, &PackSkill::SetUpChase,
                                    &PackSkill::SetUpVoid};
        // The whole skill is set first, because the set-up of the type may then override single
        // hits.
        skill.OverrideMultiplier(Multiplier(1));
        return (this->*byType[ToInt(type)])();
    }
};

bool IsOnEndlessRoad() {
    const Stage_TableData* stage =
        GameInfoManager::IsInstance() ? GameInfoManager::Instance()->GetCurrentStageData() : nullptr;
    return stage && stage->contents_type_id == Consts::CONTENTS_TYPE_ID::infinity;
}

}  // namespace

void AIUnit::InfinityPackInit(const EquipInfo* equipInfo) {
    // Cleared first, so that a unit whose new equipment has no pack stops firing the extra skill.
    _infinityShootCount = 0;
    if (const auto* pack = equipInfo ? equipInfo->InfinityPackData : nullptr)
        InfinityPackInfoInit(pack->infinity_pack_type, pack->multiply, equipInfo->Reinforce);
}

void AIUnit::AddInfinityPack(Consts::INFINITY_PACK_TYPE type, int reinforce) {
    InfinityPackInfoInit(type, 1, reinforce);
}

void AIUnit::InfinityPackInfoInit(Consts::INFINITY_PACK_TYPE type, float awakenMul, int reinforce) {
    const auto* row =
        TableManager::Instance()->InfinityPack_Option_Table().GetTableData(NameOf(type), reinforce);
    // A level without a row or a type without a skill leaves the unit as it is, with nothing
    // added.
    if (!row || ToInt(type) >= std::ssize(PackSkills)) return;
    SkillAdd(CharacterState::Skill100, PackSkills[ToInt(type)], 0, 0, Consts::SKILL_ARG::none);
    SkillData* skill = GetSkillData(CharacterState::Skill100);
    if (!skill) return;
    SoundInit(*skill);
    skill->MaxCoolTime = row->cooltime;
    _infinityExtraPercent = row->probability;
    // On the endless road the pack is five times as strong: an awakening of 1.5 and a table value
    // of 200 give 1,500 instead of 300.
    _infinityShootCount =
        PackSkill{type, reinforce, awakenMul * (IsOnEndlessRoad() ? 5 : 1), *this, *skill}.SetUp();
}

void AIUnit::ActiveInfinityExtraSkill() {
    SkillData* skill = _infinityShootCount > 0 ? GetSkillData(CharacterState::Skill100) : nullptr;
    // The cooldown starts only after a lucky draw, so a failed one can be tried again at the next
    // hit.
    if (!skill || skill->IsCoolTime() || Random::Value() > _infinityExtraPercent) return;
    skill->CoolTimeOnly();
    // All shots go off within this one call and share one cooldown.
    for (int shot = 0; shot < _infinityShootCount; ++shot)
        AnimationAttackActiveEvent(*skill, 0, 0, {.eventIndex = 0});
}

Routine AIUnit::Test123() {
    while (true) {
        ActiveInfinityExtraSkill();
        co_await Seconds(1);
    }
}
