/*
 * Remembers where a set of particles sits in its model, so that it can be set free in the world
 * and brought back. LoadTran does nothing until SaveFirstTranOptionValue has found a parent.
 */
#include "combat/skills/ParticlePlayData.h"

#include "engine/animation/ParticleEffect.h"
#include "engine/object/Object.h"

ParticleEffect* ParticlePlayData::ParticleSystem() const {
    return Root ? Root->GetInChildren<ParticleEffect>() : nullptr;
}

std::vector<ParticleEffect*> ParticlePlayData::ParticleSystems() const {
    return Root ? Root->GetAllInChildren<ParticleEffect>() : std::vector<ParticleEffect*>();
}

void ParticlePlayData::SaveFirstTranOptionValue() {
    if (!Root) return;
    // One that is out in the world keeps its home.
    if (Root->Parent()) _parent = Root->Parent();
    const Transform& place = Root->GetTransform();
    _saveLocalPosition = place.LocalPosition();
    _saveLocalRotation = place.LocalRotation();
    _saveLocalScale = place.LocalScale();
}

void ParticlePlayData::LoadTran() const {
    if (!Root || !_parent) return;
    // The parent goes first, because the saved values are local and only fit under it.
    Root->SetParent(_parent, false);
    Transform& place = Root->GetTransform();
    place.SetLocalPosition(_saveLocalPosition);
    place.SetLocalRotation(_saveLocalRotation);
    place.SetLocalScale(_saveLocalScale);
}

void ParticlePlayData::OutSide() const {
    if (Root) Root->SetParent(nullptr);
}

void ParticlePlayData::ParticleTime(float time) const {
    for (ParticleEffect* particles : ParticleSystems()) particles->Simulate(time);
}

void ParticlePlayData::StageChangeEvent(CharacterState from) {
    // An empty CacheState equals no state, so a set that is tied to nothing is let go too.
    if (from != CacheState) OutSide();
}
