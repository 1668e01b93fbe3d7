#include "combat/heroes/kit/SkillForms.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"

void SkillForms::Select(AIModule& hero, bool takesOther) const {
    const bool isNormal = hero.IsNormalSkill(usual);
    const CharacterState wanted = takesOther ? other : usual;
    if ((isNormal ? hero.SelectNormalSkill() : hero.SelectSkillState(usual)) == wanted) return;
    isNormal ? hero.NextNormalSelect() : hero.NextSkillState(usual);

    const CombatControllerBase* battle = GameManager::CurrentBattle();
    SkillButtonController* buttons = battle ? battle->SkillButtonController() : nullptr;
    if (!buttons || battle->SelectModule() != &hero) return;
    for (const CharacterState slot : {usual, other})
        buttons->SetActiveSkill(slot, slot == wanted && !battle->IsIgnoreSkill(slot));
}
