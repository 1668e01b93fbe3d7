/*
 * Fills the tables with two heroes, their skills and the steps for raising them, and lets a test
 * send records to the player as the server would. The constructor gives the tables first and
 * builds the player's skills last, since the skills come from those rows. A test then changes a
 * hero through Send and reads the stats from the hero it returns, while the skill levels are read
 * from the player through SkillOfAri.
 */
#pragma once

#include "state/RecordTest.h"
#include "state/heroes/CharacterInfo.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"

// Two red guardians with round stats: Ari, who has five skills, one for the swap and one in another form, and
// Bo.
class HeroTest : public RecordTest {
protected:
    static constexpr const char* Ari = "CH_ari_01";
    static constexpr const char* Bo = "CH_bo_01";

    HeroTest() {
        Character_PC_TableData ari = RowOfHero(Ari);
        std::vector<Skill_TableData> skills;
        // Returns a copy of the tid, because the vector may move its rows when the next skill is
        // added.
        const auto skill = [&](const char* name, Consts::SKILL_TYPE type = Consts::SKILL_TYPE::s_active) {
            return skills
                .emplace_back(
                    Skill_TableData{.tid = std::string(Ari) + name, .skill_type = type, .cooltime = 10})
                .tid;
        };
        ari.skill_passive = skill("_passive", Consts::SKILL_TYPE::s_passive);
        ari.skill_01 = skill("_normal");
        // The swap takes its level from the skill named in skill_swap_reinforce: with _activeA at
        // 4, _swap is at 4 too.
        ari.skill_02 = ari.skill_swap_reinforce = skill("_activeA");
        ari.skill_03 = skill("_activeB");
        ari.skill_special = skill("_special");
        ari.skill_06 = skill("_swap");
        ari.skill_07 = skill("_otherActiveA");
        Character_PC_TableData bo = RowOfHero(Bo);
        // Bo's swap names itself, so whoever follows the link has to stop there.
        bo.skill_06 = bo.skill_swap_reinforce =
            skills.emplace_back(Skill_TableData{.tid = "CH_bo_01_swap"}).tid;
        tables.Give<Character_PC_Table>({ari, bo});
        tables.Give<Skill_Table>(skills);
        // The factor comes before the addend: at step 2 a cooltime of 10 becomes 10 * 0.9 - 1 = 8.
        tables.Give<Skill_Reinforce_Table>({{.tid = "1",
                                             .group_id = "base",
                                             .skill_reinforce_step = 1,
                                             .cooltime_multiply = 1,
                                             .multiplier_multiply = 1},
                                            {.tid = "2",
                                             .group_id = "base",
                                             .skill_reinforce_step = 2,
                                             .cooltime_multiply = 0.9f,
                                             .cooltime_add = -1,
                                             .multiplier_multiply = 1.5f}});
        tables.Give<Character_Breakthrough_Table>(
            {{.tid = "b0", .stat_multiply = 1},
             {.tid = "b1", .piece_cost = 10, .stone_cost = 20, .stat_multiply = 1.5f}});
        player.SetupSkillInfo();
    }

    static Character_PC_TableData RowOfHero(const std::string& tid) {
        Character_PC_TableData row;
        row.tid = tid;
        row.str_item_piece_tid = "piece";
        row.class_type = Consts::CLASS_TYPE::guardian;
        row.character_style = Consts::ATTRIBUTE::red;
        row.tier_grade = 2;
        row.hp = 1000;
        row.attack = 100;
        // Added for each level above the first, so level 3 has an attack of 100 + 2 * 10 = 120.
        row.attack_growth = 10;
        row.defence = 50;
        row.hit_recovery = 1;
        return row;
    }

    // The server sends a record of a hero.
    SarnInfo& Send(const std::string& tid, const std::string& record, const std::string& argument = {}) {
        player.CharacterInfo.UpdateCharacter(Members("{\"" + tid + "\": " + record + "}"), argument);
        // The result is dereferenced unchecked, so the tid needs a row in Character_PC_Table.
        // Later records change the same hero, and a test may keep the reference.
        return *player.CharacterInfo.GetSarn(tid);
    }
    std::shared_ptr<SkillInfo> SkillOfAri(const std::string& name, SkillContentType type = {}) const {
        return player.GetSkillInfo(Ari + name, type);
    }
};
