#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class AIModule;
class BuffDisplayGroupBase;
class ExImage;
class ExTMPUI;

// A box of the HUD that shows one unit. It follows the unit's events and never asks by itself. Weights are
// shares of the maximum.
class PlayerBoxBase : public Component {
public:
    // Shows a unit of the player's side, who thereby joins the selected hero's team, or becomes the selected
    // hero when there is none yet; says whether he did. One that is no hero follows as a summon, and is not
    // shown.
    virtual bool ImportPlayer(AIModule& unit);
    // The widgets keep what they showed last.
    virtual void DisposePlayer();
    AIModule* AiModule() const { return _aiModule; }
    // Shows the buffs of another unit.
    void ChangeBuff(AIModule& unit);

    OPTIONAL_FIELDS(PlayerBoxBase, _characterLevel, _characterName, _buffDisplayGroup, _elementIcon)

protected:
    enum class Role { Summon, Member, Selected };

    static Role JoinTeam(AIModule& unit);
    void Bind(AIModule& unit);
    virtual void HitPointUpdate(float /*weight*/) {}
    virtual void DeltaPointUpdate(float /*weight*/) {}
    virtual void LevelUpdate(int level);

    Ref<AIModule> _aiModule;
    Ref<ExTMPUI> _characterLevel;

private:
    Ref<ExTMPUI> _characterName;
    Ref<BuffDisplayGroupBase> _buffDisplayGroup;
    Ref<ExImage> _elementIcon;
};
