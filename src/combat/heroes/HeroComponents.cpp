/*
 * Registers the components of heroes and monsters with the engine, each together with the type
 * that it is built on. RegisterHeroComponents runs the groups in an order that puts bases first:
 * the shared unit mechanics, the heroes, the bases of their parts, the parts, and then the
 * monsters. Bases that no group here registers, such as AIUnit, AISkillUser, ProjectileBase and
 * HorizontalProjectile, have to be registered before that by the same rule. A new component
 * belongs in the group that comes after its base.
 */
#include "combat/CombatComponents.h"

#include "combat/heroes/bangno/BangnoUnit.h"
#include "combat/heroes/budle/BudleUnit.h"
#include "combat/heroes/canna/CannaUnit.h"
#include "combat/heroes/daduvor/DaduvorActiveA.h"
#include "combat/heroes/daduvor/DaduvorActiveBProjectile.h"
#include "combat/heroes/daduvor/DaduvorSpecialProjectiles.h"
#include "combat/heroes/daduvor/DaduvorUnit.h"
#include "combat/heroes/dedoze/DedozeActiveAProjectile.h"
#include "combat/heroes/dedoze/DedozeNormalProjectile.h"
#include "combat/heroes/dedoze/DedozeSpecialProjectile.h"
#include "combat/heroes/dedoze/DedozeUnit.h"
#include "combat/heroes/devorevo/DevorevoUnit.h"
#include "combat/heroes/dezidev/DezidevUnit.h"
#include "combat/heroes/divu/DivuUnit.h"
#include "combat/heroes/dizaz/DizazUnit.h"
#include "combat/heroes/diziver/DiziverUnit.h"
#include "combat/heroes/mechanics/BuffDashUnit.h"
#include "combat/heroes/mechanics/CameraSkill.h"
#include "combat/heroes/mechanics/GroggyUnit.h"
#include "combat/heroes/mechanics/PreChargeUnit.h"
#include "combat/heroes/mechanics/PressSkillUnit.h"
#include "combat/heroes/monsters/MonsterUnits.h"
#include "combat/heroes/monsters/SplitUnit.h"
#include "combat/heroes/nano/NanoActiveBProjectile.h"
#include "combat/heroes/nano/NanoUnit.h"
#include "combat/heroes/noa/NoaUnit.h"
#include "combat/heroes/radovero/RadoveroProjectiles.h"
#include "combat/heroes/radovero/RadoveroUnit.h"
#include "combat/heroes/raraze/RarazeSpecialProjectile.h"
#include "combat/heroes/raraze/RarazeUnit.h"
#include "combat/heroes/ravav/RavavUnit.h"
#include "combat/heroes/reruz/ReruzBulletProjectile.h"
#include "combat/heroes/reruz/ReruzUnit.h"
#include "combat/heroes/riza/RizaUnit.h"
#include "combat/heroes/rozozo/RozozoSpecialProjectile.h"
#include "combat/heroes/rozozo/RozozoUnit.h"
#include "combat/heroes/rudarezura/RudarezuraUnit.h"
#include "combat/heroes/ruzudazuv/RuzudazuvUnit.h"
#include "combat/heroes/seadragon/SeadragonUnit.h"
#include "combat/heroes/shion/ShionSpecialEffectController.h"
#include "combat/heroes/shion/ShionUnit.h"
#include "combat/heroes/sinsi/SinsiUnit.h"
#include "combat/heroes/summer_reruz/SummerReruzSpecialProjectile.h"
#include "combat/heroes/summer_reruz/SummerReruzUnit.h"
#include "combat/heroes/summer_rirovova/SummerRirovovaUnit.h"
#include "combat/heroes/summer_zaziz/SummerZazizUnit.h"
#include "combat/heroes/summer_zudur/SummerZudurActiveBObject.h"
#include "combat/heroes/summer_zudur/SummerZudurSkillAProjectile.h"
#include "combat/heroes/summer_zudur/SummerZudurSpecialProjectile.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"
#include "combat/heroes/vadodiv/VadodivUnit.h"
#include "combat/heroes/vedodudir/VedodudirContinueMoveProjectile.h"
#include "combat/heroes/vedodudir/VedodudirUnit.h"
#include "combat/heroes/verorov/VerorovAttackDroneUnit.h"
#include "combat/heroes/verorov/VerorovDefenceDroneUnit.h"
#include "combat/heroes/verorov/VerorovMissileProjectile.h"
#include "combat/heroes/verorov/VerorovUnit.h"
#include "combat/heroes/vidovi/VidoviUnit.h"
#include "combat/heroes/virezid/VirezidContinueProjectile.h"
#include "combat/heroes/virezid/VirezidUnit.h"
#include "combat/heroes/vodidere/VodidereNormalProjectile.h"
#include "combat/heroes/vodidere/VodidereUnit.h"
#include "combat/heroes/zazu/ZazuUnit.h"
#include "combat/heroes/zivuve/DaduvorGunbitProjectile.h"
#include "combat/heroes/zivuve/ZivuveUnit.h"
#include "combat/heroes/zoderura/ZoderuraUnit.h"
#include "combat/heroes/zorevadir/ZorevadirUnit.h"
#include "combat/heroes/zovur/ZovurSpecialProjectile.h"
#include "combat/heroes/zovur/ZovurUnit.h"
#include "combat/heroes/zuvizedu/ZuvizeduUnit.h"
#include "combat/heroes/zuvuze/ZuvuzeProjectile.h"
#include "combat/heroes/zuvuze/ZuvuzeUnit.h"
#include "combat/visuals/ParticleControls.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/object/Registration.h"
#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Renderer.h"

