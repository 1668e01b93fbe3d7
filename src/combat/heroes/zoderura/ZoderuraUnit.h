#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Zoderura, the hero and the monster of that name. Both charge behind a box that strikes each enemy once: the
// hero with Skill3, the monster with the second step of Skill4. Awakened, a kill of that box ends the
// cooldown. The hero's special brings three waves down where it began, whatever he does meanwhile. The
// monster's Skill3 takes it to the played hero.
class ZoderuraUnit final : public HeroUnit {
public:
    // Whatever the name: perfect defence goes on, and off with the next event or the end of the skill.
    void CustomUnitEvent(const std::string& arg) override;

    OPTIONAL_FIELDS(ZoderuraUnit, _audioNames)

private:
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;

    bool IsHero() const { return CharType() == Consts::CHAR_TYPE::pc; }
    bool IsPlayingStep(const SkillData& skill, int step) const;
    Routine CustomActiveC(std::shared_ptr<SkillData> skill);
    Routine VerticalMoveAttack(std::shared_ptr<SkillData> skill, int step);
    void SweepBox(SkillData& skill, int step, glm::quat rotation);

    static Routine CustomPcSpecial(Ref<ZoderuraUnit> hero);
    void BringWaveDown(int wave, glm::vec3 spot);

    Routine GadonSkillB();
    // So far before a unit, along this one's facing.
    glm::vec3 GetBackPos(const AIModule& unit, float distance) const;

    std::vector<std::string> _audioNames{"sfx_MN_zoderura_s_special_02_01", "sfx_MN_zoderura_s_special_02_02",
                                         "sfx_MN_zoderura_s_special_02_03"};
    bool _isCustomOn = false;
    RoutineSlot _coroutine, _moveAttack, _teleport;
    UnitSet _struck;  // by the box of this charge
};
