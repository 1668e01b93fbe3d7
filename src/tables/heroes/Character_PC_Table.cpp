/*
 * Fits the hero rows for use once they are loaded and builds the skill, hashtag and tier lists
 * that the getters read. The flag flip and the tier lists depend on one pass per load: a repeat
 * would undo the first and double the second.
 */
#include "tables/heroes/Character_PC_Table.h"

std::string Character_PC_Table::GetPickRandomMonster(int tierGrade) const {
    const auto& tids = GroupOf(_monsterTierData, tierGrade);
    return ItemAt(tids, Random::Range(0, static_cast<int>(tids.size())));
}

int Character_PC_Table::GetCombatPower(std::string_view tid) const {
    const auto* hero = TryGetData(tid);
    // With hp 1000, attack 200 and defence 100 this is 1300 * 1.5 = 1950.
    return hero ? SaturatingCast((hero->hp + hero->attack + hero->defence) * 1.5f) : 0;
}

int Character_PC_Table::GetIndex(std::string_view tid) const {
    const int position = PositionOf(tid);
    // Sorts an unknown hero behind the known ones while the sheet has at most 999 rows.
    return position < 0 ? 999 : position;
}

void Character_PC_Table::UpdateData() {
    for (auto& hero : Rows()) {
        hero.Change_Sounds = SkillAudioSingle(hero.change_sound);
        hero.UpdateATTRIBUTE();
        hero.superarmor_display = !hero.superarmor_display;

        std::vector<std::string> skills;
        // Empty slots are skipped, so a position in the list is not a slot number: without
        // skill_02, skill_03 stands at position 2.
        for (const auto* skill : {&hero.skill_passive, &hero.skill_01, &hero.skill_02, &hero.skill_03,
                                  &hero.skill_04, &hero.skill_dash})
            if (!skill->empty()) skills.push_back(*skill);
        _skillTidData.Add(hero.tid, std::move(skills));
        _hashtagIdDict.Add(hero.tid, {});

        // Tier 0 counts as a tier; a negative grade keeps the hero out of the random pick.
        if (hero.char_type == Consts::CHAR_TYPE::npc && hero.tier_grade >= 0)
            _monsterTierData[hero.tier_grade].push_back(hero.tid);
    }
}
