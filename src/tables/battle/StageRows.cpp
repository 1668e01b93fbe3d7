/*
 * Derives a stage's boss hit points, story flag and option key from its columns.
 */
#include "tables/battle/StageRows.h"

#include "tables/TableManager.h"
#include "tables/heroes/Character_Monster_Table.h"

int Stage_TableData::GetBossMaxHp() const {
    const auto* boss = TableManager::Instance()->Character_Monster_Table()[boss_info];
    if (!boss) return 0;
    float hp = boss->hp;
    // Level 1 has no growth yet: 1000 hp with 100 growth is 1400 at level 5, and 2100 with s_hp
    // 1.5. At level 0 s_hp is not applied either.
    if (apply_level >= 1) {
        hp += boss->hp_growth * static_cast<float>(apply_level - 1);
        if (s_hp > 0) hp *= s_hp;
    }
    return SaturatingCast(hp);
}

bool Stage_TableData::IsStroy() const {
    return !stage_team_apply.empty() && level_difficulty == Consts::LEVEL_DIFFICULTY::normal;
}

std::string Stage_TableData::ToOptionTid(Consts::LEVEL_DIFFICULTY difficulty) const {
    return difficulty == Consts::LEVEL_DIFFICULTY::normal ? stage_scene_opt : std::string();
}
