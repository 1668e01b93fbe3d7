/*
 * Small variations on how monsters take hits, change their look and die. Each class overrides a
 * few events of its base unit and mostly calls the base as well, so the order of the two matters.
 * The state they keep is small: a buff row looked up once, or a flag that holds back a repeated
 * animation.
 */
#include "combat/heroes/monsters/MonsterUnits.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/kit/HeroUnit.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "tables/battle/SkillHitRows.h"

float BuldakFUnit::HitFromOtherActive(const Hit& hit) {
    if (hit.multiplier > 0)
        DamageCheck({.type = GetDamageUIType(),
                     .source = hit.attacker,
                     .point = hit.point,
                     .findType = hit.findType});
    // Whatever the hit, the caller gets 0; a positive multiplier only adds the DamageCheck, which
    // is given no amount here.
    return 0;
}

void DamagedPassiveUnit::PassiveInit() {
    // Only the first buff of the passive's hit row is used; without one, HitFromOther adds
    // nothing.
    if (const auto* hit = PassiveHit(); hit && !hit->buff_names.empty())
        _passiveData = HeroUnit::BuffRow(hit->buff_names.front());
}

float DamagedPassiveUnit::HitFromOther(const Hit& hit) {
    // The buff goes on before the base works out the hit, with the monster itself as its source.
    if (_passiveData)
        AddBuff({.row = _passiveData,
                 .skillInfo = PassiveSkill()->GetSkillInfo(),
                 .source = this,
                 .thisCheck = true});
    return AIUnit::HitFromOther(hit);
}

void FaceChangeUnit::CustomUnitEvent(const std::string& arg) {
    // An unknown name or a renderer index out of range leaves the face as it is.
    const FaceChangeData* face = _faceChangeDataDic.Find(arg);
    if (!face || face->Renderer < 0 || face->Renderer >= std::ssize(Renderers()) || face->MaterialIndex < 0)
        return;
    if (Renderer* renderer = Renderers()[face->Renderer])
        renderer->OwnMaterial(face->MaterialIndex).SetPictureArea("_BaseMap", face->Scale, face->Offset);
}

void HitUnit::CustomUnitEvent(const std::string& arg) {
    if (arg == "end") _isHit = false;
}

void HitUnit::DamageCheck(const HpChange& change) {
    AIUnit::DamageCheck(change);
    // The flag is tested last, so a negative amount or a dead unit doesn't raise it. Further hits
    // don't restart the animation until its "end" event arrives.
    if (change.amount >= 0 && !IsDead() && !std::exchange(_isHit, true)) Play("hit");
}

void HitUnit::OnDisabled() {
    AIUnit::OnDisabled();
    // Disabled in the middle of the animation, the unit might not get its "end" event, and a
    // raised flag would block "hit" from then on.
    _isHit = false;
}

void KkaebibulUnit::OnStarted() {
    AIUnit::OnStarted();
    if (_playForceSpawnSound) PlaySpawnSound();
}

void KkaebibulUnit::DeathAnimation() {
    AIUnit::DeathAnimation();
    if (!_BodyParticle) return;
    _BodyParticle->SetActive(false);
    if (!_deathParticle) return;
    // A little towards the camera, so that the body doesn't cover it.
    const Camera* camera = Battle() ? Battle()->MainCamera() : nullptr;
    const glm::vec3 way =
        camera ? camera->GetTransform().Position() - _BodyParticle->GetTransform().Position() : glm::vec3(0);
    Transform& puff = _deathParticle->GetTransform();
    // Back to the origin first, or the shift of 0.2 would add up over repeated deaths. Without a
    // camera the way is zero.
    puff.SetLocalPosition(glm::vec3(0));
    puff.SetPosition(puff.Position() + SafeNormalize(way) * 0.2f);
    _deathParticle->SetActive(true);
}

void KkaebibulUnit::Reset() {
    AIUnit::Reset();
    // Undoes DeathAnimation, so a unit that is used again shows its body and not the puff.
    HeroEffects::Show(_BodyParticle, true);
    HeroEffects::Show(_deathParticle, false);
}

void AiUnitTemp::BuffInit() {
    AIUnit::BuffInit();
    // Set after the base's BuffInit, so nothing written there can replace it.
    _perfectDefense = 9999;
}
