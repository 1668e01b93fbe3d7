/*
 * Gives its callers the shopkeeper's animator and interaction data, and plays numbered states.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "ui/UIBase.h"
#include "ui/widgets/NpcInteraction.h"

// What stands behind the store: the shopkeeper.
class UIStoreBg final : public UIBase {
public:
    void Show(const UIOptions&) override {}

    // Index 3 plays "dram_acting_03". The zero is fixed text, not padding, so 10 would give
    // "dram_acting_010".
    void PlayAnimation(int index) { _anim->Play("dram_acting_0" + std::to_string(index), 0, 0); }
    Animator* Anim() const { return _anim; }
    const NpcInteraction& GetNpcInteractionData() const { return _interaction; }

    FIELDS(UIStoreBg, _anim, _interaction)

private:
    Ref<Animator> _anim;
    NpcInteraction _interaction;
};
