/*
 * Sorts animation events by kind and hands each to whoever carries it out: the unit, one of its
 * custom skills, the model's event receiver or the battle's screen effect. ActiveEvent is the way
 * in and passes on what it doesn't handle to ScreenEvent or ModelEvent. A receiver that isn't
 * there makes the event do nothing, so animations may carry events that a given unit has no use
 * for.
 */
#include "combat/skills/AiModuleAnimationEventBase.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/AnimationHelpers.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/CustomSkill.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Table.h"

// The method hides the class of the same name, hence the leading colons wherever the type is
// meant.
AIModule* AiModuleAnimationEventBase::AIModule() const { return Get<::AIModule>(); }

void AiModuleAnimationEventBase::ActiveEvent(const AiModuleAnimationEventData& event, const Source& source) {
    ::AIModule* unit = AIModule();
    if (!unit) return;
    const std::string& key = event.EventStringArg;
    const std::string& custom = event.CustomEventStringArg;
    // The three attack kinds differ only in these two texts: none, particles alone, or one text
    // serving as both the unit's event and the particles.
    const auto attack = [&](const std::string& unitEvent, const std::string& particles) {
        unit->AnimationAttackActiveEvent(key, {source.index, unitEvent, particles});
    };
    const auto tellCustomSkill = [&](void (CustomSkill::*operation)()) {
        if (CustomSkill* skill = FindCustomSkill(key)) (skill->*operation)();
    };

    using enum AiModuleEventType;
    switch (event.Eventkey) {
        case AnimationAttackActiveEvent: return attack({}, {});
        case AttackAndParticleEvent: return attack({}, custom);
        case AttackCallBackEvent: return attack(custom, custom);
        case PlayVoiceSound: return unit->PlayVoiceSound(key);
        case PlayCustomSound: return unit->PlayCustomSound(key);
        case PlayAttackSound: return unit->PlayAttackSound(key);
        case CustomEventOn: return tellCustomSkill(&CustomSkill::CustomSkillOn);
        case CustomEventOff: return tellCustomSkill(&CustomSkill::CustomSkillOff);
        case CustomEventActive: return tellCustomSkill(&CustomSkill::CustomSkillActive);
        case SetUnitLayer: return unit->SetUnitLayer();
        case CustomUnitEvent: return unit->CustomUnitEvent(key);
        case Indicator:
            // An indicator comes here twice, to open and to close. Both calls carry the same state
            // key and index, by which the unit finds the one to close.
            if (source.indicatorEnd) return unit->IndicatorOff(source.key, source.index);
            return unit->IndicatorActive(key, source.key, source.index, source.window, event.LinkIndex);
        case BlackWhiteOn:
        case BlackWhiteOff:
        case BlackWhiteValue: return ScreenEvent(event);
        // Kinds that ModelEvent doesn't know either, such as None, end there without effect.
        default: return ModelEvent(event);
    }
}

void AiModuleAnimationEventBase::ModelEvent(const AiModuleAnimationEventData& event) {
    using enum AiModuleEventType;
    // This component is optional and separate from the model, so its absence doesn't stop the
    // events below.
    if (auto* animation = Get<ActivateAnimation>()) {
        if (event.Eventkey == PlayAnimation) animation->PlayAnimation();
        if (event.Eventkey == StopAnimation) animation->StopAnimation();
    }
    // The unit isn't checked here, because ActiveEvent has returned already if there is none.
    AnimationKeyEventReciver* model = AIModule()->GetAnimationKeyEventReciver();
    if (!model) return;
    switch (event.Eventkey) {
        case DisplayParticle: return model->DisplayParticle(event.EventStringArg);
        case CustomParticleObjectOn: return model->CustomParticleObjectOn(event.EventIntArg);
        case CustomParticleObjectOff: return model->CustomParticleObjectOff(event.EventIntArg);
        case CustomClipObjectOn: return model->CustomClipObjectOn(event.EventIntArg);
        case CustomClipObjectOff: return model->CustomClipObjectOff(event.EventIntArg);
        default: return;
    }
}

void AiModuleAnimationEventBase::ScreenEvent(const AiModuleAnimationEventData& event) const {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    // The unit's id tells the battle whose request it is, so switching on, switching off and
    // setting the value must all use the same one.
    const int unitId = GetObject().Id();
    if (event.Eventkey == AiModuleEventType::BlackWhiteOn)
        battle->BlackWihteEnable(unitId);
    else if (event.Eventkey == AiModuleEventType::BlackWhiteOff)
        battle->BlackWihteDisable(unitId);
    else
        battle->SetBlackWihteValue(unitId, static_cast<float>(event.EventIntArg));
}

void AiModuleAnimationEventBase::ExitEvent(const std::string& stringArg) {
    // The text is the id of a step or hit, not of the skill; FindCustomSkill looks up the skill.
    if (CustomSkill* skill = FindCustomSkill(stringArg)) skill->ExitCustomEvent();
}

CustomSkill* AiModuleAnimationEventBase::FindCustomSkill(const std::string& stepOrHit) const {
    // The table leads from a step or hit to its skill, whose key is MainKey. An unknown id, a
    // missing unit or a skill without custom code gives null, which callers have to check.
    const auto* place = TableManager::Instance()->Skill_Table().GetSkillPrograssHitIndex(stepOrHit);
    return place && AIModule() ? AIModule()->TryGetCustomSkill(place->MainKey) : nullptr;
}

void AiModuleAnimationEventBase::PlayFootSound() const {
    if (AIModule()) AIModule()->PlayFootSound();
}
