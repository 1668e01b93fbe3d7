/*
 * Switches a unit between being struck on its own body and on the hit links among its children,
 * and tells others where to aim. Turning the links on takes two steps, first the state and layer,
 * then the links themselves; one call turns both off again. The aiming methods read the same two
 * flags.
 */
#include "combat/units/AIUnit.h"
#include "combat/projectiles/AiHitLink.h"
#include "core/Consts.h"
#include "engine/object/Object.h"

void AIUnit::FindHitLinks() {
    const std::vector<AiHitLink*> links = GetObject().GetAllInChildren<AiHitLink>();
    _aiHitLinks.assign(links.begin(), links.end());
    ResetHitLinks();
}

void AIUnit::ResetHitLinks() {
    _isActiveHitLink = _forceActiveHitLink;
    ShowHitLinks(_forceActiveHitLink);
    if (_forceActiveHitLink) GetObject().SetLayer(Consts::Layer::DetectOnlyUnit);
}

void AIUnit::ShowHitLinks(bool shown) const {
    for (const Ref<AiHitLink>& link : _aiHitLinks)
        if (link) link->Active(shown);
}

void AIUnit::AiHitLinkOn1() {
    if (!HasAiHitLink()) return ForceDisposeSkill(true, true);
    // A repeated call must not save the layer again, or DetectOnlyUnit would become the one to go
    // back to.
    if (std::exchange(_isActiveHitLink, true) || _forceActiveHitLink) return;
    _lastLayer = GetObject().Layer();
    GetObject().SetLayer(Consts::Layer::DetectOnlyUnit);
}

void AIUnit::AiHitLinkOn2() { ShowHitLinks(true); }

void AIUnit::AiHitLinkOff() {
    // A dead unit keeps the layer that its death gave it.
    if (std::exchange(_isActiveHitLink, false) && !_forceActiveHitLink && !IsDead())
        GetObject().SetLayer(_lastLayer);
    ShowHitLinks(false);
}

Transform& AIUnit::HitTargetObject() const {
    const bool isLinked = (_isActiveHitLink || _forceActiveHitLink) && HasAiHitLink() && _aiHitLinks.front();
    return isLinked ? _aiHitLinks.front()->GetTransform() : GetTransform();
}

std::optional<float> AIUnit::GetTargetCollider() const {
    if (_isActiveHitLink || _forceActiveHitLink || !_motor) return {};
    return _motor->Radius();
}

AIModule::HitSpot AIUnit::GetHitTargetObjectPosition(AIFindType findType, const Transform& attacker) const {
    if (findType == AIFindType::AiHitLink) return {HitTargetObject().Position(), &HitTargetObject()};
    if (findType == AIFindType::None || !_targetHitTransform) return {Position(), &GetTransform()};
    Transform& spot = _targetHitTransform->GetTransform();
    if (!_activeHitPos) return {spot.Position(), &spot};
    const glm::vec3 middle = spot.Position() + glm::vec3(0, _motor->Height() / 2, 0) + _activeHitAddPos;
    // The spot lies on the side of the attacker, one radius from the middle when both are level.
    // Height is dropped after normalising, so a steep angle brings it closer to the middle.
    const glm::vec3 inwards = SafeNormalize(middle - attacker.Position()) * glm::vec3(1, 0, 1);
    return {middle - inwards * _motor->Radius(), &GetTransform()};
}
