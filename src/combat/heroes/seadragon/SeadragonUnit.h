#pragma once

#include "combat/heroes/mechanics/GroggyUnit.h"

class AISkill;

// The boss of the raid. It begins with the wounds of the player's earlier attempts. At 60 % of its hit points
// it dives, and comes up in another place, with other skills, once the team has got to the stage's exit
// gimmick; from then on it dives every half minute. A stagger puts a dive off.
//
// It finds what it needs of the stage by name, when a spawner has made it:
//
//     NextPhasePosition                where it comes up
//     GimmickList/EnterGimmick         shown at the first dive, and again five seconds into the second phase
//     GimmickList/ExitGimmick          the stage hides it when the team has got through
//     GimmickList/ActiveCGimmick       casters whose hazards a stagger in the second phase ends
//     Phase2_hideParent/phase2_hide    shown from the first dive of the second phase on
class SeadragonUnit final : public GroggyUnit {
public:
    int Phase() const { return _phase; }

    void OnEnabled() override;
    void OnEndCreateGenData() override;
    void OnGen(int genInstanceId) override;
    // Whatever the name: it has come up.
    void CustomUnitEvent(const std::string& arg) override;
    void StartGroggy() override;
    void EndGroggy() override { _isStaggered = false; }

private:
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;
    // Its body stays.
    Routine WaitDestroy(bool playerAllLive) override;

    void SetupGimmick();
    void SetupHp();
    void SetupDp();
    void SetupPhase();
    bool IsWornDown() const;
    // Leaves it the dive alone, or the skills of its phase.
    void SetActiveHide(bool isActive);
    void SetEnableSkill(bool enable, std::initializer_list<CharacterState> slots);

    Routine WaitHidding();
    void StartHide();
    void Dive();
    Routine ChangePhase();
    Routine EnableAppear();
    bool HasDived() const;
    Routine StayAway(std::function<bool()> isOver);
    void GoToNextPhasePoint();
    Routine AwaitAppearance();
    Routine DisablePerfectDefence(float time);

    Routine WaitGimmick();
    Routine StartPatternActiveC();
    void ForceDisPoseActiveCParticle() const;
    void OnDeath();

    Ref<Object> _exitGimmickObj, _enterGimmickObj, _phase2hideObj, _nextPhaseTr;
    std::vector<Ref<AISkill>> _aiSkills;  // all casters among the gimmicks
    std::vector<Ref<AISkill>> _activeCSkills;

    int _phase = 0;
    bool _isSetUp = false;
    bool _keepsSpawnDefence = false;  // the perfect defence that its spawner gave it
    bool _isStaggered = false;
    bool _isChangePhase = false;  // it has left its first phase in this battle
    bool _isUnder = false;        // from a dive until it has come up
    RoutineSlot _waitHidding, _activeCRoutine, _waitGimmick, _changePhase, _appearance;
};