namespace {

// Each after the one that it is built on.
void RegisterMechanics() {
    // The root of the hero mechanics: the next five types reach it directly or through NoCastUnit,
    // so it can't move down.
    REGISTER_COMPONENT(HeroUnit, AIUnit);
    REGISTER_COMPONENT(NoCastUnit, HeroUnit);
    REGISTER_COMPONENT(PressSkillUnit, HeroUnit);
    // Built on NoCastUnit alone, not on PressSkillUnit, so what is changed in PressSkillUnit
    // doesn't reach its heroes. The odd spelling is the type's real name and has to stay the same
    // wherever it is used.
    REGISTER_COMPONENT(NoCastPresesSkillUnit, NoCastUnit);
    REGISTER_COMPONENT(PreChargeUnit, HeroUnit);
    REGISTER_COMPONENT(BuffDashUnit, HeroUnit);
    // Stands on AIUnit, outside the hero chain. RegisterMonsters builds two of its units on it,
    // which is why the mechanics have to run before the monsters, too.
    REGISTER_COMPONENT(GroggyUnit, AIUnit);
}

// The second name has to agree with the base in the class's own declaration: BangnoUnit derives
// from HeroUnit and BudleUnit from BuffDashUnit. Whoever gives a hero another base has to change
// both places. No hero here is built on another, so their order among themselves is free.
void RegisterHeroes() {
    REGISTER_COMPONENT(BangnoUnit, HeroUnit);
    REGISTER_COMPONENT(BudleUnit, BuffDashUnit);
    REGISTER_COMPONENT(CannaUnit, HeroUnit);
    // One of seven heroes directly on NoCastUnit; the others are Raraze, Riza, Ruzudazuv, Verorov,
    // Zivuve and Zuvuze. A change to that base touches them all, and Reruz and Vodidere as well,
    // through NoCastPresesSkillUnit.
    REGISTER_COMPONENT(DaduvorUnit, NoCastUnit);
    REGISTER_COMPONENT(DedozeUnit, HeroUnit);
    REGISTER_COMPONENT(DevorevoUnit, HeroUnit);
    REGISTER_COMPONENT(DezidevUnit, HeroUnit);
    REGISTER_COMPONENT(DivuUnit, HeroUnit);
    REGISTER_COMPONENT(DizazUnit, HeroUnit);
    REGISTER_COMPONENT(DiziverUnit, HeroUnit);
    REGISTER_COMPONENT(NanoUnit, HeroUnit);
    REGISTER_COMPONENT(NoaUnit, HeroUnit);
    REGISTER_COMPONENT(RadoveroUnit, HeroUnit);
    REGISTER_COMPONENT(RarazeUnit, NoCastUnit);
    REGISTER_COMPONENT(RavavUnit, HeroUnit);
    REGISTER_COMPONENT(ReruzUnit, NoCastPresesSkillUnit);
    REGISTER_COMPONENT(RizaUnit, NoCastUnit);
    REGISTER_COMPONENT(RozozoUnit, HeroUnit);
    REGISTER_COMPONENT(RudarezuraUnit, HeroUnit);
    REGISTER_COMPONENT(RuzudazuvUnit, NoCastUnit);
    REGISTER_COMPONENT(ShionUnit, HeroUnit);
    REGISTER_COMPONENT(SinsiUnit, HeroUnit);
    // Built on HeroUnit, not on ReruzUnit, so it shares neither that hero's code nor the
    // NoCastUnit part of its chain.
    REGISTER_COMPONENT(SummerReruzUnit, HeroUnit);
    // The only hero in this list on PreChargeUnit.
    REGISTER_COMPONENT(SummerRirovovaUnit, PreChargeUnit);
    REGISTER_COMPONENT(SummerZazizUnit, HeroUnit);
    REGISTER_COMPONENT(SummerZudurUnit, HeroUnit);
    REGISTER_COMPONENT(VadodivUnit, HeroUnit);
    REGISTER_COMPONENT(VedodudirUnit, HeroUnit);
    REGISTER_COMPONENT(VerorovUnit, NoCastUnit);
    REGISTER_COMPONENT(VidoviUnit, HeroUnit);
    REGISTER_COMPONENT(VirezidUnit, HeroUnit);
    REGISTER_COMPONENT(VodidereUnit, NoCastPresesSkillUnit);
    REGISTER_COMPONENT(ZazuUnit, HeroUnit);
    REGISTER_COMPONENT(ZivuveUnit, NoCastUnit);
    REGISTER_COMPONENT(ZoderuraUnit, HeroUnit);
    REGISTER_COMPONENT(ZorevadirUnit, HeroUnit);
    // The only hero directly on PressSkillUnit; Reruz and Vodidere don't pass through it.
    REGISTER_COMPONENT(ZovurUnit, PressSkillUnit);
    REGISTER_COMPONENT(ZuvizeduUnit, HeroUnit);
    REGISTER_COMPONENT(ZuvuzeUnit, NoCastUnit);
}

// Parts that other parts are built on.
void RegisterHeroPartBases() {
    // Carries both the big and the small special projectile of Daduvor, which the next group
    // registers.
    REGISTER_COMPONENT(DaduvorBeamProjectile, ProjectileBase);
    // The base of the projectiles for Radovero's actives A and C. His special projectile goes
    // straight to ProjectileBase and so takes nothing from here.
    REGISTER_COMPONENT(RadoveroDotProjectile, ProjectileBase);
    // The drones name AISkillUser as their base, not HeroUnit, so changes to the hero mechanics
    // don't reach them.
    REGISTER_COMPONENT(VerorovDroneUnit, AISkillUser);
    // Shared by two heroes: Daduvor's gunbit and its scaler are built on Zivuve's, so a change
    // made for Zivuve changes Daduvor's as well.
    REGISTER_COMPONENT(ZivuveGunbit, Component);
    REGISTER_COMPONENT(ZivuveGunbitScaler, Component);
    // Of Zuvuze's projectiles, only the normal one is built on this; the multi projectile goes
    // straight to ProjectileBase.
    REGISTER_COMPONENT(ZuvuzeProjectile, ProjectileBase);
}

// No part in this list serves as a base for another in it. Once one does, it has to move up to
// RegisterHeroPartBases.
void RegisterHeroParts() {
    // Its header is included with the mechanics, but it is a plain Component and needs none of
    // their units.
    REGISTER_COMPONENT(CameraSkill, Component);
    REGISTER_COMPONENT(CannaThreadObject, Component);
    // Shares its source file with CannaThreadObject but needs its own line, since registration
    // goes by type and not by file.
    REGISTER_COMPONENT(CannaUnitWeaponMovement, Component);
    REGISTER_COMPONENT(DaduvorActiveA, Component);
    REGISTER_COMPONENT(DaduvorActiveANormalPart, Component);
    REGISTER_COMPONENT(DaduvorActiveBProjectile, HorizontalProjectile);
    REGISTER_COMPONENT(DaduvorBigSpecialProjectile, DaduvorBeamProjectile);
    REGISTER_COMPONENT(DaduvorGunbit, ZivuveGunbit);
    // Its header lies in Zivuve's folder, though the name is Daduvor's.
    REGISTER_COMPONENT(DaduvorGunbitProjectile, HorizontalProjectile);
    REGISTER_COMPONENT(DaduvorGunbitScaler, ZivuveGunbitScaler);
    REGISTER_COMPONENT(DaduvorSmallSpecialProjectile, DaduvorBeamProjectile);
    // Dedoze's three projectiles have three different bases, so a change to one of these bases
    // doesn't carry over to the other two.
    REGISTER_COMPONENT(DedozeActiveAProjectile, ContinueMoveProjectile);
    REGISTER_COMPONENT(DedozeNormalProjectile, GuidedLerpProjectile);
    REGISTER_COMPONENT(DedozeSpecialProjectile, ProjectileTrigger);
    REGISTER_COMPONENT(NanoActiveBProjectile, ContinueMoveProjectile);
    REGISTER_COMPONENT(RadoveroActiveAProjectile, RadoveroDotProjectile);
    REGISTER_COMPONENT(RadoveroActiveCProjectile, RadoveroDotProjectile);
    REGISTER_COMPONENT(RadoveroSpecialProjectile, ProjectileBase);
    REGISTER_COMPONENT(RarazeRing, Component);
    REGISTER_COMPONENT(RarazeRingBounceParticle, Component);
    REGISTER_COMPONENT(RarazeSpecialProjectile, AreaHitProjectile);
    REGISTER_COMPONENT(ReruzBulletProjectile, HorizontalProjectile);
    REGISTER_COMPONENT(RozozoSpecialProjectile, ProjectileBase);
    REGISTER_COMPONENT(RuzudazuvActiveAObject, Component);
    REGISTER_COMPONENT(RuzudazuvActiveAUseCheck, Component);
    REGISTER_COMPONENT(RuzudazuvActiveBObject, Component);
    REGISTER_COMPONENT(ShionSpecialEffectController, Component);
    REGISTER_COMPONENT(ShionThreadObject, Component);
    REGISTER_COMPONENT(SummerReruzSharkEffect, Component);
    REGISTER_COMPONENT(SummerReruzSkillBLoopEffect, Component);
    REGISTER_COMPONENT(SummerReruzSpecialProjectile, ProjectileBase);
    REGISTER_COMPONENT(SummerReruzSplashEffect, Component);
    REGISTER_COMPONENT(SummerRirovovaBuffItem, Component);
    REGISTER_COMPONENT(SummerRirovovaBuffItemParticleColl, Component);
    REGISTER_COMPONENT(SummerZazizSpecialProjectile, ProjectileBase);
    // Summer Zudur's parts are split in the same way: this one is on HitScanProjectile, the next
    // on ProjectileTrigger, and the last two on ProjectileBase.
    REGISTER_COMPONENT(SummerZudurActiveBObject, HitScanProjectile);
    REGISTER_COMPONENT(SummerZudurProjectile, ProjectileTrigger);
    REGISTER_COMPONENT(SummerZudurSkillAProjectile, ProjectileBase);
    REGISTER_COMPONENT(SummerZudurSpecialProjectile, ProjectileBase);
    REGISTER_COMPONENT(VedodudirContinueMoveProjectile, ContinueMoveProjectile);
    // Both drones rely on VerorovDroneUnit from the group before.
    REGISTER_COMPONENT(VerorovAttackDroneUnit, VerorovDroneUnit);
    REGISTER_COMPONENT(VerorovDefenceDroneUnit, VerorovDroneUnit);
    REGISTER_COMPONENT(VerorovMissileProjectile, ProjectileBase);
    // ContinueProjectile, which Zovur's special uses too, is a different base from the
    // ContinueMoveProjectile of Vedodudir, Nano and Dedoze. The names are easy to mix up.
    REGISTER_COMPONENT(VirezidContinueProjectile, ContinueProjectile);
    REGISTER_COMPONENT(VodidereBubble, Component);
    REGISTER_COMPONENT(VodidereLinker, Component);
    REGISTER_COMPONENT(VodidereNormalProjectile, HitScanProjectile);
    REGISTER_COMPONENT(ZovurSpecialProjectile, ContinueProjectile);
    REGISTER_COMPONENT(ZuvuzeMultiProjectile, ProjectileBase);
    REGISTER_COMPONENT(ZuvuzeNormalLink, Component);
    REGISTER_COMPONENT(ZuvuzeNormalProjectile, ZuvuzeProjectile);
}

// Monsters stand on AIUnit or, for two of them, on GroggyUnit. None goes through HeroUnit, so what
// a hero mechanic adds there doesn't apply to them.
void RegisterMonsters() {
    REGISTER_COMPONENT(AiUnitTemp, AIUnit);
    REGISTER_COMPONENT(BuldakFUnit, AIUnit);
    REGISTER_COMPONENT(BuldakMUnit, AIUnit);
    REGISTER_COMPONENT(DamagedPassiveUnit, AIUnit);
    REGISTER_COMPONENT(FaceChangeUnit, AIUnit);
    REGISTER_COMPONENT(HitUnit, AIUnit);
    REGISTER_COMPONENT(JangseunggwiUnit, GroggyUnit);
    REGISTER_COMPONENT(KkaebibulUnit, AIUnit);
    REGISTER_COMPONENT(NoAvataUnit, AIUnit);
    // Has a folder of its own beside the heroes, but is registered as a monster because of its
    // base.
    REGISTER_COMPONENT(SeadragonUnit, GroggyUnit);
    REGISTER_COMPONENT(SplitUnit, AIUnit);
}

}  // namespace

void RegisterHeroComponents() {
    // First, because both the heroes and the monsters name these types as bases.
    RegisterMechanics();
    RegisterHeroes();
    // Has to stay ahead of RegisterHeroParts, which builds on all six of its types.
    RegisterHeroPartBases();
    RegisterHeroParts();
    RegisterMonsters();
}
