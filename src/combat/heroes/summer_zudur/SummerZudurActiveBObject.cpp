/*
 * Sets off one eruption at the object itself and, from breakthrough six, one more at each listed
 * place in turn, each waiting before it strikes and asks the hero for a ring of bubbles.
 */
#include "combat/heroes/summer_zudur/SummerZudurActiveBObject.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"

void SummerZudurActiveBObject::ShootEvent() {
    if (const HitRow geyser = RowAt(1); geyser.row) _skillHitTableData = geyser.row;
    Show(_awakenParticle, false);
    StartRoutine(BubbleSpawnCo());
    HitScanProjectile::ShootEvent();
}

Routine SummerZudurActiveBObject::BubbleSpawnCo() {
    StartRoutine(Erupt(&GetObject()));
    if (_shooter->Breakthrough < 6) co_return;
    // The eruptions overlap: with a spawn time of 0.7, the first place wells up at 0.3 s and
    // strikes at 1.0 s, while the second has already begun at 0.6 s.
    for (Object* place : _awakenParticle) {
        co_await UnitSeconds(0.3f);
        Show(place, true);
        StartRoutine(Erupt(place));
    }
}

Routine SummerZudurActiveBObject::Erupt(Ref<Object> place) {
    co_await UnitSeconds(_bubbleSpawnTime);
    Strike(RowAt(1), {place->GetTransform().Position(), place->GetTransform().Rotation()});
    if (auto* hero = dynamic_cast<SummerZudurUnit*>(_shooter.Get()))
        hero->ShootBubble(
            {.skill = _skillData, .hitIndex = 2, .count = 12, .during = 0.2f, .angle = 360, .moveSpeed = 3},
            *place);
    HeroEffects::PlaySound("sfx_CH_zudur_02_s_skill_b_02");
}
