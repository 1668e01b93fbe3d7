#pragma once

#include "engine/animation/Animator.h"
#include "ui/UIBase.h"
#include "ui/widgets/NpcInteraction.h"

// What stands behind a workshop: its room, and the host who greets the player there. The workshop plays his
// states and says his lines.
class CraftRoom : public UIBase {
public:
    CraftRoom() { _useEscClose = false; }
    void Show(const UIOptions&) override {}

    Animator* Anim() const { return _anim; }
    const NpcInteraction& GetNpcInteractionData() const { return _interaction; }

    FIELDS(CraftRoom, _anim, _interaction)

private:
    Ref<Animator> _anim;
    NpcInteraction _interaction;
};

class UICraftBg final : public CraftRoom {};
class UICraftCookBg final : public CraftRoom {};
class UICraftRoraRoomBg final : public CraftRoom {};  // where gifts are made
